namespace Quoll;

public partial struct RichTextTagProcessor
{
    /// <summary>The look of what a tag adds. Glyphs are measured in pixels and drawn in units.</summary>
    private readonly struct Brush
    {
        public readonly Color32 color;

        /// <summary>Pixels for each unit.</summary>
        public readonly float scale;

        private readonly Font font;
        private readonly float rubySize;
        private readonly FontStyle rubyStyle;

        public Brush(in RichText.Tag tag, RichText widget, List<RichText.Style> styles)
        {
            (font, scale) = (widget.Font, widget.ScaleFactor);
            lineSize = widget.FontSize * scale;
            bool hasStyle = (uint)tag.styleIndex < (uint)styles.count;
            color = hasStyle ? styles.datas[tag.styleIndex].color : widget.Color;
            // Half as large as the text. The picture is made for that size, so that it is sharp.
            rubySize = (hasStyle ? styles.datas[tag.styleIndex].fontSize : widget.FontSize) * scale / 2;
            rubyStyle = hasStyle ? styles.datas[tag.styleIndex].fontStyle : widget.FontStyle;
        }

        public readonly float lineSize { get; }

        public bool GetRuby(char character, out Glyph glyph) => font.GetGlyph(character, out glyph, rubySize, rubyStyle);

        /// <summary>The nearest whole pixel.</summary>
        public float Snap(float units) => float.Round(units * scale) / scale;

        /// <summary>A quad from the left and right part of a glyph's picture, 0 to 1.</summary>
        public void Draw(List<UIVertex> to, in Glyph glyph, float left, float right, float bottom, float top, float from = 0, float until = 1)
        {
            to.Add(new(new Vector3(left, top, 0), color, Vector2.Lerp(glyph.UVTopLeft, glyph.UVTopRight, from)));
            to.Add(new(new Vector3(right, top, 0), color, Vector2.Lerp(glyph.UVTopLeft, glyph.UVTopRight, until)));
            to.Add(new(new Vector3(right, bottom, 0), color, Vector2.Lerp(glyph.UVBottomLeft, glyph.UVBottomRight, until)));
            to.Add(new(new Vector3(left, bottom, 0), color, Vector2.Lerp(glyph.UVBottomLeft, glyph.UVBottomRight, from)));
        }
    }

    /// <summary>Spreads the characters over the width, and moves the rest of the line along.</summary>
    private static void ProcessWidth(in RichText.Tag tag, float scale, in Parsed parsed)
    {
        var (first, end) = parsed.GetRange(in tag);
        if (!parsed.GetBox(first, end, out var box)) return;
        float more = tag.numericValue - box.Width;
        for (int i = first + 1; i < end; i++) Move(parsed.GetQuad(i), (i - first) * more / (end - first - 1), scale);

        for (int next = parsed.CountBefore(end); next < parsed.vertices.count / 4; next++)
        {
            var quad = parsed.vertices.datas.AsSpan(next * 4, 4);
            if (IsOnNextLine(Box(quad), box)) break;
            Move(quad, more, scale);
        }
    }

    /// <summary>Spreads a gloss over its word, or centres it when it is longer.</summary>
    private static void ProcessRuby(in RichText.Tag tag, RichText widget, List<UIVertex> added, in Parsed parsed)
    {
        var (first, end) = parsed.GetRange(in tag);
        if (!parsed.GetBox(first, end, out var box)) return;
        var brush = new Brush(in tag, widget, parsed.styles);
        float width = 0;
        for (int i = 0; i < tag.value.length; i++)
        {
            brush.GetRuby(tag.value[i], out var glyph);
            width += glyph.Advance / brush.scale;
        }
        float room = box.Width - width, gap = float.Max(room, 0) / (tag.value.length + 1);
        float pen = box.X + (room < 0 ? room / 2 : 0), baseline = brush.Snap(box.YMax + widget.settings.rubyTextOffset);
        for (int i = 0; i < tag.value.length; i++)
        {
            pen += gap;
            if (brush.GetRuby(tag.value[i], out var glyph))
            {
                float left = brush.Snap(pen);
                brush.Draw(added, in glyph, left + glyph.MinX / brush.scale, left + glyph.MaxX / brush.scale,
                    baseline + glyph.MinY / brush.scale, baseline + glyph.MaxY / brush.scale);
            }
            pen += glyph.Advance / brush.scale;
        }
    }

