namespace Quoll.UIMesh;

/// <summary>Whether a mesh is stretched as a whole, or keeps its corners and stretches the parts between.</summary>
public enum SplitType { Single, Sliced9 }

/// <summary>How a texture lies on a mesh. The mirrored ones turn round at the middle, in both directions, across or up.</summary>
public enum ImageType { Simple, Tiled, SnapTiled, MirrorTiled, MirrorTiledH, MirrorTiledV }

/// <summary>Colours across a mesh, from left to right, times those from top to bottom. One of them may be missing.</summary>
[Saved]
public partial struct GradientEx
{
    public Gradient x, y;

    public GradientEx(in GradientEx source) => (x, y) = (Copy(source.x), Copy(source.y));

    private static Gradient Copy(Gradient source) => source is null ? new() : new() { Colors = [.. source.Colors], Alphas = [.. source.Alphas] };
}

/// <summary>The part of a texture that a mesh shows. Sizes count in the units of the mesh.</summary>
[Saved]
public partial struct SpriteEx
{
    /// <summary>Left, bottom, right and top.</summary>
    public Vector4 outerUV, innerUV, border;

    public Vector2 size;
    public ImageType imageType;

    internal readonly Vector2 innerSize => size - new Vector2(border.X + border.Z, border.Y + border.W);
}
