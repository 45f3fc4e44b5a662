/*
 * Turns a marked text into segments, tags, styles and a display text in one pass over its
 * characters. Read is a small state machine that says what each character does; Parse and
 * RequestCharactersInTexture both loop over it, so they agree on where marks begin and end. In
 * Parse one TextState goes by reference through the handlers: a mark first ends the run of text
 * before it, then opens or closes something, while plain characters are stored and measured. The
 * lists and the display text must be empty at the start, because indices count from their
 * beginning. RequestCharactersInTexture borrows and clears the style list, so it has to run before
 * Parse.
 */
using System.Globalization;

namespace Quoll;

/// <summary>
/// Reads a text with marks. Glosses, links and widths are taken out and listed; the other marks stay in, because the text
/// layout draws them. Breaks lines where the layout alone would break them wrongly.
/// </summary>
public static partial class RichTextPaser
{
    public const char TAG_START = '<', TAG_END = '>';

    /// <summary>Characters that must not begin a line, and such that must not end one.</summary>
    public const string
        HyphenationHead = ",)]｝、〕〉》」』】〙〗〟’”｠»ゝゞーァィゥェォッャュョヮヵヶぁぃぅぇぉっゃゅょゎゕゖㇰㇱㇲㇳㇴㇵㇶㇷㇸㇹㇷ゚ㇺㇻㇼㇽㇾㇿ々〻‐゠–〜～?!‼⁇⁈⁉・:;/。.",
        HyphenationTail = "([｛〔〈《「『【〘〖〝‘“｟«—…‥〳〴〵";

    /// <summary>
    /// GetTagType takes the first entry that fits. The words all begin with different letters, so
    /// their order does not matter for a text of one letter or more; a new word with the same
    /// beginning as another would lose its shortened forms to the earlier one.
    /// </summary>
    private static readonly (string Word, RichText.TagType Type)[] words =
    [
        (RichText.RUBY_TAG, RichText.TagType.Ruby), (RichText.LINK_TAG, RichText.TagType.Link), (RichText.WIDTH_TAG, RichText.TagType.Width),
        (RichText.COLOR_TAG, RichText.TagType.Color), (RichText.SIZE_TAG, RichText.TagType.Size),
        (RichText.ITALIC_TAG, RichText.TagType.Italic), (RichText.BOLD_TAG, RichText.TagType.Bold),
    ];

    /// <summary>
    /// TagStart lasts for a single character, the one after the bracket, which decides between an
    /// opening and a closing mark.
    /// </summary>
    private enum ParseState { StoreText, TagStart, StoreOpenTag, StoreCloseTag }

    /// <summary>
    /// OpenTagStart falls on the first letter of the word, CloseTagStart on the slash before it.
    /// </summary>
    private enum ParseEvent { Nothing, StoreText, SegmentDetect, OpenTagStart, OpenTagEnd, CloseTagStart, CloseTagEnd }

    /// <summary>Fills the lists and the display text, and returns the number of its characters.</summary>
    public static int Parse(
        RichText widget, List<RichText.TextSegment> segments, List<RichText.Tag> tags, List<RichText.Style> styles, StringBuilder displayText)
    {
        var state = new TextState(widget) { segments = segments, tags = tags, styles = styles, displayText = displayText };
        // A stack of the glosses, links and widths not closed yet, innermost last. What is still
        // in it at the end of the text is never listed.
        var open = new List<RichText.Tag>(8);
        var parse = ParseState.StoreText;
        int length = state.rawText.length;
        for (; state.parsingIndex < length; state.parsingIndex++)
        {
            char c = state.rawText[state.parsingIndex];
            switch (Read(ref parse, c))
            {
                case ParseEvent.StoreText: OnStoreText(ref state, c); break;
                case ParseEvent.SegmentDetect: OnSegmentDetect(ref state); break;
                case ParseEvent.OpenTagStart: state.tagNameStartIndex = state.parsingIndex; break;
                // One further than for an opening mark, to pass the slash: in "</b>" the slash is
                // at 1, the word starts at 2, and the end bracket at 3 gives the text "b".
                case ParseEvent.CloseTagStart: state.tagNameStartIndex = state.parsingIndex + 1; break;
                case ParseEvent.OpenTagEnd: OnOpenTagEnd(ref state, open); break;
                case ParseEvent.CloseTagEnd: OnCloseTagEnd(ref state, open); break;
            }
        }
        // Text after the last mark has no bracket behind it that would end its segment.
        OnSegmentDetect(ref state);
        return state.displayTextLength;
    }

