namespace Quoll;

/// <summary>The dropdown of the game's screens.</summary>
public partial class DropdownEx : Dropdown
{
    /// <summary>After a click on any of them.</summary>
    public static Action<DropdownEx> onClick;

    public override void OnPointerClick(PointerData data)
    {
        base.OnPointerClick(data);
        onClick?.Invoke(this);
    }

    protected override void DoStateTransition(SelectionState state, bool instant)
    {
        if (UIUtility.onStateTransition?.Invoke(this, state, instant) != false) base.DoStateTransition(state, instant);
    }
}
