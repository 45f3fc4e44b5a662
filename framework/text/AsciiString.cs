using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Quoll;

/// <summary>
/// Up to 64 one-byte characters in a plain value: paths, names and keys are built, compared and hashed without garbage.
/// What does not fit is dropped.
/// </summary>
public struct AsciiString : IEquatable<AsciiString>
{
    public const int Capacity = 64;
    public const string hexadecimalChars = "0123456789abcdef";

    public static readonly AsciiString empty = default;

    public int length;

    /// <summary>Zero past the length: equality and hash read all of it.</summary>
    public Bytes buffer;

    public AsciiString(string text) => Append(text);

    public AsciiString(int v, int digitCount, char padChar) => AppendInt(v, digitCount, padChar);

    public AsciiString(uint v, int digitCount, char padChar) => AppendHex(v, digitCount, padChar);

    public AsciiString(in AsciiString src) => Append(in src);

    /// <summary>The characters of another string from <paramref name="index"/> on, <paramref name="count"/> at most.</summary>
    public AsciiString(in AsciiString src, int index, int count = Capacity)
    {
        if (index < src.length) Append(src.chars.Slice(index, int.Clamp(count, 0, src.length - index)));
    }

    public readonly bool isEmpty => length == 0;

    /// <summary>The raw buffer, whatever the length is; outside it 0 is read and nothing written.</summary>
    public char this[int index]
    {
        readonly get => (char)Get(index);
        set => Set(index, (byte)value);
    }

    [UnscopedRef] private readonly ReadOnlySpan<byte> chars => buffer[..length];

    public readonly byte Get(int index) => (uint)index < Capacity ? buffer[index] : (byte)0;

    /// <summary>Writes into the raw buffer and leaves the length as it is.</summary>
    public bool Set(int index, byte value)
    {
        if ((uint)index >= Capacity) return false;
        buffer[index] = value;
        return true;
    }

    public void Clear() => this = default;

    /// <summary>Appends the low byte of each character; null clears the string instead.</summary>
    public void Append(string text)
    {
        if (text is null)
        {
            Clear();
            return;
        }
        foreach (char c in text) Append((byte)c);
    }

    public void Append(in AsciiString str) => Append(str.chars);

    public void Append(char c) => Append((byte)c);

    public void Append(byte c)
    {
        if (length < Capacity) buffer[length++] = c;
    }

    /// <summary>Appends a part of an array, to its end when the count is negative. A part of 64 bytes or more is refused.</summary>
    public void Append(byte[] array, int start, int count)
    {
        if (array is null) return;
        int rest = array.Length - start;
        if (count < 0 || count > rest) count = rest;
        if (count is > 0 and < Capacity) Append(array.AsSpan(start, count));
    }

    public void AppendReverse(in AsciiString str)
    {
        for (int i = str.length - 1; i >= 0; i--) Append(str.buffer[i]);
    }

    /// <summary>Appends a decimal number, padded to so many digits; the sign does not count as one.</summary>
    public void AppendInt(int v, int digitCount, char padChar)
    {
        if (v < 0) Append('-');
        AppendDigits(v < 0 ? (uint)-(long)v : (uint)v, 10, digitCount, padChar);
    }

    public void AppendHex(uint v, int digitCount, char padChar) => AppendDigits(v, 16, digitCount, padChar);

    public void ToLower()
    {
        for (int i = 0; i < length; i++)
            if (buffer[i] is >= (byte)'A' and <= (byte)'Z') buffer[i] += 'a' - 'A';
    }

    public void ToUpper()
    {
        for (int i = 0; i < length; i++)
            if (buffer[i] is >= (byte)'a' and <= (byte)'z') buffer[i] -= 'a' - 'A';
    }

    public void Replace(char oldChar, char newChar) => buffer[..length].Replace((byte)oldChar, (byte)newChar);

    public readonly int IndexOf(char findChar, int startIndex = 0)
    {
        if (startIndex >= length) return -1;
        int found = chars[startIndex..].IndexOf((byte)findChar);
        return found < 0 ? -1 : startIndex + found;
    }

    public readonly int LastIndexOf(char findChar) => chars.LastIndexOf((byte)findChar);

    public readonly bool HasUpperCase() => chars.ContainsAnyInRange((byte)'A', (byte)'Z');

