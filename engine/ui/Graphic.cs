namespace Engine;

/// <summary>
/// Something that a canvas draws: a mesh that the subclass fills, with a material and a texture. It is filled again
/// only after a change, once before the frame is drawn. Pointers hit the rectangle, whatever the mesh shows.
/// </summary>
public abstract partial class Graphic : UIComponent
{
    [Saved] private Color color = Color.White;
    [Saved] private Material? material;

    private Canvas? canvas;
    private bool isCanvasKnown, verticesDirty = true, materialDirty = true;

    /// <summary>The material of graphics that bring none. Its shader may be exchanged.</summary>
    public static Material StandardMaterial => BuiltInShaders.CanvasMaterial;

    public virtual Color Color
    {
        get => color;
        set
        {
            if (color == value) return;
            color = value;
            SetVerticesDirty();
        }
    }

    /// <summary>The graphic's own material, else its class's.</summary>
    public virtual Material Material
    {
        get => material != null ? material : DefaultMaterial;
        set
        {
            if (material == value) return;
            material = value;
            SetMaterialDirty();
        }
    }

    public virtual Material DefaultMaterial => StandardMaterial;

    /// <summary>Bound to the shader as "_MainTex"; white when null.</summary>
    public virtual Texture? MainTexture => null;

    /// <summary>Whether pointers find it.</summary>
    [Saved] public bool RaycastTarget { get; set; } = true;

    /// <summary>The nearest canvas above.</summary>
    public Canvas? Canvas
    {
        get
        {
            if (!isCanvasKnown) (canvas, isCanvasKnown) = (GetInParents<Canvas>(), true);
            return canvas == null ? null : canvas;
        }
    }

    public CanvasSlot Slot { get; } = new();

    /// <summary>Raised when vertices, material or layout are marked dirty.</summary>
    public event Action? VerticesDirtied, MaterialDirtied, LayoutDirtied;

    // Dirty flags

    public virtual void SetAllDirty()
    {
        SetLayoutDirty();
        SetVerticesDirty();
        SetMaterialDirty();
    }

    public virtual void SetVerticesDirty()
    {
        if (!Running) return;
        verticesDirty = true;
        VerticesDirtied?.Invoke();
    }

    public virtual void SetMaterialDirty()
    {
        if (!Running) return;
        materialDirty = true;
        MaterialDirtied?.Invoke();
    }

    public virtual void SetLayoutDirty()
    {
        if (!Running) return;
        LayoutDirtied?.Invoke();
    }

    // What subclasses give

    /// <summary>Fills the mesh, which is empty, in local space. The base draws the rectangle in the graphic's colour.</summary>
    protected virtual void FillMesh(UIMeshBuilder mesh) => mesh.AddQuad(PixelAdjustedRect, Color);

    /// <summary>The material to draw with in place of the given one.</summary>
    protected virtual Material ModifyMaterial(Material source) => source;

    /// <summary>Passes material and textures to the slot.</summary>
    protected virtual void UpdateMaterial()
    {
        Slot.Material = ModifyMaterial(Material);
        Slot.Texture = MainTexture;
    }

    /// <summary>Called by the mask above with its clip rectangle; not valid when there is no mask any more.</summary>
    public virtual void SetClipRect(Rect rect, bool valid)
    {
        Rect? clip = valid ? rect : null;
        if (Slot.Clip == clip) return;
        Slot.Clip = clip;
        Slot.IsChanged = true;
    }

    /// <summary>The rectangle to draw on, moved to whole pixels when the canvas asks for that.</summary>
    public Rect PixelAdjustedRect
    {
        get
        {
            var rect = UITransform.Rect;
            if (Canvas is not { RootCanvas.PixelPerfect: true }) return rect;
            Vector2 min = PixelAdjustPoint(rect.Min), max = PixelAdjustPoint(rect.Max);
            return new Rect(min, max - min);
        }
    }

    public Vector2 PixelAdjustPoint(Vector2 point)
    {
        if (Canvas is not { RootCanvas: { PixelPerfect: true, Mode: not CanvasMode.World } root }) return point;
        var toCanvas = Transform.LocalToWorld * root.Transform.WorldToLocal;
        if (!Matrix4x4.Invert(toCanvas, out var back)) return point;
        var corner = root.UITransform.Rect.Min;
        var pixel = (Vector2.Transform(point, toCanvas) - corner) * root.ScaleFactor;
        pixel = new Vector2(MathF.Round(pixel.X), MathF.Round(pixel.Y));
        return Vector2.Transform(pixel / root.ScaleFactor + corner, back);
    }

    /// <summary>Fades the slot's colour, which multiplies the graphic's own, in unscaled time.</summary>
    public void FadeSlot(Color target, float seconds) => SlotFade.Start(this, target, seconds);

