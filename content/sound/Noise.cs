namespace Game.Content;

/// <summary>The same noise each time, so that equal content comes out equal.</summary>
internal struct Noise(uint seed)
{
    private uint state = seed * 2654435761 | 1;

    /// <summary>From -1 to 1.</summary>
    public float Next()
    {
        state ^= state << 13;
        state ^= state >> 17;
        state ^= state << 5;
        return (int)state / (float)int.MaxValue;
    }
}
