namespace Servers.Rooms;

/// <summary>Limits how often somebody may ask for something: so many times in a row, and so many more each second.</summary>
public struct RateLimit(double atOnce, double perSecond)
{
    private double taken, countedAt;

    /// <summary>Counts one request. False if there have been too many.</summary>
    public bool Take(double now)
    {
        taken = Math.Max(taken - (now - countedAt) * perSecond, 0);
        countedAt = now;
        if (taken > atOnce - 1) return false;
        taken++;
        return true;
    }
}
