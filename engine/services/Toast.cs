namespace Engine;

/// <summary>A line at the lower edge of the screen that goes by itself.</summary>
internal sealed partial class Toast : Component
{
    private const float Seconds = 4;

    private static Toast? shown;

    private float left = Seconds;

    public static void Show(string text)
    {
        EngineObject.Destroy(shown?.Owner);
        var canvas = SystemPanels.AddCanvas("note");
        var panel = SystemPanels.AddPanel(canvas.Transform, SystemPanels.Body.WithAlpha(0.9f));
        panel.RaycastTarget = false;
        SystemPanels.Put(panel.UITransform, new Vector2(0.5f, 0), new Vector2(720, 84));
        SystemPanels.AddText(panel.Transform, text, 18);
        shown = canvas.Add<Toast>();
    }

    protected internal override void OnFrame()
    {
        left -= Time.UnscaledDelta;
        if (left <= 0) EngineObject.Destroy(Owner);
    }
}
