namespace Engine;

/// <summary>The picture area of the window in real pixels, origin lower left. Without a window it is as large as told.</summary>
public static partial class Screen
{
    [SurvivesReset] public static int Width { get; private set; } = 1334;
    [SurvivesReset] public static int Height { get; private set; } = 750;
    public static Vector2 Size => new(Width, Height);

    /// <summary>The part that neither notches nor rounded corners cover: on a desktop all of it.</summary>
    public static Rect SafeArea => new(0, 0, Width, Height);

    /// <summary>Pixels per inch, as far as the system tells.</summary>
    [SurvivesReset] public static float Dpi { get; internal set; } = 96;

    /// <summary>The size has changed. Textures of the screen's size are remade now.</summary>
    public static event Action? Resized;

    /// <summary>Called by the window, and by tests that need another size.</summary>
    public static void Resize(int width, int height)
    {
        width = Math.Max(width, 1);
        height = Math.Max(height, 1);
        if (width == Width && height == Height) return;
        (Width, Height) = (width, height);
        try
        {
            Resized?.Invoke();
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
        }
    }

    /// <summary>Without a window: as large as in the beginning.</summary>
    internal static void Reset()
    {
        if (!Window.IsOpen) (Width, Height) = (1334, 750);
    }
}
