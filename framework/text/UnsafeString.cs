namespace Quoll;

/// <summary>
/// Turns what a reader gives into characters side by side, without a new text each time. They stay valid until the next
/// call only.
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
