namespace Engine;

/// <summary>
/// Meshes for shapes that are made anew in each frame. What ends hands its mesh on to what begins: effects come and go
/// all the time, and each would leave its arrays as garbage.
/// </summary>
internal static class SpareMeshes
{
    private static readonly List<Mesh> spare = [];

    /// <summary>The given mesh if there is room in it, else it is changed for a larger one.</summary>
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
        mesh = new Mesh();
        mesh.RefillVertices((int)BitOperations.RoundUpToPowerOf2((uint)vertices));
        mesh.RefillTriangles((int)BitOperations.RoundUpToPowerOf2((uint)indices));

        bool HasRoom(Mesh one) => one.VertexRoom >= vertices && one.IndexRoom >= indices;
    }

    public static void Return(ref Mesh? mesh)
    {
        if (mesh is not null) spare.Add(mesh);
        mesh = null;
    }

    public static void Reset() => spare.Clear();
}
