/*
 * Packs the content into a temporary folder, launches the game from there and measures frames once
 * its first page is stable. The shipped folder has to be set before the launch.
 */
using System.IO;
using BenchmarkDotNet.Attributes;
using Game.Content;

namespace Benchmarks;

/// <summary>A headless frame of the title. Aim: under 2 ms, and no garbage.</summary>
public class TitleFrame
{
    private readonly string folder = Directory.CreateTempSubdirectory("brackwater-").FullName;

    [GlobalSetup]
    public void Open()
    {
        Runtime.Reset();
        Packer.Run(AllContent.Parts(), folder, AllContent.IsShipped);
        Files.ShippedFolder = Path.Combine(folder, "shipped");
        ProjectConfing.Launch();
        while (!PageSystemManager.isStable) Runtime.Frame();
        // Keeps whatever still settles after the page is stable out of the measurement.
        for (int i = 0; i < 300; i++) Runtime.Frame();
    }

    [GlobalCleanup]
    public void Close()
    {
        Runtime.Reset();
        Directory.Delete(folder, recursive: true);
    }

    [Benchmark]
    public void Frame() => Runtime.Frame();
}
