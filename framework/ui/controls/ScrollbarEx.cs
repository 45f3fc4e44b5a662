/*
 * Raises one event after the base class has handled a press and another after a release, and lets
 * a shared hook veto the visual state changes.
 */
namespace Quoll;

/// <summary>A scrollbar that tells when it is pressed and let go.</summary>
public partial class ScrollbarEx : Scrollbar
{
    [Saved] private UIEvent onPointerDownCallback = new(), onPointerUpCallback = new();

    public UIEvent OnPointerDownCallback { get => onPointerDownCallback; set => onPointerDownCallback = value; }
    public UIEvent OnPointerUpCallback { get => onPointerUpCallback; set => onPointerUpCallback = value; }

    public override void OnPointerDown(PointerData data)
    {
        base.OnPointerDown(data);
        OnPointerDownCallback.Invoke();
    }

    public override void OnPointerUp(PointerData data)
    {
        base.OnPointerUp(data);
        OnPointerUpCallback.Invoke();
    }

    protected override void DoStateTransition(SelectionState state, bool instant)
    {
        // Without a hook the result is null, which also runs the base transition; only an explicit
        // false stops it.
        if (UIUtility.onStateTransition?.Invoke(this, state, instant) != false) base.DoStateTransition(state, instant);
    }

    /// <summary>A bar that hides in the player's hand is let go.</summary>
    protected override void OnDisabled()
    {
        // Asked before the base class handles the disabling, which might end the press; an idle
        // bar raises nothing.
        if (IsPressed) OnPointerUpCallback.Invoke();
        base.OnDisabled();
    }

    protected override void OnRemove()
    {
        base.OnRemove();
        // Drops the listeners, so a removed bar no longer keeps them reachable.
        OnPointerDownCallback.Clear();
        OnPointerUpCallback.Clear();
    }
}
