namespace Quoll;

/// <summary>
/// A rectangular mask at whose edges the content fades out. Graphics that clip draw with copies of their materials that
/// know the widths of its borders; all others ignore it.
/// </summary>
public partial class RectMask2DSoft : RectMask2DEx
{
    /// <summary>The mask whose clipping runs.</summary>
    public static RectMask2DSoft current;

    private static int _ClipRectSoft_ID;

    /// <summary>How far the fading reaches inwards from each edge, in units of the canvas.</summary>
    [Saved] public float left = 32, right = 32, top = 32, bottom = 32;

    // The outermost one, known from the first clipping on.
    private Canvas canvas;

    // Sides of the mask on the canvas, and of its inside without the soft borders: left, bottom, right, top.
    private Vector4 baseRect, softRect;
    private bool isMaskDirty;
    private Dictionary<Material, Material> materialDict;

    /// <summary>The material to draw a graphic with: its mask's copy of the given one.</summary>
    public static Material GetModifiedMaterial(IGraphicEx graphic, Material source)
    {
        var mask = graphic.rectMask2DSoft;
        return mask == null ? source : mask.CopyOf(source);
    }

    /// <summary>Called by each graphic that is being clipped: lets it know by which mask.</summary>
    public static void CheckMaterialDirty(IGraphicEx graphic)
    {
        if (!graphic.GetClipping()) return;
        if (current != null && !current.isMaskDirty && graphic.rectMask2DSoft == current) return;
        graphic.rectMask2DSoft = current;
        graphic.SetMaterialDirty();
    }

    public override void PerformClipping()
    {
        Measure();
        // Graphics must learn of new borders even when the rectangle stays the same.
        if (isMaskDirty) SetClippingDirty();
        var outer = current;
        current = this;
        try
        {
            base.PerformClipping();
        }
        finally
        {
            current = outer;
        }
        // Copies made from now on are right from the start.
        if (materialDict is null) isMaskDirty = false;
    }

    protected override void OnCanvasChanged()
    {
        base.OnCanvasChanged();
        SetDirty();
    }

    protected override void OnParentChanged()
    {
        base.OnParentChanged();
        SetDirty();
    }

    protected override void OnRemove()
    {
        base.OnRemove();
        if (materialDict is null) return;
        for (int i = 0; i < materialDict.list.count; i++) Destroy(materialDict.list.datas[i].value);
        materialDict.Clear();
    }

    private void SetDirty()
    {
        canvas = null;
        isMaskDirty = true;
    }

    private void Measure()
    {
        if (canvas == null)
        {
            var nearest = GetInParents<Canvas>();
            if (nearest == null) return;
            canvas = nearest.RootCanvas;
        }
        var rect = UITransform.RectIn(canvas.Transform);
        baseRect = new Vector4(rect.XMin, rect.YMin, rect.XMax, rect.YMax);
        var soft = baseRect + new Vector4(Border(left), Border(bottom), -Border(right), -Border(top));
        // Stays set until a graphic has asked for its material: until then the copies are out of date.
        isMaskDirty |= soft != softRect;
        softRect = soft;

        static float Border(float width) => width > 0 ? width : 0.001f;
    }

    private Material CopyOf(Material source)
    {
        materialDict ??= new Dictionary<Material, Material>();
        if (!materialDict.TryGetValue(source, out var copy))
        {
            copy = new Material(source);
            copy.SetKeyword("CLIPPING", true);
            copy.SetKeyword("SOFT_CLIPPING", true);
            materialDict.Add(source, copy);
            if (!isMaskDirty) SetShaderProperty(copy, GetShaderProperty());
        }
        if (!isMaskDirty) return copy;
        isMaskDirty = false;
        var widths = GetShaderProperty();
        for (int i = 0; i < materialDict.list.count; i++) SetShaderProperty(materialDict.list.datas[i].value, widths);
        return copy;
    }

    // For each side: the factor that turns a pixel's distance from it into the pixel's alpha.
    private Vector4 GetShaderProperty() => Vector4.One / (baseRect - softRect);

    private static void SetShaderProperty(Material material, Vector4 v)
    {
        if (_ClipRectSoft_ID == 0) _ClipRectSoft_ID = PropertyId.Of("_ClipRectSoft");
        material.Set(_ClipRectSoft_ID, v);
    }
}
