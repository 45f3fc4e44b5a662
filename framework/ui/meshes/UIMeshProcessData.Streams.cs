namespace Quoll;

// All meshes of the asset as one, around the pivot and in the colour of the element
public partial class UIMeshProcessData
{
    // The vertices of later meshes follow those of the earlier ones.
    private void ReviseVertexIndexList()
    {
        int before = transDraws[0].vertexList.count;
        for (int i = 1; i < transDraws.Length; before += transDraws[i++].vertexList.count)
            foreach (var part in transDraws[i].parts)
                for (int k = 0; k < part.indexList.Count; k++) part.indexList[k] += before;
    }

    private void ReviseVertex4Pivot(Vector2 pivot, Vector2 size)
    {
        var offset = -size * pivot;
        var way = (offset - lastRevisePivot).ToVector3();
        foreach (ref readonly var draw in transDraws.AsSpan())
            for (int i = 0; i < draw.vertexList.count; i++) draw.vertexList.datas[i].Position += way;
        lastRevisePivot = offset;
    }

    private void CreateUIVertexList(Color color)
    {
        verts ??= [];
        verts.Clear();
        foreach (ref readonly var draw in transDraws.AsSpan()) AddVertices(draw.vertexList, color);
    }

    private void CreateIndexList()
    {
        indices ??= [];
        indices.Clear();
        foreach (ref readonly var draw in transDraws.AsSpan())
            foreach (var part in draw.parts) indices.AddRange(part.indexList);
    }
}
