/*
 * Builds two particle effects for the interface: the splash, which Build packs as a prefab, and
 * the confetti, which is created directly below a page and handed back as its EffectCtrl. Both get
 * their particle systems from Burst, which sets shared defaults that the callers then adjust, and
 * both end in Finish.
 */
namespace Game.Content;

/// <summary>Effects of the UI, measured in its units: the splash under a finger, and confetti.</summary>
public sealed class ScreenEffects : ContentPart
{
    /// <summary>
    /// Burst gives this to the splash and the confetti alike, so a change here shows in both.
    /// </summary>
    private static readonly Gradient fade = new() { Alphas = [new(0, 0.9f), new(0.5f, 0.6f), new(1, 0)] };

    public override void Build(Pack pack)
    {
        var root = new SceneObject("ef_10000000");
        var ring = Burst(root, EffectShapes.Ring, 1, 0.32f);
        ring.Source = ParticleShape.Point;
        ring.Speed = 0;
        ring.Size = 34;
        (ring.ColorFrom, ring.ColorTo) = (UIColors.Cream, UIColors.Cream);
        // The ring opens from a quarter of its size, 8.5, to the full 34 within its life of 0.26
        // to 0.32 seconds.
        ring.SizeOverLife = new Curve(new(0, 0.25f, 3, 3), new(1, 1, 0.1f, 0));

        var drops = Burst(root, EffectShapes.Glow, 6, 0.36f);
        drops.Source = ParticleShape.Ring;
        drops.SourceRadius = 9;
        drops.Speed = (90, 150);
        drops.Drag = 3;
        drops.Size = (4, 7);
        (drops.ColorFrom, drops.ColorTo) = (UIColors.Gold, UIColors.Gold);
        drops.SizeOverLife = Curve.Line(0, 1, 1, 0.2f);
        pack.Add("xor/one/ef_prefab/ef_10000000", Finish(root));
    }

    /// <summary>Bits of paper that fly up behind a window in the middle of the screen, and flutter down.</summary>
    public static EffectCtrl Confetti(Area page)
    {
        var root = new SceneObject("Confetti");
        root.Transform.SetParent(page.Transform, keepWorld: false);
        // One system for each pair of colours, 26 bits each, so 78 fly in all.
        foreach (var (from, to) in new[] { (UIColors.Gold, UIColors.Cream), (UIColors.Foam, UIColors.Shoal), (UIColors.Ember, UIColors.Gold) })
        {
            var paper = Burst(root, null, 26, 3.2f);
            paper.ColorFrom = from;
            paper.ColorTo = to;
            paper.Size = (9, 15);
            // The bits keep their full size for 80% of their life and shrink to nothing in the
            // rest.
            paper.SizeOverLife = Curve.Line(0.8f, 1, 1, 0);
            paper.Source = ParticleShape.Cone;
            paper.SourceAngle = 62;
            paper.SourceRadius = 120;
            paper.Speed = (700, 1500);
            paper.Force = new Vector3(0, -420, 0);
            paper.Drag = 1.9f;
            paper.SpinPerAxis = new Vector3(300, 210, 0);
            paper.Spin = (-200, 200);
            // Particles fly along their owner's forward axis. This turns it upwards, so that the
            // cone throws the paper up before the force pulls it down.
            paper.Transform.LocalEuler = new Vector3(-90, 0, 0);
        }
        return Finish(root).Get<EffectCtrl>();
    }

    private static SceneObject Finish(SceneObject root)
    {
        // Reaches the particle systems only if they already hang below the root, so Finish comes
        // after the last Burst.
        root.SetLayerDeep(UIUtility.uiLayer);
        root.Add<EffectCtrl>().Reset();
        return root;
    }

    private static ParticleSystem Burst(SceneObject root, Mesh shape, int count, float seconds)
    {
        var owner = new SceneObject(shape == null ? "paper" : shape.Name);
        owner.Transform.SetParent(root.Transform, keepWorld: false);
        var system = owner.Add<ParticleSystem>();
        system.SharedMaterial = WorldMaterials.Disc;
        // The shapes are made to lie on the ground. Here they stand upright.
        system.ParticleMesh = shape;
        system.Facing = ParticleFacing.Object;
        system.StartRotation = new Vector3(90, 0, 0);
        system.Loops = false;
        system.Duration = 0.1f;
        // Without a rate, the burst at time 0 is the only source of particles. They live for 80 to
        // 100% of the given seconds: 2.56 to 3.2 for confetti.
        system.Rate = 0;
        system.Bursts = [new ParticleBurst(0, count)];
        (system.Lifetime, system.ColorOverLife) = ((seconds * 0.8f, seconds), fade);
        return system;
    }
}
