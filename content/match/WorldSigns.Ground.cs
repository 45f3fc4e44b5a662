namespace Game.Content;

// Marks on the ground, and the arrows that lead a new player.
internal static partial class WorldSigns
{
    /// <summary>Green and double: the gold ring before the raft is no shelter.</summary>
    private static readonly Mesh safeGround = SafeGround();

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
        refuge.mark.ActiveSelf = false; // until a storm is near
    }

    private static Mesh SafeGround()
    {
        var ring = WorldMeshes.Disc(UIColors.MossLight, hole: 0.94f, sides: 40);
        var rings = new Model();
        foreach (float size in (ReadOnlySpan<float>)[1, 0.88f]) rings.Add(ring, Matrix4x4.CreateScale(size));
        return WorldMeshes.From(rings, "safe_ground");
    }
}
