namespace Engine;

/// <summary>What the mouse looks like.</summary>
public enum MouseCursor { Arrow, Hand, Text }
