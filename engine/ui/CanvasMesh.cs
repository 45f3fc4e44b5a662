/*
 * Keeps a graphic's own copy of its last filled mesh in local space, so the canvas can write it
 * again with another place, tint or clip without refilling it. A refill ends with Take, which
 * copies the mesh and measures bounds and opacity for the later culling and drawing tests. Write
 * appends the stored mesh to the drawing, and Clear empties it when the graphic is disabled.
 */
namespace Engine;

/// <summary>The mesh that a graphic filled last.</summary>
internal sealed class CanvasMesh
{
    private UIMeshBuilder.Corner[] corners = [];
    private int[] indices = [];

    public int VertexCount { get; private set; }
    public int IndexCount { get; private set; }

    /// <summary>The rectangle round all corners.</summary>
    public Rect Bounds { get; private set; }

    /// <summary>The highest alpha of a corner.</summary>
    public byte Opacity { get; private set; }

    /// <summary>
    /// Copies, because graphics share one builder, which is cleared before the next fill.
    /// </summary>
    public void Take(UIMeshBuilder mesh)
    {
        VertexCount = mesh.VertexCount;
        IndexCount = mesh.IndexCount;
        SpareArrays.Fit(ref corners, VertexCount);
        SpareArrays.Fit(ref indices, IndexCount);
        mesh.Corners.CopyTo(corners);
        mesh.Indices.CopyTo(indices);

        Opacity = 0;
        Vector3 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (ref readonly var corner in mesh.Corners)
        {
            min = Vector3.Min(min, corner.Position);
            max = Vector3.Max(max, corner.Position);
            Opacity = Math.Max(Opacity, corner.Color.A);
        }
        // Without corners, min and max still hold their inverted start values.
        Bounds = VertexCount == 0 ? default : Rect.FromCorners(min.X, min.Y, max.X, max.Y);
    }

    public void Clear()
    {
        VertexCount = IndexCount = 0;
        SpareArrays.Return(ref corners);
        SpareArrays.Return(ref indices);
    }

    /// <summary>Appends it to what the canvas draws.</summary>
    public void Write(CanvasDrawing drawing, in Matrix4x4 toCanvas, CanvasSlot slot)
    {
        int start = drawing.VertexCount;
        var clip = slot.Clip is { } rect ? new Vector4(rect.XMin, rect.YMin, rect.XMax, rect.YMax) : CanvasVertex.NoClip;
        Color32 tint = slot.Color with { A = slot.Color.A * slot.GroupAlpha };
        // White leaves each component as it is, so the multiplication can be skipped.
        bool tinted = tint != Color32.White;
        Vector4 x = toCanvas.X, y = toCanvas.Y, z = toCanvas.Z, origin = toCanvas.W;
        var from = corners.AsSpan(0, VertexCount);
        // The drawing must already have room, as the span throws when the array is too short.
        var to = drawing.Vertices.AsSpan(start, VertexCount);
        for (int i = 0; i < from.Length; i++)
        {
            ref readonly var corner = ref from[i];
            ref var vertex = ref to[i];
            vertex.Position = (x * corner.Position.X + y * corner.Position.Y + z * corner.Position.Z + origin).AsVector3();
            vertex.Color = tinted ? Multiply(corner.Color, tint) : corner.Color;
            vertex.UV = corner.UV;
            vertex.Clip = clip;
        }
        drawing.VertexCount += VertexCount;

        var sources = indices.AsSpan(0, IndexCount);
        var targets = drawing.Indices.AsSpan(drawing.IndexCount, IndexCount);
        // Indices count from the mesh's first corner: behind 8 vertices, index 2 becomes 10.
        for (int i = 0; i < sources.Length; i++) targets[i] = sources[i] + start;
        drawing.IndexCount += IndexCount;
    }

    /// <summary>
    /// Times 257 and shifted by 16 is nearly a division by 255: 128 and 128 give 64, 255 and 255
    /// stay 255.
    /// </summary>
    private static Color32 Multiply(Color32 a, Color32 b) =>
        new(Share(a.R, b.R), Share(a.G, b.G), Share(a.B, b.B), Share(a.A, b.A));

    // Multiplies two colour components from 0 to 255, rounded.
    private static byte Share(int a, int b) => (byte)((a * b * 257 + 32768) >> 16);
}
