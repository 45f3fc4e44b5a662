namespace Quoll;

/// <summary>The input field of the game's screens.</summary>
public class InputFieldEx : InputField
{
    protected override void DoStateTransition(SelectionState state, bool instant)
    {
        if (UIUtility.onStateTransition?.Invoke(this, state, instant) != false) base.DoStateTransition(state, instant);
    }
}
