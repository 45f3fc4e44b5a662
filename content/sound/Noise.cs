namespace Game.Content;

/// <summary>Deterministic noise, so that every build gives equal content.</summary>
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
