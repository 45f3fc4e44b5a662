namespace Engine;

/// <summary>A named part of a texture, with what the UI needs to lay it out.</summary>
public sealed partial class Sprite : EngineObject
{
    [Saved] private Texture? texture;
    [Saved] private Rect rect;
    [Saved] private Vector4 border;

    public Sprite() { }

    /// <summary>The whole texture when no part is named.</summary>
    public Sprite(Texture texture, Rect? rect = null, Vector4 border = default)
    {
        Name = texture.Name;
        this.texture = texture;
        this.rect = rect ?? new Rect(0, 0, texture.Width, texture.Height);
        this.border = border;
    }

    public Texture? Texture { get => texture; set => texture = value; }

    /// <summary>The part of the texture, in pixels from its lower left corner.</summary>
    public Rect Rect { get => rect; set => rect = value; }

    /// <summary>Left, bottom, right and top widths in pixels that nine-slice drawing does not stretch.</summary>
    public Vector4 Border { get => border; set => border = value; }

    /// <summary>Left, bottom, right and top widths in pixels of empty edge that was cut off when packing.</summary>
    [Saved] public Vector4 Padding { get; set; }

    [Saved] public float PixelsPerUnit { get; set; } = 100;

    /// <summary>Texture coordinates of the part: left, bottom, right, top.</summary>
    public Vector4 OuterUV => UV(Vector4.Zero);

    /// <summary>Texture coordinates of the part inside the border.</summary>
    public Vector4 InnerUV => UV(border);

    private Vector4 UV(Vector4 inset)
    {
        if (texture == null) return new Vector4(0, 0, 1, 1);
        return new Vector4(rect.XMin + inset.X, rect.YMin + inset.Y, rect.XMax - inset.Z, rect.YMax - inset.W)
            / new Vector4(texture.Width, texture.Height, texture.Width, texture.Height);
    }
}
