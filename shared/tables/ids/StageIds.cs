namespace Game;

/// <summary>The islands of matches.</summary>
public static class StageIds
{
    public const int MangroveCove = 1, LanternCrook = 2;
}