    /// <summary>Underlines each line of a link, and notes where it lies.</summary>
    private void ProcessLink(in RichText.Tag tag, RichText widget, List<UIVertex> added, in Parsed parsed)
    {
        var (first, end) = parsed.GetRange(in tag);
        var brush = new Brush(in tag, widget, parsed.styles);
        Rect? line = null;
        for (int i = first; i < int.Min(end, parsed.quads.count); i++)
        {
            var quad = parsed.GetQuad(i);
            if (quad.IsEmpty) continue;
            var box = Box(quad);
            if (line is { } before && IsOnNextLine(box, before))
            {
                FinishLink(before, in tag, widget, in brush, added);
                line = null;
            }
            line = line is { } begun ? Around(begun, box) : box;
        }
        if (line is { } last) FinishLink(last, in tag, widget, in brush, added);
    }

    private void FinishLink(Rect line, in RichText.Tag tag, RichText widget, in Brush brush, List<UIVertex> added)
    {
        if (!widget.settings.disableLinkUnderline && widget.Font.GetGlyph('_', out var glyph, brush.lineSize, widget.FontStyle))
            CreateLink(line, GetBaseline(widget, line.Center.Y * brush.scale), in glyph, in brush, added);
        (links ??= new()).Add(new() { rect = line, value = tag.value });
    }

    /// <summary>Where the letters stand at some height. The lower edges of letters differ.</summary>
    private static float GetBaseline(RichText widget, float height)
    {
        var lines = widget.Generator.Lines;
        int line = 0;
        while (line + 1 < lines.Length && height < lines[line].Top - lines[line].Height) line++;
        return lines[line].Baseline;
    }

    /// <summary>
    /// Draws an underscore as long as the line. Its ends keep their shape where there is room; between them its middle is
    /// stretched.
    /// </summary>
    private static void CreateLink(Rect line, float baseline, in Glyph glyph, in Brush brush, List<UIVertex> added)
    {
        // Right under the letters, where the underscore of the typeface would touch them.
        float left = line.X, right = line.XMax, y = brush.Snap(baseline / brush.scale - 2);
        float bottom = y + glyph.MinY / brush.scale, top = y + glyph.MaxY / brush.scale;
        float end = glyph.MaxX / brush.scale, shortest = (glyph.MaxX - glyph.MinY) / brush.scale;
        if (line.Width < shortest) brush.Draw(added, in glyph, left, right, bottom, top);
        else if (line.Width <= 2 * shortest)
        {
            float middle = line.Center.X;
            brush.Draw(added, in glyph, left, middle, bottom, top, 0, 0.5f);
            brush.Draw(added, in glyph, middle, right, bottom, top, 0.5f, 1);
        }
        else
        {
            brush.Draw(added, in glyph, left, left + end, bottom, top, 0, 0.5f);
            brush.Draw(added, in glyph, left + end, right - end, bottom, top, 0.5f, 0.5f);
            brush.Draw(added, in glyph, right - end, right, bottom, top, 0.5f, 1);
        }
    }

    /// <summary>Whether a character no longer stands on the line of what came before it.</summary>
    private static bool IsOnNextLine(Rect next, Rect line) => next.Y > line.YMax || next.YMax < line.Y || next.XMax < line.XMax;

    private static void Move(Span<UIVertex> corners, float units, float scale)
    {
        // By whole pixels, so that the characters stay sharp.
        units = float.Round(units * scale) / scale;
        foreach (ref var corner in corners) corner.Position.X += units;
    }

    private static Rect Around(Rect a, Rect b) =>
        Rect.FromCorners(float.Min(a.X, b.X), float.Min(a.Y, b.Y), float.Max(a.XMax, b.XMax), float.Max(a.YMax, b.YMax));
}
