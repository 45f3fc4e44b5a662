namespace Engine;

/// <summary>The window of the program. Without one the runtime works on, headless.</summary>
public static class Window
{
    private static readonly List<WindowEvent> events = [];

    public static bool IsOpen { get; private set; }

    /// <summary>What happened since the last frame, in its order. Tests may add to it.</summary>
    public static List<WindowEvent> Events => events;
}
