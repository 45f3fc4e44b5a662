namespace Quoll;

/// <summary>A rectangular mask that looks for its canvas each time it is switched on: meanwhile nobody tells it of moves.</summary>
public class RectMask2DEx : RectMask
{
    protected override void OnEnabled()
    {
        base.OnEnabled();
        OnCanvasChanged();
    }
}
