namespace Engine;

/// <summary>
/// Draws neighbours in a draw list that are small and have one material as a single mesh: a call to the graphics
/// card costs more than transforming a few hundred vertices on the processor.
/// </summary>
internal sealed class SmallMeshes
{
    private const int MostCorners = 300;

    private MeshVertex[] vertices = new MeshVertex[4096];
    private int[] indices = new int[8192];
    private int vertexCount, indexCount;
    private GpuMesh? merged;

    /// <summary>How many items from this one on can be drawn together.</summary>
    public static int CountFrom(DrawList list, int index)
    {
        ref readonly var first = ref list[index];
        if (!CanJoin(first) || first.Material.Shader is not { MovesWholeMeshes: true }) return 1;
        int end = index + 1;
        while (end < list.Count && ReferenceEquals(list[end].Material, first.Material) && CanJoin(list[end])) end++;
        return end - index;
    }

    /// <summary>Fills the mesh and makes it the one that is drawn. Returns the number of its indices.</summary>
    public int Bind(DrawList list, int index, int count)
    {
        vertexCount = indexCount = 0;
        for (int i = index; i < index + count; i++) Add(list[i]);
        merged ??= new GpuMesh();
        merged.Fill(vertices.AsSpan(0, vertexCount), indices.AsSpan(0, indexCount));
        return indexCount;
    }

    private static bool CanJoin(in DrawItem item) => item.Renderer is { Block: null or { IsEmpty: true }, ReceivesShadow: true } renderer
        && item.Mesh is { Vertices.Length: <= MostCorners, Skin.Length: 0 } && renderer.Bones.Length == 0;

    private void Add(in DrawItem item)
    {
        var from = item.Mesh!.Vertices;
        var triangles = item.Mesh.Indices;
        if (vertices.Length < vertexCount + from.Length) Array.Resize(ref vertices, vertices.Length * 2);
        if (indices.Length < indexCount + triangles.Length) Array.Resize(ref indices, Math.Max(indices.Length * 2, indexCount + triangles.Length));

        var placement = item.Renderer!.Placement;
        var to = vertices.AsSpan(vertexCount, from.Length);
        for (int i = 0; i < from.Length; i++)
        {
            ref readonly var corner = ref from[i];
            to[i] = new MeshVertex(Vector3.Transform(corner.Position, placement), Vector3.TransformNormal(corner.Normal, placement), corner.Color, corner.UV);
        }
        var numbers = indices.AsSpan(indexCount, triangles.Length);
        for (int i = 0; i < triangles.Length; i++) numbers[i] = triangles[i] + vertexCount;
        vertexCount += from.Length;
        indexCount += triangles.Length;
    }
}
