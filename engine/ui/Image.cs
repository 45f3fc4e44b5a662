namespace Engine;

/// <summary>
/// How a sprite covers the rectangle: stretched, with its borders kept, repeated, or a growing part of it.
/// </summary>
public enum ImageType { Simple, Sliced, Tiled, Filled }

public enum FillMethod { Horizontal, Vertical, Radial90, Radial180, Radial360 }

/// <summary>Shows a sprite, or without one the plain colour.</summary>
public partial class Image : Graphic
{
    [Saved] private Sprite? sprite;
    [Saved] private ImageType type;
    [Saved] private FillMethod fillMethod = FillMethod.Radial360;
    [Saved] private int fillOrigin;
    [Saved] private float fillAmount = 1, pixelsPerUnitMultiplier = 1;
    [Saved] private bool fillClockwise = true, fillCenter = true, preserveAspect;

    private Sprite? overrideSprite;

    public Sprite? Sprite
    {
        get => sprite == null ? null : sprite;
        set => SetSprite(ref sprite, value);
    }

    /// <summary>Replaces the sprite without losing it; returns the sprite when not set.</summary>
    public Sprite? OverrideSprite
    {
        get => overrideSprite == null ? Sprite : overrideSprite;
        set => SetSprite(ref overrideSprite, value);
    }

    public ImageType Type { get => type; set => Set(ref type, value); }
    public FillMethod FillMethod { get => fillMethod; set => Set(ref fillMethod, value); }

    /// <summary>
    /// Where the filling begins. Horizontal: 0 left, 1 right. Vertical: 0 bottom, 1 top. Radial90, round a corner: 0
    /// lower left, then clockwise. Radial180, round the middle of a side: 0 bottom, then clockwise. Radial360: 0 bottom,
    /// 1 right, 2 top, 3 left.
    /// </summary>
    public int FillOrigin { get => fillOrigin; set => Set(ref fillOrigin, value); }

    /// <summary>The part that is shown, from 0 to 1.</summary>
    public float FillAmount { get => fillAmount; set => Set(ref fillAmount, float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1)); }
    public bool FillClockwise { get => fillClockwise; set => Set(ref fillClockwise, value); }

    /// <summary>Whether sliced and tiled images draw the part inside the borders.</summary>
    public bool FillCenter { get => fillCenter; set => Set(ref fillCenter, value); }

    /// <summary>Keeps the sprite's shape inside the rectangle.</summary>
    public bool PreserveAspect { get => preserveAspect; set => Set(ref preserveAspect, value); }

    /// <summary>Makes the borders of sliced and tiled images smaller by this factor.</summary>
    public float PixelsPerUnitMultiplier { get => pixelsPerUnitMultiplier; set => Set(ref pixelsPerUnitMultiplier, Math.Max(value, 0.01f)); }

    public override Texture? MainTexture => OverrideSprite is { } shown ? shown.Texture : null;

    /// <summary>Pixels of the sprite for each unit of the canvas.</summary>
    public float PixelsPerUnit
    {
        get
        {
            float reference = Canvas is { } canvas ? canvas.RootCanvas.ReferencePixelsPerUnit : 100;
            return (OverrideSprite is { } shown ? shown.PixelsPerUnit : 100) / reference;
        }
    }

    protected override void FillMesh(UIMeshBuilder mesh) => ImageMesh.Fill(this, mesh);

    protected void SetSprite(ref Sprite? field, Sprite? value)
    {
        if (ReferenceEquals(field, value)) return;
        field = value;
        SetAllDirty();
    }

    private void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        SetVerticesDirty();
    }
}
