/*
 * Measures a text and breaks it into lines for TextGenerator. Run is the way in: Measure reads the
 * text, takes out rich text marks through TextMarkup and fills Items; Break then walks Items and
 * hands each finished line to Add, which stacks it under the one before. Items has one entry for
 * each UTF-16 unit of the text, marks and second halves of surrogate pairs included, so an index
 * means the same place in both. The next Run overwrites all results.
 */
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Measures the characters of a text and breaks it into lines. Works in pixels from the upper left corner.</summary>
internal sealed class TextLayout
{
    /// <summary>A UTF-16 unit of the text as it will be drawn.</summary>
    public struct Item
    {
        public FontFace Face;
        public int Character;
        public float Size, Advance;

        /// <summary>Where in its room the character stands.</summary>
        public float Indent;
        public Color32 Color;
        public bool IsItalic, IsBlank, EndsLine;
    }

    /// <summary>Characters from First up to but without End. Top and bottom count downwards.</summary>
    public record struct Line(int First, int End, float Width, float Top, float Height, float Ascent)
    {
        public readonly float Bottom => Top + Height;
    }

    // Signs that may not stand at the start of a line, where Japanese may break between any two characters.
    private const string NoStart = "、。，．・：；？！）］｝」』】〉》〕ーぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮ々゛゜…‥%),.:;?!]}";
    private const string NoEnd = "（［｛「『【〈《〔([{";

    public readonly List<Item> Items = [];
    public readonly List<Line> Lines = [];

    private readonly List<(float Size, FontStyle Style, Color32 Color)> styles = [];

    /// <summary>Width of the longest line, without trailing blanks.</summary>
    public float Width { get; private set; }
    public float Height { get; private set; }

    /// <summary>A word was longer than a line.</summary>
    public bool BrokeWord { get; private set; }

    /// <summary>
    /// Takes size in units but room in pixels, already multiplied by ScaleFactor. An infinite room
    /// turns wrapping off, as no width exceeds it.
    /// </summary>
    public void Run(ReadOnlySpan<char> text, in TextSettings settings, float size, float room)
    {
        Measure(text, settings, size);
        Break(settings, size, room);
    }

    private void Measure(ReadOnlySpan<char> text, in TextSettings settings, float size)
    {
        Items.Clear();
        styles.Clear();
        var font = settings.Font;
        var style = (Size: size * settings.ScaleFactor, settings.Style, Color: (Color32)settings.Color);
        for (int i = 0; i < text.Length; i++)
        {
            int character = text[i];
            if (character == '<' && settings.RichText && TextMarkup.TryRead(text[i..], out var mark))
            {
                Apply(mark, ref style, settings);
                // One empty item for each unit of the mark: for "<b>" at 0, two here and one
                // below, with i left at 2.
                for (int end = i + mark.Length - 1; i < end; i++) Items.Add(default);
                Items.Add(default);
                continue;
            }
            if (character < 0x20 && character != '\t')
            {
                // The size gives a line that has only its line feed the height of the style there.
                // Other control characters take no room and end no line.
                Items.Add(new Item { EndsLine = character == '\n', Size = style.Size });
                continue;
            }
            bool pair = char.IsHighSurrogate((char)character) && i + 1 < text.Length && char.IsLowSurrogate(text[i + 1]);
            if (pair) character = char.ConvertToUtf32(text[i], text[i + 1]);
            bool isBlank = character is ' ' or '\t' or 0xa0 or 0x3000;
            var face = font.Face(character == '\t' ? ' ' : character, style.Style);
            float advance = character == '\t' ? face.Advance(' ') * style.Size * 4 : IsUnseen(character) ? 0 : face.Advance(character) * style.Size, indent = 0;
            if (settings.EvenDigits && character is >= '0' and <= '9')
            {
                // Digits take the room of a zero and stand in its middle: if a zero takes 9 and a
                // one 5, the one gets an indent of 2 and an advance of 9.
                float room = face.Advance('0') * style.Size;
                (indent, advance) = ((room - advance) / 2, room);
            }
            Items.Add(new Item
            {
                Face = face,
                Character = character,
                Size = style.Size,
                Advance = advance,
                Indent = indent,
                Color = style.Color,
                IsItalic = Font.IsItalic(style.Style),
                IsBlank = isBlank,
            });
            if (!pair) continue;
            Items.Add(default);
            i++;
        }
    }

    private void Apply(in TextMarkup.Mark mark, ref (float Size, FontStyle Style, Color32 Color) style, in TextSettings settings)
    {
        // A closing mark takes back the innermost open one without a look at its name, and does
        // nothing when none is open.
        if (mark.Closes)
        {
            if (styles.Count == 0) return;
            style = styles[^1];
            styles.RemoveAt(styles.Count - 1);
            return;
        }
        // Saved even when the value below can't be used, so that the closing mark finds its
        // counterpart.
        styles.Add(style);
        switch (mark.Kind)
        {
            case TextMarkup.Kind.Bold: style.Style |= FontStyle.Bold; break;
            case TextMarkup.Kind.Italic: style.Style |= FontStyle.Italic; break;
            case TextMarkup.Kind.Size when TextMarkup.TryParseSize(mark.Value, out float size): style.Size = size * settings.ScaleFactor; break;
            case TextMarkup.Kind.Color when TextMarkup.TryParseColor(mark.Value, out var color):
                // Marked text fades with the rest.
                style.Color = color with { A = (byte)(color.A * ((Color32)settings.Color).A / 255) };
                break;
        }
    }

