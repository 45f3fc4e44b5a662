namespace Engine;

/// <summary>
/// Keeps what players click and type while a page still opens, until it is there. A click counts only for the control that they saw. So a
/// second click at the same place does nothing on the page that has just come up. <see cref="KeyPress"/> treats keys in the same way.
/// </summary>
internal sealed class EarlyInput
{
    /// <summary>A second press within these seconds belongs to a double click. It isn't meant for what the first one opens.</summary>
    public const float DoublePressTime = 0.5f;

    private readonly List<Click> clicks = [];
    private readonly List<WindowEvent> typed = [];

    private bool isListening;
    private WindowEvent lastPress;
    private float lastPressTime = float.MinValue;

    private record struct Click(WindowEvent Press, SceneObject Control);

    /// <summary>Before the events of a frame are handled.</summary>
    public void Update(EventSystem system)
    {
        if (!system.IsScreenChanging) Deliver(system);
        Listen(system);
        var events = Input.Events;
        for (int i = 0; i < events.Count; i++)
        {
            var e = events[i];
            if (e.Kind == WindowEventKind.KeyDown) lastPressTime = float.MinValue; // a click after a key is a new one
            if (e.Kind == WindowEventKind.PointerDown && e.Pointer < Input.KeyTouches)
            {
                if (system.IsPageNew && IsAtLastPress(e, system)) Input.SwallowEvent(i--);
                else Notice(e, system);
                (lastPress, lastPressTime) = (e, Time.UnscaledNow);
            }
            else if (e.Kind == WindowEventKind.PointerUp && e.Pointer == lastPress.Pointer && IsFar(e, lastPress, system)) ForgetDrag();
            else if (system is { IsScreenChanging: true, IsTyping: false } && IsForText(e)) Keep(e);
        }
    }

    /// <summary>The system sends typed text only after a request. Fields make it when they get the focus, which is too late here.</summary>
    private void Listen(EventSystem system)
    {
        bool isNeeded = system is { IsScreenChanging: true, IsTyping: false } && InputField.IsAnyReady;
        if (isNeeded == isListening) return;
        isListening = isNeeded;
        if (isNeeded) Window.StartTextInput(new Rect(0, 0, Screen.Width, Screen.Height));
        else if (!system.IsTyping) Window.StopTextInput();
    }

    private static bool IsForText(in WindowEvent e) =>
        e.Kind == WindowEventKind.Text || e.Kind == WindowEventKind.KeyDown && (e.Key == Key.Backspace || e.Key == Key.Enter && !Input.IsDoublePress(Key.Enter));

    private void Keep(in WindowEvent e)
    {
        typed.Add(e);
        if (e.Kind == WindowEventKind.KeyDown) typed.Add(new(WindowEventKind.KeyUp) { Key = e.Key });
    }

    private static bool IsFar(in WindowEvent a, in WindowEvent b, EventSystem system) =>
        Vector2.Distance(a.Position, b.Position) > system.DragThreshold;

    private bool IsAtLastPress(in WindowEvent press, EventSystem system) => lastPressTime > float.MinValue && !IsFar(press, lastPress, system);

    private void Notice(in WindowEvent press, EventSystem system)
    {
        bool isDouble = Time.UnscaledNow - lastPressTime < DoublePressTime && IsAtLastPress(press, system);
        if (!system.IsScreenChanging || isDouble) return;
        if (FindControl(system.FindAhead(press.Pointer, press.Position)) is { } control && !clicks.Exists(click => click.Control == control))
            clicks.Add(new Click(press, control));
    }

    /// <summary>The last press was no click.</summary>
    private void ForgetDrag() => clicks.RemoveAll(click => click.Press == lastPress);

    private void Deliver(EventSystem system)
    {
        if (typed.Count > 0)
        {
            if (system.IsTyping) Input.Insert(typed);
            typed.Clear();
        }
        if (clicks.Count == 0) return;
        // Only one click in a frame, because it may open a page over the control of the next one.
        var (press, control) = clicks[0];
        clicks.RemoveAt(0);
        if (FindControl(system.FindTop(press.Pointer, press.Position)) != control) return;
        bool isHeld = Input.IsTouching(press.Pointer);
        var mouse = Input.MousePosition;
        lastPressTime = float.MinValue; // this is the same press again, not one more
        Input.Now(press);
        if (!isHeld) Input.Now(press with { Kind = WindowEventKind.PointerUp });
        if (press.Pointer == 0) Input.Now(new(WindowEventKind.PointerMove) { Position = mouse });
    }

    private static SceneObject? FindControl(SceneObject? top) => Handlers.Nearest<IPointerDown>(top) ?? Handlers.Nearest<IPointerClick>(top);
}
