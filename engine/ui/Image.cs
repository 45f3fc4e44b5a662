namespace Engine;

/// <summary>
/// How a sprite covers the rectangle: stretched, with its borders kept, repeated, or a growing part of it.
/// </summary>
public enum ImageType { Simple, Sliced, Tiled, Filled }

/// <summary>From the left, or a sector that grows clockwise from the top.</summary>
public enum FillMethod { Horizontal, Sector }

/// <summary>Shows a sprite, or without one the plain colour.</summary>
public partial class Image : Graphic
{
    [Saved] private Sprite? sprite;
    [Saved] private ImageType type;
    [Saved] private FillMethod fillMethod = FillMethod.Sector;
    [Saved] private float fillAmount = 1, pixelsPerUnitMultiplier = 1;
    [Saved] private bool preserveAspect;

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

    /// <summary>The part that is shown, from 0 to 1.</summary>
    public float FillAmount { get => fillAmount; set => Set(ref fillAmount, float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1)); }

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
