using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A vertex of a mesh. Each shader decides what the texture coordinates mean.</summary>
[StructLayout(LayoutKind.Sequential)]
public record struct MeshVertex(Vector3 Position, Vector3 Normal, Color32 Color, Vector2 UV = default);

/// <summary>The up to four bones that move a corner, with their shares of 255.</summary>
[StructLayout(LayoutKind.Sequential)]
public record struct BoneWeights(
    byte Bone0, byte Bone1, byte Bone2, byte Bone3, byte Weight0, byte Weight1, byte Weight2, byte Weight3)
{
    /// <summary>A corner that rides on one bone.</summary>
    public BoneWeights(int bone) : this((byte)bone, 0, 0, 0, 255, 0, 0, 0) { }
}

/// <summary>
/// Triangles made by content or at run time. Corners and triangles are set apart, each as a whole; the arrays are
/// kept and refilled, so that a mesh can change in every frame without garbage.
/// </summary>
public sealed partial class Mesh : EngineObject
{
    [Saved] private SavedArray<MeshVertex> vertices;
    [Saved] private int vertexCount;
    [Saved] private SavedArray<int> indices;
    [Saved] private int indexCount;
    [Saved] private BoneWeights[] skin = [];

    private Bounds bounds;
    private bool boundsStale = true;

    public ReadOnlySpan<MeshVertex> Vertices => vertices.Items[..vertexCount];
    public ReadOnlySpan<int> Indices => indices.Items[..indexCount];

    /// <summary>Bones of each corner, or nothing when the mesh is stiff.</summary>
    public ReadOnlySpan<BoneWeights> Skin => skin;

    /// <summary>The box around all corners that triangles use.</summary>
    public Bounds Bounds
    {
        get
        {
            if (boundsStale) FindBounds();
            return bounds;
        }
    }

    public void SetVertices(ReadOnlySpan<MeshVertex> from) => from.CopyTo(RefillVertices(from.Length));

    /// <summary>Three indices a triangle, clockwise as seen from the front.</summary>
    public void SetTriangles(ReadOnlySpan<int> from) => from.CopyTo(RefillTriangles(from.Length));

    public void SetSkin(BoneWeights[] newSkin) => (skin, VerticesChanged) = (newSkin, true);

    /// <summary>Empties the mesh, and keeps its arrays.</summary>
    public void Clear()
    {
        vertexCount = indexCount = 0;
        skin = [];
        VerticesChanged = IndicesChanged = boundsStale = true;
    }

    internal bool VerticesChanged = true, IndicesChanged = true;
    internal GpuMesh? Gpu;

    /// <summary>How many vertices fit into the present arrays.</summary>
    internal int VertexRoom => vertices.Own.Length;
    internal int IndexRoom => indices.Own.Length;

    /// <summary>Sets the number of vertices. The caller must fill all of them at once.</summary>
    internal Span<MeshVertex> RefillVertices(int count)
    {
        if (VertexRoom < count) vertices = new(new MeshVertex[Room(VertexRoom, count)]);
        vertexCount = count;
        VerticesChanged = boundsStale = true;
        return vertices.Own.AsSpan(0, count);
    }

    /// <summary>The same for indices.</summary>
    internal Span<int> RefillTriangles(int count)
    {
        if (IndexRoom < count) indices = new(new int[Room(IndexRoom, count)]);
        indexCount = count;
        IndicesChanged = boundsStale = true;
        return indices.Own.AsSpan(0, count);
    }

    protected internal override void Release()
    {
        Gpu?.Delete();
        Gpu = null;
        VerticesChanged = IndicesChanged = true;
    }

    ~Mesh() => Drawing.Abandon(this);

    private void FindBounds()
    {
        boundsStale = false;
        bounds = default;
        if (indexCount == 0 || vertexCount == 0) return;
        var min = new Vector3(float.MaxValue);
        var max = new Vector3(float.MinValue);
        var corners = Vertices;
        foreach (int index in Indices)
        {
            var position = corners[index].Position;
            min = Vector3.Min(min, position);
            max = Vector3.Max(max, position);
        }
        bounds = Bounds.FromCorners(min, max);
    }

    private static int Room(int had, int needed) => Math.Max(needed, had == 0 ? needed : had * 2);
}
