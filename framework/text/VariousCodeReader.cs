namespace Quoll;

/// <summary>
/// Reads characters by index from bytes, a text or a text builder, so that a parser need not care which. A number can be
/// XOR-ed into each of them.
/// </summary>
public struct VariousCodeReader
{
    // One of the three, or none.
    public byte[] bytes;
    public string str;
    public StringBuilder sb;

    public int xorValue;

    public VariousCodeReader(byte[] bytes, int xorValue = 0) => (this.bytes, this.xorValue) = (bytes, xorValue);
    public VariousCodeReader(string str, int xorValue = 0) => (this.str, this.xorValue) = (str, xorValue);
    public VariousCodeReader(StringBuilder sb, int xorValue = 0) => (this.sb, this.xorValue) = (sb, xorValue);

    public readonly int length => bytes?.Length ?? str?.Length ?? sb?.Length ?? 0;

    public readonly char this[int index] => GetChar(index);

    public readonly char GetChar(int index)
    {
        int c;
        if (bytes is not null) c = bytes[index];
        else if (str is not null) c = str[index];
        else if (sb is not null) c = sb[index];
        else return '\0';
        return (char)(c ^ xorValue);
    }

    /// <summary>A character that is not ASCII reads as a blank.</summary>
    public readonly byte GetByte(int index)
    {
        char c = GetChar(index);
        return c < 128 ? (byte)c : (byte)' ';
    }

    /// <summary>Appends the characters from a start up to an end index; an end of 0 or less means all the rest.</summary>
    public readonly void AppendTo(StringBuilder destination, int start = 0, int end = 0)
    {
        if (end <= 0) end = length;
        for (int i = start; i < end; i++) destination.Append(GetChar(i));
    }

    /// <summary>Drops the source. On request, the builder that it came in goes back to the pool.</summary>
    public void Clear(bool poolStringBuilder)
    {
        if (poolStringBuilder) Temporary.ReleaseStringBuilder(ref sb);
        this = default;
    }

    /// <summary>A text is given back as it is, without the XOR. Null without a source.</summary>
    public override readonly string ToString()
    {
        if (bytes is null && (str is not null || sb is null)) return str;
        var text = Temporary.GetStringBuilder();
        AppendTo(text);
        return Temporary.ToStringAndRelease(ref text);
    }
}
