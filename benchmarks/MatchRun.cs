using System.Diagnostics;
using System.Threading;

namespace Benchmarks;

/// <summary>
/// A minute of a whole match with four bots, animals and the HUD, at 30 frames a second beside its servers, as players have it:
/// <c>dotnet run -c Release --project benchmarks -- match [drawn]</c>. Aims: the match opens in under 5 s, of which the room shows
/// its crew for 2; a frame takes under 3 ms on average and leaves no garbage; drawn by the processor alone it keeps its 30 frames a
/// second. Of that the bots take 0.3 ms, and under 2 ms in 999 of 1000 frames.
/// </summary>
internal static class MatchRun
{
    public const int Seconds = 60;

    public static void Measure(bool isDrawn)
    {
        if (isDrawn) Window.Open("Match", 1334, 750, offscreen: true);
        using var game = new HomeGame();
        game.Rest();
        GameWorld.OpenRoom();
        var way = Stopwatch.StartNew();
        GameWorld.Sail();
        Console.WriteLine($"From the start button to the opening scene: {way.Elapsed.TotalSeconds:0.00} s");
        game.WaitFor(static () => InGameManager.instance.isGameStart);
        game.Wait(20); // all that happens often has been compiled
        UserManager.instance.userInfo.level = 5; // the battles of new players are scripted
        var bots = new BotTimes();

        var times = new double[Seconds * Runtime.FramesPerSecond];
        long garbage = 0, most = 0;
        int collections = GC.CollectionCount(0);
        var clock = Stopwatch.StartNew();
        for (int i = 0; i < times.Length; i++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            double start = WorkClock.Now;
            Runtime.Frame();
            bots.Frame();
            if (isDrawn) Window.Show();
            times[i] = WorkClock.Now - start;
            long made = GC.GetAllocatedBytesForCurrentThread() - before;
            garbage += made;
            most = long.Max(most, made);
            while (clock.Elapsed.TotalSeconds * Runtime.FramesPerSecond < i + 1) Thread.Sleep(1);
        }
        Array.Sort(times);
        Console.WriteLine($"A frame: {times.Average():0.00} ms; 99 of 100 under {times[times.Length * 99 / 100]:0.0} ms; the longest {times[^1]:0.0} ms");
        Console.WriteLine(bots);
        Console.WriteLine($"Garbage: {garbage / times.Length} bytes a frame, {most} at most; {GC.CollectionCount(0) - collections} collections in the minute");
        Console.WriteLine($"{times.Length / clock.Elapsed.TotalSeconds:0.0} frames a second");
    }
}
