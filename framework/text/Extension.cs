namespace Quoll;

/// <summary>Helpers for vectors, scene trees and text builders.</summary>
public static class Extension
{
    public static Vector2 ToVector2(this Vector3 v) => new(v.X, v.Y);

    /// <summary>The place on the ground: x and z.</summary>
    public static Vector2 ToVector2z(this Vector3 v) => new(v.X, v.Z);

    public static Vector3 ToVector3(this Vector2 v, float z = 0) => new(v, z);

    /// <summary>From a place on the ground: the second component becomes z.</summary>
    public static Vector3 ToVector3z(this Vector2 v, float y = 0) => new(v.X, y, v.Y);

    public static Vector3 ToVector3(this Vector4 v) => new(v.X, v.Y, v.Z);

    public static Vector4 ToVector4(this Vector3 v, float w = 0) => new(v, w);

    public static void SetLayerDeep(this Transform transform, int layer) => transform.Owner.SetLayerDeep(layer);

    /// <summary>A child of that name, else the first found below the children in their order.</summary>
    public static Transform FindDeep(this Transform transform, string name)
    {
        for (int i = 0; i < transform.ChildCount; i++)
            if (transform.Child(i).Name == name) return transform.Child(i);
        for (int i = 0; i < transform.ChildCount; i++)
        {
            var found = transform.Child(i).FindDeep(name);
            if (found != null) return found;
        }
        return null;
    }

    /// <summary>Makes the letters A to Z small.</summary>
    public static void ToLower(this StringBuilder sb)
    {
        for (int i = 0; i < sb.Length; i++)
            if (char.IsAsciiLetterUpper(sb[i])) sb[i] += (char)('a' - 'A');
    }

    /// <summary>Takes over the text of another builder.</summary>
    public static void Copy(this StringBuilder sb, StringBuilder source)
    {
        sb.Length = 0;
        sb.Append(source);
    }

    public static StringBuilder AppendStringBuilder(this StringBuilder sb, StringBuilder source) => sb.Append(source);

    public static StringBuilder Append(this StringBuilder sb, in AsciiString text)
    {
        Span<char> chars = stackalloc char[AsciiString.Capacity];
        return sb.Append(chars[..text.CopyTo(chars)]);
    }

    public static int ParseInt(this StringBuilder sb)
    {
        int index = 0;
        return sb.ParseInt(ref index);
    }

    /// <summary>The decimal number at an index, which moves behind it. It wraps when it is too large; without digits it is 0.</summary>
    public static int ParseInt(this StringBuilder sb, ref int index) => (int)ParseLong(sb, ref index);

    public static long ParseLong(this StringBuilder sb)
    {
        int index = 0;
        return ParseLong(sb, ref index);
    }

    /// <summary>Appends the four hashes of a name as 32 hexadecimal digits.</summary>
    public static void AppendHash128(this StringBuilder sb, string text)
    {
        for (int pattern = 0; pattern < 4; pattern++) AppendBytes(sb, Hash.GetHashCode(text, pattern));
    }

    public static void AppendHash128(this StringBuilder sb, in AsciiString text)
    {
        for (int pattern = 0; pattern < 4; pattern++) AppendBytes(sb, Hash.GetHashCode(in text, pattern));
    }

    private static long ParseLong(StringBuilder sb, ref int index)
    {
        if (index >= sb.Length) return 0;
        bool negative = sb[index] == '-';
        if (negative) index++;
        long value = 0;
        for (; index < sb.Length && char.IsAsciiDigit(sb[index]); index++) value = value * 10 + (sb[index] - '0');
        return negative ? -value : value;
    }

    private static void AppendBytes(StringBuilder sb, int hash)
    {
        for (int shift = 0; shift < 32; shift += 8)
            sb.Append(AsciiString.hexadecimalChars[hash >> shift + 4 & 15]).Append(AsciiString.hexadecimalChars[hash >> shift & 15]);
    }
}
