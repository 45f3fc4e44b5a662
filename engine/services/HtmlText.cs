/*
 * Walks the page once, from one tag to the next, and collects the result in a single
 * StringBuilder. Add takes the words between tags, Mark turns a tag into markup or line breaks,
 * and Break looks at the end of the collected text to decide how many line ends are still missing.
 */
using System.Net;
using System.Text;

namespace Engine;

/// <summary>The readable text of a web page, with headings and bold words marked as texts of the UI mark them.</summary>
internal static class HtmlText
{
    public static string Of(string page)
    {
        var text = new StringBuilder();
        int at = 0;
        while (at < page.Length)
        {
            int open = page.IndexOf('<', at);
            if (open < 0) open = page.Length;
            Add(text, page.AsSpan(at, open - at));
            if (open == page.Length) break;
            int close = page.IndexOf('>', open);
            // A tag that is never closed ends the reading, and the rest is dropped.
            if (close < 0) break;
            var tag = page.AsSpan(open + 1, close - open - 1);
            at = close + 1;
            // Searches from the opening bracket for the real end, since a comment or script may
            // hold a '>' of its own. Without an end, After gives the page's length and the loop
            // stops.
            if (tag.StartsWith("!--")) at = After(page, "-->", open);
            else if (NameOf(tag) is "script" or "style" or "head" && tag[0] != '/') at = After(page, $"</{NameOf(tag)}>", open);
            else Mark(text, NameOf(tag), isEnd: tag.StartsWith("/"));
        }
        return text.ToString().Trim();
    }

    private static string NameOf(ReadOnlySpan<char> tag)
    {
        tag = tag.TrimStart('/');
        int end = tag.IndexOfAny(" \t\r\n/");
        return (end < 0 ? tag : tag[..end]).ToString().ToLowerInvariant();
    }

    private static int After(string page, string end, int from)
    {
        int found = page.IndexOf(end, from, StringComparison.OrdinalIgnoreCase);
        return found < 0 ? page.Length : found + end.Length;
    }

    private static void Mark(StringBuilder text, string tag, bool isEnd)
    {
        switch (tag)
        {
            case "h1" or "h2" or "h3":
                if (!isEnd) Break(text, 2);
                text.Append(isEnd ? "</size></b>" : "<b><size=24>");
                if (isEnd) Break(text, 1);
                break;
            case "b" or "strong": text.Append(isEnd ? "</b>" : "<b>"); break;
            case "br": text.Append('\n'); break;
            case "li" when !isEnd:
                Break(text, 1);
                text.Append("• ");
                break;
            case "p" or "ul" or "ol": Break(text, 2); break;
            case "div" or "tr" or "table" or "section" or "article": Break(text, 1); break;
        }
    }

    /// <summary>Line ends and runs of blanks count as one blank, as in a browser.</summary>
    private static void Add(StringBuilder text, ReadOnlySpan<char> raw)
    {
        // Decoded before blanks are counted, so a non-breaking space merges with its neighbours
        // too.
        foreach (char c in WebUtility.HtmlDecode(raw.ToString()))
        {
            if (!char.IsWhiteSpace(c)) text.Append(c);
            else if (text.Length > 0 && !char.IsWhiteSpace(text[^1])) text.Append(' ');
        }
    }

    /// <summary>
    /// Makes the text end in at least this many line ends, counting those already there: "a\n" with
    /// 2 gets one more, so a closing and an opening p together leave one empty line. Nothing is
    /// added at the very start.
    /// </summary>
    private static void Break(StringBuilder text, int lines)
    {
        while (text.Length > 0 && text[^1] == ' ') text.Length--;
        if (text.Length == 0) return;
        for (int i = text.Length - 1; i >= 0 && text[i] == '\n'; i--) lines--;
        for (; lines > 0; lines--) text.Append('\n');
    }
}
