/*
 * Turns one system event at a time, as Window.TakeEvents polls them, into entries at the end of
 * the caller's list. A few events act at once instead: they switch full screen, read the new size
 * or open the sound. State kept between calls joins the events up: which mouse buttons count as
 * held, where the mouse was last, and which finger has which number. Places arrive counted from
 * the upper edge and leave counted from the lower one, so they depend on Screen.Height being up to
 * date.
 */
using System.Runtime.InteropServices;
using SDL;

namespace Engine;

/// <summary>Translates the system's events into those of the runtime.</summary>
internal static unsafe partial class WindowEvents
{
    // The system numbers fingers as it likes; ours go from 1 on and are used again.
    private static List<SDL_FingerID> fingers = [];
    private static bool isLeftHeld, isRightHeld;
    /// <summary>
    /// Last place from a button or motion event, in pixels of the picture. Scroll events take their
    /// position from it.
    /// </summary>
    private static Vector2 mouse;

    public static void Translate(in SDL_Event e, List<WindowEvent> into)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP:
                // The place is noted for any button, though only buttons 1 (left) and 3 (right)
                // add an event, and only if their held state changes.
                mouse = FromWindow(e.button.x, e.button.y);
                bool isDown = e.Type == SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN;
                if (e.button.button == 1 && Changes(ref isLeftHeld, isDown))
                    into.Add(new(isDown ? WindowEventKind.PointerDown : WindowEventKind.PointerUp) { Position = mouse });
                else if (e.button.button == 3 && Changes(ref isRightHeld, isDown))
                    into.Add(new(isDown ? WindowEventKind.KeyDown : WindowEventKind.KeyUp) { Key = Key.RightMouse });
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                mouse = FromWindow(e.motion.x, e.motion.y);
                into.Add(new(WindowEventKind.PointerMove) { Position = mouse });
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                into.Add(new(WindowEventKind.Scroll) { Position = mouse, Scroll = new Vector2(e.wheel.x, e.wheel.y) });
                break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN: AddFinger(e.tfinger, WindowEventKind.PointerDown, into); break;
            case SDL_EventType.SDL_EVENT_FINGER_MOTION: AddFinger(e.tfinger, WindowEventKind.PointerMove, into); break;
            case SDL_EventType.SDL_EVENT_FINGER_UP: AddFinger(e.tfinger, WindowEventKind.PointerUp, into); break;
            case SDL_EventType.SDL_EVENT_FINGER_CANCELED: AddFinger(e.tfinger, WindowEventKind.PointerCancel, into); break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN when IsFullScreenKey(e.key):
                // Repeats are swallowed, or holding the key would flip the window back and forth.
                // The press adds no event; the release goes on to the next case.
                if (!e.key.repeat) Window.IsFullScreen = !Window.IsFullScreen;
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN or SDL_EventType.SDL_EVENT_KEY_UP:
                // A key that maps to Key.None ends here; otherwise the pattern names the result.
                if (Keys.Of(e.key.scancode) is not (not Key.None and var key)) break;
                // Where a French keyboard shows A, an American one has Q: Key stays Q and Letter
                // becomes A. For anything but a letter this is None, and WindowEvent.Letter then
                // answers with Key.
                var letter = e.key.key is >= SDL_Keycode.SDLK_A and <= SDL_Keycode.SDLK_Z ? Key.A + (int)(e.key.key - SDL_Keycode.SDLK_A) : Key.None;
                into.Add(new(e.key.down ? WindowEventKind.KeyDown : WindowEventKind.KeyUp) { Key = key, Letter = letter, IsRepeat = e.key.repeat });
                break;
            // These texts are valid only until the next event, so they are copied.
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                into.Add(new(WindowEventKind.Text) { Text = Marshal.PtrToStringUTF8((nint)e.text.text) ?? "" });
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                into.Add(new(WindowEventKind.Composition) { Text = Marshal.PtrToStringUTF8((nint)e.edit.text) ?? "" });
                break;
            // The places of the mouse that follow are counted from the new lower edge.
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED: Window.ReadSize(); break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED: into.Add(new(WindowEventKind.Focus) { On = true }); break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                // From now on the window may miss that buttons are released.
                isLeftHeld = isRightHeld = false;
                // On stays false, which means lost. No PointerUp is added for a button that was
                // held, so whoever reads the list must let go of it on this event.
                into.Add(new(WindowEventKind.Focus));
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED: into.Add(new(WindowEventKind.Minimized) { On = true }); break;
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED: into.Add(new(WindowEventKind.Minimized)); break;
            // For players who plug in their headphones only now. One that plays already goes on.
            case SDL_EventType.SDL_EVENT_AUDIO_DEVICE_ADDED when !e.adevice.recording: Mixer.Open(); break;
            case SDL_EventType.SDL_EVENT_QUIT: into.Add(new(WindowEventKind.Close)); break;
        }
    }

    /// <summary>
    /// Pointer numbers are slots in the list plus 1, and a default entry marks a free slot. Fingers
    /// 7 and 9 become pointers 1 and 2; when 7 lifts, the next finger gets 1 again while 9 keeps 2.
    /// </summary>
    private static void AddFinger(in SDL_TouchFingerEvent e, WindowEventKind kind, List<WindowEvent> into)
    {
        int index = fingers.IndexOf(e.fingerID);
        if (index < 0)
        {
            // Only a press may claim a slot. Moves and releases of a finger that has none are
            // dropped.
            if (kind != WindowEventKind.PointerDown) return;
            index = fingers.IndexOf(default);
            if (index < 0)
            {
                index = fingers.Count;
                fingers.Add(default);
            }
            fingers[index] = e.fingerID;
        }
        // Frees the slot, but index still holds it, so the last event carries the finger's own
        // number.
        if (kind is WindowEventKind.PointerUp or WindowEventKind.PointerCancel) fingers[index] = default;
        // Fingers come as shares of the window, from 0 to 1 and downwards: y = 0.25 in a height of
        // 720 gives 540.
        into.Add(new(kind) { Pointer = index + 1, Position = new Vector2(e.x * Screen.Width, (1 - e.y) * Screen.Height) });
    }

    private static bool IsFullScreenKey(in SDL_KeyboardEvent key) =>
        key.scancode == SDL_Scancode.SDL_SCANCODE_F11 || key.scancode == SDL_Scancode.SDL_SCANCODE_RETURN && (key.mod & SDL_Keymod.SDL_KMOD_ALT) != 0;

    /// <summary>When the window loses the focus, all buttons count as released. The real release may still come, and changes nothing.</summary>
    private static bool Changes(ref bool isHeld, bool isDown)
    {
        bool before = isHeld;
        isHeld = isDown;
        return before != isDown;
    }

    /// <summary>
    /// From window units, counted down, to pixels, counted up. With a density of 2 and a height of
    /// 1440, y = 100 becomes 1440 - 200 = 1240.
    /// </summary>
    private static Vector2 FromWindow(float x, float y)
    {
        float density = Window.PixelDensity;
        return new Vector2(x * density, Screen.Height - y * density);
    }
}
