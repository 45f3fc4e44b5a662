namespace Game.Content;

/// <summary>
/// The HUD of a match. Everything keeps to the edges, so that the world stays in view. What the player uses lies together
/// and fades in when the battle starts.
/// </summary>
internal static class HudPage
{
    public static void Draw(Area page, InGameTop hud)
    {
        page.Add<AssetLoader>();
        var warning = HudPanels.Ground(page);
        hud.hurtEdge = HudPanels.Hurt(page);
        HudNotices.Start(page, hud);
        var controls = page.Inside("Controls");
        var shown = controls.Add<CanvasGroup>();
        shown.Alpha = 0;
        hud.tw_StartDirectionTween = Tweens.Once(controls.Object, "Start", Tweens.Fade(0, 1, 0.4f), Tweens.Progress(shown, 4));
        HudControls.Playing(controls, hud); // fog lies in it, below all else
        HudPanels.Status(controls, hud, warning);
        HudPanels.ClockAndRaft(controls, hud);
        HudPanels.Compass(controls, hud);
        HudPanels.Missions(controls, hud);
        HudControls.Menu(controls, hud);
        HudControls.Stamps(controls, hud);
        HudControls.Watching(controls, hud);

        // Short notices are drawn over the marks of the compass and the players' speech bubbles.
        var notices = page.Inside("Passing");
        hud.noticeCanvas = notices.Add<Canvas>();
        hud.noticeCanvas.OverrideSorting = true;
        HudNotices.Draw(notices, hud);
        HudNotices.End(notices, hud);
    }

    /// <summary>
    /// Shows the key that presses a button. Its place counts from the button's upper left corner. Players without a keyboard
    /// don't see it.
    /// </summary>
    public static void Key(this ButtonEx button, MatchAction action, float x, float y) =>
        Sign(button.Add<ActionKey>(), button.TargetGraphic.UITransform, action, x, y);

    /// <summary>A key that works without a button.</summary>
    public static void KeySign(this Area area, MatchAction action, float x, float y) => Sign(area.Add<KeySign>(), area.Transform, action, x, y);

    private static void Sign(KeySign key, UITransform place, MatchAction action, float x, float y)
    {
        const float height = 24;
        float width = float.Max(height, MathF.Ceiling(Styles.Width(MatchKeys.GetName(action), Styles.Tag)) + 10);
        var sign = Area.Piece("Key", width, height);
        sign.Transform.SetParent(place, keepWorld: false);
        sign.Transform.AnchorMin = sign.Transform.AnchorMax = new Vector2(0, 1);
        sign.Transform.AnchoredPosition = new Vector2(x + height / 2, -y - height / 2);
        sign.Fill(Art.Plain(8), UIColors.Cream);
        (key.action, key.label) = (action, sign.Text("", Styles.Tag, 0, 0, width, UIColors.Ink, TextAnchor.UpperCenter, name: "Name"));
    }
}
