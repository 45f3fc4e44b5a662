using System.Diagnostics;

namespace Harness;

/// <summary>
/// Limits how long a test waits for something: long enough that a busy machine slows tests down without failing them. Where the game has gone
/// on for longer than any match, the machine is not to blame, and the wait ends sooner.
/// </summary>
public sealed class WaitLimit(string what)
{
    private const float LongerThanAnyMatch = 600;

    // Once a wait was in vain, the next ones are short: a fault in the log-in would hold up the tests for hours.
    private static readonly TimeSpan limitAfterFailure = TimeSpan.FromSeconds(15);
    private static TimeSpan limit = TimeSpan.FromMinutes(10), limitOfGame = TimeSpan.FromMinutes(2);

    private readonly Stopwatch watch = Stopwatch.StartNew();
    private readonly float began = Time.UnscaledNow;

    /// <summary>To be called in each turn of the wait.</summary>
    public void Check(string state = "")
    {
        if (watch.Elapsed <= (Time.UnscaledNow - began > LongerThanAnyMatch ? limitOfGame : limit)) return;
        limit = limitOfGame = limitAfterFailure;
        throw new TimeoutException($"Waited {watch.Elapsed.TotalSeconds:0} seconds in vain for {what}. {state}");
    }
}
