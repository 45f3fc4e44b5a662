namespace Game.Content;

/// <summary>The tweens that all pages and buttons share, and the sign that the game waits for an answer.</summary>
public sealed class SharedTweens : ContentPart
{
    public override void Build(Pack pack)
    {
        var manager = new SceneObject("UITweenManager");
        manager.Add<UITweenManager>();
        Tweens.Group(manager, "Open1", Tweens.Scale(0.92f, 1, 0.22f, Tweens.Arrive), Tweens.Rise(-16, 0, 0.22f, Tweens.Arrive), Tweens.Fade(0, 1, 0.12f));
        Tweens.Group(manager, "Close1", Tweens.Scale(1, 0.96f, 0.14f, Tweens.Depart), Tweens.Fade(1, 0, 0.14f, Tweens.Depart));
        Tweens.Group(manager, "Open2", Tweens.Fade(0, 1, 0.18f));
        Tweens.Group(manager, "Close2", Tweens.Fade(1, 0, 0.12f));
        Tweens.Group(manager, "ButtonDown1", Tweens.Scale(1, 0.97f, 0.06f), Tweens.Rise(0, -3, 0.06f));
        // Overshoots a little and comes back.
        var back = new Curve(new CurveKey(0, 0, 0, 3), new CurveKey(0.55f, 1.6f, 0, 0), new CurveKey(1, 1, 0, 0));
        Tweens.Group(manager, "ButtonUp1", Tweens.Scale(0.97f, 1, 0.14f, back), Tweens.Rise(-3, 0, 0.14f, Tweens.Arrive));
        pack.Add("xor/one/ui_prefab/uitweenmanager", manager);

        var sending = Area.Screen("Sending");
        // At the top of the screen, where no page has text.
        var sign = sending.Add("Root", 643, 8, 48, 48, Pin.Top);
        sign.Fill(Art.Disc, UIColors.Ink.WithAlpha(0.72f));
        var icon = sign.Icon("refresh", 10, 10, 28, UIColors.Gold);
        var component = sending.Add<Sending>();
        component.root = sign.Object;
        component.group = sending.Add<CanvasGroup>();
        component.twn_LoadingImage = Tweens.Group(icon.Owner, "Spin", Tweens.Spin(1.2f));
        pack.Add("xor/one/ui_prefab/sending", sending.Object);
    }
}
