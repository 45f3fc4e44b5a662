namespace Game.Content;

// Signs over things that can be used or taken, and over those that are dangerous.
internal static partial class WorldSigns
{
    /// <summary>The button over something that can be used, and the arrow that shows it from afar.</summary>
    public static SceneObject AccessIcon(string icon) => MakeAccess((_, body) => body.Icon(icon, 12, 12, 32));

    /// <summary>The button over an item. It shows the item, and hangs over the head of a player who stands there.</summary>
    public static SceneObject ItemSign() => MakeAccess(static (access, body) =>
    {
        var item = access.itemSign = body.Add<ItemSign>();
        item.loader = access.Add<AssetLoader>();
        item.picture = body.LoadedImage(10, 10, 36, 36);
    }, up: 1.4f);

    /// <summary>Warns a player who comes near. It can't be pressed.</summary>
    public static SceneObject Warning()
    {
        var (sign, root) = Sign("Warning", 40, 40, 0, turns: true);
        var access = root.Add<AccessIcon>();
        access.canvas = sign.Object.Get<Canvas>();
        var shown = sign.Inside("Shown");
        shown.Fill(Art.Disc, UIColors.Ember);
        access.btn = shown.Add<ButtonEx>();
        (access.btn.Transition, access.btn.TargetGraphic) = (Transition.None, shown.Icon("warning", 7, 5, 26));
        access.btn.Owner.ActiveSelf = false; // until the player is near
        return Finish(root);
    }

    /// <summary>The remaining time of a gimmick that stands only for a while.</summary>
    public static SceneObject RemainTime()
    {
        var (sign, root) = Sign("RemainTimeGauge", 48, 48, 1.4f, turns: true);
        root.Add<RemainTimeGauge>().img_Gauge = sign.RingGauge(0, 0, 1, UIColors.Gold);
        return Finish(root);
    }

    private static SceneObject MakeAccess(Action<AccessIcon, Area> draw, float up = 1.1f)
    {
        var (sign, root) = Sign("AccessIcon", 56, 56, up, turns: true);
        var access = root.Add<AccessIcon>();
        access.canvas = sign.Object.Get<Canvas>();
        var (button, body) = Button<ButtonEx>(sign, 56, Art.RoundButton(56), Color.White);
        // The game sets the colour of the ring.
        button.TargetGraphic = body.Inside("Ring").Fill(Art.Ring);
        draw(access, body);
        UseKey(button, 38);
        button.Add<SignDrag>();
        access.btn = button;
        // From afar
        var guide = sign.Inside("Guide");
        guide.Icon("down", 12, 12, 32, UIColors.Gold);
        guide.Object.ActiveSelf = false;
        access.supportIcon = guide.Object;
        return Finish(root);
    }
}
