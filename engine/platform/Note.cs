/*
 * Shows one text at a time on a canvas of its own, which counts down and then destroys itself.
 */
namespace Engine;

/// <summary>A line at the lower edge of the screen that goes by itself.</summary>
internal sealed class Note : Component
{
    private const float Seconds = 4;

    private static Note? shown;

    private float left = Seconds;

    public static void Show(string text)
    {
        // The previous note goes first, so that two never share the place; before the first one
        // this passes null.
        EngineObject.Destroy(shown?.Owner);
        var canvas = SystemLayer.AddCanvas("note");
        var panel = SystemLayer.AddPanel(canvas.Transform, SystemLayer.Body.WithAlpha(0.9f));
        panel.RaycastTarget = false;
        SystemLayer.Put(panel.UITransform, new Vector2(0.5f, 0), new Vector2(720, 84));
        SystemLayer.AddText(panel.Transform, text, 18);
        shown = canvas.Add<Note>();
    }

    protected internal override void OnFrame()
    {
        // Unscaled time lets the note run out even while the game is paused.
        left -= Time.UnscaledDelta;
        if (left <= 0) EngineObject.Destroy(Owner);
    }
}
