using System;
using System.Diagnostics;
using System.IO;
using BenchmarkDotNet.Attributes;

namespace Benchmarks;

/// <summary>From the start of the process to its first frame, unseen. Aim: under 1 s after a build.</summary>
public class StartUp
{
    private static readonly string program = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../../../desktop/bin/Release/net10.0/Brackwater.dll"));

    [GlobalSetup]
    public void Check()
    {
        if (!File.Exists(program)) throw new FileNotFoundException("Build desktop in the Release configuration first.", program);
    }

    [Benchmark]
    public void FirstFrame()
    {
        using var process = Process.Start(new ProcessStartInfo("dotnet", [program, "--offscreen"]) { RedirectStandardError = true });
        while (process.StandardError.ReadLine() is { } line && !line.Contains("first frame")) { }
        process.Kill();
        process.WaitForExit();
    }
}
