namespace Engine;

/// <summary>
/// Writes the meshes of a canvas's graphics into its drawing. Graphics with the same material and textures are joined
/// to one batch even when others lie between them in the order, as long as those touch none of them: another texture
/// for every text and icon would cost far more than all the rest.
/// </summary>
internal sealed partial class CanvasBatcher
{
    private const int Columns = 64, Rows = 36;

    private struct Entry
    {
        public Graphic Graphic;
        public Matrix4x4 Placement;
        /// <summary>The next entry of the same batch, or -1.</summary>
        public int Next;
    }

    private struct Batch
    {
        public Material Material;
        public Texture? Texture, AlphaTexture;
        public int First, Last;
    }

    // Needed only while a canvas is written, so all share them.

    /// <summary>The last batch that has drawn into each part of the canvas, counted from 1.</summary>
    private static readonly int[] cells = new int[Columns * Rows];
    private static readonly List<Batch> batches = [];
    private static Entry[] entries = [];
    private static int entryCount;

    public bool IsStale = true;

    public void Run(Canvas canvas, List<Graphic> graphics, CanvasDrawing drawing)
    {
        IsStale = false;
        Sort(canvas, graphics);
        MakeRoom(drawing, graphics);
        Write(drawing);
        batches.Clear();
        Array.Clear(entries, 0, entryCount);
    }

    private static void Sort(Canvas canvas, List<Graphic> graphics)
    {
        SpareArrays.Fit(ref entries, graphics.Count);
        entryCount = 0;
        Array.Clear(cells);

        var toCanvas = canvas.Transform.WorldToLocal;
        var root = canvas.RootCanvas;
        var area = root.UITransform.RectIn(canvas.Transform);
        float scale = root.Mode == CanvasMode.World ? 0 : root.ScaleFactor;
        var toCells = new Vector2(Columns, Rows) / Vector2.Max(area.Size, Vector2.One);
        foreach (var graphic in graphics)
        {
            if (!graphic.IsDrawn) continue;
            ref var entry = ref entries[entryCount];
            entry.Placement = graphic.Transform.LocalToWorld * toCanvas;
            if (graphic.SnapsToPixels) Snap(ref entry.Placement, area.Min, scale);
            var bounds = UITransform.Bounds2D(graphic.Mesh.Bounds, entry.Placement);
            if (bounds.Width == 0 || bounds.Height == 0) continue; // scaled to nothing
            entry.Graphic = graphic;
            Join((bounds.Min - area.Min) * toCells, (bounds.Max - area.Min) * toCells);
        }
    }

    /// <summary>Adds the newest entry to the first batch with its material that is drawn after everything under the entry.</summary>
    private static void Join(Vector2 from, Vector2 to)
    {
        // Graphics beyond the edge of the canvas count as lying in its outermost cells.
        int left = Math.Clamp((int)from.X, 0, Columns - 1), right = Math.Clamp((int)to.X, 0, Columns - 1);
        int bottom = Math.Clamp((int)from.Y, 0, Rows - 1), top = Math.Clamp((int)to.Y, 0, Rows - 1);
        int under = 0;
        for (int y = bottom; y <= top; y++)
            foreach (int batch in cells.AsSpan(y * Columns + left, right - left + 1)) under = Math.Max(under, batch);

        ref var entry = ref entries[entryCount];
        var slot = entry.Graphic.Slot;
        int index = Math.Max(under - 1, 0);
        while (index < batches.Count && !Fits(batches[index], slot)) index++;
        entry.Next = -1;
        if (index == batches.Count)
            batches.Add(new Batch { Material = slot.Material!, Texture = slot.Texture, AlphaTexture = slot.AlphaTexture, First = entryCount, Last = entryCount });
        else
        {
            entries[batches[index].Last].Next = entryCount;
            batches[index] = batches[index] with { Last = entryCount };
        }
        for (int y = bottom; y <= top; y++) cells.AsSpan(y * Columns + left, right - left + 1).Fill(index + 1);
        entryCount++;
    }

    private static bool Fits(in Batch batch, CanvasSlot slot) =>
        ReferenceEquals(batch.Material, slot.Material) && ReferenceEquals(batch.Texture, slot.Texture)
        && ReferenceEquals(batch.AlphaTexture, slot.AlphaTexture);

    // Also for graphics that are still transparent, such as a gauge before the first blow.
    private static void MakeRoom(CanvasDrawing drawing, List<Graphic> graphics)
    {
        int vertexCount = 0, indexCount = 0;
        foreach (var graphic in graphics)
        {
            vertexCount += graphic.Mesh.VertexCount;
            indexCount += graphic.Mesh.IndexCount;
        }
        SpareArrays.Fit(ref drawing.Vertices, vertexCount);
        SpareArrays.Fit(ref drawing.Indices, indexCount);
    }

    private static void Write(CanvasDrawing drawing)
    {
        drawing.VertexCount = drawing.IndexCount = 0;
        drawing.Batches.Clear();
        foreach (var batch in batches)
        {
            int first = drawing.IndexCount;
            for (int i = batch.First; i >= 0; i = entries[i].Next)
                entries[i].Graphic.Mesh.Write(drawing, entries[i].Placement, entries[i].Graphic.Slot);
            drawing.Batches.Add(new CanvasBatch(first, drawing.IndexCount - first, batch.Material, batch.Texture, batch.AlphaTexture));
        }
        drawing.Changed();
    }

    /// <summary>Snaps meshes that are neither turned nor scaled to whole pixels.</summary>
    private static void Snap(ref Matrix4x4 placement, Vector2 corner, float scale)
    {
        if (scale == 0 || MathF.Abs(placement.M11 - 1) + MathF.Abs(placement.M22 - 1) + MathF.Abs(placement.M12) > 1e-4f) return;
        placement.M41 = MathF.Round((placement.M41 - corner.X) * scale) / scale + corner.X;
        placement.M42 = MathF.Round((placement.M42 - corner.Y) * scale) / scale + corner.Y;
    }
}
