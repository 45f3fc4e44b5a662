namespace Engine;

/// <summary>Where a canvas lies: over everything on the screen, before one camera, or as a thing in the world.</summary>
public enum CanvasMode { Overlay, Camera, World }

/// <summary>
/// Holds the graphics below it. The engine controls the size, position and scale of a canvas that fills the screen or the view of a camera.
/// A canvas inside another one is drawn with it, unless it overrides the sorting order.
/// </summary>
public sealed partial class Canvas : UIComponent
{
    [Saved] private CanvasMode mode;
    [Saved] private Camera? camera;
    [Saved] private float planeDistance = 100, scaleFactor = 1;
    [Saved] private bool overrideSorting;

    private static List<Canvas> all = [];

    private readonly CanvasTree tree = new();
    private CanvasDrawing? drawing;
    private Canvas? parentCanvas;

    public CanvasMode Mode { get => mode; set { mode = value; Place(); } }

    /// <summary>The camera that draws the canvas, or through which one in the world takes pointers.</summary>
    public Camera? Camera { get => camera == null ? null : camera; set { camera = value; Place(); } }

    /// <summary>Distance from the camera, for the mode of that name.</summary>
    public float PlaneDistance { get => planeDistance; set { planeDistance = value; Place(); } }

    /// <summary>Among canvases and renderers of a layer the highest order is drawn last.</summary>
    [Saved] public int SortingOrder { get; set; }
    [Saved] public int SortingLayer { get; set; }

    /// <summary>Lets a canvas inside another one have its own place in the order.</summary>
    public bool OverrideSorting
    {
        get => overrideSorting;
        set
        {
            overrideSorting = value;
            TreeChanged(Transform.Parent);
            tree.IsChanged = true;
        }
    }

    /// <summary>
    /// Pixels for each unit of the canvas. Set by a <see cref="CanvasScaler"/>; in the world by hand, for texts that are
    /// seen from near.
    /// </summary>
    public float ScaleFactor
    {
        get => IsRoot ? scaleFactor : parentCanvas!.ScaleFactor;
        set { scaleFactor = Math.Max(value, 1e-3f); Place(); }
    }

    /// <summary>Pixels of a sprite per canvas unit, for sprites with 1 pixel per unit.</summary>
    [Saved] public float ReferencePixelsPerUnit { get; set; } = 100;

    /// <summary>Moves the edges of its graphics to whole pixels.</summary>
    [Saved] public bool PixelPerfect { get; set; }

    /// <summary>A canvas in the world that nothing before it covers.</summary>
    [Saved] public bool ShowsThrough { get; set; }

    /// <summary>Not inside another canvas.</summary>
    public bool IsRoot => parentCanvas == null;

    /// <summary>The outermost canvas above this one, or itself.</summary>
    public Canvas RootCanvas => IsRoot ? this : parentCanvas!.RootCanvas;

    /// <summary>Size of the picture that the canvas fills, in pixels.</summary>
    public Vector2 PixelSize => mode != CanvasMode.Overlay && camera != null ? new Vector2(camera.PixelWidth, camera.PixelHeight) : Screen.Size;

    /// <summary>The camera through which pointers are read; none for an overlay.</summary>
    public Camera? EventCamera
    {
        get
        {
            var root = RootCanvas;
            return root.mode switch
            {
                CanvasMode.Overlay => null,
                CanvasMode.Camera => root.Camera,
                _ => root.Camera ?? Engine.Camera.Main,
            };
        }
    }

    /// <summary>The triangles that it hands over to be drawn.</summary>
    public CanvasDrawing? Drawing => drawing;

    /// <summary>Brings all canvases up to date now: their places, layouts, clip rectangles and meshes.</summary>
    public static void UpdateAll()
    {
        CanvasScaler.HandleAll();
        for (int i = 0; i < all.Count; i++) all[i].Place();
        LayoutGroup.ArrangeAll();
        int glyphs = GlyphAtlas.Version;
        for (int i = 0; i < all.Count; i++) all[i].Rebuild();
        // If the atlas was cleared meanwhile, texts filled before that refer to wrong places in it. A second pass finds all glyphs present.
        if (glyphs != GlyphAtlas.Version)
            for (int i = 0; i < all.Count; i++) all[i].Rebuild();
    }

    /// <summary>The canvases' part of a frame.</summary>
    internal static void Frame()
    {
        SlotFade.Advance(Time.UnscaledDelta);
        UpdateAll();
    }

    /// <summary>Switched on, and so is every canvas it is in.</summary>
    internal bool IsShown => Running && (IsRoot || parentCanvas!.IsShown);

