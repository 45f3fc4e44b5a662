namespace Engine;

/// <summary>
/// What a canvas knows about one of its graphics besides the mesh: material and textures, and what groups, masks and
/// controls do to it.
/// </summary>
public sealed class CanvasSlot
{
    public Material? Material;
    public Texture? Texture;

    /// <summary>A second texture for shaders that read colour and alpha apart.</summary>
    public Texture? AlphaTexture;

    /// <summary>Multiplied with the colours of the mesh. Controls show their state by it.</summary>
    public Color Color
    {
        get => color;
        set
        {
            if (color == value) return;
            color = value;
            IsChanged = true;
        }
    }

    /// <summary>Product of the alphas of the canvas groups above.</summary>
    public float GroupAlpha { get; internal set; } = 1;

    /// <summary>The clip rectangle of the masks above, in canvas units; null without a mask.</summary>
    public Rect? Clip { get; internal set; }

    /// <summary>Completely outside its mask, so neither drawn nor hit by pointers.</summary>
    public bool IsCulled { get; internal set; }

    /// <summary>No canvas group above lets pointers through.</summary>
    internal bool TakesPointers = true;

    internal bool IsChanged = true;

    private Color color = Color.White;
}
