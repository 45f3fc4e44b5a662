using ActionType = Quoll.TweenAction.ActionType;

namespace Game.Content;

// Signs over players.
internal static partial class WorldSigns
{
    // In the order of AvatarJobType
    private static readonly string[] jobIcons = ["hand", "heart", "axe", "hammer", "bow", "fish"];

    /// <summary>Name, job and capsules of another player, on a plate as wide as they need.</summary>
    public static SceneObject NamePlate()
    {
        var (sign, root) = Sign("NamePlate", 240, 28, -0.22f);
        var plate = root.Add<NamePlate>();
        plate.loader = root.Add<AssetLoader>();
        var row = sign.Inside("Row");
        row.Fill(Art.Badge, UIColors.Ink.WithAlpha(0.72f));
        plate.row = row.Add<LayoutRow>();
        plate.canvas = sign.Object.Get<Canvas>();
        plate.row.Padding = new Vector4(12, 0, 12, 0);
        plate.row.Spacing = 4;
        plate.row.Alignment = TextAnchor.MiddleCenter;
        plate.jobIcon = Jobs(row);
        plate.userName = row.Add("Name", 0, 0, 80, 24).Text("", Styles.Label, 0, 0, 80, name: "Text");
        plate.userName.RichText = false;
        plate.capsuleIcon = Capsule(row, "Capsule");
        plate.helpCapsuleIcon = Capsule(row, "HelpCapsule");
        return Finish(root);
    }

    /// <summary>A health gauge that is shown while health changes. For some players it stays visible.</summary>
    public static SceneObject Health()
    {
        var (sign, root) = Sign("HPGauge", 84, 12, -0.4f);
        var gauge = root.Add<HPGauge>();
        ShowThrough(sign);
        var group = sign.Add<CanvasGroup>();
        var bed = sign.Inside("Bed");
        gauge.img_Back = bed.Fill(Art.GaugeBed(12), UIColors.Abyss.WithAlpha(0.62f));
        var fill = bed.Add("Fill", 3, 3, 78, 6);
        gauge.img_Gauge = fill.Fill(Art.GaugeFill(12), UIColors.Moss);
        gauge.img_GaugeCover = fill.Inside("Shine").Fill(Art.GaugeShine(12));
        gauge.imp_GaugeBG = fill.Add<ImageProgress>();
        (gauge.imp_GaugeBG.image, gauge.imp_GaugeBG.origin) = (fill.Transform, ImageProgress.Origin.Left);
        gauge.nonWoodGimmickHPGaugePos = Vector3.Zero;

        // The gauge fades in, stays a while and fades out.
        var seen = new TweenAction(ActionType.UICanvasGroupAlpha, group)
        {
            from = 0f, to = 1f, duration = 2.4f,
            animationCurve = new Curve(new CurveKey(0, 0, 20, 20), new CurveKey(0.05f, 1), new CurveKey(0.85f, 1), new CurveKey(1, 0, -6, -6)),
        };
        gauge.twn_HPGauge = Tweens.Once(root, "Hit", seen, Falling(root));
        gauge.twn_HPGaugeAlwaysVisible = Tweens.Once(root, "HitSeen", Jump(bed.Transform), Falling(root));
        gauge.twn_Poison = Tweens.Group(root, "Poison", new TweenAction(ActionType.UIGraphicColor, gauge.img_Gauge)
        {
            from = Rgba(UIColors.Moss), to = Rgba(Color.Hex("#A58BD0")), duration = 0.6f, animType = Tween.AnimType.PingPong, active = false,
        });
        return Finish(root);
    }

    /// <summary>The sign over a fallen player. The ring shows his remaining time, and others hold the heart to help him.</summary>
    public static SceneObject Rescue()
    {
        var (sign, root) = Sign("DeadGauge", 96, 96, 0.96f, turns: true);
        var gauge = root.Add<DeadGauge>();
        ShowThrough(sign);
        gauge.cmp_DeadGauge = sign.Add<CanvasGroup>();
        gauge.img_Back = Ring(sign, "Back", UIColors.Ink.WithAlpha(0.62f));
        gauge.img_Gauge = Ring(sign, "Left", UIColors.Ember).AsSector();

        // Below the button, for those who can't help
        var rest = sign.Add("Rest", 16, 16, 64, 64);
        rest.Fill(Art.Disc, UIColors.Ink.WithAlpha(0.5f));
        rest.Icon("heart", 14, 14, 36);

        var guide = sign.Inside("Guide");
        Wave(guide, 0);
        Wave(guide, 0.4f);
        gauge.ef_TapGuide = guide.Object;

        var hold = root.Add<HoldAccessIcon>();
        var (button, body) = Button<HoldButton>(sign, 72, Art.Disc, UIColors.Cream);
        // Green while nobody presses the button, and fills with green again while it is held.
        button.TargetGraphic = body.Inside("Held").Fill(Art.RescueDisc).AsSector();
        UseKey(button, 66); // beside the ring, which is drawn over everything else
        hold.holdButton = button;
        hold.holdIcon = body.Icon("heart", 14, 14, 44, UIColors.Ink);
        return Finish(root);
    }

    private static AvatarJobIcon Jobs(Area row)
    {
        var place = row.Add("Job", 0, 0, 18, 18);
        var jobs = place.Add<AvatarJobIcon>();
        jobs.img_Icons = Array.ConvertAll(jobIcons, icon => Split(place.Inside(icon), Icons.Get(icon, 18), UIColors.Sand));
        return jobs;
    }

    private static SplitAlphaImage Capsule(Area row, string name) => Split(row.Add(name, 0, 0, 20, 20), null, Color.White);

    private static SplitAlphaImage Ring(Area sign, string name, Color color) => Split(sign.Inside(name), Art.RescueRing, color);

    /// <summary>A ring that widens and fades repeatedly.</summary>
    private static void Wave(Area guide, float delay)
    {
        var wave = guide.Inside("Wave");
        var ring = wave.Fill(Art.Ring, UIColors.Cream);
        var tweens = wave.Add<TweenGroup>();
        tweens.playOnCreate = true;
        tweens.tweenArray =
        [
            new TweenAction(ActionType.LocalScale, wave.Object.Transform)
            {
                from = new Vector3(1), to = new Vector3(1.5f), duration = 1.2f, delay = delay, animType = Tween.AnimType.Loop,
            },
            new TweenAction(ActionType.UIGraphicAlpha, ring) { from = 0.5f, to = 0f, duration = 1.2f, delay = delay, animType = Tween.AnimType.Loop },
        ];
    }

    /// <summary>Moves the gauge from its old value to the new one.</summary>
    private static TweenAction Falling(SceneObject gauge) =>
        new() { targetObject = gauge, valueType = Tween.ValueType.Float, from = 0f, to = 1f, duration = 0.5f, animationCurve = Tweens.Arrive };

    private static TweenAction Jump(Transform bed) =>
        new(ActionType.LocalScale, bed) { from = new Vector3(1.2f), to = Vector3.One, duration = 0.25f, animationCurve = Tweens.Arrive };

    private static Float4 Rgba(Color color) => new Vector4(color.R, color.G, color.B, color.A);
}
