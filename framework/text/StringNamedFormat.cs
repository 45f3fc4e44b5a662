namespace Quoll;

/// <summary>Fills in named placeholders, as {name} or {name:option}, inside a text builder.</summary>
public static partial class StringNamedFormat
{
    /// <summary>Asked for names that the caller's own converter doesn't know.</summary>
    public static IConverter converter;

    public interface IConverter
    {
        /// <summary>
        /// The text for a name, or null when it is unknown. The option is null when there is none. A result taken from
        /// the pool of <see cref="Temporary"/> is given back when <paramref name="returnStrToPool"/> says so.
        /// </summary>
        StringBuilder FormatNameToString(StringBuilder name, StringBuilder option, out bool returnStrToPool);
    }

    /// <summary>
    /// A name that no one knows stands for itself; "{{" is a plain brace; inserted texts are not read again; and a
    /// placeholder without an end stays as it is.
    /// </summary>
    public static StringBuilder NamedFormat(StringBuilder sb, IConverter ownConverter = null)
    {
        if (ownConverter is null && converter is null) return sb;
        var result = Temporary.GetStringBuilder();
        int at = 0;
        while (at < sb.Length)
        {
            if (sb[at] != '{')
            {
                result.Append(sb[at++]);
                continue;
            }
            if (at + 1 < sb.Length && sb[at + 1] == '{')
            {
                result.Append('{');
                at += 2;
                continue;
            }
            int end = IndexOf(sb, '}', at);
            if (end < 0) break;
            AppendReplacement(result, sb, at + 1, end, ownConverter);
            at = end + 1;
        }
        result.Append(sb, at, sb.Length - at);
        sb.Copy(result);
        Temporary.ReleaseStringBuilder(ref result);
        return sb;
    }

    /// <summary>The sum of the characters.</summary>
    public static int GetHash(StringBuilder sb)
    {
        int hash = 0;
        for (int i = 0; i < sb.Length; i++) hash += sb[i];
        return hash;
    }

    private static void AppendReplacement(StringBuilder result, StringBuilder sb, int start, int end, IConverter ownConverter)
    {
        int colon = IndexOf(sb, ':', start);
        bool hasOption = colon >= 0 && colon < end;
        var name = Temporary.GetStringBuilder().Append(sb, start, (hasOption ? colon : end) - start);
        var option = hasOption ? Temporary.GetStringBuilder().Append(sb, colon + 1, end - colon - 1) : null;

        bool pooled = false;
        var text = ownConverter?.FormatNameToString(name, option, out pooled) ?? converter?.FormatNameToString(name, option, out pooled);
        result.Append(text ?? name);

        if (pooled && !ReferenceEquals(text, name)) Temporary.ReleaseStringBuilder(ref text);
        Temporary.ReleaseStringBuilder(ref name);
        Temporary.ReleaseStringBuilder(ref option);
    }

    private static int IndexOf(StringBuilder sb, char c, int start)
    {
        for (int i = start; i < sb.Length; i++)
            if (sb[i] == c) return i;
        return -1;
    }
}
