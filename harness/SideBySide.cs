using System.Diagnostics;
using System.Threading.Tasks;

namespace Harness;

/// <summary>Starts this program again, so that several games play side by side: a process has only one.</summary>
public static class SideBySide
{
    public const int MostProcesses = 3;

    /// <summary>Returns the exit code. What the process writes to standard error is lost.</summary>
    /// <param name="hear">Gets each line that the process prints.</param>
    public static async Task<int> Run(string[] args, Action<string> hear)
    {
        var start = new ProcessStartInfo(Environment.ProcessPath, [typeof(SideBySide).Assembly.Location, .. args]) { RedirectStandardOutput = true, RedirectStandardError = true };
        using var process = Process.Start(start);
        process.ErrorDataReceived += static (_, _) => { };
        process.BeginErrorReadLine();
        while (await process.StandardOutput.ReadLineAsync() is { } line) hear(line);
        await process.WaitForExitAsync();
        return process.ExitCode;
    }
}
