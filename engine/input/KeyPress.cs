namespace Engine;

/// <summary>
/// A key that presses the control it sits on, and holds it as long as the key is held. The Enter that has ended the input of
/// a line presses its control as well, so that players need it only once.
/// </summary>
public sealed partial class KeyPress : KeyTouch
{
    private bool isPressed;
    private float pressedElsewhere = float.MinValue;

    [Saved] public Key Key { get; set; }

    /// <summary>Seconds for which the key does nothing here after it has pressed something else, which may have been the last window above.</summary>
    [Saved] public float Rest { get; set; }

    protected override void Process()
    {
        int pointer = PointerOf(Key);
        var point = ScreenPoint(new Vector2(0.5f));
        bool isAsked = Input.KeyDown(Key) || Key == Key.Enter && InputField.HasJustConfirmed;
        if (isAsked && !IsTyping)
        {
            if (Input.IsTouching(pointer) || !IsReachable(pointer, point)) pressedElsewhere = Time.UnscaledNow;
            else if (Time.UnscaledNow - pressedElsewhere >= Rest)
            {
                isPressed = true;
                Input.Now(new(WindowEventKind.PointerDown) { Pointer = pointer, Position = point });
            }
        }
        if (!isPressed || Input.KeyHeld(Key)) return;
        isPressed = false;
        Input.Now(new(WindowEventKind.PointerUp) { Pointer = pointer, Position = point });
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        if (isPressed) Input.Cancel(PointerOf(Key));
        isPressed = false;
    }
}
