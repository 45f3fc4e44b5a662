namespace Engine;

/// <summary>A character of a laid out text; width 0 for line feeds, marks and what was cut off.</summary>
public record struct TextCharacter(float X, float Width);

/// <summary>A line of a laid out text: its first character, its upper edge and its height.</summary>
public record struct TextLine(int First, float Top, float Height);

/// <summary>
/// Lays out texts. All it gives is in pixels around the pivot of the rectangle, y up, and stays until the next text.
/// </summary>
public sealed class TextGenerator
{
    private readonly List<UIVertex> vertices = [];
    private readonly List<TextCharacter> characters = [];
    private readonly List<TextLine> lines = [];

    /// <summary>
    /// Four corners for each character with a width: upper left, upper right, lower right, lower left. Those of a
    /// blank lie on one point.
    /// </summary>
    public ReadOnlySpan<UIVertex> Vertices => System.Runtime.InteropServices.CollectionsMarshal.AsSpan(vertices);

    /// <summary>One for each UTF-16 unit of the text, and one for its end.</summary>
    public IReadOnlyList<TextCharacter> Characters => characters;
    public IReadOnlyList<TextLine> Lines => lines;

    /// <summary>The rectangle that the lines fill.</summary>
    public Rect Extents { get; private set; }

    /// <summary>The font size that was used: another one than asked for only with best fit.</summary>
    public float UsedSize { get; private set; }

    /// <summary>Lays a text out. The characters are read only inside the call, so that a buffer may be used again.</summary>
    public void Generate(ReadOnlySpan<char> text, in TextSettings settings) { }

    /// <summary>Width in pixels of the longest line, without wrapping.</summary>
    public float GetPreferredWidth(ReadOnlySpan<char> text, in TextSettings settings) => 0;

    /// <summary>Height in pixels of all lines, wrapped at the rectangle's width if the settings say so.</summary>
    public float GetPreferredHeight(ReadOnlySpan<char> text, in TextSettings settings) => 0;
}
