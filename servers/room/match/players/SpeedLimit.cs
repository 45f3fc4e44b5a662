using System.Numerics;

namespace Servers.Matches;

/// <summary>
/// The distance that a player can have walked since his last report. Reports that the network has held up may arrive together.
/// A player who has fallen behind gets a small extra allowance, which refills slowly.
/// </summary>
internal struct SpeedLimit(double now)
{
    private const float MostLagSeconds = 1.25f, Slack = 0.5f;

    // The extra allowance: the most steps, the most as a share of the speed, and the steps that refill each second
    private const float MostLent = 6, LentRate = 0.25f, BackPerSecond = 0.05f;

    // The steps that the player may still walk as of the last count, and how much of the extra allowance he has used
    private float way = Slack, lent;
    private double countedAt = now;

    /// <summary>How far a player can be from his last known place.</summary>
    /// <param name="ahead">A distance that other players already see him walk.</param>
    public readonly float Reach(float speed, double now, float ahead = 0) =>
        Math.Min(way + speed * (float)(now - countedAt), speed * MostLagSeconds + Slack + ahead);

    /// <summary>Moves a player towards the place that his client reports, as far as he can have come.</summary>
    public Vector3 Follow(Vector3 from, Vector3 to, float speed, double now, float ahead = 0)
    {
        float seconds = (float)(now - countedAt), distance = Vector3.Distance(from, to);
        way = Reach(speed, now, ahead);
        countedAt = now;
        lent = Math.Max(lent - BackPerSecond * seconds, 0);
        if (distance > way)
        {
            // A player who stands reports nothing, and must not save up steps for a jump.
            float more = Math.Min(Math.Min(speed * LentRate * Math.Min(seconds, MostLagSeconds), MostLent - lent), distance - way);
            lent += more;
            way += more;
        }
        if (distance > way)
        {
            to = Vector3.Lerp(from, to, way / distance);
            distance = way;
        }
        way -= distance;
        return to;
    }

    /// <summary>Begins again after a jump to another place.</summary>
    public void Restart(double now) => (way, countedAt) = (Slack, now);
}
