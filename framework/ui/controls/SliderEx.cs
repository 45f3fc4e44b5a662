namespace Quoll;

/// <summary>The slider of the game's screens.</summary>
public class SliderEx : Slider
{
    protected override void DoStateTransition(SelectionState state, bool instant)
    {
        if (UIUtility.onStateTransition?.Invoke(this, state, instant) != false) base.DoStateTransition(state, instant);
    }
}
