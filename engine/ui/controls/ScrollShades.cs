namespace Engine;

/// <summary>Covers the ends of a scroll view with shades while there is more behind them.</summary>
public sealed partial class ScrollShades : Component
{
    private const float Full = 24; // so much behind an end shows its whole shade

    [Saved] public ScrollView? View;
    [Saved] public CanvasGroup? Upper, Lower;

    protected internal override void OnLateFrame()
    {
        if (View?.Content is not { } content || Upper == null || Lower == null) return;
        Rect shown = View.Viewport.Rect, all = content.RectIn(View.Viewport);
        Upper.Alpha = Math.Clamp((all.YMax - shown.YMax) / Full, 0, 1);
        Lower.Alpha = Math.Clamp((shown.YMin - all.YMin) / Full, 0, 1);
    }
}
