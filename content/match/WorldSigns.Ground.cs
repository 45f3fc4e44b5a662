namespace Game.Content;

// Marks on the ground, and the arrows that lead a new player.
internal static partial class WorldSigns
{
    // The green ring is double: the gold one before the raft is no shelter.
    private static readonly Mesh shelterRing = Ring("shelter_ring", UIColors.MossLight, 0.94f, 1, 0.88f), raftRing = Ring("raft_ring", UIColors.Gold, 0.91f, 1);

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

    /// <summary>Lightning spares players within the ring.</summary>
    public static void AddShelterRing(SceneObject place, float radius) => AddRing(place, shelterRing, radius);

    /// <summary>Players within the ring hand in their pieces, and later get aboard.</summary>
    public static void AddRaftRing(SceneObject place, float radius) => AddRing(place, raftRing, radius);

    private static void AddRing(SceneObject place, Mesh mesh, float radius)
    {
        var ring = PropTemplate.AddChild(place, "ring").Add<MeshRenderer>();
        (ring.Mesh, ring.SharedMaterial, ring.CastsShadow) = (mesh, WorldMaterials.Disc, false);
        (ring.Transform.LocalPosition, ring.Transform.LocalScale) = (new Vector3(0, 0.03f, 0), new Vector3(radius, 1, radius));
    }

    private static Mesh Ring(string name, Color color, float hole, params ReadOnlySpan<float> sizes)
    {
        var ring = WorldMeshes.Disc(color, hole, sides: 40);
        var rings = new Model();
        foreach (float size in sizes) rings.Add(ring, Matrix4x4.CreateScale(size));
        return WorldMeshes.From(rings, name);
    }
}
