namespace Engine;

/// <summary>
/// Touches, keys and typed text of this frame. Places are pixels from the lower left corner. Nothing is lost between
/// two frames: what went down and up meanwhile reports both.
/// </summary>
public static partial class Input
{
    /// <summary>Ids from here on belong to touches that keys make.</summary>
    public const int KeyTouches = 100;

    private static List<WindowEvent> events = [];
    private static List<Touch> touches = [];
    private static bool[] held = new bool[256], down = new bool[256], up = new bool[256];

    /// <summary>
    /// All that happened since the last frame, in its order. When the window loses the player's attention, the touches
    /// that are down end as <see cref="WindowEventKind.PointerCancel"/>.
    /// </summary>
    public static IReadOnlyList<WindowEvent> Events => events;

    public static IReadOnlyList<Touch> Touches => touches;

    /// <summary>Where the mouse is, pressed or not.</summary>
    public static Vector2 MousePosition { get; private set; }

    /// <summary>The text typed in this frame.</summary>
    public static string TypedText { get; private set; } = "";

    /// <summary>What an input method is still putting together; "" when it is done.</summary>
    public static string Composition { get; private set; } = "";

    /// <summary>Went down in this frame. Escape is the back key.</summary>
    public static bool KeyDown(Key key) => down[(int)key];
    public static bool KeyUp(Key key) => up[(int)key];
    public static bool KeyHeld(Key key) => held[(int)key];

    public static bool IsTouching(int pointer) => Find(pointer) >= 0;

    /// <summary>Hides a key press of this frame from all later readers.</summary>
    public static void Swallow(Key key) => down[(int)key] = false;

    // For tests, and to repeat what a window has taken. These events are handled like real ones, in the next frame.

    public static void Press(int pointer, Vector2 at) => Add(new(WindowEventKind.PointerDown) { Pointer = pointer, Position = at });
    public static void Move(int pointer, Vector2 to) => Add(new(WindowEventKind.PointerMove) { Pointer = pointer, Position = to });
    public static void Release(int pointer, Vector2 at) => Add(new(WindowEventKind.PointerUp) { Pointer = pointer, Position = at });
    public static void Cancel(int pointer) => Add(new(WindowEventKind.PointerCancel) { Pointer = pointer });
    public static void Scroll(Vector2 at, Vector2 notches) => Add(new(WindowEventKind.Scroll) { Position = at, Scroll = notches });
    public static void Press(Key key) => Add(new(WindowEventKind.KeyDown) { Key = key });
    public static void Release(Key key) => Add(new(WindowEventKind.KeyUp) { Key = key });
    public static void Type(string text) => Add(new(WindowEventKind.Text) { Text = text });

    /// <summary>Takes over what the window has gathered.</summary>
    internal static void BeginFrame()
    {
        Forget();
        // Hooks of pause and focus may add events: those wait for the next frame.
        int count = Window.Events.Count, taken = 0;
        while (taken < count && (Runtime.IsFrameDrawn || !FollowsPress(Window.Events[taken]))) Take(Window.Events[taken++]);
        Window.Events.RemoveRange(0, taken);
    }

    /// <summary>
    /// The event moves or ends what went down in this frame. In frames that aren't drawn it waits for the next one, so that a short press
    /// is seen by all that ask whether a key is held.
    /// </summary>
    private static bool FollowsPress(WindowEvent e) => e.Kind switch
    {
        WindowEventKind.PointerMove or WindowEventKind.PointerUp => Find(e.Pointer) is >= 0 and var i && touches[i].Began,
        WindowEventKind.KeyUp => down[(int)e.Key],
        _ => false,
    };

    /// <summary>Adds an event to the present frame, while its events are being collected.</summary>
    internal static void Now(WindowEvent e) => Take(e);

    private static void Add(WindowEvent e) => Window.Events.Add(e);

    private static void Forget()
    {
        events.Clear();
        Array.Clear(down);
        Array.Clear(up);
        TypedText = "";
        touches.RemoveAll(static touch => touch.Ended);
        for (int i = 0; i < touches.Count; i++) touches[i] = touches[i] with { Began = false };
    }

    private static void Take(WindowEvent e)
    {
        if (e.Pointer == 0 && e.Kind is WindowEventKind.PointerDown or WindowEventKind.PointerMove or WindowEventKind.PointerUp)
            MousePosition = e.Position;
        switch (e.Kind)
        {
            case WindowEventKind.PointerDown:
                // The release was lost, for example because the button was let go outside a minimised window.
                if (Find(e.Pointer) >= 0) End(new(WindowEventKind.PointerCancel) { Pointer = e.Pointer });
                touches.Add(new Touch(e.Pointer, e.Position));
                break;
            case WindowEventKind.PointerMove:
                int moved = Find(e.Pointer);
                if (moved >= 0) touches[moved] = touches[moved] with { Position = e.Position };
                else if (e.Pointer != 0) return;
                break;
            case WindowEventKind.PointerUp or WindowEventKind.PointerCancel:
                End(e);
                return;
            case WindowEventKind.KeyDown:
                held[(int)e.Key] = true;
                if (e.IsRepeat) break;
                down[(int)e.Key] = true;
                break;
            case WindowEventKind.KeyUp:
                held[(int)e.Key] = false;
                up[(int)e.Key] = true;
                break;
            case WindowEventKind.Text:
                TypedText += e.Text;
                Composition = "";
                break;
            case WindowEventKind.Composition:
                Composition = e.Text ?? "";
                break;
            case WindowEventKind.Focus:
                if (!e.On) EndAll();
                Runtime.Focus(e.On);
                break;
            case WindowEventKind.Minimized:
                if (e.On) EndAll();
                Runtime.Pause(e.On);
                break;
            case WindowEventKind.Close:
                Runtime.Close();
                break;
        }
        events.Add(e with
        {
            Shift = held[(int)Key.LeftShift] || held[(int)Key.RightShift],
            Control = held[(int)Key.LeftControl] || held[(int)Key.RightControl] || held[(int)Key.LeftSystem] || held[(int)Key.RightSystem],
        });
    }

    private static void End(WindowEvent e)
    {
        int index = Find(e.Pointer);
        if (index < 0) return;
        if (e.Kind == WindowEventKind.PointerCancel) e = e with { Position = touches[index].Position };
        touches[index] = touches[index] with { Position = e.Position, Ended = true };
        events.Add(e);
    }

    private static void EndAll()
    {
        for (int i = 0; i < touches.Count; i++)
            if (!touches[i].Ended) End(new(WindowEventKind.PointerCancel) { Pointer = touches[i].Id });
        for (int key = 0; key < held.Length; key++)
        {
            if (!held[key]) continue;
            held[key] = false;
            up[key] = true;
        }
    }

    private static int Find(int pointer)
    {
        for (int i = 0; i < touches.Count; i++)
            if (touches[i].Id == pointer && !touches[i].Ended) return i;
        return -1;
    }
}
