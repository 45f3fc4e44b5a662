namespace Quoll;

/// <summary>For fonts without a bold face: the offset at which characters are drawn twice to look bold.</summary>
public partial class FontInfo : DataAsset
{
    /// <summary>The active settings; null unless content brings some.</summary>
    public static FontInfo current;

    [Saved] public ParaBold[] paraBolds = [];

    /// <summary>The distance for a font at a small and at a large size. Between and below them it runs on in a line.</summary>
    [Saved]
    public partial class ParaBold
    {
        public Font font;
        public float sizeS, offsetS, sizeL, offsetL;

        public float GetOffset(float fontSize) =>
            sizeL <= fontSize ? offsetL : float.Max(offsetS + (fontSize - sizeS) / (sizeL - sizeS) * (offsetL - offsetS), 0);
    }
}
