namespace Game.Content;

/// <summary>
/// The triangles of a finished model, three corners each. A corner's alpha is the baked shade; a normal of zero
/// length makes its triangle glow. Tinted corners take the colour that the renderer is given, a player's for one. Sway
/// says how far a corner gives way to the wind.
/// </summary>
public sealed class Model
{
    public record struct Corner(Vector3 Position, Vector3 Normal, Color Color, bool Thin, int Bone, bool Tinted = false, float Sway = 0);

    public readonly List<Corner> Corners = [];

    /// <summary>Adds another model, moved.</summary>
    public void Add(Model other, in Matrix4x4 place, int? bone = null)
    {
        foreach (var corner in other.Corners)
            Corners.Add(corner with
            {
                Position = Vector3.Transform(corner.Position, place),
                Normal = Vectors.Normalize(Vector3.TransformNormal(corner.Normal, place)),
                Bone = bone ?? corner.Bone,
            });
    }

    public Model Moved(in Matrix4x4 place)
    {
        var moved = new Model();
        moved.Add(this, place);
        return moved;
    }

    public Bounds Bounds
    {
        get
        {
            Vector3 min = new(float.MaxValue), max = new(float.MinValue);
            foreach (var corner in Corners)
            {
                min = Vector3.Min(min, corner.Position);
                max = Vector3.Max(max, corner.Position);
            }
            return Bounds.FromCorners(min, max);
        }
    }
}
