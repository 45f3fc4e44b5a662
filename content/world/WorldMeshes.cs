/*
 * Builds the meshes that the world draws from lists of loose corners. From is the common step: it
 * joins equal corners, packs what the shaders need into the texture coordinates and hands vertices
 * and indices to a new mesh. Get puts a cache by model name in front of it, while callers that
 * want a mesh of their own call From directly. Sea fills a mesh straight from a coast, and Disc
 * goes the other way and returns a model of flat, see-through rings, which still has to pass
 * through From to be drawn.
 */
namespace Game.Content;

/// <summary>Turns models into meshes, and makes the flat ones that lie under things.</summary>
public static class WorldMeshes
{
    /// <summary>
    /// Entries are never removed, so a change to a mesh from here shows wherever that model is
    /// used.
    /// </summary>
    private static readonly Dictionary<string, Mesh> made = [];

    /// <summary>The mesh of a named model. It is made once and shared.</summary>
    public static Mesh Get(string model)
    {
        // The mesh is stored only after it has been built, so a failed build leaves no entry and
        // the next call tries again.
        if (!made.TryGetValue(model, out var mesh)) made[model] = mesh = From(ModelBuilder.Get(model), "model_" + model);
        return mesh;
    }

    /// <summary>
    /// Makes a new mesh on every call and caches nothing. Corners are read in threes, and their
    /// order decides which way each triangle faces.
    /// </summary>
    public static Mesh From(Model model, string name, bool skinned = false)
    {
        // The bone is part of the key because weights are kept per vertex: two corners that look
        // the same but hang on different bones must stay apart, or one of them would follow the
        // wrong bone.
        var known = new Dictionary<(MeshVertex, int), int>();
        var vertices = new List<MeshVertex>();
        var skin = new List<BoneWeights>();
        var triangles = new List<int>(model.Corners.Count);
        foreach (var corner in model.Corners)
        {
            // Two values share the first coordinate: its whole part says thin, its fraction is the
            // sway, and SolidVertex splits them with floor and fract. A thin corner with sway 0.3
            // becomes 1.3. Sway is capped at 0.99 because a full 1 would turn a plain corner into
            // a thin one that stands still. It must not be negative either, or floor would give
            // the wrong whole part.
            var vertex = new MeshVertex(corner.Position, corner.Normal, corner.Color, new Vector2((corner.Thin ? 1 : 0) + MathF.Min(corner.Sway, 0.99f), corner.Tinted ? 1 : 0));
            if (!known.TryGetValue((vertex, corner.Bone), out int index))
            {
                known[(vertex, corner.Bone)] = index = vertices.Count;
                vertices.Add(vertex);
                // Added together with the vertex, so that both lists keep the same length and
                // order; SetSkin gets one entry for each vertex.
                skin.Add(new BoneWeights(corner.Bone));
            }
            triangles.Add(index);
        }
        var mesh = new Mesh { Name = name };
        mesh.SetVertices(vertices.ToArray());
        mesh.SetTriangles(triangles.ToArray());
        if (skinned) mesh.SetSkin([.. skin]);
        return mesh;
    }

    /// <summary>The sea with the distance from the shore as texture coordinate.</summary>
    public static Mesh Sea(Coast coast)
    {
        // The shore distances go with the points by index, so there must be at least one for each
        // point. The first coordinate holds a plain distance here, not the packed thin and sway of
        // From, so this mesh fits the Water shader and not the Solid one.
        var (points, shore, triangles) = coast.Sea();
        var vertices = new MeshVertex[points.Length];
        for (int i = 0; i < vertices.Length; i++)
            vertices[i] = new MeshVertex(points[i], Vector3.UnitY, Color32.White, new Vector2(shore[i], 0));
        var mesh = new Mesh { Name = "sea" };
        mesh.SetVertices(vertices);
        mesh.SetTriangles(triangles);
        return mesh;
    }

    /// <summary>The soft dark spot under all that stands.</summary>
    public static readonly Model Shade = Disc(Color.Hex("#292B33").WithAlpha(0.34f));

    /// <summary>A disc of radius 1 that fades out toward its rim, or a ring with soft edges.</summary>
    public static Model Disc(Color color, float hole = 0, int sides = 20)
    {
        (float Radius, float Share)[] rings = hole > 0
            ? [(hole, 0), (hole + (1 - hole) * 0.35f, 1), (hole + (1 - hole) * 0.65f, 1), (1, 0)]
            : [(0, 1), (0.5f, 0.62f), (0.8f, 0.2f), (1, 0)];
        // With a hole of 0.5 the rings lie at radii 0.5, 0.675, 0.825 and 1, with alpha shares 0,
        // 1, 1 and 0. Each pass of the outer loop fills the band between one ring and the next.
        var disc = new Model();
        for (int i = 1; i < rings.Length; i++)
        {
            for (int j = 0; j < sides; j++)
            {
                Model.Corner a = Corner(i - 1, j), b = Corner(i - 1, j + 1), c = Corner(i, j), d = Corner(i, j + 1);
                // Both triangles of a piece wind the same way, so that their faces point up like
                // the normals of their corners.
                disc.Corners.AddRange([a, d, c]);
                // When the inner ring is only the centre, a and b are the same point and this
                // triangle would have no area. A full disc of 20 sides therefore has 20 + 40 + 40
                // = 100 triangles, a ring 120.
                if (rings[i - 1].Radius > 0) disc.Corners.AddRange([a, b, d]);
            }
        }
        return disc;

        Model.Corner Corner(int ring, int side)
        {
            // The remainder takes the last side back to angle 0, so the seam has exactly the same
            // corners at both ends and From can join them.
            var (sin, cos) = MathF.SinCos(MathF.Tau * (side % sides) / sides);
            return new(new Vector3(cos, 0, sin) * rings[ring].Radius, Vector3.UnitY, color.WithAlpha(color.A * rings[ring].Share), false, 0);
        }
    }
}
