namespace Game.Content;

/// <summary>Texts to read that lie over their page.</summary>
public static class Reading
{
    /// <summary>The place of the text in the window. The scrollbar lies right of it.</summary>
    public const float PageX = 40, PageY = 72, PageWidth = 960, PageHeight = 514, BarGap = 16, BarWidth = 6;

    /// <summary>Darkens everything below and keeps touches away from it.</summary>
    public static Area Cover(this Area page, string name, float strength = 0.72f)
    {
        var cover = page.Inside(name);
        cover.Inside("Dim", -8).Fill(null, UIColors.Ink.WithAlpha(strength), takesPointers: true);
        cover.Add<CanvasGroup>();
        Tweens.Group(cover.Object, "Open", Tweens.Fade(0, 1, 0.18f)).playOnCreate = true;
        return cover;
    }

    /// <summary>A window for a text, as high as the screen allows, with a title and the button that closes it.</summary>
    public static (Area Window, TextEx Title) ReadingWindow(this Area page, string title, string closes)
    {
        var window = page.Panel(147, 40, 1040, 670, Pin.Down);
        var text = window.Text(title, Styles.Title, 24, 20, window.Width - 48, align: TextAnchor.UpperCenter, pin: Pin.Top | Pin.Across);
        window.Button("Close", closes, (window.Width - 200) / 2, window.Height - 68, 200, size: ButtonSize.Small, pin: Pin.Bottom);
        return (window, text);
    }

    /// <summary>A text in parts, with a button below it that sends "CloseTextList". The page shows and hides it.</summary>
    public static SceneObject Document(this Area page, string title, params string[] parts)
    {
        var cover = page.Cover(title, 0.94f); // the button of a window below would look like its own
        var (window, _) = cover.ReadingWindow(title, Page.CloseTextListEvent);
        var list = window.Scroll(PageX, PageY, PageWidth + BarGap + BarWidth, PageHeight, Pin.Down);
        list.Object.Get<LayoutColumn>().Spacing = Styles.Body.Line;
        foreach (string part in parts)
        {
            string colored = part.Replace("<b>", $"<b><color={UIColors.Cream.ToHex()}>").Replace("</b>", "</color></b>");
            // A text knows its height only once it has a width.
            var text = list.Text(colored, Styles.Body, 0, 0, PageWidth, UIColors.Sand, lines: 2);
            text.UITransform.SizeDelta = text.UITransform.SizeDelta with { Y = float.Ceiling(text.PreferredHeight) };
        }
        list.Clip();
        list.Object.GetInParents<ScrollRectEx>().ShowBar();
        cover.Object.ActiveSelf = false;
        return cover.Object;
    }

    /// <summary>Keeps the scrollbar visible, on a bed of its own.</summary>
    public static void ShowBar(this ScrollRectEx list)
    {
        list.autoFadeOutScrollbar = false;
        var bar = Area.Of(list.VerticalBar.Owner).Inside("Bed");
        bar.Fill(Art.Plain(8), UIColors.Abyss.WithAlpha(0.42f));
        bar.Transform.SetAsFirst();
    }
}
