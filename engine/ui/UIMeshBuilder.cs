using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Collects the triangles of a graphic while it fills its mesh. They are drawn from both sides, later ones on top.
/// Of each corner place, colour and first texture coordinates are kept; canvases draw no more than that.
/// </summary>
public sealed class UIMeshBuilder
{
    internal struct Corner
    {
        public Vector3 Position;
        public Color32 Color;
        public Vector2 UV;
    }

    private Corner[] corners = new Corner[64];
    private int[] indices = new int[96];

    public int VertexCount { get; private set; }
    public int IndexCount { get; private set; }

    public UIVertex this[int index]
    {
        get
        {
            ref readonly var corner = ref Corners[index];
            return new UIVertex(corner.Position, corner.Color, corner.UV);
        }
        set => corners[index] = new Corner { Position = value.Position, Color = value.Color, UV = value.UV0 };
    }

    /// <summary>Three for each triangle.</summary>
    public ReadOnlySpan<int> Indices => indices.AsSpan(0, IndexCount);

    internal ReadOnlySpan<Corner> Corners => corners.AsSpan(0, VertexCount);

    public void Clear() => VertexCount = IndexCount = 0;

    public void AddVertex(in UIVertex vertex) => AddVertex(vertex.Position, vertex.Color, vertex.UV0);

    public void AddVertex(Vector3 position, Color32 color, Vector2 uv = default)
    {
        if (VertexCount == corners.Length) Array.Resize(ref corners, VertexCount * 2);
        corners[VertexCount++] = new Corner { Position = position, Color = color, UV = uv };
    }

    public void AddTriangle(int a, int b, int c)
    {
        var target = AddIndices(3);
        target[0] = a;
        target[1] = b;
        target[2] = c;
    }

    /// <summary>An upright rectangle; <paramref name="uv"/> is left, bottom, right and top.</summary>
    public void AddQuad(in Rect rect, Color32 color, Vector4 uv = default)
    {
        int start = VertexCount;
        if (start + 4 > corners.Length) Array.Resize(ref corners, start * 2 + 4);
        VertexCount = start + 4;
        ref var corner = ref corners[start];
        float left = rect.X, bottom = rect.Y, right = rect.X + rect.Width, top = rect.Y + rect.Height;
        corner = new Corner { Position = new Vector3(left, bottom, 0), Color = color, UV = new Vector2(uv.X, uv.Y) };
        Unsafe.Add(ref corner, 1) = new Corner { Position = new Vector3(left, top, 0), Color = color, UV = new Vector2(uv.X, uv.W) };
        Unsafe.Add(ref corner, 2) = new Corner { Position = new Vector3(right, top, 0), Color = color, UV = new Vector2(uv.Z, uv.W) };
        Unsafe.Add(ref corner, 3) = new Corner { Position = new Vector3(right, bottom, 0), Color = color, UV = new Vector2(uv.Z, uv.Y) };
        CloseQuad(start);
    }

    /// <summary>Four corners in order round the quad.</summary>
    public void AddQuad(ReadOnlySpan<UIVertex> around)
    {
        int start = VertexCount;
        for (int i = 0; i < 4; i++) AddVertex(around[i]);
        CloseQuad(start);
    }

    /// <summary>Adds a whole mesh; its indices count from its own first corner. The lists stay the caller's.</summary>
    public void Add(ReadOnlySpan<UIVertex> vertices, ReadOnlySpan<int> triangles)
    {
        int start = VertexCount;
        foreach (ref readonly var vertex in vertices) AddVertex(vertex);
        var target = AddIndices(triangles.Length);
        for (int i = 0; i < triangles.Length; i++) target[i] = triangles[i] + start;
    }

    public void Add(List<UIVertex> vertices, List<int> triangles) =>
        Add(CollectionsMarshal.AsSpan(vertices), CollectionsMarshal.AsSpan(triangles));

    /// <summary>Replaces everything by triangles of three corners each.</summary>
    public void SetTriangles(ReadOnlySpan<UIVertex> vertices)
    {
        Clear();
        foreach (ref readonly var vertex in vertices) AddVertex(vertex);
        var target = AddIndices(vertices.Length / 3 * 3);
        for (int i = 0; i < target.Length; i++) target[i] = i;
    }

    private void CloseQuad(int start)
    {
        var target = AddIndices(6);
        target[0] = start;
        target[1] = start + 1;
        target[2] = start + 2;
        target[3] = start + 2;
        target[4] = start + 3;
        target[5] = start;
    }

    private Span<int> AddIndices(int count)
    {
        int start = IndexCount;
        if (start + count > indices.Length) Array.Resize(ref indices, Math.Max(start * 2, start + count));
        IndexCount = start + count;
        return indices.AsSpan(start, count);
    }
}
