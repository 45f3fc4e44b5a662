namespace Engine;

/// <summary>Shows, hides and fits the scrollbars of a scroll view.</summary>
internal static class ScrollbarLayout
{
    /// <summary>Minimum handle size, so that it can be grabbed however long the content is.</summary>
    private const float ShortestHandle = 24;

    /// <summary>Sizes and places the handles to match the visible part.</summary>
    public static void Show(ScrollView view, Rect shown, Rect content)
    {
        var position = view.NormalizedPosition;
        if (view.HorizontalBar is { } across) Show(across, shown.Width, content.Width, position.X);
        if (view.VerticalBar is { } upright) Show(upright, shown.Height, content.Height, position.Y);
    }

    public static void Update(ScrollView view)
    {
        if (view.HorizontalBar is null && view.VerticalBar is null) return;
        // A bar that appears takes room from the viewport. If that makes the other one necessary, it follows in the next frame.
        bool across = Needs(view, 0), upright = Needs(view, 1);
        if (view.HorizontalBar is { } bar) Switch(bar, view.HorizontalBarVisibility, across);
        if (view.VerticalBar is { } other) Switch(other, view.VerticalBarVisibility, upright);
        if (view.Viewport == view.UITransform) return;

        bool expandsX = view is { VerticalBar: not null, VerticalBarVisibility: ScrollbarVisibility.AutoHideAndExpandViewport };
        bool expandsY = view is { HorizontalBar: not null, HorizontalBarVisibility: ScrollbarVisibility.AutoHideAndExpandViewport };
        if (!expandsX && !expandsY) return;
        float right = expandsX && upright ? view.VerticalBar!.UITransform.Width + view.VerticalBarSpacing : 0;
        float bottom = expandsY && across ? view.HorizontalBar!.UITransform.Height + view.HorizontalBarSpacing : 0;
        var viewport = view.Viewport;
        Vector2 min = viewport.OffsetMin, max = viewport.OffsetMax;
        if (expandsX) (min.X, max.X) = (0, -right);
        if (expandsY) (min.Y, max.Y) = (bottom, 0);
        (viewport.AnchorMin, viewport.AnchorMax) = (Vector2.Zero, Vector2.One);
        if (viewport.OffsetMin != min) viewport.OffsetMin = min;
        if (viewport.OffsetMax != max) viewport.OffsetMax = max;
    }

    private static bool Needs(ScrollView view, int axis)
    {
        if (view.Content is not { } content || !(axis == 0 ? view.Horizontal : view.Vertical)) return false;
        return content.RectIn(view.Viewport).Size[axis] > view.Viewport.Rect.Size[axis] + 0.01f;
    }

    private static void Switch(Scrollbar bar, ScrollbarVisibility visibility, bool needed)
    {
        bar.Owner.ActiveSelf = needed || visibility == ScrollbarVisibility.Permanent;
    }

    private static void Show(Scrollbar bar, float view, float content, float position)
    {
        var room = bar.UITransform.Rect.Size;
        float share = content > 0 ? view / content : 1;
        bar.Size = Math.Max(share, Math.Min(ShortestHandle / Math.Max(room[bar.Direction.Axis()], 1), 0.5f));
        bar.SetWithoutNotice(position);
    }
}
