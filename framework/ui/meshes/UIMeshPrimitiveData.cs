/*
 * Merges parallel arrays of authored vertex data into one vertex list and hands it, tinted, to the
 * mesh builder. Draw goes through UpdateMesh, which lets Initialize rebuild transVertexList when
 * the data is dirty and then multiplies the element's colour into a copy, verts. A new colour
 * repeats only the second step. After the arrays change, Dirty must be called, or the old vertices
 * stay.
 */
namespace Quoll;

/// <summary>
/// A shape that is drawn as it is, whatever the size of the element. A list that ends before the positions do goes on with
/// its last entry.
/// </summary>
public partial class UIMeshPrimitiveData : UIMeshDataBase
{
    [Saved] public Vector2[] positions;
    [Saved] public Color32[] colors;
    [Saved] public Vector3[] normals;
    [Saved] public Vector4[] tangents;
    [Saved] public Vector2[] uv0s, uv1s, uv2s, uv3s;
    [Saved] public System.Collections.Generic.List<int> indexList;

    private List<UIVertex> transVertexList;

    public override bool IsValid() => positions is not null && indexList is not null;

    public override void Clean()
    {
        base.Clean();
        transVertexList = null;
    }

    public override void Clear()
    {
        base.Clear();
        positions = null;
        colors = null;
        normals = null;
        tangents = null;
        indexList = null;
        uv0s = uv1s = uv2s = uv3s = null;
    }

    public override void Draw(UIMeshBuilder toFill, Color color, UITransform rectTransform)
    {
        if (!IsValid()) return;
        UpdateMesh(color);
        Append(toFill);
    }

    private void UpdateMesh(Color color)
    {
        if (isDirty) Initialize();
        // Without positions there is no list, and nothing is drawn. Clean sets lastColor to clear,
        // so only the check of verts makes a clear colour count as new.
        if (transVertexList is null || verts is not null && color == lastColor) return;
        verts ??= new(transVertexList.count);
        verts.Clear();
        AddVertices(transVertexList, color);
        // This is the authored list itself, not a copy: writing to indices would change the asset.
        indices ??= indexList;
        lastColor = color;
    }

    private void Initialize()
    {
        Clean();
        if (positions.Length == 0) return;
        transVertexList = new List<UIVertex>(positions.Length);
        // Lives outside the loop, so each vertex starts from the one before: with four positions
        // and one colour, all four get it. Null or empty arrays leave the defaults.
        var vertex = UIVertex.Default;
        for (int i = 0; i < positions.Length; i++)
        {
            vertex.Position = positions[i].ToVector3();
            Take(colors, i, ref vertex.Color);
            Take(normals, i, ref vertex.Normal);
            Take(tangents, i, ref vertex.Tangent);
            Take(uv0s, i, ref vertex.UV0);
            Take(uv1s, i, ref vertex.UV1);
            Take(uv2s, i, ref vertex.UV2);
            Take(uv3s, i, ref vertex.UV3);
            transVertexList.Add(vertex);
        }
    }

    private static void Take<T>(T[] values, int i, ref T value)
    {
        if (i < values?.Length) value = values[i];
    }
}
