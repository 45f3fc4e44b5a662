/*
 * Turns a list of played matches into a printed report. Print goes from the islands to the two
 * roles of the person, then to all matches together, and ends with a table of items. The helpers
 * each filter the same list and write straight to the console, except for Escapes, Time and Cell,
 * which give back a piece of text or a number. Most figures are averages per match, so a match in
 * which something did not happen still counts as a zero. Matches without a result stay in the
 * totals, but are left out of the parts about psychopaths and scores.
 */
namespace Harness;

/// <summary>Sums up many matches to judge the balance: how they end, where people fall, and which things are used.</summary>
public static class Summary
{
    /// <summary>
    /// In units of the world: the side of a square on the map, and how many squares are listed at
    /// most.
    /// </summary>
    private const int CellSize = 8, MostCells = 8;

    public static void Print(IReadOnlyList<PlayedMatch> played)
    {
        foreach (var island in played.GroupBy(static match => match.Stage).OrderBy(static island => island.Key)) PrintIsland(island.Key, [.. island]);
        // False sorts before true, so the matches as a drifter come first.
        foreach (var half in played.GroupBy(static match => match.IsPsychopath).OrderBy(static half => half.Key))
            Console.WriteLine($"With a person as {(half.Key ? "the psychopath" : "a drifter")}, {Escapes([.. half])}.");
        Console.WriteLine($"In all, {Escapes(played)}; {played.Count(static match => match.IsFlawless)} matches without a fault.");
        PrintPsychopaths(played);
        PrintScores(played);

        // A float, so that the divisions below keep their fractions.
        float count = played.Count;
        // Joins the habits of all matches by name. The sum is divided by all matches, not by those
        // that have the habit: 30 s in one match of four gives 7.5 s.
        var habits = played.SelectMany(static match => match.Habits).GroupBy(static habit => habit.Key, static habit => habit.Value);
        Console.WriteLine("In a match bots spend: "
            + string.Join(", ", habits.OrderBy(static habit => habit.Key).Select(habit => $"{habit.Sum() / count:0.0} s {habit.Key}")));
        Console.WriteLine($"{"crew/person/psychopath",-22} {"taken",15} {"used up",12} {"held, s",12} {"blows",12}");
        // The keys are a name and one of PlayedMatch.Owners, such as "Knife/crew". Cutting at the
        // slash brings the owners of one item together, so a name must not contain a slash itself.
        foreach (var item in played.SelectMany(static match => match.Usages).GroupBy(static usage => usage.Key.Split('/')[0]).OrderBy(static item => item.Key))
        {
            Console.WriteLine($"{item.Key,-22} {Shares(static usage => usage.Taken),15} {Shares(static usage => usage.Eaten),12} "
                + $"{Shares(static usage => usage.Held, "0"),12} {Shares(static usage => usage.Hits),12}");

            // Gives three averages per match in the order of Owners, which the heading of the
            // table repeats. An owner without an entry gets a zero: 10 taken by the crew in four
            // matches, and none by the others, give 2.5/0.0/0.0.
            string Shares(Func<PlayedMatch.Usage, int> number, string format = "0.0") => string.Join('/', PlayedMatch.Owners.Select(owner =>
                (item.Where(usage => usage.Key == item.Key + owner).Sum(usage => number(usage.Value)) / count).ToString(format)));
        }
    }

    /// <summary>A psychopath who has fallen twice mostly lies until the end, and can only watch.</summary>
    private static void PrintPsychopaths(IReadOnlyList<PlayedMatch> played)
    {
        // Watches is the time from the last stand to the end, and zero for a psychopath who was
        // still on his feet.
        var ended = played.Where(static match => match.End is not null).Select(static match => (match.End, Watches: match.Length - LastStand(match))).ToArray();
        // Average throws on an empty sequence, and the shares would be divided by zero.
        if (ended.Length == 0) return;
        // Any result other than an escape is a win for the psychopath.
        var wins = ended.Where(static match => match.End != QuestProgress.Escape).ToArray();
        Console.WriteLine($"Psychopaths are on their feet at the end of {ended.Count(static match => match.Watches == 0) / (float)ended.Length:P0} of the matches, "
            + $"and of {wins.Count(static match => match.Watches == 0)} of {wins.Length} that they win. "
            + $"{ended.Count(static match => match.Watches > 60) / (float)ended.Length:P0} lie there for more than the last minute. "
            + $"On average they lie there for {ended.Average(static match => match.Watches):0} s.");

        // The first fall is skipped, as he is taken to get up from it. Falls at 100, 200 and 250
        // in a match of 300 s give 250, so he watches for 50 s; a fall at 100 alone gives 300, so
        // he watches for none.
        static int LastStand(PlayedMatch match) =>
            match.Falls.Where(static fall => fall is { IsPsychopath: true, IsDeath: false }).Skip(1).LastOrDefault()?.Second ?? match.Length;
    }

