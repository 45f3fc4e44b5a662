using System.Globalization;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A colour with channels from 0 to 1, as the screen shows them (not linear).</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1), Black = new(0, 0, 0), Gray = new(0.5f, 0.5f, 0.5f), Clear = new(0, 0, 0, 0);
    public static readonly Color Red = new(1, 0, 0), Yellow = new(1, 1, 0), Blue = new(0, 0, 1);

    public Color WithAlpha(float alpha) => this with { A = alpha };
    public Vector4 ToVector() => new(R, G, B, A);
    public static Color From(Vector4 v) => new(v.X, v.Y, v.Z, v.W);

    /// <summary>"#RRGGBB" or "#RRGGBBAA", with or without the sign.</summary>
    public static Color Hex(string text)
    {
        var digits = text.AsSpan().TrimStart('#');
        uint value = uint.Parse(digits, NumberStyles.HexNumber, CultureInfo.InvariantCulture);
        if (digits.Length == 6) value = value << 8 | 0xff;
        return new Color32((byte)(value >> 24), (byte)(value >> 16), (byte)(value >> 8), (byte)value);
    }

    /// <summary>"#RRGGBB", as tags of texts take it.</summary>
    public string ToHex()
    {
        Color32 bytes = this;
        return $"#{bytes.R:X2}{bytes.G:X2}{bytes.B:X2}";
    }

    /// <summary>With the factor held within 0 and 1.</summary>
    public static Color Lerp(Color a, Color b, float factor) =>
        From(Vector4.Lerp(a.ToVector(), b.ToVector(), Math.Clamp(factor, 0, 1)));

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);
    public static Color operator *(Color a, float factor) => new(a.R * factor, a.G * factor, a.B * factor, a.A * factor);
}

/// <summary>A colour of four bytes, as vertices and textures hold it.</summary>
[StructLayout(LayoutKind.Sequential)]
public record struct Color32(byte R, byte G, byte B, byte A = 255)
{
    public static readonly Color32 White = new(255, 255, 255);

    public static implicit operator Color(Color32 c) => new(c.R / 255f, c.G / 255f, c.B / 255f, c.A / 255f);
    public static implicit operator Color32(Color c) => new(Byte(c.R), Byte(c.G), Byte(c.B), Byte(c.A));

    private static byte Byte(float channel) => (byte)(Math.Clamp(channel, 0, 1) * 255 + 0.5f);
}
