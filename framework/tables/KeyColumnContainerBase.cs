namespace Quoll;

/// <summary>
/// A master-data table as it is stored: the cells of all columns of one type lie back to back in one array, without
/// the repeats at the start and end of each column, and texts in two pools. <see cref="constantArray"/> tells where.
/// Main thread only.
/// </summary>
public abstract partial class KeyColumnContainerBase : DataAsset
{
    /// <summary>Longest text that fits the pool of 8-bit texts.</summary>
    public const int LongestAscii = 64;

    [Saved] public ushort[] stringToUInt16 = [];
    [Saved] public byte[] stringToByte = [];
    [Saved] public int[] stringOffsets = [];

    /// <summary>Grouped tables: the item keys of all groups, ascending within each group.</summary>
    [Saved] public int[] itemKeys = [];

    [Saved] public long[] longArray = [];
    [Saved] public int[] intArray = [];
    [Saved] public float[] floatArray = [];
    [Saved] public short[] shortArray = [];
    [Saved] public int[] constantArray = [];

    /// <summary>Cells and texts are stored combined with it; 0 leaves them as they are.</summary>
    [Saved] public byte encryptionKey;

    [NotSaved] private string[] stringCaches = [];

    /// <summary>
    /// The cell of a row in a column of <paramref name="length"/> rows whose first <paramref name="head"/> and last
    /// <paramref name="tail"/> repeats are not stored.
    /// </summary>
    public static T GetValue<T>(int index, T[] array, int head, int tail, int offset, int length)
    {
        int at = offset + ContainerFinder.GetTruncateIndex(index, length, head, tail);
        return (uint)at < (uint)array.Length ? array[at] : default;
    }

    /// <summary>A text by its stored id, created at its first read; null for an id that the table lacks.</summary>
    public string GetString(int index, byte key)
    {
        int id = index ^ key;
        if (stringCaches.Length == 0) stringCaches = new string[stringOffsets.Length];
        if ((uint)id >= (uint)stringCaches.Length) return null;
        return stringCaches[id] ??= Read(id, key);
    }

    /// <summary>Appends a text without creating it, if it is an 8-bit one.</summary>
    public void GetAsciiString(ref AsciiString str, int index, byte key)
    {
        int at = stringOffsets[index ^ key];
        if (at >= stringToByte.Length)
        {
            str.Append(GetString(index, key));
            return;
        }
        int length = int.Min(stringToByte[at] ^ key, LongestAscii);
        for (int i = 1; i <= length; i++) str.Append((byte)(stringToByte[at + i] ^ key));
    }

    /// <summary>Where the characters of an 8-bit text lie; they are left as they are stored.</summary>
    public void GetAsciiPosition(int index, byte key, out int start, out int length, out byte[] byteArray)
    {
        int at = stringOffsets[index ^ key];
        start = at + 1;
        length = stringToByte[at] ^ key;
        byteArray = stringToByte;
    }

    /// <summary>Appends a text of any length without keeping it.</summary>
    public void GetStringBuilder(StringBuilder str, int index, byte key)
    {
        int at = stringOffsets[index ^ key];
        if (at < stringToByte.Length)
        {
            int length = stringToByte[at] ^ key;
            for (int i = 1; i <= length; i++) str.Append((char)(stringToByte[at + i] ^ key));
        }
        else
        {
            at -= stringToByte.Length;
            int length = stringToUInt16[at] ^ key;
            for (int i = 1; i <= length; i++) str.Append((char)(stringToUInt16[at + i] ^ key));
        }
    }

    /// <summary>Creates all texts at once.</summary>
    public void AllCache(byte key)
    {
        for (int id = 0; id < stringOffsets.Length; id++) GetString(id ^ key, key);
    }

    private string Read(int id, byte key)
    {
        int at = stringOffsets[id];
        if (at < stringToByte.Length)
            return string.Create(int.Min(stringToByte[at] ^ key, LongestAscii), (pool: stringToByte, at, key), static (text, from) =>
            {
                for (int i = 0; i < text.Length; i++) text[i] = (char)(from.pool[from.at + 1 + i] ^ from.key);
            });
        at -= stringToByte.Length;
        return string.Create(stringToUInt16[at] ^ key, (pool: stringToUInt16, at, key), static (text, from) =>
        {
            for (int i = 0; i < text.Length; i++) text[i] = (char)(from.pool[from.at + 1 + i] ^ from.key);
        });
    }
}
