namespace Engine;

/// <summary>
/// A pool of meshes for particle systems and trails, which refill theirs in every frame. Without it each effect would
/// leave its arrays as garbage.
/// </summary>
internal static partial class SpareMeshes
{
    private static List<Mesh> spare = [];

    /// <summary>Swaps the mesh for a larger one if it is too small.</summary>
    public static void Fit([NotNull] ref Mesh? mesh, int vertices, int indices)
    {
        if (mesh is not null && HasRoom(mesh)) return;
        Return(ref mesh);
        int best = -1;
        for (int i = 0; i < spare.Count; i++)
            if (HasRoom(spare[i]) && (best < 0 || spare[i].VertexRoom < spare[best].VertexRoom)) best = i;
        if (best >= 0)
        {
            mesh = spare[best];
            spare.RemoveAt(best);
            return;
        }
        mesh = Make(vertices, indices);

        bool HasRoom(Mesh one) => one.VertexRoom >= vertices && one.IndexRoom >= indices;
    }

    public static void Return(ref Mesh? mesh)
    {
        if (mesh is not null) spare.Add(mesh);
        mesh = null;
    }

    private static Mesh Make(int vertices, int indices)
    {
        var mesh = new Mesh();
        mesh.RefillVertices((int)BitOperations.RoundUpToPowerOf2((uint)vertices));
        mesh.RefillTriangles((int)BitOperations.RoundUpToPowerOf2((uint)indices));
        return mesh;
    }
}