    /// <summary>Has the pictures of all characters made, in the sizes and styles in which they will be drawn.</summary>
    /// <param name="styles">Used for the styles that are open; empty before and after.</param>
    public static void RequestCharactersInTexture(RichText widget, List<RichText.Style> styles)
    {
        var state = new TextState(widget) { styles = styles };
        float scale = widget.ScaleFactor;
        // The style of the whole text lies at the bottom of the stack and is never popped, so
        // there is a style to read at each character.
        styles.Add(state.style);
        var parse = ParseState.StoreText;
        int length = state.rawText.length;
        for (; state.parsingIndex < length; state.parsingIndex++)
        {
            char c = state.rawText[state.parsingIndex];
            ref var style = ref styles.datas[styles.count - 1];
            switch (Read(ref parse, c))
            {
                // Sizes are multiplied by the scale here because the pictures are made in pixels;
                // Measure works in units and leaves the scale out.
                case ParseEvent.StoreText when c > ' ': state.font.Prepare(new ReadOnlySpan<char>(in c), style.fontSize * scale, style.fontStyle); break;
                case ParseEvent.OpenTagStart: state.tagNameStartIndex = state.parsingIndex; break;
                case ParseEvent.CloseTagStart: state.tagNameStartIndex = state.parsingIndex + 1; break;
                case ParseEvent.OpenTagEnd:
                    // A copy, since the style around must stay as it is for the time after the
                    // closing mark.
                    var inner = style;
                    var text = state.GetTagText();
                    // Only marks that change the shape of letters are pushed; for others, such as
                    // a colour, the break skips the push, and their closing marks pop nothing. A
                    // size that can't be read is pushed with the old size, so that its closing
                    // mark still finds an entry of its own.
                    if (text.Equals(RichText.ITALIC_TAG)) inner.fontStyle |= FontStyle.Italic;
                    else if (text.Equals(RichText.BOLD_TAG)) inner.fontStyle |= FontStyle.Bold;
                    else if (text.length <= 4 || !text.StartsWith(RichText.SIZE_TAG)) break;
                    else if (StringToInt(state.GetTagText(5), out int size)) inner.fontSize = size;
                    styles.Add(inner);
                    break;
                case ParseEvent.CloseTagEnd when styles.count > 1:
                    var name = state.GetTagText();
                    if (name.Equals(RichText.ITALIC_TAG) || name.Equals(RichText.BOLD_TAG) || name.StartsWith(RichText.SIZE_TAG)) styles.PopBack();
                    break;
            }
        }
        styles.Clear();
    }

    /// <summary>What mark is being read. A shortened word counts too.</summary>
    public static RichText.TagType GetTagType(in TextState state)
    {
        var text = state.GetTagText();
        foreach (var (word, type) in words)
        {
            // Compares only as far as the shorter of the two reaches: "size=20" and "size" agree
            // in 4 characters, "co" and "color" in 2, and both count as found.
            int same = 0, shorter = int.Min(text.length, word.Length);
            while (same < shorter && text[same] == word[same]) same++;
            if (same == shorter) return type;
        }
        return RichText.TagType.Unknown;
    }

    /// <summary>"#RRGGBB" or a name; transparent when it is neither.</summary>
    public static bool ColorStringToColor32(in RichText.StringSegment text, out Color32 color)
    {
        bool isColor = TextMarkup.TryParseColor(Copy(in text, stackalloc char[32]), out color);
        if (!isColor) color = default;
        return isColor;
    }

