/*
 * Rebuilds the images of a text that has changed. Y grows upwards here: the first line hangs from
 * 0 and the next ones go down into negative values. AddLine sets a line's characters from left to
 * right, AlignLine then shifts this line alone, and Align moves all lines once the lowest edge is
 * known, so they must run in this order.
 */
namespace Quoll;

// Where the characters stand
public partial class ImageText
{
    private void Layout()
    {
        isDirty = false;
        images ??= [];
        images.Clear();
        if (m_FontData == null) return;
        m_chars ??= ObjectPool<List<char>>.Get();
        // A number has filled the list already; only an empty one is read from the text.
        if (m_chars.count == 0)
            foreach (char c in m_Text) m_chars.Add(c);
        if (m_chars.count == 0) return;

        float top = 0, bottom = 0;
        for (int start = 0; start < m_chars.count;)
        {
            int first = images.Count;
            var line = AddLine(ref start, top);
            AlignLine(first, line);
            bottom = float.Min(bottom, top - line.Y);
            top -= line.Y + m_FontSpace.Y;
        }
        Align(bottom);
    }

    /// <summary>Adds the characters up to the end of the line, hanging from its upper edge, and returns its size.</summary>
    private Vector2 AddLine(ref int next, float top)
    {
        float pen = 0;
        var size = Vector2.Zero;
        for (; next < m_chars.count; next++)
        {
            char c = m_chars.datas[next];
            if (c == '\n')
            {
                // Steps past the break, or the caller would start at it again without end.
                next++;
                break;
            }
            var font = m_FontData.Get(c);
            if (font is null) continue;
            var glyph = m_FontScale * (m_FixedFontSize ? m_FontSize : font.sprite == null ? Vector2.Zero : font.sprite.Rect.Size);
            float step = m_FixedFontStep ? m_FixedFontStepWidth * font.fixedStepWidthRate : glyph.X;
            float indent = m_FixedFontStep ? m_FixedFontStepAlignment * (step - glyph.X) : 0;
            images.Add(new ImageData(font.sprite, new Rect(pen + indent, top - glyph.Y, glyph.X, glyph.Y)));
            // Measured before the space is added: two images of 16 with a space of 2 are 34 wide,
            // not 36.
            size = Vector2.Max(size, new Vector2(pen + step, glyph.Y));
            pen += step + m_FontSpace.X;
        }
        return size;
    }

    /// <summary>Moves a line to its side, and its characters down to a common lower edge.</summary>
    private void AlignLine(int first, Vector2 line)
    {
        float width = PixelAdjustedRect.Width;
        float shift = ((int)m_Alignment % 3) switch { 0 => -width / 2, 1 => -line.X / 2, _ => width / 2 - line.X };
        for (int i = first; i < images.Count; i++)
        {
            var image = images[i];
            image.rect.X += shift;
            image.rect.Y -= line.Y - image.rect.Height;
            images[i] = image;
        }
    }

    /// <summary>Moves all lines up or down, and everything to whole units.</summary>
    private void Align(float bottom)
    {
        float half = PixelAdjustedRect.Height / 2;
        // With a height of 100 and a bottom of -40, the shift is 50, 20 or -10.
        float shift = ((int)m_Alignment / 3) switch { 0 => half, 1 => -bottom / 2, _ => -half - bottom };
        for (int i = 0; i < images.Count; i++)
        {
            var image = images[i];
            var rect = image.rect;
            image.rect = new Rect(float.Round(rect.X), float.Round(rect.Y + shift), float.Round(rect.Width), float.Round(rect.Height));
            images[i] = image;
        }
    }
}
