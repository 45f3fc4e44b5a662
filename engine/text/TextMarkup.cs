/*
 * Recognises rich text marks and reads their values. TextLayout calls TryRead at a "<" when rich
 * text is on, and parses the value again to apply it to the style. TryRead accepts an opening mark
 * only with a usable value and a closing mark further on; what it refuses is drawn as letters.
 * Escape relies on this: a zero-width space after "<" keeps the names from matching.
 */
using System.Globalization;

namespace Engine;

/// <summary>
/// The marks b, i, size=NUMBER and color=NAME or #RRGGBB in angle brackets, each closed by its name after a slash.
/// </summary>
public static class TextMarkup
{
    internal enum Kind { Bold, Italic, Size, Color }

    /// <summary>A mark found in a text; <see cref="Length"/> counts its brackets.</summary>
    internal ref struct Mark
    {
        public Kind Kind;
        public bool Closes;
        /// <summary>
        /// A slice of the text that was read, without quotes around it; empty for marks that take
        /// no value.
        /// </summary>
        public ReadOnlySpan<char> Value;
        public int Length;
    }

    /// <summary>The text as players wrote it, for a place between marks: the brackets in it count as letters.</summary>
    public static string Escape(string text) => text.Replace("<", "<\u200b");

    /// <summary>
    /// In the order of Kind, as TryRead casts the index. From 2 on stand the names that need a
    /// value.
    /// </summary>
    private static readonly string[] names = ["b", "i", "size", "color"];

    /// <summary>Reads the mark at the start of a text. An opening one counts only when it is closed further on.</summary>
    internal static bool TryRead(ReadOnlySpan<char> text, out Mark mark)
    {
        mark = default;
        int end = text.IndexOf('>');
        // Without a ">" end is -1, and for "<>" it is 1; both leave nothing to read inside. The
        // text itself must not be empty.
        if (text[0] != '<' || end < 2) return false;
        var inside = text[1..end];
        mark.Closes = inside[0] == '/';
        if (mark.Closes) inside = inside[1..];
        int equals = inside.IndexOf('=');
        var name = equals < 0 ? inside : inside[..equals];
        int kind = -1;
        for (int i = 0; i < names.Length; i++)
            if (name.Equals(names[i], StringComparison.OrdinalIgnoreCase)) kind = i;
        // Opening size and color need a value, all others must have none: "<size>", "<b=1>" and
        // "</size=3>" are refused.
        if (kind < 0 || equals >= 0 != (kind >= 2 && !mark.Closes)) return false;
        mark.Kind = (Kind)kind;
        mark.Length = end + 1;
        if (mark.Closes) return true;
        if (equals >= 0) mark.Value = inside[(equals + 1)..].Trim('"');
        return IsValid(mark) && IsClosed(text[mark.Length..], names[kind]);
    }

    /// <summary>
    /// In units, above 0 and below 1000; NaN fails both bounds. After false, size may still hold
    /// the refused number.
    /// </summary>
    internal static bool TryParseSize(ReadOnlySpan<char> text, out float size) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out size) && size is > 0 and < 1000;

    /// <summary>"#RGB", "#RRGGBB", "#RRGGBBAA" or a name.</summary>
    public static bool TryParseColor(ReadOnlySpan<char> text, out Color32 color)
    {
        color = Color32.White;
        if (text.Length > 0 && text[0] == '#')
        {
            var digits = text[1..];
            if (!uint.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint value)) return false;
            switch (digits.Length)
            {
                // Times 17 repeats a digit: 8 * 17 = 136, which is 0x88, so "#800" equals
                // "#880000".
                case 3: color = new Color32((byte)((value >> 8) * 17), (byte)((value >> 4 & 15) * 17), (byte)((value & 15) * 17)); return true;
                case 6: color = new Color32((byte)(value >> 16), (byte)(value >> 8), (byte)value); return true;
                case 8: color = new Color32((byte)(value >> 24), (byte)(value >> 16), (byte)(value >> 8), (byte)value); return true;
                default: return false;
            }
        }
        foreach (var (name, known) in colors)
        {
            if (!text.Equals(name, StringComparison.OrdinalIgnoreCase)) continue;
            color = known;
            return true;
        }
        return false;
    }

    private static readonly (string, Color32)[] colors =
    [
        ("white", new(255, 255, 255)), ("black", new(0, 0, 0)), ("red", new(255, 0, 0)), ("green", new(0, 128, 0)),
        ("blue", new(0, 0, 255)), ("yellow", new(255, 255, 0)), ("orange", new(255, 165, 0)), ("lime", new(0, 255, 0)),
        ("cyan", new(0, 255, 255)), ("aqua", new(0, 255, 255)), ("magenta", new(255, 0, 255)), ("fuchsia", new(255, 0, 255)),
        ("grey", new(128, 128, 128)), ("gray", new(128, 128, 128)), ("silver", new(192, 192, 192)), ("brown", new(165, 42, 42)),
        ("purple", new(128, 0, 128)), ("maroon", new(128, 0, 0)), ("navy", new(0, 0, 128)), ("olive", new(128, 128, 0)),
        ("teal", new(0, 128, 128)), ("lightblue", new(173, 216, 230)), ("darkblue", new(0, 0, 160)),
    ];

    /// <summary>
    /// Uses the same parsers as TextLayout, so a value that passes here can be applied there.
    /// </summary>
    private static bool IsValid(in Mark mark) => mark.Kind switch
    {
        Kind.Size => TryParseSize(mark.Value, out _),
        Kind.Color => TryParseColor(mark.Value, out _),
        _ => true,
    };

    /// <summary>
    /// Looks for the name alone and doesn't check nesting. The "&gt;" must follow the name
    /// directly, so "&lt;/bold&gt;" doesn't close b.
    /// </summary>
    private static bool IsClosed(ReadOnlySpan<char> rest, ReadOnlySpan<char> name)
    {
        for (int at = rest.IndexOf("</"); at >= 0; at = rest.IndexOf("</"))
        {
            rest = rest[(at + 2)..];
            if (rest.Length > name.Length && rest[name.Length] == '>' && rest.StartsWith(name, StringComparison.OrdinalIgnoreCase)) return true;
        }
        return false;
    }
}
