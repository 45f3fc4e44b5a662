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

    /// <summary>A copy without the faces that it stands on, which nobody sees.</summary>
    public Model WithoutUnderside()
    {
        const float height = 0.06f, steepest = -0.85f;
        var rest = new Model();
        for (int i = 0; i < Corners.Count; i += 3)
        {
            Vector3 a = Corners[i].Position, b = Corners[i + 1].Position, c = Corners[i + 2].Position;
            bool isUnder = MathF.Max(a.Y, MathF.Max(b.Y, c.Y)) < height && Vectors.Normalize(Vector3.Cross(b - a, c - a)).Y < steepest;
            if (!isUnder) rest.Corners.AddRange(Corners[i..(i + 3)]);
        }
        return rest;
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
