namespace Quoll;

// The results of a parse
public partial class RichText
{
    /// <summary>A piece of the text with its marks.</summary>
    public struct StringSegment
    {
        public int start, length;
        private VariousCodeReader _text;

        /// <summary>The text holds the piece alone.</summary>
        private bool evaluated;

        public StringSegment(string text) : this(new VariousCodeReader(text), 0, text.Length) { }

        public StringSegment(in VariousCodeReader text, int start, int length)
        {
            _text = text;
            this.start = start;
            this.length = int.Max(length, 0);
        }

        public VariousCodeReader text
        {
            readonly get => _text;
            set => (_text, evaluated) = (value, false);
        }

        public readonly char this[int index] => _text.GetChar(evaluated ? index : start + index);

        public readonly void Append(ref AsciiString to)
        {
            for (int i = 0; i < length; i++) to.Append(this[i]);
        }

        public readonly void Append(StringBuilder to)
        {
            for (int i = 0; i < length; i++) to.Append(this[i]);
        }

        public readonly int ToInt()
        {
            Temporary.asciiString.Clear();
            Append(ref Temporary.asciiString);
            return Temporary.asciiString.ToInt();
        }

        public readonly bool Equals(string other) => length == other.Length && StartsWith(other);

        public readonly bool Equals(in StringSegment other)
        {
            if (length != other.length || !isInside) return false;
            for (int i = 0; i < length; i++)
                if (this[i] != other[i]) return false;
            return true;
        }

        public readonly bool StartsWith(string beginning)
        {
            if (length < beginning.Length || !isInside) return false;
            for (int i = 0; i < beginning.Length; i++)
                if (this[i] != beginning[i]) return false;
            return true;
        }

        public override string ToString()
        {
            if (evaluated) return _text.str;
            var piece = Temporary.GetStringBuilder();
            Append(piece);
            (_text, evaluated) = (new VariousCodeReader(Temporary.ToStringAndRelease(ref piece)), true);
            return _text.str;
        }

        // The name of a mark is followed by its bracket. A shortened one can reach over the end of the text.
        private readonly bool isInside => evaluated || start + length < _text.length;
    }

    /// <summary>The text between two marks. Its characters are counted without line ends.</summary>
    public struct TextSegment
    {
        public int rawTextStart, displayTextStart, length;
        private VariousCodeReader _text;
        private bool evaluated;

        public VariousCodeReader text
        {
            readonly get => _text;
            set => (_text, evaluated) = (value, false);
        }

        public readonly int displayTextEnd => displayTextStart + length;

        public override string ToString()
        {
            if (evaluated) return _text.str;
            int end = rawTextStart;
            while (end < _text.length && _text[end] != RichTextPaser.TAG_START) end++;
            (_text, evaluated) = (new VariousCodeReader(new StringSegment(_text, rawTextStart, end - rawTextStart).ToString()), true);
            return _text.str;
        }
    }

    /// <summary>A gloss, a link or a run of a given width, with the segments that it covers.</summary>
    public struct Tag
    {
        public enum Type { AddVertex, ModifyVertex }

        public StringSegment name, value;

        /// <summary>The width of a run.</summary>
        public float numericValue;

        /// <summary>Of the style around it; -1 for that of the whole text.</summary>
        public int styleIndex;
        public Type type;

        /// <summary>The first and last segment. For an empty tag the last lies before the first.</summary>
        public int segmentStartIndex, segmentEndIndex;

        private string _text;
        private bool evaluated;

        /// <summary>The text inside.</summary>
        public string ToString(List<TextSegment> segments)
        {
            if (evaluated) return _text;
            var inside = Temporary.GetStringBuilder();
            for (int i = segmentStartIndex; i <= segmentEndIndex; i++) inside.Append(segments.datas[i].ToString());
            (_text, evaluated) = (Temporary.ToStringAndRelease(ref inside), true);
            return _text;
        }
    }

    public struct Style
    {
        public Color32 color;
        public int fontSize;
        public FontStyle fontStyle;

        /// <summary>The index of the surrounding style, which applies again after this one; -1 for none.</summary>
        public int around;
    }
}
