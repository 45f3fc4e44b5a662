using System.Diagnostics;

namespace Harness;

/// <summary>
/// Limits how long a test waits for something: long enough that a busy machine slows tests down without failing them.
/// </summary>
public sealed class WaitLimit(string what)
{
    private static readonly TimeSpan limit = TimeSpan.FromMinutes(10);

    private readonly Stopwatch watch = Stopwatch.StartNew();

    /// <summary>To be called in each turn of the wait.</summary>
    public void Check(string state = "")
    {
        if (watch.Elapsed > limit) throw new TimeoutException($"Waited {limit.TotalMinutes} minutes in vain for {what}. {state}");
    }
}
