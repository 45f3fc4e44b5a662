namespace Quoll;

/// <summary>Fades the ends of a list behind which there is more of it.</summary>
public partial class SoftEnds : Component
{
    [Saved] public ScrollRectEx list;
    [Saved] public RectMask2DSoft mask;
    [Saved] public float reach = 24;

    protected override void OnLateFrame()
    {
        Rect view = list.Viewport.Rect, all = list.Content.RectIn(list.Viewport);
        mask.top = float.Clamp(all.YMax - view.YMax, 0, reach);
        mask.bottom = float.Clamp(view.YMin - all.YMin, 0, reach);
    }
}
