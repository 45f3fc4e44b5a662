using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// A corner of what a canvas shows, in the canvas's own units. <see cref="Clip"/> holds left, bottom, right and top
/// of the rectangle that shaders with the keyword CLIPPING cut it to.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
public record struct CanvasVertex(Vector3 Position, Color32 Color, Vector2 UV, Vector4 Clip)
{
    public static readonly Vector4 NoClip = new(-1e9f, -1e9f, 1e9f, 1e9f);
}

/// <summary>
/// Indices of a canvas that are drawn together. The textures take the place of the material's "_MainTex" and
/// "_AlphaTex"; without one white is read.
/// </summary>
public record struct CanvasBatch(int First, int Count, Material Material, Texture? Texture = null, Texture? AlphaTexture = null);

/// <summary>
/// What one canvas shows. The toolkit fills the arrays, as large as it likes, and calls <see cref="Changed"/>; the
/// same content is drawn in every frame until then. Batches are drawn in list order, and the canvas is sorted
/// among renderers and other canvases by layer, order, then render queue and distance.
/// </summary>
public sealed class CanvasDrawing(SceneObject owner)
{
    public CanvasVertex[] Vertices = [];
    public int[] Indices = [];
    public int VertexCount, IndexCount;
    public readonly List<CanvasBatch> Batches = [];

    /// <summary>From canvas units to the world; on an overlay to screen pixels.</summary>
    public Matrix4x4 Placement = Matrix4x4.Identity;

    /// <summary>The only camera that draws this canvas; null for a canvas in the world, which all cameras draw.</summary>
    public Camera? Camera;

    /// <summary>Drawn over everything on the screen, by no camera.</summary>
    public bool Overlay;

    /// <summary>Nothing in the world covers it.</summary>
    public bool ShowsThrough;

    public int SortingLayer, SortingOrder;

    private bool visible;

    /// <summary>The canvas's object: its layer decides which cameras see the whole canvas.</summary>
    public SceneObject Owner { get; } = owner;

    /// <summary>Off at first. Switch it off when the canvas is disabled or removed.</summary>
    public bool Visible
    {
        get => visible;
        set
        {
            if (visible == value) return;
            visible = value;
            if (value) Drawing.Canvases.Add(this);
            else Drawing.Canvases.Remove(this);
        }
    }

    /// <summary>To be called when vertices or indices have changed.</summary>
    public void Changed() => IsChanged = true;

    /// <summary>To be called when the canvas is disabled or destroyed.</summary>
    public void Delete()
    {
        Visible = false;
        VertexCount = IndexCount = 0;
        Batches.Clear();
        SpareArrays.Return(ref Vertices);
        SpareArrays.Return(ref Indices);
        Gpu?.Delete();
        (Gpu, IsChanged) = (null, true);
    }

    internal bool IsChanged = true;
    internal GpuMesh? Gpu;
}
