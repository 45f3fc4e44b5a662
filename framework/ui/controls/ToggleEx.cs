namespace Quoll;

/// <summary>The toggle of the game's screens.</summary>
public partial class ToggleEx : Toggle
{
    /// <summary>Asked before a click counts; false drops it.</summary>
    public static Func<ToggleEx, PointerData, bool> onPointerClick;

    public override void OnPointerClick(PointerData data)
    {
        if (onPointerClick?.Invoke(this, data) != false) base.OnPointerClick(data);
    }

    protected override void DoStateTransition(SelectionState state, bool instant)
    {
        if (UIUtility.onStateTransition?.Invoke(this, state, instant) != false) base.DoStateTransition(state, instant);
    }
}
