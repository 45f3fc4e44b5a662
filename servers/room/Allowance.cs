namespace Servers.Rooms;

/// <summary>How often somebody may ask for something: so many times at once, and so many more each second.</summary>
public struct Allowance(double atOnce, double perSecond)
{
    private double taken, countedAt;

    /// <summary>False when the sender has asked too often.</summary>
    public bool Take(double now)
    {
        taken = Math.Max(taken - (now - countedAt) * perSecond, 0);
        countedAt = now;
        if (taken > atOnce - 1) return false;
        taken++;
        return true;
    }
}
