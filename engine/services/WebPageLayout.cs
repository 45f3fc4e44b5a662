/*
 * Turns the parsed parts of a page into texts, pictures, cards and buttons. Column goes through a
 * list and picks a method by tag; Row and Card call Column again for what is inside them, with a
 * card as the new parent. The y that each method returns is where the next piece goes on, so the
 * pieces must be laid out in order. Pressed links are handed to the follow action, and nothing is
 * kept between calls but the page's address and that action.
 */
using System.Text.RegularExpressions;

namespace Engine;

/// <summary>
/// Lays out the pieces of a web page one below the other, in the type and colours of the game. Places count from the upper left
/// corner of the parent; each method returns where the piece ends.
/// </summary>
internal sealed partial class WebPageLayout(Uri address, Action<Uri> follow)
{
    private const float Gap = 16, Padding = 16;

    private static readonly Color mist = Color.Hex("#93B8B7");

    /// <summary>
    /// Returns y unchanged for an empty list. The first piece gets no gap above it, so the caller
    /// decides on the space at the top. A tag without a case of its own becomes a line of its text,
    /// and its inner parts are not drawn.
    /// </summary>
    public float Column(List<HtmlPart> parts, Transform parent, float x, float y, float width)
    {
        for (int i = 0; i < parts.Count; i++)
        {
            var part = parts[i];
            if (i > 0) y += GapBetween(parts[i - 1].Tag, part.Tag);
            y = part.Tag switch
            {
                "section" => Row(part.Parts, parent, x, y, width),
                "article" => Card(part.Parts, parent, x, y, width),
                "img" => Picture(part, parent, x, y, width, width * 9 / 16),
                "a" => Link(part, parent, x, y),
                "li" => Item(part, parent, x, y, width),
                _ => Line(part, parent, x, y, width),
            };
        }
        return y;
    }

    /// <summary>The space between two pieces. It is small between a heading and its text.</summary>
    private static float GapBetween(string before, string tag) => tag switch
    {
        "h1" or "h2" or "h3" => before is "time" or "small" ? 4 : 24,
        _ when before is "h1" or "h2" or "h3" => 6,
        "li" when before == "li" => 6,
        _ => Gap,
    };

    /// <summary>A picture that comes first stands on the left of the text.</summary>
    private float Card(List<HtmlPart> parts, Transform parent, float x, float y, float width)
    {
        // Example for a width of 800: with a picture the text begins at 16 + 272 + 24 = 312 and is
        // 800 - 312 - 24 = 464 wide; without one it begins at 24 and is 752 wide.
        const float pictureWidth = 272, pictureHeight = 153, gap = 24;
        var card = AddCard(parent);
        float left = gap, height = 0;
        if (parts is [{ Tag: "img" }, ..])
        {
            height = Picture(parts[0], card.Transform, Padding, Padding, pictureWidth, pictureHeight) + Padding;
            left = Padding + pictureWidth + gap;
            parts = parts[1..];
        }
        height = MathF.Max(height, Column(parts, card.Transform, left, Padding + 4, width - left - gap) + Padding);
        // The card gets its size only here, when its content is known. That content hangs from the
        // upper left corner, so the late change doesn't move it.
        return Put(card, x, y, width, height);
    }

    /// <summary>Cards side by side, all as high as the highest, their pictures on top.</summary>
    private float Row(List<HtmlPart> cards, Transform parent, float x, float y, float width)
    {
        const float edge = 12, margin = 20;
        // Three cards in a width of 800 get (800 - 32) / 3 = 256 each. Without cards the float
        // division gives infinity, which neither loop uses, and the row has no height.
        float cardWidth = (width - Gap * (cards.Count - 1)) / cards.Count, height = 0;
        var placed = new List<Image>();
        foreach (var part in cards)
        {
            var card = AddCard(parent);
            placed.Add(card);
            float top = Padding;
            var parts = part.Parts;
            if (parts is [{ Tag: "img" }, ..])
            {
                top = Picture(parts[0], card.Transform, edge, edge, cardWidth - edge * 2, (cardWidth - edge * 2) * 0.84f) + edge;
                parts = parts[1..];
            }
            height = MathF.Max(height, Column(parts, card.Transform, margin, top, cardWidth - margin * 2) + Padding);
        }
        // A second pass, because the common height is known only after the last card has been
        // filled.
        for (int i = 0; i < placed.Count; i++) Put(placed[i], x + i * (cardWidth + Gap), y, cardWidth, height);
        return y + height;
    }

    private static float Item(HtmlPart part, Transform parent, float x, float y, float width)
    {
        Put(SystemPanels.AddText(parent, "•", 18, TextAnchor.UpperLeft), x + 4, y, 16, 24);
        return Line(part, parent, x + 20, y, width - 20);
    }

    private static float Line(HtmlPart part, Transform parent, float x, float y, float width)
    {
        var (size, lineHeight, weight, color) = part.Tag switch
        {
            "h1" => (28, 32, 700, SystemPanels.Ink),
            "h2" => (22, 32, 600, SystemPanels.Ink),
            "h3" => (18, 24, 600, SystemPanels.Ink),
            "time" or "small" => (16, 18, 600, mist),
            _ => (18, 24, 500, SystemPanels.Sand),
        };
        // A whole run of stars is wrapped once, in gold and slightly larger than the 16 of the
        // text around it.
        string words = part.Tag is "time" or "small" ? Stars.Replace(part.Text, "<color=#F6BD4B><size=18>$0</size></color>") : part.Text;
        var text = SystemPanels.AddText(parent, words, size, TextAnchor.UpperLeft);
        (text.Font, text.Color) = (Font.Inter(weight), color);
        // The spacing is a factor on the font's own line height. If ascent and descent add up to
        // 1.2, size 18 has 21.6, and 24 / 21.6 = 1.11 gives lines of 24.
        text.LineSpacing = lineHeight / (size * (text.Font.Ascent + text.Font.Descent));
        Put(text, x, y, width, lineHeight); // its height follows from its width
        return Put(text, x, y, width, text.PreferredHeight);
    }

    /// <summary>A button on a line of its own.</summary>
    private float Link(HtmlPart part, Transform parent, float x, float y)
    {
        // Without a usable web address no button appears and y stays, though Column has already
        // added the gap before it.
        if (Find(part.Address) is not { } to) return y;
        var button = SystemPanels.AddButton(parent, part.Text, () => follow(to));
        return Put(button, x, y, button.GetInChildren<Text>()!.PreferredWidth + 40, 48);
    }

    private float Picture(HtmlPart part, Transform parent, float x, float y, float width, float height)
    {
        if (Find(part.Address) is not { } at) return y;
        WebPicture.Add(parent, at, new Vector2(x, -y), new Vector2(width, height));
        return y + height;
    }

    /// <summary>Addresses are relative to the page. Only the web is meant.</summary>
    private Uri? Find(string to) => Uri.TryCreate(address, to, out var found) && found.Scheme is "http" or "https" ? found : null;

    private static Image AddCard(Transform parent) => SystemPanels.AddPlate(parent, SystemLook.Current.Card, SystemPanels.Raised);

    /// <summary>
    /// Layout counts y downwards but the interface upwards, hence the minus: y 100 and height 48
    /// are placed at -100, and 148 is returned.
    /// </summary>
    private static float Put(UIComponent piece, float x, float y, float width, float height)
    {
        piece.UITransform.Put(new Vector2(0, 1), new Vector2(width, height), new Vector2(x, -y));
        return y + height;
    }

    [GeneratedRegex("★+")]
    private static partial Regex Stars { get; }
}
