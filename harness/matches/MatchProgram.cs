/*
 * Entry point of the harness: the first argument chooses worker, pictures, screens, returns,
 * evening, friends or play, and otherwise is the number of matches. For several matches Main deals
 * the seeds out to processes of this same program, started with the worker's mark. They print each
 * match as a line of JSON, which Run reads back into one shared list for the table and the
 * summary.
 */
using System.Text.Json;
using System.Threading.Tasks;

namespace Harness;

/// <summary>
/// Plays whole matches with different seeds and prints a table of them and a summary: <c>scripts/matches 100</c>.
/// Several processes play side by side. A single match is told as it goes.
/// </summary>
public static class MatchProgram
{
    private const string Worker = "--worker", Psychopath = "psychopath", Anybody = "any";
    private const int UsualLevel = 6;

    public static async Task<int> Main(string[] args)
    {
        // Stage, level and seat come before the seeds, in the order in which Main and Run put them
        // together.
        if (args is [Worker, var island, var workersLevel, var workersSeat, ..])
        {
            foreach (string seed in args.Skip(4))
                Console.WriteLine(JsonSerializer.Serialize(MatchRunner.Play(int.Parse(seed), int.Parse(island), int.Parse(workersLevel), IsPsychopath(workersSeat))));
            return 0;
        }
        if (args is ["pictures", var folder])
        {
            PictureWalk.Take(folder);
            return 0;
        }
        if (args is ["screens", var pictures, ..])
        {
            ScreenWalk.Take(pictures, args.Length > 2 ? args[2] : "1334x750", args.Length > 3 ? args[3] : "");
            return 0;
        }
        if (args is ["returns", ..]) return await ReturnProgram.Play(args);
        if (args is ["evening", ..]) return await EveningProgram.Play(args);
        if (args is ["friends", ..]) return FriendsProgram.Play(args);
        // Seed, stage and level have the same places after "play" as after a number of matches.
        int first = Number(1, 1), stage = Number(2, 0), level = Number(3, UsualLevel);
        string seat = args.Length > 4 ? args[4] : Anybody;
        if (args is ["play", ..])
        {
            // Without a sixth argument the window opens at second 0, so the match is played in it
            // from the start.
            var match = MatchRunner.Play(first, stage, level, IsPsychopath(seat), Console.WriteLine, windowAt: Number(5, 0));
            match.Errors.ForEach(Console.WriteLine);
            return match.Errors.Count == 0 ? 0 : 1;
        }
        // Read only here, because in the other modes the first argument is a word that int.Parse
        // would reject.
        int count = Number(0, 10);
        var played = new List<PlayedMatch>();
        // Played in this process and before the heading, so that the story doesn't break into the
        // table.
        if (count == 1) played.Add(MatchRunner.Play(first, stage, level, IsPsychopath(seat), Console.WriteLine));
        Console.WriteLine(PlayedMatch.Heading);
        // Several matches are dealt out in turn: with four processes and first seed 1, worker 0
        // gets 1, 5, 9 and so on. With fewer matches than processes, only as many workers start as
        // there are matches.
        if (count == 1) Console.WriteLine(played[0]);
        else
            await Task.WhenAll(Enumerable.Range(0, int.Min(SideBySide.MostProcesses, count)).Select(worker =>
                Run(Enumerable.Range(first, count).Where(seed => (seed - first) % SideBySide.MostProcesses == worker), [$"{stage}", $"{level}", seat], played)));
        if (played.Count > 0) Summary.Print(played);
        // The count is compared too, so a worker that ends without delivering all its matches
        // makes the run fail.
        return played.Count == count && played.TrueForAll(static match => match.IsFlawless) ? 0 : 1;

        int Number(int index, int usual) => args.Length > index ? int.Parse(args[index]) : usual;

        // Null lets the seeds take turns; any word other than the two constants means a drifter.
        static bool? IsPsychopath(string seat) => seat == Anybody ? null : seat == Psychopath;
    }

    private static Task Run(IEnumerable<int> seeds, string[] settings, List<PlayedMatch> played) =>
        SideBySide.Run([Worker, .. settings, .. seeds.Select(static seed => $"{seed}")], line =>
        {
            // Whatever else a worker prints is dropped.
            if (!line.StartsWith('{')) return;
            var match = JsonSerializer.Deserialize<PlayedMatch>(line);
            // The workers run side by side and share the list, so adding and printing must not
            // overlap. Rows appear as matches finish, not by seed.
            lock (played)
            {
                played.Add(match);
                Console.WriteLine(match);
            }
        });
}