    /// <summary>
    /// Besides text that is no number, this refuses infinity and NaN, which TryParse accepts but
    /// which would spoil each sum of widths after them.
    /// </summary>
    public static bool StringToFloat(in RichText.StringSegment text, out float number) =>
        float.TryParse(Copy(in text, stackalloc char[32]), NumberStyles.Float, CultureInfo.InvariantCulture, out number) && float.IsFinite(number);

    /// <summary>
    /// When this returns false, the number is 0.
    /// </summary>
    public static bool StringToInt(in RichText.StringSegment text, out int number) =>
        int.TryParse(Copy(in text, stackalloc char[32]), NumberStyles.Integer, CultureInfo.InvariantCulture, out number);

    private static ParseEvent Read(ref ParseState state, char c)
    {
        ParseEvent happens;
        (state, happens) = (state, c) switch
        {
            (ParseState.StoreText, TAG_START) => (ParseState.TagStart, ParseEvent.SegmentDetect),
            (ParseState.StoreText, _) => (state, ParseEvent.StoreText),
            (ParseState.TagStart, '/') => (ParseState.StoreCloseTag, ParseEvent.CloseTagStart),
            (ParseState.TagStart, _) => (ParseState.StoreOpenTag, ParseEvent.OpenTagStart),
            (ParseState.StoreOpenTag, TAG_END) => (ParseState.StoreText, ParseEvent.OpenTagEnd),
            (ParseState.StoreCloseTag, TAG_END) => (ParseState.StoreText, ParseEvent.CloseTagEnd),
            _ => (state, ParseEvent.Nothing),
        };
        return happens;
    }

    /// <summary>
    /// Runs at each opening bracket, before the mark is read. Open and Close rely on this: the next
    /// segment to be added is the first inside a new tag, and the last one added is the last inside
    /// a closed tag.
    /// </summary>
    private static void OnSegmentDetect(ref TextState state)
    {
        // Two marks side by side have no text between them and leave no segment.
        if (state.rawTextStartIndex < 0) return;
        state.segments.Add(new()
        {
            rawTextStart = state.rawTextStartIndex,
            displayTextStart = state.displayTextStartIndex,
            length = state.displayTextLength - state.displayTextStartIndex,
            text = state.rawText,
        });
        state.rawTextStartIndex = state.displayTextStartIndex = -1;
    }

    private static void OnOpenTagEnd(ref TextState state, List<RichText.Tag> open)
    {
        var type = GetTagType(in state);
        switch (type)
        {
            case RichText.TagType.Ruby when !state.insideRubyTag:
                state.insideRubyTag = true;
                Open(ref state, open, RichText.RUBY_TAG);
                break;
            case RichText.TagType.Link when !state.insideLinkTag:
                state.insideLinkTag = true;
                Open(ref state, open, RichText.LINK_TAG);
                break;
            case RichText.TagType.Width when !state.specifiedWidth:
                if (!StringToFloat(state.GetTagText(RichText.WIDTH_TAG.Length + 1), out float width)) break;
                // A run that doesn't fit in the rest of the line is refused, and its text is
                // measured like any other. With a rectangle 200.4 wide the limit is 201: after 150
                // units a width of 50 is taken, one of 60 is not.
                if (state.horizontalWrap && state.currentLineWidth + width > float.Ceiling(state.rect.Width)) break;
                state.specifiedWidth = state.currentLineHasWidthTag = true;
                state.specifiedWidthValue = state.specifiedWidthTemp = width;
                Open(ref state, open, RichText.WIDTH_TAG, RichText.Tag.Type.ModifyVertex, width);
                break;
            case RichText.TagType.Color or RichText.TagType.Size or RichText.TagType.Italic or RichText.TagType.Bold:
                OpenStyle(ref state, type);
                break;
        }
        state.tagNameStartIndex = -1;
    }

