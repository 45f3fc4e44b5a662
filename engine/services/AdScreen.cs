namespace Engine;

/// <summary>What the player sees in place of an advertisement's video.</summary>
internal sealed partial class AdScreen : Component
{
    private static int count;

    private Text countdown = null!;
    private int shown = -1;

    public static void Show()
    {
        var canvas = SystemPanels.AddCanvas("advertisement");
        SystemPanels.AddPanel(canvas.Transform, Ads.Pictures.Count > 0 ? SystemPanels.Body : Color.Black);
        if (Ads.Pictures.Count > 0)
        {
            var picture = SystemPanels.AddPanel(canvas.Transform, Color.White);
            (picture.Sprite, picture.PreserveAspect) = (Ads.Pictures[count++ % Ads.Pictures.Count], true);
        }
        else SystemPanels.AddText(canvas.Transform, "An advertisement would play here.", 28);
        var screen = canvas.Add<AdScreen>();
        screen.countdown = SystemPanels.AddText(canvas.Transform, "", 22, TextAnchor.LowerCenter);
        screen.countdown.UITransform.Fill(bottom: 40);
        SystemPanels.AddButton(canvas.Transform, "Skip", Vector2.One, Ads.Skip);
    }

    protected internal override void OnFrame()
    {
        if (Ads.Showing == "")
        {
            EngineObject.Destroy(Owner);
            return;
        }
        int seconds = (int)MathF.Ceiling(Ads.TimeLeft);
        if (seconds == shown) return;
        shown = seconds;
        countdown.Content = seconds.ToString();
    }
}
