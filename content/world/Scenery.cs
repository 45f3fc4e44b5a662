namespace Game.Content;

/// <summary>
/// Joins all that never moves into few meshes: one for each way of drawing and each square of the ground, so that
/// little is sent to be drawn and parts out of view are left out.
/// </summary>
public sealed class Scenery(SceneObject root)
{
    public enum Kind
    {
        /// <summary>Things that throw a shadow.</summary>
        Thing,
        /// <summary>Ground and what grows on it: in the shade, but too low to give any.</summary>
        Ground,
        /// <summary>Soft spots on the ground.</summary>
        Spot,
    }

    private const float Square = 14;

    private readonly SortedDictionary<(Kind, int X, int Z), Model> squares = [];

    public void Add(Kind kind, Model model, in Matrix4x4 place) => At(kind, place.Translation).Add(kind == Kind.Ground ? model.WithoutUnderside() : model, place);

    /// <summary>Adds a tall model as an object of its own, because it fades when it hides the player.</summary>
    public void AddTall(string name, Model model, in Matrix4x4 place)
    {
        var tall = new SceneObject(name);
        tall.Transform.SetParent(root.Transform, keepWorld: false);
        var renderer = tall.Add<MeshRenderer>();
        (renderer.Mesh, renderer.SharedMaterial) = (WorldMeshes.From(model.Moved(place), name), WorldMaterials.Thing);
        PropTemplate.SeeThrough(tall);
    }

    /// <summary>A model that is large itself: each of its triangles goes to its own square.</summary>
    public void AddWide(Kind kind, Model model)
    {
        for (int i = 0; i < model.Corners.Count; i += 3) At(kind, model.Corners[i].Position).Corners.AddRange(model.Corners[i..(i + 3)]);
    }

    public void Build()
    {
        foreach (var ((kind, x, z), model) in squares)
        {
            var square = new SceneObject($"{kind} {x},{z}");
            square.Transform.SetParent(root.Transform, keepWorld: false);
            var renderer = square.Add<MeshRenderer>();
            renderer.Mesh = WorldMeshes.From(model, square.Name);
            renderer.SharedMaterial = kind == Kind.Spot ? WorldMaterials.Disc : WorldMaterials.Solid;
            renderer.CastsShadow = kind == Kind.Thing;
        }
    }

    private Model At(Kind kind, Vector3 place)
    {
        var key = (kind, (int)MathF.Round(place.X / Square), (int)MathF.Round(place.Z / Square));
        if (!squares.TryGetValue(key, out var model)) squares[key] = model = new Model();
        return model;
    }
}
