using System.Threading.Tasks;

namespace Harness;

/// <summary>
/// Cuts a player's connection at every second of a match on each island, and tells what he sees differently when he is back:
/// <c>scripts/matches returns</c>. The match is played again and again, with the cuts a second later each time; in every other
/// one he is the psychopath. When a match ends early, another one takes its last seconds.
/// </summary>
public static class ReturnProgram
{
    private const string Worker = "--pass";

    // Begins the lines that are meant for the program that has started this one
    private const string Mark = "= ";
    private const int MostSeeds = 6;

    // The last second at which a player is cut off, so that he is back before the end
    private const int LastCut = 290;

    // From one cut to the next, in seconds: the way back takes most of it.
    private const int Interval = 15, LookTime = 2;

    /// <param name="args">After the word for it: islands, by default all.</param>
    public static async Task<int> Play(string[] args)
    {
        if (args is [_, Worker, var island, var first, var seed])
        {
            PlayOne(int.Parse(island), int.Parse(first), int.Parse(seed));
            return 0;
        }
        string[] islands = args.Length > 1 ? args[1..] : ["1", "2"];
        var passes = new Queue<(string Island, int First, int Seed)>(islands.SelectMany(static island => Enumerable.Range(1, Interval).Select(first => (island, first, 1))));
        var (seconds, differences) = (new SortedSet<(string, int)>(), 0);
        await Task.WhenAll(Enumerable.Range(0, SideBySide.MostProcesses).Select(async _ =>
        {
            while (TryTake(out var pass))
                if (await SideBySide.Run(["returns", Worker, pass.Island, $"{pass.First}", $"{pass.Seed}"], line => Hear(pass, line)) != 0)
                    Hear(pass, $"{Mark}from {pass.First}: the match broke off.");
        }));
        foreach (var cuts in seconds.GroupBy(static cut => cut.Item1, static cut => cut.Item2))
            Console.WriteLine($"Island {cuts.Key}: cut at {cuts.Count()} seconds, from {cuts.Min()} to {cuts.Max()}.");
        Console.WriteLine($"{differences} differences.");
        return differences == 0 ? 0 : 1;

        void Hear((string Island, int First, int Seed) pass, string line)
        {
            if (!line.StartsWith(Mark)) return;
            line = line[Mark.Length..];
            lock (passes)
            {
                if (line.StartsWith("cut ")) seconds.Add((pass.Island, int.Parse(line[4..])));
                else if (line.StartsWith("over before "))
                {
                    int next = int.Parse(line[12..]);
                    if (next <= LastCut && pass.Seed < MostSeeds) passes.Enqueue((pass.Island, next, pass.Seed + 1));
                }
                else
                {
                    differences++;
                    Console.WriteLine($"island {pass.Island}, {line}");
                }
            }
        }

        bool TryTake(out (string Island, int First, int Seed) pass)
        {
            lock (passes) return passes.TryDequeue(out pass);
        }
    }

    private static void PlayOne(int island, int first, int seed)
    {
        int cut = 0;
        Log.Written += (level, text) =>
        {
            if (level == LogLevel.Error) Console.WriteLine($"{Mark}{cut}: error: {text.Split('\n')[0]}");
        };
        using var trial = new ReturnTrial(seed, island, isPsychopath: first % 2 == 0);
        for (int next = first; ; next += Interval)
        {
            // Compares once more: something that was going on at his return may have ended.
            if (trial.PlayUntil(next - LookTime)) Tell(trial.Compare(), "later");
            if (!trial.PlayUntil(next))
            {
                Console.WriteLine($"{Mark}over before {next}");
                return;
            }
            cut = trial.Second;
            Console.WriteLine($"{Mark}cut {cut}");
            Tell(trial.CutAndCompare(), "back");
        }

        void Tell(List<string> differences, string when)
        {
            foreach (string text in differences) Console.WriteLine($"{Mark}{cut}, {when}: {text}");
        }
    }
}
