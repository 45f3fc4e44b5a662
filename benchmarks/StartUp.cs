using System.Diagnostics;
using BenchmarkDotNet.Attributes;

namespace Benchmarks;

/// <summary>
/// From the start of the process, unseen, to its first frame and to a title that takes input. Aims after a build: under 1 s
/// and under 3 s.
/// </summary>
public class StartUp
{
    private static readonly string project = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../../../desktop"));

    [GlobalSetup]
    public void Build()
    {
        using var build = Process.Start("dotnet", ["build", project, "-c", "Release", "--nologo", "-v", "quiet"]);
        build.WaitForExit();
        if (build.ExitCode != 0) throw new InvalidOperationException("The game can't be built.");
    }

    [Benchmark]
    public void FirstFrame() => StartUntil("first frame");

    [Benchmark]
    public void Title() => StartUntil("Ready");

    private static void StartUntil(string told)
    {
        using var process = Process.Start(new ProcessStartInfo("dotnet", [project + "/bin/Release/net10.0/Brackwater.dll", "--offscreen"]) { RedirectStandardError = true });
        while (process.StandardError.ReadLine() is { } line && !line.Contains(told)) { }
        process.Kill();
        process.WaitForExit();
    }
}
