namespace Game;

/// <summary>Keys of the table of buffs.</summary>
public static class BuffIds
{
    public const int Swift = 1, Furious = 2, Roomy = 3, Handy = 4, Shielded = 5, Hidden = 6, Lucky = 7;
    public const int Stunned = 11, Poisoned = 12, FarSighted = 13, Disguised = 14;
}
