namespace Quoll;

public static partial class RichTextPaser
{
    /// <summary>How far the parser is, and where it writes to.</summary>
    public struct TextState
    {
        public RichText widget;
        public VariousCodeReader rawText;

        /// <summary>The character being read.</summary>
        public int parsingIndex;

        /// <summary>Where the text of the present mark begins.</summary>
        public int tagNameStartIndex;

        /// <summary>Where the present run of text began; -1 between two.</summary>
        public int rawTextStartIndex, displayTextStartIndex;

        /// <summary>Characters so far. Line ends don't count.</summary>
        public int displayTextLength;

        /// <summary>The last place in the display text where this line may break; 0 when there is none yet.</summary>
        public int hyphenationInsertIndex;

        /// <summary>The width since that place, and that of the word with the present gloss.</summary>
        public float hyphenationWordWidth, rubyWordWidth;

        /// <summary>The last character that was no mark.</summary>
        public char previous;

        /// <summary>-1 for the style of the whole text, less when more styles were closed than opened.</summary>
        public int styleIndex;
        public int styleLevel;

        public RichText.IEventListener eventListener;
        public Font font;
        public int fontSize;
        public FontStyle fontStyle;
        public Color32 color;
        public bool horizontalWrap, hyphenation;
        public Rect rect;

        public float currentLineWidth;
        public bool insideRubyTag, insideLinkTag;

        /// <summary>Inside a run of a given width, with that width and the rest of it.</summary>
        public bool specifiedWidth;
        public float specifiedWidthValue, specifiedWidthTemp;
        public bool currentLineHasWidthTag;

        public List<RichText.TextSegment> segments;
        public List<RichText.Tag> tags;
        public List<RichText.Style> styles;
        public StringBuilder displayText;

        public TextState(RichText text)
        {
            widget = text;
            rawText = text.GetVariousCodeReader();
            tagNameStartIndex = rawTextStartIndex = displayTextStartIndex = styleIndex = -1;
            eventListener = EngineObject.Exists(text.eventListener) ? text.eventListener : null;
            font = text.Font;
            fontSize = text.FontSize;
            fontStyle = text.FontStyle;
            color = text.Color;
            horizontalWrap = text.Wraps;
            hyphenation = text.settings.hyphenation;
            rect = text.UITransform.Rect;
        }

        /// <summary>The innermost style around.</summary>
        public readonly RichText.Style style => (uint)styleIndex < (uint)styles.count
            ? styles.datas[styleIndex]
            : new() { color = color, fontSize = fontSize, fontStyle = fontStyle };

        /// <summary>The text of the present mark from some character on.</summary>
        public readonly RichText.StringSegment GetTagText(int from = 0) =>
            new(rawText, tagNameStartIndex + from, parsingIndex - tagNameStartIndex - from);
    }
}
