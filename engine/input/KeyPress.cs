namespace Engine;

/// <summary>
/// A key that presses the control it sits on, and holds it as long as the key is held. The Enter that has ended the input of
/// a line presses its control as well, so that players need it only once.
/// </summary>
public sealed partial class KeyPress : KeyTouch
{
    private bool isPressed;

    /// <summary>When the key was pressed that still has to be held for a while.</summary>
    private float heldSince = float.PositiveInfinity;

    /// <summary>How many pictures have been drawn since then. Where drawing is slow, a key that is up again still counts as held until the next one.</summary>
    private int heldPictures;

    [Saved] public Key Key { get; set; }

    /// <summary>The control is clicked as soon as the key goes down, and not when it comes up.</summary>
    [Saved] public bool ClicksAtOnce { get; set; }

    /// <summary>A key that is held presses the control also if something still covered it when the key went down.</summary>
    [Saved] public bool PressesLate { get; set; }

    /// <summary>Seconds for which players must hold the key before it presses the control, and lets it go at once. 0 if a tap does it.</summary>
    [Saved] public float HoldTime { get; set; }

    protected override void Process()
    {
        bool isAsked = HoldTime > 0 ? IsHeldLongEnough()
            : Input.KeyDown(Key) || PressesLate && !isPressed && Input.KeyHeld(Key) || Key == Key.Enter && InputField.HasJustConfirmed;
        if (!isAsked && !isPressed) return;

        int pointer = PointerOf(Key);
        var point = ScreenPoint(new Vector2(0.5f));
        if (isAsked && !IsTyping) Ask(pointer, point);
        if (!isPressed || Input.KeyHeld(Key) && !ClicksAtOnce && HoldTime == 0) return;
        isPressed = false;
        Input.Now(new(WindowEventKind.PointerUp) { Pointer = pointer, Position = point });
    }

    /// <summary>True once for each press.</summary>
    private bool IsHeldLongEnough()
    {
        if (Input.KeyDown(Key)) (heldSince, heldPictures) = (Time.UnscaledNow, 0);
        else if (!Input.KeyHeld(Key)) heldSince = float.PositiveInfinity;
        if (Runtime.IsFrameDrawn) heldPictures++;
        if (heldPictures < 2 || Time.UnscaledNow - heldSince < HoldTime) return false;
        heldSince = float.PositiveInfinity;
        return true;
    }

    private void Ask(int pointer, Vector2 point)
    {
        if (Input.IsTouching(pointer) || !IsReachable(pointer, point)) return;
        isPressed = true;
        Input.Now(new(WindowEventKind.PointerDown) { Pointer = pointer, Position = point });
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        if (isPressed) Input.Cancel(PointerOf(Key));
        isPressed = false;
        heldSince = float.PositiveInfinity;
    }
}
