namespace Game;

/// <summary>Helpers for the numbers that packets carry.</summary>
public static class IngameUtility
{
    /// <summary>A rate that travels in whole units, as a factor: 15000 in units of 1/10000 is 1.5.</summary>
    public static float ToFloatRate(int rate, int unit) => (float)rate / unit;
}
