namespace Engine;

/// <summary>
/// A key that presses the control it sits on, and holds it as long as the key is held. The Enter that ends the input of a
/// line presses its control, too, so that players need it only once.
/// </summary>
public sealed partial class KeyPress : KeyTouch
{
    private bool isPressed;

    [Saved] public Key Key { get; set; }

    private bool EndsInput =>
        Key == Key.Enter && TypingField is { LineMode: not LineMode.MultiNewline } && Input.Composition.Length == 0 && Owner.Get<Selectable>() is { } control && control.IsInteractable();

    protected override void Process()
    {
        int pointer = PointerOf(Key);
        var point = ScreenPoint(new Vector2(0.5f));
        if (Input.KeyDown(Key) && (!IsTyping || EndsInput) && !Input.IsTouching(pointer) && IsReachable(pointer, point))
        {
            isPressed = true;
            Input.Now(new(WindowEventKind.PointerDown) { Pointer = pointer, Position = point });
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
