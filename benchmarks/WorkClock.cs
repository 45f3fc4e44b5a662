using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Benchmarks;

/// <summary>
/// Counts the time in which the calling thread works, so that other programs on the machine hardly change a measurement.
/// </summary>
internal static class WorkClock
{
    private const int ThisThread = 3;

    private record struct Moment(long Seconds, long Nanoseconds);

    /// <summary>The time in milliseconds. On systems other than Linux it also counts while the thread waits.</summary>
    public static double Now
    {
        get
        {
            if (!OperatingSystem.IsLinux()) return Stopwatch.GetTimestamp() * 1000.0 / Stopwatch.Frequency;
            clock_gettime(ThisThread, out var now);
            return now.Seconds * 1000 + now.Nanoseconds / 1e6;
        }
    }

    [DllImport("libc")]
    private static extern int clock_gettime(int clock, out Moment now);
}