    private void Break(in TextSettings settings, float size, float room)
    {
        Lines.Clear();
        Width = Height = 0;
        BrokeWord = false;
        var items = CollectionsMarshal.AsSpan(Items);
        // chance is the last place where the line may end, or -1. width counts blanks, but inked
        // reaches only to the last visible character, so trailing blanks don't widen a line.
        int first = 0, chance = -1;
        float width = 0, inked = 0, inkedAtChance = 0, most = room + TextGenerator.Tolerance * size * settings.ScaleFactor;
        for (int i = 0; i < items.Length; i++)
        {
            ref readonly var item = ref items[i];
            if (item.EndsLine)
            {
                Add(first, i + 1, inked, settings, size);
                first = i + 1;
                chance = -1;
                width = 0;
                inked = 0;
                continue;
            }
            if (i > first && MayBreak(items, first, i)) (chance, inkedAtChance) = (i, inked);
            width += item.Advance;
            if (item.IsBlank || item.Advance == 0) continue;
            // Needs something visible on the line already, so a character wider than the room
            // still gets a line and the loop moves on.
            if (width > most && i > first && inked > 0)
            {
                bool word = chance < 0;
                BrokeWord |= word;
                // Ends the line at the last chance, or else inside the word, and measures again
                // from there. With letters of 10, blanks of 5 and a room of 40, "ab cd" overflows
                // at d with 45: the line keeps "ab " with width 20, and c begins the next.
                int next = word ? i : chance;
                Add(first, next, word ? inked : inkedAtChance, settings, size);
                first = next;
                chance = -1;
                width = 0;
                inked = 0;
                i = next - 1;
                continue;
            }
            inked = width;
        }
        // Also runs for an empty text and after a final line feed, so there is at least one line.
        Add(first, items.Length, inked, settings, size);
    }

    /// <summary>
    /// Puts a line below the one before, with the extra spacing between: two lines of height 20 at
    /// a factor of 1.5 have their tops at 0 and 30.
    /// </summary>
    private void Add(int first, int end, float width, in TextSettings settings, float size)
    {
        var font = settings.Font;
        float largest = 0;
        for (int i = first; i < end; i++) largest = Math.Max(largest, Items[i].Size);
        if (largest == 0) largest = size * settings.ScaleFactor;
        float ascent = font.Ascent * largest, height = ascent + font.Descent * largest;
        // The spacing factor applies only between lines, so a single line keeps the height of its letters.
        float top = Lines.Count == 0 ? 0 : Lines[^1].Bottom + height * (settings.LineSpacing - 1);
        Lines.Add(new Line(first, end, width, top, height, ascent));
        Width = Math.Max(Width, width);
        Height = top + height;
    }

    /// <summary>Whether a line may end before a character.</summary>
    private static bool MayBreak(ReadOnlySpan<Item> items, int first, int index)
    {
        int next = items[index].Character, before = 0;
        if (next == 0 || items[index].IsBlank) return false;
        // Looks past marks and control characters for the real neighbour, but not into the line
        // before. So "a <b>c" may break before the c, not before the mark.
        for (int i = index - 1; i >= first && before == 0; i--) before = items[i].Character;
        return MayBreak(before, next);
    }

    internal static bool MayBreak(int before, int next)
    {
        if (before == 0 || next is ' ' or '\t' or 0xa0 or 0x3000) return false;
        if (before is ' ' or '\t' or 0x3000) return true;
        // "A-B" may end after the hyphen, "3-4" may not. The minimum keeps characters above 0xffff
        // from turning into others in the cast.
        if (before is '-' or '/' && char.IsLetter((char)Math.Min(next, 0xffff))) return true;
        if (!IsWide(before) && !IsWide(next)) return false;
        return !NoStart.Contains((char)Math.Min(next, 0xffff)) && !NoEnd.Contains((char)Math.Min(before, 0xffff));
    }

    /// <summary>Writing that needs no spaces: kana, kanji, hangul, full-width signs, pictures.</summary>
    private static bool IsWide(int character) => character is >= 0x2e80 and < 0xd800 or >= 0xf900 and < 0xfb00 or >= 0xfe30 and < 0xfe50 or >= 0xff00 and < 0xffef or >= 0x1f000;

    /// <summary>
    /// Zero-width characters, direction marks and variation selectors: Measure gives them no
    /// advance, whatever the font says.
    /// </summary>
    private static bool IsUnseen(int character) => character is >= 0x200b and <= 0x200f or >= 0xfe00 and <= 0xfe0f or 0xfeff or 0x2060;
}
