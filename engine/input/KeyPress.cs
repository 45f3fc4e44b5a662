namespace Engine;

/// <summary>A key that presses the control it sits on, and holds it as long as the key is held.</summary>
public sealed partial class KeyPress : KeyTouch
{
    [Saved] private Key key;

    private bool isPressed;

    public Key Key { get => key; set => key = value; }

    protected override void Process()
    {
        int pointer = PointerOf(key);
        var point = ScreenPoint(new Vector2(0.5f));
        if (Input.KeyDown(key) && !IsTyping && !Input.IsTouching(pointer) && IsReachable(pointer, point))
        {
            isPressed = true;
            Input.Now(new(WindowEventKind.PointerDown) { Pointer = pointer, Position = point });
        }
        if (!isPressed || Input.KeyHeld(key)) return;
        isPressed = false;
        Input.Now(new(WindowEventKind.PointerUp) { Pointer = pointer, Position = point });
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        if (isPressed) Input.Cancel(PointerOf(key));
        isPressed = false;
    }
}
