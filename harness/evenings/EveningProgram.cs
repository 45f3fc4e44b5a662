using System.Diagnostics;
using System.Threading;
using System.Threading.Tasks;

namespace Harness;

/// <summary>
/// Plays evenings at random: <c>scripts/matches evening COUNT SEED</c>. Each runs in a process of its own, so that its seed repeats it. A
/// single one is told as it goes; of the others only the last steps before a fault.
/// </summary>
public static class EveningProgram
{
    private const int MostWorkers = 3, LastSteps = 25;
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
        await Parallel.ForEachAsync(Enumerable.Range(first, count), new ParallelOptions { MaxDegreeOfParallelism = MostWorkers }, async (seed, _) =>
        {
            var start = new ProcessStartInfo(Environment.ProcessPath, [typeof(EveningProgram).Assembly.Location, "evening", "1", $"{seed}"]) { RedirectStandardOutput = true, RedirectStandardError = true };
            using var process = Process.Start(start);
            process.ErrorDataReceived += static (_, _) => { };
            process.BeginErrorReadLine();
            string[] lines = (await process.StandardOutput.ReadToEndAsync(CancellationToken.None)).Split('\n');
            await process.WaitForExitAsync(CancellationToken.None);
            int end = Array.FindLastIndex(lines, static line => line.StartsWith(Wrong) || line.Contains(Evening.End));
            if (process.ExitCode != 0) Interlocked.Increment(ref faults);
            Console.WriteLine(process.ExitCode == 0 ? $"Evening {seed}: {lines[end]}" : $"\nEvening {seed}\n{string.Join('\n', lines[Math.Max(end - LastSteps, 0)..])}");
        });
        Console.WriteLine($"{count} evenings, {faults} with a fault.");
        return faults == 0 ? 0 : 1;
    }
}
