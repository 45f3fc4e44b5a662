namespace Engine;

/// <summary>Where a text lies in its rectangle. Column is the value modulo 3, row the value divided by 3.</summary>
public enum TextAnchor
{
    UpperLeft, UpperCenter, UpperRight, MiddleLeft, MiddleCenter, MiddleRight, LowerLeft, LowerCenter, LowerRight,
}

/// <summary>Bold and italic are bits.</summary>
public enum FontStyle { Normal, Bold, Italic, BoldAndItalic }

/// <summary>Everything that a text's layout depends on. Sizes are in units; the result is in pixels.</summary>
public record struct TextSettings()
{
    public Font Font = null!;
    public float Size = 22;
    public FontStyle Style;
    public TextAnchor Alignment;
    public float LineSpacing = 1;
    public bool Wraps, BestFit, RichText, EvenDigits;
    public int MinSize = 10, MaxSize = 40;
    public Color Color = Color.White;

    /// <summary>The point of the rectangle that has the place (0, 0), as a part of its size.</summary>
    public Vector2 Pivot;

    /// <summary>Size of the rectangle.</summary>
    public Vector2 Rect;

    /// <summary>Pixels for each unit.</summary>
    public float ScaleFactor = 1;
}
