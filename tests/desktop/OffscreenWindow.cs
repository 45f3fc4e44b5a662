using System.Collections.Concurrent;
using System.Runtime.ExceptionServices;
using System.Threading;

namespace DesktopTests;

/// <summary>
/// A window that nobody sees, for tests of pictures. It belongs to one thread, and the test runner
/// changes threads from test to test: so the tests come to the window.
/// </summary>
internal static class OffscreenWindow
{
    private static readonly BlockingCollection<Action> work = [];
    private static readonly Thread thread = new(Work) { IsBackground = true, Name = "window" };

    static OffscreenWindow() => thread.Start();

    /// <summary>Runs a test on a fresh runtime with a screen of 200 x 100 pixels.</summary>
    public static void Run(Action test)
    {
        using var done = new ManualResetEventSlim();
        ExceptionDispatchInfo? problem = null;
        work.Add(() =>
        {
            try
            {
                Runtime.Reset();
                if (!Window.Open("test", 200, 100, offscreen: true)) throw new InvalidOperationException("no window");
                Screen.Resize(200, 100);
                test();
            }
            catch (Exception exception)
            {
                problem = ExceptionDispatchInfo.Capture(exception);
            }
            finally
            {
                Runtime.Reset();
                done.Set();
            }
        });
        done.Wait();
        problem?.Throw();
    }

    private static void Work()
    {
        foreach (var action in work.GetConsumingEnumerable()) action();
    }
}