    /// <summary>The winning side should have the best score, and a good loser half as much.</summary>
    private static void PrintScores(IReadOnlyList<PlayedMatch> played)
    {
        var ended = played.Where(static match => match.End is not null).ToArray();
        if (ended.Length == 0) return;
        // Right when the best player is the psychopath and nobody escaped, or a drifter and the
        // crew escaped. A match with a result needs at least one player here.
        int right = ended.Count(static match => match.Players.MaxBy(static player => player.Score).IsPsychopath != (match.End == QuestProgress.Escape));
        Console.WriteLine($"The best score is on the winning side in {right / (float)ended.Length:P0}. Average scores, and the range without the outer tenths:");
        // The groups are sorted by outcome first, then by name: bot, person, psychopath.
        foreach (var group in ended.SelectMany(static match => match.Players.Select(player => (match.End, Who: WhoIs(player), player)))
            .GroupBy(static part => (part.End, part.Who), static part => part.player).OrderBy(static group => group.Key))
        {
            // Has to be sorted for the range. Of 20 scores it takes those at index 2 and 18; with
            // fewer than ten it runs from the lowest to the highest.
            int[] scores = [.. group.Select(static player => player.Score).Order()];
            Console.WriteLine($"  {group.Key.End,-8} {group.Key.Who,-10} {scores.Average(),5:0}, {scores[scores.Length / 10]} to {scores[scores.Length * 9 / 10]}; "
                + $"{group.Average(static player => player.Repaired):0} points for the raft");
        }

        // A person who plays the psychopath counts as one, since that is asked first. "You" has to
        // match the name that PlayedMatch.NameOf gives to the client's own player.
        static string WhoIs(PlayedMatch.Part player) => player.IsPsychopath ? "psychopath" : player.Name == "You" ? "person" : "bot";
    }

    private static string Escapes(IReadOnlyCollection<PlayedMatch> played)
    {
        // A match without a result counts among the crews, but not as an escape.
        int escapes = played.Count(static match => match.End == QuestProgress.Escape);
        return $"{escapes} of {played.Count} crews escaped ({escapes / (float)played.Count:P0})";
    }

    private static void PrintIsland(int island, PlayedMatch[] played)
    {
        float count = played.Length;
        var escapes = played.Where(static match => match.End == QuestProgress.Escape).ToArray();
        Console.WriteLine($"Island {island}: {Escapes(played)}.");
        // Average would throw if nobody had escaped; the lost matches below are guarded in the
        // same way.
        if (escapes.Length > 0)
            Console.WriteLine($"  They were away after {Time(escapes.Average(static match => match.Length))}, "
                + $"{escapes.Average(static match => match.Players.Count(static player => player.HasEscaped)):0.0} of them.");
        // PlayedMatch has no equality of its own, so Except compares by reference. Matches without
        // a result land here too.
        var lost = played.Except(escapes).ToArray();
        if (lost.Length > 0) Console.WriteLine($"  The others had {lost.Average(static match => match.Raft):0}% of the raft.");

        Console.WriteLine($"  A raft has {played.Average(static match => match.Wood):0} pieces of wood, "
            + $"{played.Average(static match => match.Stone):0} stones and {played.Average(static match => match.Machine):0} machine parts.");

        // Going down and dying are separate entries, so a drifter who goes down and then dies is
        // in both numbers.
        var falls = played.SelectMany(static match => match.Falls).ToArray();
        var drifters = falls.Where(static fall => !fall.IsPsychopath).ToArray();
        Console.WriteLine($"  In a match {drifters.Count(static fall => !fall.IsDeath) / count:0.0} drifters go down "
            + $"and {drifters.Count(static fall => fall.IsDeath) / count:0.0} die; "
            + $"the psychopath goes down {falls.Count(static fall => fall is { IsPsychopath: true, IsDeath: false }) / count:0.0} times "
            + $"and dies in {falls.Count(static fall => fall is { IsPsychopath: true, IsDeath: true }) / count:P0}.");
        // Whole minutes: a fall at second 125 belongs to the third column. Going down and dying
        // both count, and what happens from second 300 on is in no column.
        var minutes = Enumerable.Range(0, 5).Select(minute => $"{drifters.Count(fall => fall.Second / 60 == minute) / count:0.0}");
        Console.WriteLine("  Drifters fall, by minute: " + string.Join(", ", minutes));
        Console.WriteLine($"  They go down by {Causes(isDeath: false)}. They die by {Causes(isDeath: true)}.");
        var places = drifters.CountBy(static fall => (X: Cell(fall.X), Z: Cell(fall.Z))).OrderByDescending(static cell => cell.Value).Take(MostCells);
        // Without falls there are no places, so the division by their number is not reached.
        Console.WriteLine("  Most of them around: "
            + string.Join(", ", places.Select(cell => $"{cell.Key.X},{cell.Key.Z} {cell.Value / (float)drifters.Length:P0}")));

        string Causes(bool isDeath) => string.Join(", ", drifters.Where(fall => fall.IsDeath == isDeath).CountBy(static fall => fall.Cause)
            .OrderByDescending(static cause => cause.Value).Select(cause => $"{cause.Key} {cause.Value / count:0.00}"));
    }

    /// <summary>
    /// Cuts off the fraction first: 125.7 becomes 2:05.
    /// </summary>
    private static string Time(double seconds) => $"{(int)seconds / 60}:{(int)seconds % 60:00}";
    /// <summary>
    /// Gives the middle of the square, not its edge: 11 / 8 rounds to 1 and gives 8, and 13 / 8
    /// rounds to 2 and gives 16.
    /// </summary>
    private static int Cell(float place) => (int)float.Round(place / CellSize) * CellSize;
}
