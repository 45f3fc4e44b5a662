using System.Diagnostics;
using System.Threading;

namespace Harness;

/// <summary>Real time for a <see cref="GameWorld"/> whose servers or friends are other programs: 30 frames a second.</summary>
public sealed class FramePace
{
    private readonly Stopwatch clock = new();
    private double nextFrame;

    /// <summary>Sleeps until it is time for the next frame. After a slow one there is no sleep until the game has caught up with the others.</summary>
    public void Await()
    {
        clock.Start(); // with the first frame
        nextFrame += 1.0 / Runtime.FramesPerSecond;
        Thread.Sleep(TimeSpan.FromSeconds(Math.Max(nextFrame - clock.Elapsed.TotalSeconds, 0)));
    }
}
