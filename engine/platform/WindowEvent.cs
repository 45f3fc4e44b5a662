namespace Engine;

public enum WindowEventKind
{
    PointerDown, PointerMove, PointerUp, PointerCancel, Scroll, KeyDown, KeyUp, Text, Composition, Focus, Minimized, Close,
}

/// <summary>
/// Something that happened to the window since the last frame. Pointers: 0 is the mouse (its left button is a
/// touch, its right one a key), fingers count from 1. Places are pixels from the lower left corner.
/// </summary>
public readonly record struct WindowEvent(WindowEventKind Kind)
{
    public int Pointer { get; init; }
    public Vector2 Position { get; init; }
    /// <summary>Notches of the wheel, up and right above 0.</summary>
    public Vector2 Scroll { get; init; }
    public Key Key { get; init; }
    /// <summary>The key by the letter that the player's keyboard shows on it, for shortcuts such as Control and A.</summary>
    public Key Letter { get => letter == Key.None ? Key : letter; init => letter = value; }
    public bool IsRepeat { get; init; }
    /// <summary>Whether these keys were held. Set by <see cref="Input"/>.</summary>
    public bool Shift { get; init; }
    public bool Control { get; init; }
    public string? Text { get; init; }
    /// <summary>Focus gained or lost, minimised or shown.</summary>
    public bool On { get; init; }

    private readonly Key letter;
}
