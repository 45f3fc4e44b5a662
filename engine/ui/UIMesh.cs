using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Collects the triangles of a graphic while it fills its mesh. They are drawn from both sides, later ones on top.
/// </summary>
public sealed class UIMesh
{
    private readonly List<UIVertex> vertices = [];
    private readonly List<int> indices = [];

    public int VertexCount => vertices.Count;
    public int IndexCount => indices.Count;

    /// <summary>The corners, to be read or changed in place until the next one is added.</summary>
    public Span<UIVertex> Vertices => CollectionsMarshal.AsSpan(vertices);

    public ReadOnlySpan<int> Indices => CollectionsMarshal.AsSpan(indices);

    public void Clear()
    {
        vertices.Clear();
        indices.Clear();
    }

    public void AddVertex(in UIVertex vertex) => vertices.Add(vertex);
    public void AddVertex(Vector3 position, Color32 color, Vector2 uv = default) => vertices.Add(new UIVertex(position, color, uv));

    public void AddTriangle(int a, int b, int c)
    {
        indices.Add(a);
        indices.Add(b);
        indices.Add(c);
    }

    /// <summary>An upright rectangle; <paramref name="uv"/> is left, bottom, right and top.</summary>
    public void AddQuad(Rect rect, Color32 color, Vector4 uv = default)
    {
        int start = vertices.Count;
        AddVertex(new Vector3(rect.XMin, rect.YMin, 0), color, new Vector2(uv.X, uv.Y));
        AddVertex(new Vector3(rect.XMin, rect.YMax, 0), color, new Vector2(uv.X, uv.W));
        AddVertex(new Vector3(rect.XMax, rect.YMax, 0), color, new Vector2(uv.Z, uv.W));
        AddVertex(new Vector3(rect.XMax, rect.YMin, 0), color, new Vector2(uv.Z, uv.Y));
        AddTriangle(start, start + 1, start + 2);
        AddTriangle(start + 2, start + 3, start);
    }

    /// <summary>Four corners in order round the quad.</summary>
    public void AddQuad(ReadOnlySpan<UIVertex> corners)
    {
        int start = vertices.Count;
        vertices.AddRange(corners[..4]);
        AddTriangle(start, start + 1, start + 2);
        AddTriangle(start + 2, start + 3, start);
    }

    /// <summary>Adds a whole mesh; its indices count from its own first corner. The lists stay the caller's.</summary>
    public void Add(ReadOnlySpan<UIVertex> newVertices, ReadOnlySpan<int> newIndices)
    {
        int start = vertices.Count;
        vertices.AddRange(newVertices);
        int at = indices.Count;
        CollectionsMarshal.SetCount(indices, at + newIndices.Length);
        var target = CollectionsMarshal.AsSpan(indices)[at..];
        for (int i = 0; i < newIndices.Length; i++) target[i] = newIndices[i] + start;
    }

    public void Add(List<UIVertex> newVertices, List<int> newIndices) =>
        Add(CollectionsMarshal.AsSpan(newVertices), CollectionsMarshal.AsSpan(newIndices));

    /// <summary>Appends every triangle as three corners of its own.</summary>
    public void GetTriangles(List<UIVertex> into)
    {
        foreach (int index in indices) into.Add(vertices[index]);
    }

    /// <summary>Replaces everything by triangles of three corners each.</summary>
    public void SetTriangles(ReadOnlySpan<UIVertex> corners)
    {
        Clear();
        vertices.AddRange(corners);
        for (int i = 0; i < corners.Length / 3 * 3; i++) indices.Add(i);
    }
}
