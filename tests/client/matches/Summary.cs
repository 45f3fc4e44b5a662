/*
 * Prints averages over many matches, first island by island and then for the use of things over
 * all islands. Print groups the matches by stage and hands each group to PrintIsland, which
 * divides its sums by the matches of that island alone. An empty list gives no groups, so only the
 * total of 0 and the table heading appear.
 */
namespace ClientTests.Matches;

/// <summary>What many matches say about the balance: how they end, where people fall, and which things are of use.</summary>
public static class Summary
{
    private const int CellSize = 8, MostCells = 8;

    public static void Print(IReadOnlyList<PlayedMatch> played)
    {
        foreach (var island in played.GroupBy(static match => match.Stage).OrderBy(static island => island.Key)) PrintIsland(island.Key, [.. island]);
        Console.WriteLine($"{played.Count(static match => match.End == QuestProgress.Escape)} of {played.Count} crews escaped; {played.Count(static match => match.IsFlawless)} matches without a fault.");

        // A float, so that the divisions below keep their fractions. Matches in which a thing was
        // not used count as well: 3 taken in 2 matches are 1.5.
        float count = played.Count;
        Console.WriteLine($"{"in a match",-16} {"taken",6} {"used up",8} {"held, s",8} {"blows",6}");
        foreach (var group in played.SelectMany(static match => match.Usages).GroupBy(static usage => usage.Key, static usage => usage.Value).OrderBy(static group => group.Key))
            Console.WriteLine($"{group.Key,-16} {group.Sum(static usage => usage.Taken) / count,6:0.0} {group.Sum(static usage => usage.Eaten) / count,8:0.0} {group.Sum(static usage => usage.Held) / count,8:0} {group.Sum(static usage => usage.Hits) / count,6:0.0}");
    }

    private static void PrintIsland(int island, PlayedMatch[] played)
    {
        float count = played.Length;
        var escapes = played.Where(static match => match.End == QuestProgress.Escape).ToArray();
        Console.WriteLine($"Island {island}: {escapes.Length} of {count} crews escaped.");
        // Average throws on an empty sequence, hence the check here and the one for the lost
        // matches.
        if (escapes.Length > 0) Console.WriteLine($"  They were away after {Time(escapes.Average(static match => match.Length))}, {escapes.Average(static match => match.Players.Count(static player => player.HasEscaped)):0.0} of them.");
        var lost = played.Except(escapes).ToArray();
        if (lost.Length > 0) Console.WriteLine($"  The others had {lost.Average(static match => match.Raft):0}% of the raft.");

        var falls = played.SelectMany(static match => match.Falls).ToArray();
        var drifters = falls.Where(static fall => !fall.IsPsychopath).ToArray();
        // The last figure is a share of matches and not of falls: 3 deaths of the psychopath in 10
        // matches give 30 percent.
        Console.WriteLine($"  In a match {drifters.Count(static fall => !fall.IsDeath) / count:0.0} drifters go down and {drifters.Count(static fall => fall.IsDeath) / count:0.0} die; "
            + $"the psychopath goes down {falls.Count(static fall => fall is { IsPsychopath: true, IsDeath: false }) / count:0.0} times and dies in {falls.Count(static fall => fall is { IsPsychopath: true, IsDeath: true }) / count:P0}.");
        // Whole division puts second 125 into minute 2. The row covers seconds 0 to 299.
        Console.WriteLine("  Drifters fall, by minute: " + string.Join(", ", Enumerable.Range(0, 5).Select(minute => $"{drifters.Count(fall => fall.Second / 60 == minute) / count:0.0}")));
        // Shares here are of the drifters' falls, not of matches. Without falls there are no
        // cells, so nothing is divided by zero.
        Console.WriteLine("  Most of them around: " + string.Join(", ", drifters.CountBy(static fall => (X: Cell(fall.X), Z: Cell(fall.Z))).OrderByDescending(static cell => cell.Value)
            .Take(MostCells).Select(cell => $"{cell.Key.X},{cell.Key.Z} {cell.Value / (float)drifters.Length:P0}")));
    }

    /// <summary>
    /// The cast comes before the division, which drops fractions: 125.7 seconds become 2:05.
    /// </summary>
    private static string Time(double seconds) => $"{(int)seconds / 60}:{(int)seconds % 60:00}";
    /// <summary>
    /// Gives the middle of the nearest cell: 11 / 8 = 1.375 rounds to 1 and gives 8, while 13 / 8 =
    /// 1.625 rounds to 2 and gives 16.
    /// </summary>
    private static int Cell(float place) => (int)float.Round(place / CellSize) * CellSize;
}
