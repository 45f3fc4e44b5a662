namespace Engine;

/// <summary>The mesh that a graphic filled last, with only what is drawn of it.</summary>
internal sealed class CanvasMesh
{
    private struct Corner
    {
        public Vector3 Position;
        public Color32 Color;
        public Vector2 UV;
    }

    private Corner[] corners = [];
    private int[] indices = [];

    public int VertexCount { get; private set; }
    public int IndexCount { get; private set; }

    public void Take(UIMesh mesh)
    {
        VertexCount = mesh.VertexCount;
        IndexCount = mesh.IndexCount;
        if (corners.Length < VertexCount) corners = new Corner[VertexCount];
        if (indices.Length < IndexCount) indices = new int[IndexCount];
        var from = mesh.Vertices;
        for (int i = 0; i < from.Length; i++)
        {
            ref readonly var vertex = ref from[i];
            corners[i] = new Corner { Position = vertex.Position, Color = vertex.Color, UV = vertex.UV0 };
        }
        mesh.Indices.CopyTo(indices);
    }

    /// <summary>Appends it to what the canvas draws.</summary>
    public void Write(CanvasDrawing drawing, in Matrix4x4 toCanvas, CanvasSlot slot)
    {
        int start = drawing.VertexCount;
        var clip = slot.Clip is { } rect ? new Vector4(rect.XMin, rect.YMin, rect.XMax, rect.YMax) : CanvasVertex.NoClip;
        var tint = slot.Color with { A = slot.Color.A * slot.GroupAlpha };
        bool tinted = tint != Color.White;
        for (int i = 0; i < VertexCount; i++)
        {
            ref readonly var corner = ref corners[i];
            drawing.Vertices[start + i] = new CanvasVertex(
                Vector3.Transform(corner.Position, toCanvas), tinted ? (Color)corner.Color * tint : corner.Color, corner.UV, clip);
        }
        drawing.VertexCount += VertexCount;
        for (int i = 0; i < IndexCount; i++) drawing.Indices[drawing.IndexCount + i] = indices[i] + start;
        drawing.IndexCount += IndexCount;
    }
}
