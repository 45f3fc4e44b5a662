namespace Quoll;

/// <summary>
/// Copies the characters of a reader into a buffer that it uses again each time, so that no string is made. They are valid until the next call.
/// </summary>
public sealed class UnsafeString
{
    /// <summary>Shared by all text widgets.</summary>
    public static readonly UnsafeString temporary = new();

    private char[] vessel = [];

    public ReadOnlySpan<char> Get(scoped in VariousCodeReader reader)
    {
        int length = reader.length;
        Alloc(length);
        for (int i = 0; i < length; i++) vessel[i] = reader.GetChar(i);
        return vessel.AsSpan(0, length);
    }

    private void Alloc(int length)
    {
        if (length <= vessel.Length) return;
        vessel = new char[length <= 1024 ? int.Max(256, (int)BitOperations.RoundUpToPowerOf2((uint)length)) : length];
    }
}