    /// <summary>False for an empty beginning.</summary>
    public readonly bool StartsWith(in AsciiString str) => !str.isEmpty && chars.StartsWith(str.chars);

    /// <summary>False for an empty beginning.</summary>
    public readonly bool StartsWith(string str) =>
        !string.IsNullOrEmpty(str) && str.Length <= length && Matches(str);

    public readonly bool Equals(in AsciiString other) =>
        length == other.length && ((ReadOnlySpan<byte>)buffer).SequenceEqual(other.buffer);

    readonly bool IEquatable<AsciiString>.Equals(AsciiString other) => Equals(in other);

    public readonly bool Equals(string text) => text.Length == length && Matches(text);

    public override readonly bool Equals(object other) => other is AsciiString str && Equals(in str);

    /// <summary>The same on every machine: it decides the order of a dictionary with such keys.</summary>
    public override readonly int GetHashCode()
    {
        int hash = 0;
        foreach (int word in MemoryMarshal.Cast<byte, int>(buffer)) hash ^= word;
        return hash;
    }

    public readonly void Substring(int index, int count, out AsciiString dstStr) => dstStr = new AsciiString(in this, index, count);

    public readonly void Substring(int index, out AsciiString dstStr) => dstStr = new AsciiString(in this, index);

    /// <summary>The decimal number at the beginning; it wraps when it is too large, and is 0 when there is none.</summary>
    public readonly int ToInt() => ToInt(chars);

    /// <summary>The decimal number at the beginning, with fraction and exponent; a leading plus gives 0.</summary>
    public readonly float ToFloat()
    {
        var rest = chars;
        bool negative = rest.StartsWith("-"u8);
        if (negative) rest = rest[1..];

        double sum = 0, scale = 1;
        for (; rest.Length > 0 && char.IsAsciiDigit((char)rest[0]); rest = rest[1..]) sum = sum * 10 + (rest[0] - '0');
        if (rest.StartsWith("."u8))
        {
            for (rest = rest[1..]; rest.Length > 0 && char.IsAsciiDigit((char)rest[0]); rest = rest[1..])
            {
                scale *= 0.1;
                sum += scale * (rest[0] - '0');
            }
        }
        if (rest.Length > 0 && rest[0] is (byte)'e' or (byte)'E')
        {
            // Beyond a thousand steps the result is 0 or infinite anyway.
            int exponent = int.Clamp(ToInt(rest[1..]), -1000, 1000);
            for (int i = 0; i < exponent; i++) sum *= 10;
            for (int i = 0; i > exponent; i--) sum *= 0.1;
        }
        return (float)(negative ? -sum : sum);
    }

    public override readonly string ToString() => Encoding.Latin1.GetString(chars);

    /// <summary>Writes the characters and tells how many they are.</summary>
    public readonly int CopyTo(Span<char> destination) => Encoding.Latin1.GetChars(chars, destination);

    private static int ToInt(ReadOnlySpan<byte> text)
    {
        bool negative = text.StartsWith("-"u8);
        if (negative || text.StartsWith("+"u8)) text = text[1..];
        int value = 0;
        foreach (byte c in text)
        {
            if (!char.IsAsciiDigit((char)c)) break;
            value = unchecked(value * 10 + (c - '0'));
        }
        return negative ? unchecked(-value) : value;
    }

    private readonly bool Matches(string start)
    {
        for (int i = 0; i < start.Length; i++)
            if (buffer[i] != start[i]) return false;
        return true;
    }

    private void Append(ReadOnlySpan<byte> bytes)
    {
        int count = int.Min(bytes.Length, Capacity - length);
        bytes[..count].CopyTo(buffer[length..]);
        length += count;
    }

    private void AppendDigits(uint v, uint radix, int digitCount, char padChar)
    {
        var reversed = new AsciiString();
        do
        {
            reversed.Append(hexadecimalChars[(int)(v % radix)]);
            v /= radix;
        }
        while (v != 0);
        while (reversed.length < int.Min(digitCount, Capacity)) reversed.Append(padChar);
        AppendReverse(in reversed);
    }

    /// <summary>The storage, inside the value.</summary>
    [InlineArray(Capacity)]
    public struct Bytes
    {
        private byte first;
    }
}
