namespace Engine;

/// <summary>
/// A key that presses the control it sits on, and holds it as long as the key is held. The Enter that has ended the input of
/// a line presses its control as well, so that players need it only once.
/// </summary>
public sealed partial class KeyPress : KeyTouch
{
    private bool isPressed;

    /// <summary>The key was pressed while the page still opened. It presses its control as soon as that can be reached.</summary>
    private bool isEarly;

    private float pressedElsewhere = float.MinValue;

    [Saved] public Key Key { get; set; }

    /// <summary>
    /// Seconds for which the key does nothing here after it has pressed another control. That press may have closed the window above.
    /// Text that the player has written since then ends the wait.
    /// </summary>
    [Saved] public float Rest { get; set; }

    /// <summary>The wait also begins when the control appears: a press at that moment was meant for an earlier one.</summary>
    [Saved] public bool RestsFirst { get; set; }

    protected override void Process()
    {
        isEarly &= !IsTyping;
        bool isAsked = Input.KeyDown(Key) || Key == Key.Enter && InputField.HasJustConfirmed || isEarly && EventSystem.Current is { IsScreenChanging: false };
        if (!isAsked && !isPressed) return;

        int pointer = PointerOf(Key);
        var point = ScreenPoint(new Vector2(0.5f));
        if (isAsked && !IsTyping) Ask(pointer, point);
        if (!isPressed || Input.KeyHeld(Key)) return;
        isPressed = false;
        Input.Now(new(WindowEventKind.PointerUp) { Pointer = pointer, Position = point });
    }

    private void Ask(int pointer, Vector2 point)
    {
        bool isRested = InputField.HasJustWritten || Time.UnscaledNow - pressedElsewhere >= Rest, isFree = !Input.IsTouching(pointer);
        isEarly = isFree && isRested && !Input.IsDoublePress(Key) && IsReachableSoon(pointer, point);
        if (isEarly) return;
        if (!isFree || !IsReachable(pointer, point)) pressedElsewhere = Time.UnscaledNow;
        else if (isRested)
        {
            isPressed = true;
            Input.Now(new(WindowEventKind.PointerDown) { Pointer = pointer, Position = point });
        }
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        if (RestsFirst) pressedElsewhere = Time.UnscaledNow;
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        if (isPressed) Input.Cancel(PointerOf(Key));
        isPressed = isEarly = false;
    }
}
