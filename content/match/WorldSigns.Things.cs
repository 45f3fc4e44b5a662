namespace Game.Content;

// Signs over things that can be used or taken, and over those that are dangerous.
internal static partial class WorldSigns
{
    /// <summary>The button over something that can be used, and the arrow that shows it from afar.</summary>
    public static SceneObject AccessIcon(string icon) => MakeAccess((_, body) => body.Icon(icon, 12, 12, 32));

    /// <summary>
    /// The button over an item. It shows the item, and the weapon that the player would put down for it. Its arrow hangs low, because items are.
    /// </summary>
    public static SceneObject ItemSign() => MakeAccess(static (access, body) =>
    {
        var item = access.itemSign = body.Add<ItemSign>();
        item.loader = access.Add<AssetLoader>();
        item.picture = body.LoadedImage(10, 10, 36, 36);
        var swap = body.Add("Swap", -66, 8, 60, 40);
        swap.Fill(Art.Plain(18), UIColors.Ink.WithAlpha(0.78f));
        item.ownPicture = swap.LoadedImage(8, 8, 24, 24);
        swap.Icon("right", 36, 10, 20, UIColors.Gold);
        swap.Object.ActiveSelf = false;
        item.swap = swap.Object;
        var plate = body.Add("Name", -42, -30, 140, 26);
        plate.Fill(Art.Badge, UIColors.Ink.WithAlpha(0.78f));
        item.plate = plate.Transform;
        item.label = plate.Text("", Styles.Label, -80, 1, 300, align: TextAnchor.UpperCenter);
    }, guideY: 72);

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

    private static SceneObject MakeAccess(Action<AccessIcon, Area> draw, float guideY = 12)
    {
        var (sign, root) = Sign("AccessIcon", 56, 56, 1.1f, turns: true);
        var access = root.Add<AccessIcon>();
        access.canvas = sign.Object.Get<Canvas>();
        var (button, body) = Button<ButtonEx>(sign, 56, Art.RoundButton(56), Color.White);
        // The game sets the colour of the ring.
        button.TargetGraphic = body.Inside("Ring").Fill(Art.Ring);
        draw(access, body);
        UseKey(button, 38);
        button.Add<SignDrag>();
        access.btn = button;
        var nearest = button.Get<NearestSign>();
        nearest.full = body.Object;
        nearest.arrow = Guide(Area.Of(button.Owner), guideY);
        access.supportIcon = Guide(sign, guideY);
        return Finish(root);
    }

    /// <summary>Something lies here.</summary>
    private static SceneObject Guide(Area sign, float y)
    {
        var guide = sign.Inside("Guide");
        guide.Icon("down", 12, y, 32, UIColors.Gold);
        guide.Object.ActiveSelf = false;
        return guide.Object;
    }
}