    /// <summary>What the canvas draws, in its order.</summary>
    internal List<Graphic> Graphics => tree.Graphics;

    /// <summary>The canvas that draws this one's content.</summary>
    internal Canvas Host => IsRoot || overrideSorting ? this : parentCanvas!.Host;

    /// <summary>Collects the graphics again if the tree has changed.</summary>
    internal void Refresh()
    {
        if (tree.IsChanged) tree.Walk(this);
    }

    internal void Change() => tree.IsChanged = true;

    /// <summary>Reports that an object here or below was added, removed or reordered.</summary>
    internal static void TreeChanged(Transform? at)
    {
        for (; at is not null; at = at.Parent)
        {
            foreach (var component in at.Owner.Components)
                if (component is Canvas { Created: true } canvas)
                {
                    canvas.Host.tree.IsChanged = true;
                    return;
                }
        }
    }

    protected internal override void OnCreate()
    {
        all.Add(this);
        FindParent();
        Place();
        Tell(Owner, below: true, static component => component.OnCanvasChanged());
    }

    protected internal override void OnEnabled()
    {
        // A disabled canvas is not told when its parent changes.
        FindParent();
        if (!IsRoot) TreeChanged(Transform.Parent);
    }

    protected internal override void OnDisabled()
    {
        drawing?.Delete();
        if (!IsRoot) TreeChanged(Transform.Parent);
    }

    protected internal override void OnParentChanged()
    {
        FindParent();
        Place();
    }

    protected internal override void OnRemove()
    {
        all.Remove(this);
        drawing?.Delete();
        if (Owner.Active) Tell(Owner, below: true, static component => component.OnCanvasChanged());
    }

    private void FindParent()
    {
        parentCanvas = null;
        for (var at = Transform.Parent; at is not null && parentCanvas is null; at = at.Parent)
            parentCanvas = at.Owner.Get<Canvas>();
        tree.IsChanged = true;
    }

    /// <summary>Makes the rectangle fill the screen or the camera's view exactly.</summary>
    private void Place()
    {
        if (!Created || Gone || !IsRoot || mode == CanvasMode.World) return;
        var size = PixelSize / scaleFactor;
        Vector3 place;
        var turn = Quaternion.Identity;
        float scale;
        if (mode == CanvasMode.Camera && camera != null)
        {
            var view = camera.Transform;
            float height = 2 * (camera.Orthographic ? camera.OrthographicSize : planeDistance * camera.Rise);
            place = view.Position + view.Forward * planeDistance;
            turn = view.Rotation;
            scale = height / size.Y;
        }
        else (place, scale) = (new Vector3(PixelSize / 2, 0), scaleFactor);

        // Write only changes: setting a transform marks everything below it as moved.
        var transform = UITransform;
        if (transform.Pivot != new Vector2(0.5f)) transform.Pivot = new Vector2(0.5f);
        if (transform.Size != size) transform.Size = size;
        float above = transform.Parent is { } parent ? parent.WorldScale.Y : 1;
        if (above != 0) scale /= above;
        if (MathF.Abs(transform.LocalScale.X - scale) > scale * 1e-6f || transform.LocalScale.Y != transform.LocalScale.X)
            transform.LocalScale = new Vector3(scale);
        if (MathF.Abs(Quaternion.Dot(transform.Rotation, turn)) < 1 - 1e-6f) transform.Rotation = turn;
        if (Vector3.DistanceSquared(transform.Position, place) > 1e-10f * Math.Max(1, place.LengthSquared())) transform.Position = place;
    }

    private void Rebuild()
    {
        if (Host != this) return;
        if (!IsShown)
        {
            if (drawing is not null) drawing.Visible = false;
            return;
        }
        Refresh();
        // A canvas inside another one may have moved with its page.
        if (drawing is null || drawing.Owner != RootCanvas.Owner)
        {
            drawing?.Delete();
            drawing = new CanvasDrawing(RootCanvas.Owner);
            tree.FillAgain();
        }
        tree.Update(this, drawing);
        var root = RootCanvas;
        drawing.Overlay = root.mode == CanvasMode.Overlay || root is { mode: CanvasMode.Camera, Camera: null };
        drawing.Camera = root.mode == CanvasMode.Camera ? root.Camera : null;
        (drawing.SortingLayer, drawing.SortingOrder) = (SortingLayer, SortingOrder);
        drawing.ShowsThrough = ShowsThrough;
        drawing.Placement = Transform.LocalToWorld;
        drawing.Visible = true;
    }
}
