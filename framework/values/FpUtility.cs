namespace Quoll;

/// <summary>Writes fixed-point numbers as decimal text, exactly, and reads them.</summary>
public static class FpUtility
{
    // More decimal places than this change no bit of a number.
    private const long finestScale = 1_000_000_000_000_000_000;

    public static string ToString(long raw)
    {
        if ((raw & Fp.DecMask) == 0) return (raw >> Fp.IntBit).ToString();
        var text = Temporary.GetStringBuilder();
        if (raw < 0)
        {
            text.Append('-');
            raw = -raw;
        }
        text.Append(raw >> Fp.IntBit).Append('.');
        // One half has the digits 5 and 13 zeros; each further bit is worth half the one before.
        long digits = 0, worth = 50_000_000_000_000;
        for (long bit = 1 << Fp.IntBit - 1; bit != 0; bit >>= 1, worth >>= 1)
            if ((raw & bit) != 0) digits += worth;
        text.AppendFormat("{0:D14}", digits);
        while (text[^1] == '0') text.Length--;
        return Temporary.ToStringAndRelease(ref text);
    }

    /// <summary>
    /// The number at the start of a part of the text, rounded toward zero: 12 of "12x", and 0 where there is none.
    /// </summary>
    /// <param name="length">0 or less for all the rest.</param>
    public static Fp ToFp(VariousCodeReader reader, int index, int length)
    {
        int end = length <= 0 || length > reader.length - index ? reader.length : index + length;
        if ((uint)index >= (uint)end) return Fp.Zero;
        bool isNegative = reader[index] == '-';
        if (isNegative) index++;

        // Twice as wide as the number, so that as many digits as it can have fit in.
        Int128 value = 0;
        long scale = 0;
        for (; index < end; index++)
        {
            char c = reader[index];
            if (c == '.' && scale == 0) scale = 1;
            else if (!char.IsAsciiDigit(c)) break;
            else if (scale < finestScale)
            {
                value = value * 10 + (c - '0');
                scale *= 10;
            }
        }
        value <<= Fp.IntBit;
        if (scale > 1) value /= scale;
        long raw = (long)value;
        return new Fp(isNegative ? -raw : raw);
    }

    /// <param name="encryption_key">Is XOR-ed into each character.</param>
    public static Fp ToFp(string text, int index, int length, int encryption_key) => ToFp(new VariousCodeReader(text, encryption_key), index, length);

    public static Fp ToFp(StringBuilder text, int index, int length, int encryption_key) => ToFp(new VariousCodeReader(text, encryption_key), index, length);

    public static Fp ToFp(byte[] text, int index, int length, int encryption_key) => ToFp(new VariousCodeReader(text, encryption_key), index, length);

    public static Fp ToFp(ref AsciiString text, int index, int length, int encryption_key)
    {
        var lent = Temporary.GetStringBuilder(in text);
        var number = ToFp(lent, index, length, encryption_key);
        Temporary.ReleaseStringBuilder(ref lent);
        return number;
    }
}
