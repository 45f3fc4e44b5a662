/*
 * Rebuilds a drawing from scratch out of a canvas's graphics. Run first adds up the sizes and
 * makes room, then writes each mesh in the canvas's own space, and Join extends the last batch or
 * starts a new one. Graphics stay in list order, so later ones are drawn over earlier ones.
 */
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
            // Must skip the same graphics as the writing loop below, or the room made won't match
            // what is written.
            if (!graphic.IsDrawn) continue;
            vertexCount += graphic.Mesh.VertexCount;
            indexCount += graphic.Mesh.IndexCount;
        }
        // Half as much again is reserved, so growing from 1000 to 1500 vertices allocates once.
        // The old contents can go, as everything is written anew.
        if (drawing.Vertices.Length < vertexCount) drawing.Vertices = new CanvasVertex[vertexCount * 3 / 2];
        if (drawing.Indices.Length < indexCount) drawing.Indices = new int[indexCount * 3 / 2];
        drawing.VertexCount = drawing.IndexCount = 0;
        drawing.Batches.Clear();

        var toCanvas = canvas.Transform.WorldToLocal;
        var root = canvas.RootCanvas;
        var corner = root.UITransform.RectIn(canvas.Transform).Min;
        // Zero turns snapping off: a canvas in the world has no fixed pixel grid.
        float scale = root.Mode == CanvasMode.World ? 0 : root.ScaleFactor;
        foreach (var graphic in graphics)
        {
            if (!graphic.IsDrawn) continue;
            int first = drawing.IndexCount;
            var placement = graphic.Transform.LocalToWorld * toCanvas;
            if (graphic.SnapsToPixels) Snap(ref placement, corner, scale);
            graphic.Mesh.Write(drawing, placement, graphic.Slot);
            Join(drawing, graphic.Slot, first);
        }
        drawing.Changed();
    }

    /// <summary>Moves what is neither turned nor scaled to the nearest whole pixel.</summary>
    private static void Snap(ref Matrix4x4 placement, Vector2 corner, float scale)
    {
        if (scale == 0 || MathF.Abs(placement.M11 - 1) + MathF.Abs(placement.M22 - 1) + MathF.Abs(placement.M12) > 1e-4f) return;
        // Rounds in pixels counted from the root canvas's corner. With scale 2 and the corner at
        // 0, 10.3 becomes 20.6, then 21, then 10.5.
        placement.M41 = MathF.Round((placement.M41 - corner.X) * scale) / scale + corner.X;
        placement.M42 = MathF.Round((placement.M42 - corner.Y) * scale) / scale + corner.Y;
    }

    /// <summary>
    /// Compares with the last batch only, which keeps the order: materials A, B, A make three
    /// batches. The new indices directly follow that batch's own, so raising its count is enough to
    /// include them.
    /// </summary>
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
