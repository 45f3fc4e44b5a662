using System.Threading;
using System.Threading.Tasks;

namespace Harness;

/// <summary>
/// Plays evenings at random: <c>scripts/matches evening COUNT SEED</c>. Each runs in a process of its own, so that its seed repeats it. A
/// single one is told as it goes; of the others only the last steps before a fault.
/// </summary>
public static class EveningProgram
{
    private const int LastSteps = 25;
    private const string Wrong = "FAULT: ";

    public static async Task<int> Play(string[] args)
    {
        int count = args.Length > 1 ? int.Parse(args[1]) : 10, first = args.Length > 2 ? int.Parse(args[2]) : 1;
        if (count == 1)
        {
            string fault = Evening.Play(first, Console.WriteLine);
            Console.WriteLine(fault == null ? "No fault." : Wrong + fault);
            return fault == null ? 0 : 1;
        }
        int faults = 0;
        var options = new ParallelOptions { MaxDegreeOfParallelism = SideBySide.MostProcesses };
        await Parallel.ForEachAsync(Enumerable.Range(first, count), options, async (seed, _) =>
        {
            var lines = new List<string>();
            bool isFlawless = await SideBySide.Run(["evening", "1", $"{seed}"], lines.Add) == 0;
            if (!isFlawless) Interlocked.Increment(ref faults);
            int end = lines.FindLastIndex(static line => line.StartsWith(Wrong) || line.Contains(Evening.End));
            Console.WriteLine(isFlawless ? $"Evening {seed}: {lines[end]}" : $"\nEvening {seed}\n{string.Join('\n', lines.Skip(end - LastSteps))}");
        });
        Console.WriteLine($"{count} evenings, {faults} with a fault.");
        return faults == 0 ? 0 : 1;
    }
}
