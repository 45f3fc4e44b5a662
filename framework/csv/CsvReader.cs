using System.Globalization;

namespace Quoll;

/// <summary>
/// Reads comma-separated text cell by cell. A cell in quotes may hold commas, line breaks and doubled quotes; blanks belong to
/// their cell.
/// </summary>
public struct CsvReader(string text)
{
    /// <summary>Shared by callers without a builder. Its text is valid until the next such call.</summary>
    private static readonly StringBuilder builder = new();

    private readonly string text = text;
    private readonly int len = text.Length;
    private int pos;
    private int line = 1;

    public readonly bool isLineEnd => isAllEnd || text[pos] is '\r' or '\n';
    public readonly bool isAllEnd => pos >= len;
    public readonly int lineNumber => line;
    public readonly string csvText => text;
    public readonly int position => pos;

    public void Reset() => (pos, line) = (0, 1);

    /// <summary>Reads the next cell of the line, which may be empty. False at the end of the line.</summary>
    public bool Read(StringBuilder builder = null)
    {
        builder = GetBuilder(builder);
        builder.Length = 0;
        if (isLineEnd) return false;
        if (text[pos] == '"') ReadQuoted(builder);
        else while (!isLineEnd && text[pos] != ',') builder.Append(text[pos++]);
        if (!isAllEnd && text[pos] == ',') pos++;
        return true;
    }

    /// <summary>Skips the rest of the line. False at the end of the text.</summary>
    public bool NextLine()
    {
        while (Read()) { }
        if (isAllEnd) return false;
        if (text[pos++] == '\r')
        {
            if (isAllEnd) return false;
            if (text[pos] == '\n') pos++;
        }
        line++;
        return true;
    }

    // An empty or missing cell gives the default and false.

    public bool Pop(out string v, string def = "", StringBuilder builder = null)
    {
        bool isFound = PopCell(ref builder);
        v = isFound ? builder.ToString() : def;
        return isFound;
    }

    public bool Pop(out int v, int def = 0, StringBuilder builder = null)
    {
        bool isFound = PopCell(ref builder);
        v = isFound ? builder.ParseInt() : def;
        return isFound;
    }

    public bool Pop(out long v, long def = 0, StringBuilder builder = null)
    {
        bool isFound = PopCell(ref builder);
        v = isFound ? builder.ParseLong() : def;
        return isFound;
    }

    /// <summary>Throws when the cell holds something else than a number.</summary>
    public bool Pop(out float v, float def = 0, StringBuilder builder = null)
    {
        bool isFound = PopCell(ref builder);
        v = isFound ? ParseFloat(builder) : def;
        return isFound;
    }

    internal static float ParseFloat(StringBuilder text) => float.Parse(text.ToString(), CultureInfo.InvariantCulture);

    private static StringBuilder GetBuilder(StringBuilder own) => own ?? builder;

    private bool PopCell(ref StringBuilder builder)
    {
        builder = GetBuilder(builder);
        return Read(builder) && builder.Length > 0;
    }

    // A quote ends the cell only where the cell can end; before anything else that character is meant.
    private void ReadQuoted(StringBuilder builder)
    {
        for (pos++; !isAllEnd; pos++)
        {
            char c = text[pos];
            if (c == '"')
            {
                pos++;
                if (isLineEnd || text[pos] == ',') return;
                builder.Append(text[pos]);
                continue;
            }
            if (c == '\r' && pos + 1 < len && text[pos + 1] == '\n') pos++;
            if (c is '\r' or '\n') line++;
            builder.Append(c == '\r' ? '\n' : c);
        }
    }
}
