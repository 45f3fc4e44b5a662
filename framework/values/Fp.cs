namespace Quoll;

/// <summary>
/// A number with 14 binary places, counted in integers alone: the same calculation gives the same bits on every device.
/// Results that are too large wrap, and a division by zero gives 0.
/// </summary>
public struct Fp : IEquatable<Fp>
{
    public const int IntBit = 14;
    public const long DecMask = (1 << IntBit) - 1, IntMask = ~DecMask;

    public static readonly Fp Zero, One = new(1 << IntBit), MinusOne = -One, Half = new(1 << IntBit - 1), MinusHalf = -Half;
    public static readonly Fp MaxValue = new(long.MaxValue), MinValue = new(long.MinValue);
    public static readonly Fp IntegerMaxValue = new(long.MaxValue & IntMask), IntegerMinValue = MinValue;

    private long raw;

    /// <param name="v">The bits, not the number: 16384 is 1.</param>
    public Fp(long v) => raw = v;

    public readonly bool isZero => raw == 0;
    public readonly bool isNotZero => raw != 0;

    public readonly long GetRaw() => raw;
    public void Clear() => raw = 0;

    /// <summary>The next whole number below, or the number itself.</summary>
    public readonly int ToInt() => (int)ToLong();
    public readonly long ToLong() => raw >> IntBit;

    public static float ToFloat(Fp v) => (float)v.raw / (1 << IntBit);
    public static double ToDouble(Fp v) => (double)v.raw / (1 << IntBit);
    public static Fp FromFloat(float v) => FromDouble(v);
    public static Fp FromDouble(double v) => new((long)(v * (1 << IntBit)));

    public static Fp Floor(Fp v) => new(v.raw & IntMask);
    public static Fp Ceil(Fp v) => new(v.raw + DecMask & IntMask);

    /// <summary>To the nearest whole number, halves away from zero.</summary>
    public static Fp Round(Fp v) => v.raw >= 0 ? Floor(v + Half) : -Floor(Half - v);

    /// <summary>Toward zero.</summary>
    public static Fp RoundDown(Fp v) => v.raw >= 0 ? Floor(v) : -Floor(-v);

    /// <summary>Away from zero.</summary>
    public static Fp RoundUp(Fp v) => v.raw >= 0 ? Ceil(v) : -Ceil(-v);

    /// <param name="t">May lie outside of 0 to 1.</param>
    public static Fp Lerp(Fp a, Fp b, Fp t) => a + (b - a) * t;

    public static Fp Clamp(Fp value, Fp min, Fp max) => value < min ? min : value > max ? max : value;
    public static Fp Clamp01(Fp value) => Clamp(value, Zero, One);

    public static explicit operator Fp(int v) => new((long)v << IntBit);
    public static explicit operator Fp(long v) => new(v << IntBit);
    public static explicit operator Fp(string v) => FpUtility.ToFp(v, 0, 0, 0);
    public static explicit operator Fp(StringBuilder v) => FpUtility.ToFp(v, 0, 0, 0);

    // Throws, so that no floating point gets into a calculation by accident. FromFloat and FromDouble convert it.
    public static explicit operator Fp(float v) => throw new NotSupportedException();
    public static explicit operator Fp(double v) => throw new NotSupportedException();
    public static explicit operator Fp(decimal v) => throw new NotSupportedException();

    public static Fp operator +(Fp a, Fp b) => new(a.raw + b.raw);
    public static Fp operator -(Fp a, Fp b) => new(a.raw - b.raw);
    public static Fp operator *(Fp a, Fp b) => new(a.raw * b.raw >> IntBit);
    public static Fp operator /(Fp a, Fp b) => new(Divide(a.raw << IntBit, b.raw));

    /// <summary>The rest has the sign of <paramref name="a"/>; by zero it is <paramref name="a"/> itself.</summary>
    public static Fp operator %(Fp a, Fp b) => new(a.raw - Divide(a.raw, b.raw) * b.raw);

    public static Fp operator -(Fp a) => new(-a.raw);
    public static Fp operator ~(Fp a) => new(~a.raw);
    public static Fp operator |(Fp a, Fp b) => new(a.raw | b.raw);
    public static Fp operator ^(Fp a, Fp b) => new(a.raw ^ b.raw);
    public static Fp operator &(Fp a, Fp b) => new(a.raw & b.raw);
    public static Fp operator <<(Fp a, int n) => new(a.raw << n);
    public static Fp operator >>(Fp a, int n) => new(a.raw >> n);

    public static bool operator ==(Fp a, Fp b) => a.raw == b.raw;
    public static bool operator !=(Fp a, Fp b) => a.raw != b.raw;
    public static bool operator >(Fp a, Fp b) => a.raw > b.raw;
    public static bool operator <(Fp a, Fp b) => a.raw < b.raw;
    public static bool operator >=(Fp a, Fp b) => a.raw >= b.raw;
    public static bool operator <=(Fp a, Fp b) => a.raw <= b.raw;

    public readonly bool Equals(Fp other) => raw == other.raw;
    public override readonly bool Equals(object obj) => throw new NotSupportedException();
    public override readonly int GetHashCode() => (int)raw ^ (int)(raw >> 32);
    public override readonly string ToString() => FpUtility.ToString(raw);

    // The smallest number by -1 is the one division that the processor refuses.
    private static long Divide(long a, long b) => b switch { 0 => 0, -1 => -a, _ => a / b };
}
