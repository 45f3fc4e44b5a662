namespace Engine;

/// <summary>Writes the meshes of a canvas's graphics into its drawing, joined to as few batches as their order allows.</summary>
internal sealed class CanvasFill
{
    public bool IsStale = true;

    public void Run(Canvas canvas, List<Graphic> graphics, CanvasDrawing drawing)
    {
        IsStale = false;
        int vertexCount = 0, indexCount = 0;
        foreach (var graphic in graphics)
        {
            if (!graphic.IsDrawn) continue;
            vertexCount += graphic.Mesh.VertexCount;
            indexCount += graphic.Mesh.IndexCount;
        }
        if (drawing.Vertices.Length < vertexCount) drawing.Vertices = new CanvasVertex[vertexCount * 3 / 2];
        if (drawing.Indices.Length < indexCount) drawing.Indices = new int[indexCount * 3 / 2];
        drawing.VertexCount = drawing.IndexCount = 0;
        drawing.Batches.Clear();

        var toCanvas = canvas.Transform.WorldToLocal;
        foreach (var graphic in graphics)
        {
            if (!graphic.IsDrawn) continue;
            int first = drawing.IndexCount;
            graphic.Mesh.Write(drawing, graphic.Transform.LocalToWorld * toCanvas, graphic.Slot);
            Join(drawing, graphic.Slot, first);
        }
        drawing.Changed();
    }

    private static void Join(CanvasDrawing drawing, CanvasSlot slot, int first)
    {
        var batches = drawing.Batches;
        int count = drawing.IndexCount - first;
        if (batches.Count > 0 && batches[^1] is var last && last.Material == slot.Material
            && ReferenceEquals(last.Texture, slot.Texture) && ReferenceEquals(last.AlphaTexture, slot.AlphaTexture))
            batches[^1] = last with { Count = last.Count + count };
        else batches.Add(new CanvasBatch(first, count, slot.Material!, slot.Texture, slot.AlphaTexture));
    }
}
