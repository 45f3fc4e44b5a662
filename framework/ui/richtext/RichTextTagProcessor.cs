namespace Quoll;

/// <summary>
/// Draws what the parser takes out of a rich text: spreads runs of a given width, writes glosses over their words,
/// underlines links and knows where these are.
/// </summary>
public partial struct RichTextTagProcessor
{
    /// <summary>Where a line of a link lies, in the space of the text.</summary>
    public struct LinkData
    {
        public Rect rect;
        public RichText.StringSegment value;
    }

    /// <summary>What the text knows of its characters; <paramref name="quads"/> as in the text.</summary>
    public readonly record struct Parsed(
        List<RichText.TextSegment> segments, List<RichText.Style> styles, List<UIVertex> vertices, List<int> quads)
    {
        /// <summary>The characters that a tag covers; none for an empty one.</summary>
        public (int First, int End) GetRange(in RichText.Tag tag) => tag.segmentEndIndex < tag.segmentStartIndex || tag.segmentEndIndex >= segments.count
            ? default
            : (segments.datas[tag.segmentStartIndex].displayTextStart, segments.datas[tag.segmentEndIndex].displayTextEnd);

        /// <summary>The corners of a character; none for a blank.</summary>
        public Span<UIVertex> GetQuad(int character)
        {
            int quad = quads.datas[character];
            return quad < 0 ? default : vertices.datas.AsSpan(quad * 4, 4);
        }

        /// <summary>How many quads come before a character, or before the end of the text.</summary>
        public int CountBefore(int character)
        {
            if (character >= quads.count) return vertices.count / 4;
            int quad = quads.datas[character];
            return quad < 0 ? ~quad : quad;
        }

        /// <summary>The rectangle round some characters. False when part of them was cut off, or none can be seen.</summary>
        public bool GetBox(int first, int end, out Rect box)
        {
            box = default;
            int from = CountBefore(first), to = CountBefore(end);
            if (end > quads.count || from >= to) return false;
            box = Box(vertices.datas.AsSpan(from * 4, (to - from) * 4));
            return true;
        }
    }

    public List<LinkData> links;

    /// <summary>Forgets the links of the last mesh.</summary>
    public readonly void PreProcess() => links?.Clear();

    /// <summary>Has the pictures made that a tag will draw.</summary>
    public readonly void RequestCharactersInTexture(in RichText.Tag tag, RichText widget, List<RichText.Style> styles)
    {
        int type = GetAddVertexTagType(in tag);
        if (type == 0) return;
        var brush = new Brush(in tag, widget, styles);
        if (type == 2) widget.Font.Prepare("_", brush.lineSize, widget.FontStyle);
        else
            for (int i = 0; i < tag.value.length; i++) brush.GetRuby(tag.value[i], out _);
    }

    public readonly void ModifyVertices(in RichText.Tag tag, RichText widget, in Parsed parsed)
    {
        if (GetModifyVertexTagType(in tag)) ProcessWidth(in tag, widget.ScaleFactor, in parsed);
    }

    /// <summary>Draws a gloss or a link as soon as its words are there.</summary>
    public void CreateAdditionalVertices(
        in RichText.Tag tag, RichText widget, int displayedCount, bool complete, List<UIVertex> added, in Parsed parsed)
    {
        var (first, end) = parsed.GetRange(in tag);
        if (end <= first || displayedCount < 4 * parsed.CountBefore(complete ? first : end)) return;
        ProcessAddVertexTag(in tag, widget, added, in parsed);
    }

    public void ProcessAddVertexTag(in RichText.Tag tag, RichText widget, List<UIVertex> added, in Parsed parsed)
    {
        switch (GetAddVertexTagType(in tag))
        {
            case 1: ProcessRuby(in tag, widget, added, in parsed); break;
            case 2: ProcessLink(in tag, widget, added, in parsed); break;
        }
    }

    /// <summary>1 for a gloss, 2 for a link.</summary>
    public static int GetAddVertexTagType(in RichText.Tag tag) =>
        tag.name.Equals(RichText.RUBY_TAG) ? 1 : tag.name.Equals(RichText.LINK_TAG) ? 2 : 0;

    public static bool GetModifyVertexTagType(in RichText.Tag tag) => tag.name.Equals(RichText.WIDTH_TAG);

    public readonly void OnClick(RichText widget, float x, float y)
    {
        if (IndexOfLink(x, y) is >= 0 and var link) widget.eventListener.OnLinkClick(widget, links.datas[link].value);
    }

    public readonly void OnPointerUp(RichText widget, float x, float y)
    {
        if (IndexOfLink(x, y) is >= 0 and var link) widget.eventListener.OnLinkPointerUp(widget, links.datas[link].value);
    }

    public readonly void OnPointerDown(RichText widget, float x, float y)
    {
        if (IndexOfLink(x, y) is >= 0 and var link) widget.eventListener.OnLinkPointerDown(widget, links.datas[link].value);
    }

    public readonly int IndexOfLink(float x, float y)
    {
        for (int i = 0; i < (links?.count ?? 0); i++)
        {
            var area = links.datas[i].rect;
            if (x >= area.X && x < area.XMax && y >= area.Y && y < area.YMax) return i;
        }
        return -1;
    }

    /// <summary>The smallest rectangle with all corners in it.</summary>
    internal static Rect Box(ReadOnlySpan<UIVertex> corners)
    {
        if (corners.IsEmpty) return default;
        Vector3 min = corners[0].Position, max = min;
        foreach (ref readonly var corner in corners) (min, max) = (Vector3.Min(min, corner.Position), Vector3.Max(max, corner.Position));
        return Rect.FromCorners(min.X, min.Y, max.X, max.Y);
    }
}