    // Hooks

    protected internal override void OnEnabled() => ForgetCanvas();

    protected internal override void OnDisabled()
    {
        Canvas.TreeChanged(Transform);
        Mesh.Clear(); // it is filled again when it returns
    }

    protected internal override void OnRectChanged() => SetVerticesDirty();

    protected internal override void OnParentChanging() => Canvas.TreeChanged(Transform);
    protected internal override void OnParentChanged() => ForgetCanvas();
    protected internal override void OnCanvasChanged() => ForgetCanvas();

    // What the canvas does with it

    internal readonly CanvasMesh Mesh = new();

    private static readonly UIMeshBuilder shared = new();
    private static readonly List<MeshEffect> effects = [];
    private int moveCount = -1;
    private Rect reach;
    private RectMask? mask;

    /// <summary>The mesh is built for whole pixels, so the canvas snaps it to them.</summary>
    internal virtual bool SnapsToPixels => false;

    /// <summary>Moved or resized since the last update of the canvas.</summary>
    internal bool HasMoved => verticesDirty || moveCount != Transform.MoveCount;

    internal bool IsDrawn => !Slot.IsCulled && Mesh.IndexCount > 0 && Slot.Material is { } material && (IsVisible || !FadesByAlpha(material));

    // Screens have many graphics at alpha 0. A software driver needs as long for them as for visible ones.
    private bool IsVisible => Mesh.Opacity * Slot.Color.A * Slot.GroupAlpha >= 0.5f;

    private static bool FadesByAlpha(Material material) => material.Shader is { Blend: Blend.Alpha or Blend.Add };

    /// <summary>Rebuilds the dirty parts. True when the canvas must write the graphic's vertices again.</summary>
    internal bool Rebuild(in Matrix4x4 worldToCanvas)
    {
        if (!Slot.IsChanged && !materialDirty && !HasMoved) return false;
        Slot.IsChanged = false;
        // Reading the transform re-arms its change counter.
        var toCanvas = Transform.LocalToWorld * worldToCanvas;
        // A graphic that is turned out of the canvas plane can appear anywhere on it.
        bool isFlat = MathF.Abs(toCanvas.M13) + MathF.Abs(toCanvas.M23) + MathF.Abs(toCanvas.M43) < 1e-3f;
        reach = isFlat ? UITransform.Bounds2D(UITransform.Rect, toCanvas) : new Rect(-1e9f, -1e9f, 2e9f, 2e9f);
        moveCount = Transform.MoveCount;
        if (materialDirty)
        {
            materialDirty = false;
            LifeCycle.Guard(this, static graphic => ((Graphic)graphic).UpdateMaterial());
        }
        if (verticesDirty)
        {
            verticesDirty = false;
            LifeCycle.Guard(this, static graphic => ((Graphic)graphic).Refill());
            // The new mesh may reach into the clip rectangle, so the mask must test it again.
            if (Slot.IsCulled) moveCount = -1;
        }
        return true;
    }

    /// <summary>A quick test whether a point of the canvas may lie on the rectangle.</summary>
    internal bool MayReach(Vector2 point) => HasMoved || reach.Contains(point);

    /// <summary>Puts the graphic under another mask, or under none.</summary>
    internal void SetMask(RectMask? newMask)
    {
        newMask?.Targets.Add(this);
        if (ReferenceEquals(mask, newMask)) return;
        mask = newMask;
        Slot.IsCulled = false;
        if (newMask is null) SetClipRect(default, false);
        else newMask.SetClippingDirty();
    }

    /// <summary>Culls the graphic when it lies completely outside the clip rectangle.</summary>
    internal void Cull(Rect clip, bool valid, in Matrix4x4 worldToCanvas)
    {
        var toCanvas = Transform.LocalToWorld * worldToCanvas;
        // Texts and effects may reach over the rectangle.
        bool culled = !valid
            || !UITransform.Bounds2D(UITransform.Rect, toCanvas).Overlaps(clip) && !UITransform.Bounds2D(Mesh.Bounds, toCanvas).Overlaps(clip);
        if (Slot.IsCulled == culled) return;
        Slot.IsCulled = culled;
        Slot.IsChanged = true;
    }

    private void Refill()
    {
        shared.Clear();
        try
        {
            FillMesh(shared);
            Owner.GetAll(effects);
            foreach (var effect in effects)
                if (effect.Running) effect.ModifyMesh(shared);
        }
        finally
        {
            effects.Clear();
            Mesh.Take(shared);
        }
    }

    private void ForgetCanvas()
    {
        isCanvasKnown = false;
        Canvas.TreeChanged(Transform);
        SetAllDirty();
    }
}
