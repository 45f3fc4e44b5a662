/*
 * Builds the touch splash and puts it in the pack: one ring that widens on the spot and six drops
 * that fly outward from around it. Build makes the root, lets Add hang one particle system under
 * it for each layer, and then sets only what differs between the two.
 */
namespace Game.Content;

/// <summary>The little splash where a finger comes down. It lies on a canvas, so it is measured in the UI's units.</summary>
public sealed class TouchEffects : ContentPart
{
    /// <summary>
    /// Both layers share it: alpha 0.9 at birth, 0.6 at half life and nothing at the end, so no
    /// particle vanishes abruptly.
    /// </summary>
    private static readonly Gradient fade = new() { Alphas = [new(0, 0.9f), new(0.5f, 0.6f), new(1, 0)] };

    public override void Build(Pack pack)
    {
        var root = new SceneObject("ef_10000000");
        var ring = Add(root, EffectShapes.Ring, UIColors.Cream, 1, 0.32f);
        (ring.Source, ring.Speed, ring.Size) = (ParticleShape.Point, 0, 34);
        // Grows from a quarter of Size to the whole, 8.5 to 34 units.
        ring.SizeOverLife = new Curve(new(0, 0.25f, 3, 3), new(1, 1, 0.1f, 0));

        var drops = Add(root, EffectShapes.Glow, UIColors.Gold, 6, 0.36f);
        (drops.Source, drops.SourceRadius, drops.Speed, drops.Drag, drops.Size) = (ParticleShape.Ring, 9, (90, 150), 3, (4, 7));
        drops.SizeOverLife = Curve.Line(0, 1, 1, 0.2f);

        // Comes after both calls of Add, so that the children are there to receive the layer.
        root.SetLayerDeep(UIUtility.uiLayer);
        root.Add<EffectCtrl>().Reset();
        pack.Add("xor/one/ef_prefab/ef_10000000", root);
    }

    private static ParticleSystem Add(SceneObject root, Mesh shape, Color color, int count, float seconds)
    {
        var owner = new SceneObject(shape.Name);
        owner.Transform.SetParent(root.Transform, keepWorld: false);
        var system = owner.Add<ParticleSystem>();
        system.SharedMaterial = WorldMaterials.Disc;
        // The shapes lie on the ground; here they stand upright.
        (system.ParticleMesh, system.Facing, system.StartRotation) = (shape, ParticleFacing.Object, new Vector3(90, 0, 0));
        (system.Loops, system.Duration, system.Rate, system.Bursts) = (false, 0.1f, 0, [new ParticleBurst(0, count)]);
        (system.Lifetime, system.ColorFrom, system.ColorTo, system.ColorOverLife) = (seconds, color, color, fade);
        return system;
    }
}
