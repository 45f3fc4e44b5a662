namespace Game.Content;

/// <summary>The common parts of templates for things: models, and the shapes that bodies meet.</summary>
internal static class PropTemplate
{
    public enum Shape
    {
        None,
        /// <summary>Solid up to the height of a character.</summary>
        Box,
        Round,
        /// <summary>Only the trunk stands in the way.</summary>
        Trunk,
        /// <summary>Notices who steps in, without stopping him.</summary>
        Trap,
    }

    public const float TrunkRadius = 0.3f;

    private const int ItemLayer = 25;

    private static readonly Mesh shade = WorldMeshes.From(WorldMeshes.Shade, "shade"),
        glow = WorldMeshes.From(WorldMeshes.Disc(Color.Hex("#FF9E47").WithAlpha(0.34f)), "firelight");

    /// <summary>A template whose collider lies on its own object, where the game looks for it.</summary>
    public static SceneObject Make(string name, Shape shape, in Bounds model)
    {
        var thing = new SceneObject(name);
        if (shape == Shape.None) return thing;
        float reach = MathF.Max(model.Extents.X, model.Extents.Z);
        switch (shape)
        {
            case Shape.Box:
                const float height = 1.2f; // arrows fly a metre above the ground
                var box = thing.Add<BoxCollider>();
                (box.Size, box.Center) = (new Vector3(model.Size.X * 0.92f, height, model.Size.Z * 0.92f), new Vector3(model.Center.X, height / 2, model.Center.Z));
                break;
            case Shape.Trap:
                var area = thing.Add<SphereCollider>();
                area.Radius = reach;
                area.Center = new Vector3(0, 0.2f, 0);
                area.IsTrigger = true;
                break;
            default:
                var pillar = thing.Add<CapsuleCollider>();
                pillar.Radius = shape == Shape.Trunk ? TrunkRadius : reach * 0.8f;
                // The capsule begins below the ground, so that it is as wide at the bottom as at a player's head.
                (pillar.Height, pillar.Center) = (1 + pillar.Radius * 2, new Vector3(0, 0.5f, 0));
                break;
        }
        return thing;
    }

    /// <summary>The model of an item, for the ground and for hands.</summary>
    public static SceneObject MakeItem(string model)
    {
        var item = new SceneObject { Layer = ItemLayer };
        var area = item.Add<SphereCollider>();
        area.Radius = 0.35f;
        area.Center = new Vector3(0, 0.15f, 0);
        area.IsTrigger = true;
        var renderer = AddModel(item, "model", model).Get<MeshRenderer>();
        renderer.Owner.Layer = ItemLayer;
        renderer.SharedMaterial = WorldMaterials.Figure;
        return item;
    }

    public static SceneObject AddModel(SceneObject parent, string name, string model)
    {
        var child = AddChild(parent, name);
        var renderer = child.Add<MeshRenderer>();
        (renderer.Mesh, renderer.SharedMaterial) = (WorldMeshes.Get(model), WorldMaterials.Thing);
        return child;
    }

    /// <summary>Makes a model fade when it hides the player, if it is tall enough for that: somebody may lie behind it.</summary>
    public static void SeeThrough(SceneObject model)
    {
        const float lowest = 0.6f, footHeight = 0.9f, slim = 0.6f;
        var mesh = model.Get<MeshRenderer>().Mesh;
        if (mesh.Bounds.Max.Y < lowest) return;
        var thing = model.Add<SeeThrough>();
        thing.fading = WorldMaterials.Fading;
        Vector3 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (var vertex in mesh.Vertices)
            if (vertex.Position.Y < footHeight) (min, max) = (Vector3.Min(min, vertex.Position), Vector3.Max(max, vertex.Position));
        var (foot, whole) = (max - min, mesh.Bounds.Size);
        thing.hasTrunk = foot.X * foot.Z < slim * whole.X * whole.Z;
    }

    /// <summary>The dark spot on the ground below.</summary>
    public static void AddShade(SceneObject parent, float radius)
    {
        var spot = AddChild(parent, "shade").Add<MeshRenderer>();
        spot.Owner.Tag = MotionModelBase.ignoreTag;
        spot.Mesh = shade;
        spot.SharedMaterial = WorldMaterials.Disc;
        spot.CastsShadow = false;
        spot.Transform.LocalPosition = new Vector3(0, 0.012f, 0);
        spot.Transform.LocalScale = new Vector3(radius, 1, radius);
    }

    /// <summary>The light that a fire throws on the ground.</summary>
    public static void AddGlow(SceneObject parent, float radius)
    {
        var spot = AddChild(parent, "glow").Add<MeshRenderer>();
        spot.Mesh = glow;
        spot.SharedMaterial = WorldMaterials.Disc;
        spot.CastsShadow = false;
        spot.Transform.LocalPosition = new Vector3(0, 0.014f, 0);
        spot.Transform.LocalScale = new Vector3(radius, 1, radius);
    }

    /// <summary>How wide the spot under a model is: only the trunk of a tree stands on the ground.</summary>
    public static float ShadeOf(string model)
    {
        if (model is "palm" or "tree") return 0.6f;
        var reach = ModelBuilder.Get(model).Bounds.Extents;
        return MathF.Max(reach.X, reach.Z) * 1.15f;
    }

    public static SceneObject AddChild(SceneObject parent, string name)
    {
        var child = new SceneObject(name);
        child.Transform.SetParent(parent.Transform, keepWorld: false);
        return child;
    }
}