    /// <summary>
    /// The tag keeps the style around it, from which its gloss or underline later takes its colour.
    /// For an empty tag the start index is one more than the end index set by Close, which GetRange
    /// reads as no characters.
    /// </summary>
    private static void Open(
        ref TextState state, List<RichText.Tag> open, string word, RichText.Tag.Type type = RichText.Tag.Type.AddVertex, float number = 0) =>
        open.Add(new()
        {
            name = new(state.rawText, state.tagNameStartIndex, word.Length),
            value = state.GetTagText(word.Length + 1),
            numericValue = number,
            styleIndex = state.styleIndex,
            type = type,
            segmentStartIndex = state.segments.count,
        });

    private static void OpenStyle(ref TextState state, RichText.TagType type)
    {
        // After a closing mark too many the index is -2, and new styles are not listed until the
        // level comes back to 1 and that mark is closed. The level is counted all the same.
        if (state.styleIndex >= -1)
        {
            var style = state.style;
            style.around = state.styleIndex;
            switch (type)
            {
                case RichText.TagType.Color:
                    // The alpha is multiplied by that of the whole text, not of the style around,
                    // so nested colours don't fade twice. With 128 for both, 128 * 128 / 255 gives
                    // 64.
                    ColorStringToColor32(state.GetTagText(RichText.COLOR_TAG.Length + 1), out style.color);
                    // As in the layout, marked text fades with the rest.
                    style.color.A = (byte)(style.color.A * state.color.A / 255);
                    break;
                case RichText.TagType.Size: StringToInt(state.GetTagText(RichText.SIZE_TAG.Length + 1), out style.fontSize); break;
                case RichText.TagType.Italic: style.fontStyle |= FontStyle.Italic; break;
                case RichText.TagType.Bold: style.fontStyle |= FontStyle.Bold; break;
            }
            state.styleIndex = state.styles.count;
            state.styles.Add(style);
        }
        state.styleLevel++;
        // Copies the mark with both brackets, since the layout reads it. Places in the display
        // text therefore run ahead of displayTextLength, which counts characters only.
        state.rawText.AppendTo(state.displayText, state.tagNameStartIndex - 1, state.parsingIndex + 1);
    }

    private static void OnCloseTagEnd(ref TextState state, List<RichText.Tag> open)
    {
        switch (GetTagType(in state))
        {
            case RichText.TagType.Ruby:
                state.insideRubyTag = false;
                state.rubyWordWidth = 0;
                Close(ref state, open);
                break;
            case RichText.TagType.Link:
                state.insideLinkTag = false;
                Close(ref state, open);
                break;
            case RichText.TagType.Width when state.specifiedWidth:
                state.specifiedWidth = false;
                // The characters of the run were left out of the line width while it was open, so
                // its given width is added here in one piece.
                state.currentLineWidth += state.specifiedWidthValue;
                state.hyphenationWordWidth += state.specifiedWidthValue;
                Close(ref state, open);
                break;
            case RichText.TagType.Width:
                // The tag was refused, or its text became too long.
                if (open.count > 0 && open.Back().name.Equals(state.GetTagText())) open.PopBack();
                break;
            case RichText.TagType.Unknown:
                Close(ref state, open);
                break;
            default:
                // Goes back to the style around, whichever style word closes it: the word is not
                // compared. The first level leads back to the style of the whole text.
                state.styleIndex = state.styleLevel switch { 1 => -1, > 1 when state.styleIndex >= 0 => state.styles.datas[state.styleIndex].around, _ => -2 };
                state.styleLevel--;
                state.rawText.AppendTo(state.displayText, state.tagNameStartIndex - 2, state.parsingIndex + 1);
                break;
        }
        state.tagNameStartIndex = -1;
    }

    /// <summary>Closes the innermost open tag. It is listed only if it was closed by its own word.</summary>
    private static void Close(ref TextState state, List<RichText.Tag> open)
    {
        if (open.count == 0) return;
        var tag = open.PopBack();
        if (!tag.name.Equals(state.GetTagText())) return;
        tag.segmentEndIndex = state.segments.count - 1;
        // Comes before the tag is listed, because the listener gets it by reference and may fill
        // in the gloss that the mark lacks.
        if (tag.value.length == 0 && tag.name.Equals(RichText.RUBY_TAG)) state.eventListener?.RequestRubyCharacters(state.widget, ref tag, state.segments);
        state.tags.Add(tag);
    }

