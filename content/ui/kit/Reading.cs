namespace Game.Content;

/// <summary>Texts to read that lie over their page.</summary>
public static class Reading
{
    private const float Width = 880, Height = 640;

    /// <summary>Darkens all below and keeps pointers from it.</summary>
    public static Area Cover(this Area page, string name)
    {
        var cover = page.Inside(name);
        cover.Inside("Dim", -8).Fill(null, UIColors.Ink.WithAlpha(0.72f), takesPointers: true);
        return cover;
    }

    /// <summary>A text in parts, with a button below it that sends "CloseTextList". The page shows and hides it.</summary>
    public static SceneObject Document(this Area page, string title, params string[] parts)
    {
        var cover = page.Cover(title);
        var window = cover.Panel((page.Width - Width) / 2, (page.Height - Height) / 2, Width, Height);
        window.Text(title, Styles.Title, 24, 20, Width - 48, align: TextAnchor.UpperCenter);
        var list = window.Scroll(40, 72, Width - 80, Height - 160);
        var column = list.Object.Get<LayoutColumn>();
        (column.Spacing, column.Padding) = (Styles.Body.Line, new Vector4(0, 8, 0, 8));
        foreach (string part in parts)
        {
            // Known by its width only.
            var text = list.Text(part, Styles.Body, 0, 0, list.Width - 16, UIColors.Sand, lines: 2);
            text.UITransform.SizeDelta = text.UITransform.SizeDelta with { Y = float.Ceiling(text.PreferredHeight) };
        }
        list.Clip();
        window.Button("Close", Page.CloseTextListEvent, (Width - 264) / 2, Height - 72, 264, size: ButtonSize.Small);
        cover.Object.ActiveSelf = false;
        return cover.Object;
    }
}
