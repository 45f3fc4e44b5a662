namespace Engine;

/// <summary>The window of the program. Without one the runtime works on, headless.</summary>
public static class Window
{
    private static readonly List<WindowEvent> events = [];

    public static bool IsOpen { get; private set; }

    /// <summary>What happened since the last frame, in its order. Tests may add to it.</summary>
    public static List<WindowEvent> Events => events;

    /// <summary>Text that other programs can paste, and theirs.</summary>
    public static string Clipboard { get; set; } = "";

    /// <summary>From now on keys also write text. The area, in screen pixels, is kept free by on-screen keyboards.</summary>
    public static void StartTextInput(Rect area) { }

    public static void StopTextInput() { }
}