    private static void OnStoreText(ref TextState state, char c)
    {
        // Taken before the character is counted, so that the segment starts at this character's
        // own index.
        if (state.rawTextStartIndex < 0) (state.rawTextStartIndex, state.displayTextStartIndex) = (state.parsingIndex, state.displayTextLength);
        state.displayText.Append(c);
        if (c == '\n')
        {
            state.currentLineWidth = state.hyphenationInsertIndex = 0;
            // A line end also ends a run of given width. Its closing mark then only takes the tag
            // off the stack, and it is not listed.
            state.specifiedWidth = state.currentLineHasWidthTag = false;
        }
        else if (c != '\r')
        {
            state.displayTextLength++;
            Measure(ref state, c);
        }
    }

    /// <summary>Adds a character to its line, or breaks that before it.</summary>
    private static void Measure(ref TextState state, char c)
    {
        var style = state.style;
        float advance = state.font.GetAdvance(c, style.fontSize, style.fontStyle);
        if (state.specifiedWidth)
        {
            state.specifiedWidthTemp -= advance;
            if (state.specifiedWidthTemp < 0) state.specifiedWidth = false;
        }
        // A word with a gloss stays whole.
        bool mayBreak = state.insideRubyTag ? state.rubyWordWidth == 0 : TextGenerator.MayBreak(state.previous, c);
        // The previous character is remembered across marks, so a bracket and the word after it
        // stay together even with a style mark between them.
        bool isForbidden = state.hyphenation && (HyphenationHead.Contains(c) || HyphenationTail.Contains(state.previous));
        mayBreak &= !isForbidden;

        // Before its first layout a text has no width. Blanks may reach over the edge.
        float most = state.rect.Width + TextGenerator.Tolerance * state.fontSize;
        if (state.horizontalWrap && state.rect.Width > 0 && !char.IsWhiteSpace(c) && most < state.currentLineWidth + advance)
            BreakLine(ref state, mayBreak, isForbidden);

        // Has to be read after BreakLine, which sets the width to 0 when the new line begins with
        // this character.
        bool startsLine = state.currentLineWidth == 0;
        if (state.insideRubyTag) state.rubyWordWidth += advance;
        if (!state.specifiedWidth)
        {
            state.currentLineWidth += advance;
            state.hyphenationWordWidth += advance;
            // A break before the first character of a line would leave an empty one.
            if (startsLine) (state.hyphenationInsertIndex, state.hyphenationWordWidth) = (0, advance);
            else if (mayBreak) (state.hyphenationInsertIndex, state.hyphenationWordWidth) = (state.displayText.Length - 1, advance);
        }
        state.previous = c;
    }

    /// <summary>The line is full: it ends before the present character, or else at the last place where it may.</summary>
    private static void BreakLine(ref TextState state, bool mayBreak, bool isForbidden)
    {
        state.specifiedWidth = false;
        // Take characters 10 wide and a full line of ten, followed by "。". It must not begin a
        // line, so the break goes before the tenth character, at index 9. That character moves
        // down, and the new line starts with width 10, to which Measure adds the sign.
        var (at, width) = mayBreak ? (state.displayText.Length - 1, 0) : (state.hyphenationInsertIndex, state.hyphenationWordWidth);
        // Elsewhere the layout breaks the line at the same place by itself, and it breaks words that are too long.
        if (at > 0 && (isForbidden || state.insideRubyTag || state.currentLineHasWidthTag)) state.displayText.Insert(at, '\n');
        state.currentLineWidth = at > 0 ? width : 0;
        // An index from before the insertion would point into the finished line.
        state.hyphenationInsertIndex = 0;
        state.currentLineHasWidthTag = false;
    }

    /// <summary>The characters side by side; nothing when they are too many to be a number or a colour.</summary>
    private static ReadOnlySpan<char> Copy(in RichText.StringSegment text, Span<char> to)
    {
        if (text.length > to.Length) return default;
        for (int i = 0; i < text.length; i++) to[i] = text[i];
        return to[..text.length];
    }
}
