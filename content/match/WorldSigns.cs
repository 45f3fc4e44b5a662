using ActionType = Quoll.TweenAction.ActionType;

namespace Game.Content;

/// <summary>Signs above players and gimmicks in the world. They are drawn like the UI, with a hundred units to a metre.</summary>
internal static class WorldSigns
{
    private const float Unit = 0.01f;

    private static readonly Mesh safeGround = WorldMeshes.From(WorldMeshes.Disc(UIColors.Foam, hole: 0.94f, sides: 40), "safe_ground");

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
        plate.sign = Crowded(root, sign, HeadSign.Kind.Plate, row);
        plate.sign.group = sign.Add<CanvasGroup>();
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
        gauge.canvas = sign.Object.Get<Canvas>();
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
        gauge.twn_HPGauge = Tweens.Group(root, "Hit", seen, Falling(root));
        gauge.twn_HPGaugeAlwaysVisible = Tweens.Group(root, "HitSeen", Jump(bed.Transform), Falling(root));
        gauge.twn_Poison = Tweens.Group(root, "Poison", new TweenAction(ActionType.UIGraphicColor, gauge.img_Gauge)
        {
            from = Rgba(UIColors.Moss), to = Rgba(Color.Hex("#A58BD0")), duration = 0.6f, animType = Tween.AnimType.PingPong, active = false,
        });
        return Finish(root);
    }

    /// <summary>The remaining time of a gimmick that stands only for a while.</summary>
    public static SceneObject RemainTime()
    {
        var (sign, root) = Sign("RemainTimeGauge", 48, 48, 1.4f, turns: true);
        root.Add<RemainTimeGauge>().img_Gauge = sign.RingGauge(0, 0, 1, UIColors.Gold);
        return Finish(root);
    }

    /// <summary>The button over something that can be used, and the arrow that shows it from afar.</summary>
    public static SceneObject AccessIcon(string icon) => MakeAccess((_, body) => body.Icon(icon, 12, 12, 32));

    /// <summary>The button over an item. It shows the item, and the weapon that the player would put down for it.</summary>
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
    });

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

    private static SceneObject MakeAccess(Action<AccessIcon, Area> draw)
    {
        var (sign, root) = Sign("AccessIcon", 56, 56, 1.1f, turns: true);
        var access = root.Add<AccessIcon>();
        access.canvas = sign.Object.Get<Canvas>();
        var (button, body) = Button<ButtonEx>(sign, 56, Art.RoundButton(56), Color.White);
        // The game sets the colour of the ring.
        button.TargetGraphic = body.Inside("Ring").Fill(Art.Ring);
        draw(access, body);
        UseKey(button, 38);
        access.btn = button;
        var nearest = button.Get<NearestSign>();
        nearest.full = body.Object;
        nearest.arrow = Guide(Area.Of(button.Owner));
        access.supportIcon = Guide(sign);
        return Finish(root);
    }

    /// <summary>Something lies here.</summary>
    private static SceneObject Guide(Area sign)
    {
        var guide = sign.Inside("Guide");
        guide.Icon("down", 12, 12, 32, UIColors.Gold);
        guide.Object.ActiveSelf = false;
        return guide.Object;
    }

    /// <summary>The ring on the ground that marks the player's own character.</summary>
    public static SceneObject SelfMark()
    {
        var (sign, root) = Sign("SelfMark", 88, 88, 0.02f);
        sign.Transform.LocalEuler = new Vector3(90, 0, 0);
        sign.Inside("Ring").Fill(Art.RingGauge, UIColors.Cream.WithAlpha(0.85f));
        var mark = root.Add<SelfMark>();
        mark.blow = sign.Inside("Blow", -32).Fill(Art.RingGauge, UIColors.Ember.WithAlpha(0)).AsSector(0.25f);
        mark.safe = sign.Inside("Safe", -12).Fill(Art.RingGauge, UIColors.Gold).AsSector(0);
        return Finish(root);
    }

    /// <summary>The arrow on the ground that leads a new player.</summary>
    public static TutorialGuideArrow GuideArrow()
    {
        var (sign, root) = Sign("GuideArrow", 56, 96, 0);
        (sign.Transform.LocalPosition, sign.Transform.LocalEuler) = (new Vector3(0, 0.04f, 0.2f), new Vector3(90, 0, 0));
        sign.Inside("Arrow").Fill(Art.GuideArrow);
        var arrow = root.Add<TutorialGuideArrow>();
        arrow.canvasGroup = sign.Add<CanvasGroup>();
        return Finish(root).Get<TutorialGuideArrow>();
    }

    /// <summary>A gold ring on the ground.</summary>
    public static SceneObject AimRing()
    {
        var (sign, root) = Sign("Ring", 96, 96, 0);
        (sign.Transform.LocalPosition, sign.Transform.LocalEuler) = (new Vector3(0, 0.03f, 0), new Vector3(90, 0, 0));
        sign.Inside("Ring").Fill(Art.AimRing);
        return Finish(root);
    }

    /// <summary>An arrow that bobs over its target.</summary>
    public static SceneObject AimHead()
    {
        var (sign, root) = Sign("Head", 48, 40, 0, turns: true);
        var head = sign.Inside("Body");
        head.Fill(Art.GuideHead);
        var bob = Tweens.Group(head.Object, "Bob", Tweens.Rise(0, 8, 0.5f));
        bob.tweenArray[0].animType = Tween.AnimType.PingPong;
        bob.playOnCreate = true;
        return Finish(root);
    }

    /// <summary>Marks a place that lightning spares.</summary>
    /// <param name="roof">Where the sign hangs, seen from the middle of the place.</param>
    public static void AddStormRefuge(SceneObject place, float reach, Vector3 roof)
    {
        var refuge = place.Add<StormRefuge>();
        refuge.reach = reach;
        refuge.mark = PropTemplate.AddChild(place, "refuge");
        var ring = PropTemplate.AddChild(refuge.mark, "ring").Add<MeshRenderer>();
        (ring.Mesh, ring.SharedMaterial, ring.CastsShadow) = (safeGround, WorldMaterials.Disc, false);
        (ring.Transform.LocalPosition, ring.Transform.LocalScale) = (new Vector3(0, 0.03f, 0), new Vector3(reach, 1, reach));
        refuge.compass = ring.Add<CompassChecker>();
        (refuge.compass.compassType, refuge.compass.isHideOnDisable) = (CompassChecker.CompassType.Refuge, true);
        refuge.roof = PropTemplate.AddChild(refuge.mark, "roof").Transform;
        refuge.roof.LocalPosition = roof;
    }

    /// <summary>The sign over a fallen player. The ring shows his remaining time, and others hold the heart to help him.</summary>
    public static SceneObject Rescue()
    {
        var (sign, root) = Sign("DeadGauge", 96, 96, 0.96f, turns: true);
        var gauge = root.Add<DeadGauge>();
        gauge.sign = Crowded(root, sign, HeadSign.Kind.Heart, sign);
        gauge.cmp_DeadGauge = sign.Add<CanvasGroup>();
        var direction = sign.Inside("Direction");
        direction.Image(Art.Pointer, 94, 36, 18, 24, UIColors.Ember);
        gauge.sign.point = direction.Transform;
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
        UseKey(button, 50);
        hold.holdButton = button;
        hold.holdIcon = body.Icon("heart", 14, 14, 44, UIColors.Ink);
        return Finish(root);
    }

    /// <param name="up">The height above its parent.</param>
    /// <param name="turns">The sign turns itself to the camera, because its parent doesn't.</param>
    private static (Area Sign, SceneObject Root) Sign(string name, float width, float height, float up, bool turns = false)
    {
        var root = new SceneObject(name);
        root.Transform.LocalPosition = new Vector3(0, up, 0);
        if (turns) root.Add<TransformBillboard>();
        var sign = Area.Piece("Canvas", width, height);
        sign.Transform.SetParent(root.Transform, keepWorld: false);
        sign.Transform.LocalScale = new Vector3(Unit);
        // A node that faces the camera points at it, but a canvas shows its front backwards.
        sign.Transform.LocalEuler = new Vector3(0, 180, 0);
        var canvas = sign.Add<Canvas>();
        (canvas.Mode, canvas.ScaleFactor) = (CanvasMode.World, 2);
        return (sign, root);
    }

    /// <summary>A sign that moves aside when it would cover others over players' heads.</summary>
    private static HeadSign Crowded(SceneObject root, Area sign, HeadSign.Kind kind, Area seen)
    {
        var crowded = root.Add<HeadSign>();
        crowded.kind = kind;
        crowded.body = sign.Transform;
        crowded.canvas = sign.Object.Get<Canvas>();
        crowded.area = seen.Transform;
        return crowded;
    }

    /// <summary>Puts the sign into a layer that the world's camera draws.</summary>
    private static SceneObject Finish(SceneObject root)
    {
        root.SetLayerDeep(0);
        var touched = new System.Collections.Generic.List<BoxCollider>();
        root.GetAllInChildren(touched, inactiveToo: true);
        foreach (var area in touched) area.Owner.Layer = MatchLayers.Touch;
        return root;
    }

    private static (T Button, Area Body) Button<T>(Area sign, float size, Sprite look, Color color) where T : ButtonEx, new()
    {
        var root = sign.Add("Button", (sign.Width - size) / 2, (sign.Height - size) / 2, size, size);
        var body = root.Inside("Body");
        var button = root.Add<T>();
        (button.Transition, button.tweenType) = (Transition.None, ButtonEx.TweenType.Type1Multi);
        button.TargetGraphic = body.Fill(look, color);
        root.Add<BoxCollider>().Size = new Vector3(size, size, 4);
        var rigid = root.Add<RigidBody>(); // otherwise the collider would belong to the rigid body of the player
        (rigid.IsKinematic, rigid.UseGravity) = (true, false);
        return (button, body);
    }

    private static void UseKey(ButtonEx button, float at)
    {
        button.Owner.ActiveSelf = false; // until the player is near
        button.Key(MatchAction.Use, at, at);
        button.Add<NearestSign>();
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

    private static SplitAlphaImage Split(Area area, Sprite sprite, Color color)
    {
        var image = area.Add<SplitAlphaImage>();
        image.Sprite = sprite;
        image.Color = color;
        image.RaycastTarget = false;
        return image;
    }

    /// <summary>A ring that widens and fades repeatedly.</summary>
    private static void Wave(Area guide, float delay)
    {
        var wave = guide.Inside("Wave");
        var ring = wave.Fill(Art.Ring, UIColors.Cream);
        var tweens = wave.Add<TweenGroup>();
        tweens.playOnCreate = true;
        tweens.tweenArray =
        [
            new TweenAction(ActionType.LocalScale, wave.Object.Transform) { from = new Vector3(1), to = new Vector3(1.5f), duration = 1.2f, delay = delay, animType = Tween.AnimType.Loop },
            new TweenAction(ActionType.UIGraphicAlpha, ring) { from = 0.5f, to = 0f, duration = 1.2f, delay = delay, animType = Tween.AnimType.Loop },
        ];
    }

    /// <summary>Moves the gauge from its old value to the new one.</summary>
    private static TweenAction Falling(SceneObject gauge) =>
        new() { targetObject = gauge, valueType = Tween.ValueType.Float, from = 0f, to = 1f, duration = 0.5f, animationCurve = Tweens.Arrive };

    private static TweenAction Jump(Transform bed) => new(ActionType.LocalScale, bed) { from = new Vector3(1.2f), to = Vector3.One, duration = 0.25f, animationCurve = Tweens.Arrive };

    private static Float4 Rgba(Color color) => new Vector4(color.R, color.G, color.B, color.A);
}
