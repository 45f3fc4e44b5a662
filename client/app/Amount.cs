namespace Game;

/// <summary>How players read amounts: 9,000 coins, or x9,000 beside their icon.</summary>
public static class Amount
{
    public static string Text(long number) => number.ToString("#,0");

    /// <summary>By how much the raft has changed: +40, -1,200, or -0 for a psychopath who pretends to help.</summary>
    public static string Repair(long points) => (points > 0 ? "+" : points == 0 ? "-" : "") + Text(points);

    public static string Times(long number) => "x" + Text(number);
}
