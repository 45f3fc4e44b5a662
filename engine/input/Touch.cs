namespace Engine;

/// <summary>
/// A pointer that is held down, or was let go in this frame. The left mouse button is touch 0, fingers count from 1,
/// touches made by keys from <see cref="Input.KeyTouches"/>. A quick tap begins and ends in the same frame.
/// </summary>
public record struct Touch(int Id, Vector2 Position)
{
    /// <summary>Went down in this frame.</summary>
    public bool Began { get; internal set; } = true;

    /// <summary>Was let go, or cut off, in this frame.</summary>
    public bool Ended { get; internal set; }
}
