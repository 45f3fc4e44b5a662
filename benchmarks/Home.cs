using BenchmarkDotNet.Attributes;

namespace Benchmarks;

/// <summary>A headless frame of the home screen at rest, with five living characters. Aim: under 0.2 ms, and no garbage.</summary>
public class HomeFrame
{
    private HomeGame game;

    [GlobalSetup]
    public void Open()
    {
        game = new HomeGame();
        game.Rest();
    }

    [GlobalCleanup]
    public void Close() => game.Dispose();

    [Benchmark]
    public void Frame() => Runtime.Frame();
}

/// <summary>From the start button to a home screen that takes input, with all content on the device. Aim: under 1.5 s.</summary>
public class LogIn
{
    private HomeGame game;

    [GlobalSetup]
    public void Open() => game = new HomeGame();

    [GlobalCleanup]
    public void Close() => game.Dispose();

    [IterationSetup]
    public void ReachTitle() => game.ReachTitle();

    [Benchmark]
    public void ToHome() => game.GoHome();
}
