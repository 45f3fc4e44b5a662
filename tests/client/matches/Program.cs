/*
 * Runs matches by seed and ends with exit code 0 only if all of them were played without a fault.
 * Without a mode word, Main plays a single match in its own process and deals several out to
 * copies of this program started by Run. Such a copy gets the worker flag, the stage and its
 * seeds, and writes one line of JSON per match, which Run reads back into the shared list.
 */
using System.Diagnostics;
using System.Text.Json;
using System.Threading.Tasks;

namespace ClientTests.Matches;

/// <summary>
/// Plays whole matches with different seeds and prints a table of them: <c>scripts/matches 100</c>. Several processes play
/// side by side. A single match is told as it goes.
/// </summary>
public static class Program
{
    private const string Worker = "--worker";
    private const int MostWorkers = 3;

    public static async Task<int> Main(string[] args)
    {
        if (args is [Worker, var island, ..])
        {
            foreach (string seed in args.Skip(2)) Console.WriteLine(JsonSerializer.Serialize(MatchPlayer.Play(int.Parse(seed), int.Parse(island))));
            return 0;
        }
        if (args is ["row", ..])
        {
            MatchesInARow.Play(args.Length > 1 ? int.Parse(args[1]) : 20);
            return 0;
        }
        int count = args.Length > 0 ? int.Parse(args[0]) : 10, first = args.Length > 1 ? int.Parse(args[1]) : 1, stage = args.Length > 2 ? int.Parse(args[2]) : 0;
        var played = new List<PlayedMatch>();
        if (count == 1) played.Add(MatchPlayer.Play(first, stage, Console.WriteLine));
        Console.WriteLine(PlayedMatch.Heading);
        // Seeds are dealt in turn: for 10 matches from seed 1 the workers get 1, 4, 7, 10, then 2,
        // 5, 8, then 3, 6, 9. Rows appear in the order in which matches finish.
        if (count == 1) Console.WriteLine(played[0]);
        else
            await Task.WhenAll(Enumerable.Range(0, int.Min(MostWorkers, count)).Select(worker =>
                Run(Enumerable.Range(first, count).Where(seed => (seed - first) % MostWorkers == worker), stage, played)));

        int escaped = played.Count(static match => match.End == QuestProgress.Escape);
        Console.WriteLine($"{escaped} of {count} crews escaped; {played.Count(static match => match.IsFlawless)} matches without a fault.");
        // The count is compared too, as a worker that dies early leaves matches out and the rest
        // may be flawless.
        return played.Count == count && played.TrueForAll(static match => match.IsFlawless) ? 0 : 1;
    }

    private static async Task Run(IEnumerable<int> seeds, int stage, List<PlayedMatch> played)
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!, [typeof(Program).Assembly.Location, Worker, stage.ToString(), .. seeds.Select(static seed => seed.ToString())])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };
        using var process = Process.Start(start)!;
        process.ErrorDataReceived += static (_, _) => { }; // the matches tell of errors themselves
        // The error stream has to be drained, or a full pipe would block the worker.
        process.BeginErrorReadLine();
        while (await process.StandardOutput.ReadLineAsync() is { } line)
        {
            if (!line.StartsWith('{')) continue;
            var match = JsonSerializer.Deserialize<PlayedMatch>(line)!;
            // Several Run calls continue on different threads, and List is not made for that.
            lock (played)
            {
                played.Add(match);
                Console.WriteLine(match);
            }
        }
        await process.WaitForExitAsync();
    }
}
