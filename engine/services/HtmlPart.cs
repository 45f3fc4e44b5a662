using System.Net;
using System.Text;

namespace Engine;

/// <summary>
/// A piece of a web page: a line of text, a picture, a card (article) with pieces of its own, or cards side by side (section).
/// All other elements are read as their text. Scripts and styles are left out.
/// </summary>
internal sealed class HtmlPart(string tag, string address = "")
{
    public readonly List<HtmlPart> Parts = [];

    private readonly StringBuilder text = new();

    public string Tag => tag;

    /// <summary>Where a link leads or a picture lies, as the page wrote it.</summary>
    public string Address => address;

    /// <summary>Bold words are marked as texts of the UI mark them.</summary>
    public string Text => text.ToString().Trim();

    public static HtmlPart Read(string page)
    {
        var whole = new HtmlPart("page");
        var open = new Stack<HtmlPart>([whole]);
        HtmlPart? line = null;
        int at = 0;
        while (at < page.Length)
        {
            int start = page.IndexOf('<', at);
            if (start < 0) start = page.Length;
            string words = WebUtility.HtmlDecode(page[at..start]);
            if (line is not null || !string.IsNullOrWhiteSpace(words)) (line ??= Begin("p")).Write(words);
            int end = start < page.Length ? page.IndexOf('>', start) : -1;
            if (end < 0) break;

            string element = page[(start + 1)..end];
            if (element.StartsWith("!--", StringComparison.Ordinal))
            {
                at = After(page, "-->", start);
                continue;
            }
            string name = element.TrimStart('/').Split([' ', '\t', '\r', '\n', '/'], 2)[0].ToLowerInvariant();
            bool isEnd = element.StartsWith('/');
            at = end + 1;
            switch (name)
            {
                case "script" or "style" or "head" when !isEnd: at = After(page, $"</{name}>", end); break;
                case "b" or "strong": line?.text.Append(isEnd ? "</b>" : "<b>"); break;
                case "br": line?.text.Append('\n'); break;
                case "img": Begin(name, Value(element, "src")); break;
                case "section" or "article":
                    line = null;
                    if (!isEnd) open.Push(Begin(name));
                    else if (open.Peek().Tag == name) open.Pop();
                    break;
                case "h1" or "h2" or "h3" or "p" or "li" or "time" or "small" or "a":
                    line = isEnd ? null : Begin(name, Value(element, "href"));
                    break;
                case "div" or "ul" or "ol" or "tr" or "table": line = null; break;
            }
        }
        return whole;

        HtmlPart Begin(string tag, string address = "")
        {
            var part = new HtmlPart(tag, address);
            open.Peek().Parts.Add(part);
            return part;
        }
    }

    /// <summary>The name of the whole page; empty when it has none.</summary>
    public static string Title(string page)
    {
        int start = page.IndexOf("<title>", StringComparison.OrdinalIgnoreCase), end = page.IndexOf("</title>", StringComparison.OrdinalIgnoreCase);
        return start < 0 || end < start ? "" : WebUtility.HtmlDecode(page[(start + "<title>".Length)..end]).Trim();
    }

    private static int After(string page, string end, int from)
    {
        int found = page.IndexOf(end, from, StringComparison.OrdinalIgnoreCase);
        return found < 0 ? page.Length : found + end.Length;
    }

    /// <summary>An attribute, in quotes or without.</summary>
    private static string Value(string element, string name)
    {
        int at = element.IndexOf($" {name}=", StringComparison.OrdinalIgnoreCase);
        if (at < 0) return "";
        string rest = element[(at + name.Length + 2)..];
        return WebUtility.HtmlDecode(rest is ['"' or '\'', ..] ? rest[1..].Split(rest[0])[0] : rest.Split(' ')[0]);
    }

    /// <summary>Line ends and runs of blanks count as one blank, as in a browser.</summary>
    private void Write(string words)
    {
        foreach (char c in words)
        {
            if (!char.IsWhiteSpace(c)) text.Append(c);
            else if (text.Length > 0 && !char.IsWhiteSpace(text[^1])) text.Append(' ');
        }
    }
}
