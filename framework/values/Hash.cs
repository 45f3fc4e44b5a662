using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace Quoll;

/// <summary>Keyed hashes of names, and the checksum that tells whether a stored file is whole.</summary>
public static class Hash
{
    private const int Lanes = 16;

    /// <summary>The hash of a name in one of several variants; 0 for none.</summary>
    public static int GetHashCode(string text, int pattern) => GetHashCode(text.AsSpan(), pattern);

    /// <summary>The same as for a text of these characters.</summary>
    public static int GetHashCode(in AsciiString text, int pattern)
    {
        Span<char> chars = stackalloc char[AsciiString.Capacity];
        return GetHashCode(chars[..text.CopyTo(chars)], pattern);
    }

    public static int GetHashCode(ReadOnlySpan<char> text, int pattern)
    {
        if (text.IsEmpty) return 0;
        Span<int> lanes = stackalloc int[4];
        for (int i = 0; i < lanes.Length; i++)
            lanes[i] = Jamming.GetJammingInt(pattern + 4 * i + text[int.Max(text.Length - 1 - i, 0)]);
        int a = 0;
        for (int k = text.Length - 1; k >= 0; k--)
        {
            int c = text[k];
            a = c ^ (a + k);
            lanes[k & 3] += c << a;
        }
        return lanes[0] ^ lanes[1] ^ lanes[2] ^ lanes[3];
    }

    /// <summary>
    /// The checksum of the bytes from a start up to an end index, which below 1 means the array's end. Given 16 lanes of
    /// the caller's, it goes on from the sums in them.
    /// </summary>
    public static Int4 FromBytes(byte[] bytes, int startIndex = 0, int endIndex = -1, int[] lanes = null) =>
        Sum(bytes, startIndex, endIndex < 1 ? bytes.Length : endIndex, lanes);

    /// <summary>The checksum of the same memory read as bytes.</summary>
    public static Int4 FromUInts(uint[] words, int startIndex = 0, int endIndex = -1, int[] lanes = null) =>
        Sum(MemoryMarshal.AsBytes(words.AsSpan()), startIndex * 4, (endIndex < 1 ? words.Length : endIndex) * 4, lanes);

    public static Int4 FromFile(string path) => FromFile(path, out _);

    /// <summary>Also hands back the bytes, or null when the file can't be read.</summary>
    public static Int4 FromFile(string path, out byte[] bytes)
    {
        bytes = Files.Read(path);
        return bytes is null ? default : FromBytes(bytes);
    }

    // Large files come before the runtime would optimise this by itself.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static Int4 Sum(ReadOnlySpan<byte> bytes, int start, int end, int[] given)
    {
        Span<int> l = given ?? stackalloc int[Lanes];
        int i = start;
        for (; i < end && i % Lanes != 0; i++) l[i % Lanes] += bytes[i];

        // Sums 16 lanes at once. The lanes are narrow, so they are added up every 256 rows before they can overflow.
        while (end - i >= Lanes)
        {
            int rows = int.Min((end - i) / Lanes, 256);
            Vector128<ushort> low = default, high = default;
            for (int row = 0; row < rows; row++, i += Lanes)
            {
                var (first, second) = Vector128.Widen(Vector128.Create(bytes.Slice(i, Lanes)));
                low += first;
                high += second;
            }
            for (int lane = 0; lane < Lanes / 2; lane++)
            {
                l[lane] += low[lane];
                l[lane + Lanes / 2] += high[lane];
            }
        }

        for (; i < end; i++) l[i % Lanes] += bytes[i];
        return new Int4((l[11] + l[0]) ^ (l[7] + l[15]), (l[10] + l[1]) ^ (l[6] + l[14]),
            (l[9] + l[2]) ^ (l[5] + l[13]), (l[8] + l[3]) ^ (l[4] + l[12]));
    }
}
