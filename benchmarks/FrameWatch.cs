/*
 * Finds slow frames and explains them from a trace of its own process. The constructor starts the
 * trace and a task that copies it to a temporary file; Frame then brackets each frame with Begin
 * and End events and notes the long ones. Dispose ends the trace, and ReadTrees turns the samples
 * between those events into one call tree for each long frame. The frame number links a noted line
 * with its tree, so the report can be printed only at the end.
 */
using System.Diagnostics;
using System.Diagnostics.Tracing;
using System.IO;
using System.Runtime;
using System.Text;
using System.Threading.Tasks;
using Microsoft.Diagnostics.NETCore.Client;
using Microsoft.Diagnostics.Tracing.Etlx;
using Microsoft.Diagnostics.Tracing.Parsers;

namespace Benchmarks;

/// <summary>
/// Runs frames as the window's loop does and lists the long ones with their causes. A profiler samples the main thread a
/// thousand times a second. Only the thread's own working time counts, so other programs hardly change the result.
/// </summary>
internal sealed class FrameWatch : IDisposable
{
    /// <summary>
    /// LongFrame decides which frames are reported, LeastPart which calls are printed below them.
    /// </summary>
    private const int LongFrame = 50, LeastPart = 5; // milliseconds

    private readonly List<(int Frame, string Line)> found = [];
    private readonly string file = Path.GetTempFileName();
    private readonly EventPipeSession session;
    private readonly Task copying;
    private readonly bool isDrawn;
    private int frames;

    public FrameWatch(bool isDrawn)
    {
        this.isDrawn = isDrawn;
        // The rundown makes the runtime describe its methods when the session stops; without it,
        // code compiled before the session started would have no names in the stacks.
        session = new DiagnosticsClient(Environment.ProcessId).StartEventPipeSession(
        [
            new("Microsoft-DotNETCore-SampleProfiler", EventLevel.Informational),
            new("Microsoft-Windows-DotNETRuntime", EventLevel.Informational, (long)ClrTraceEventParser.Keywords.Default),
            new(FrameEvents.ProviderName, EventLevel.Informational),
        ], requestRundown: true, circularBufferMB: 1024);
        // The stream has to be drained while frames run, so this happens on another thread. CopyTo
        // returns once the session has stopped.
        copying = Task.Run(() =>
        {
            using var to = File.Create(file);
            session.EventStream.CopyTo(to);
        });
    }

    /// <summary>What the player does, for the report.</summary>
    public string Place { get; set; } = "from the title to home";

    public void Frame()
    {
        Background.FramesWait = false;
        FrameEvents.Log.Begin(++frames);
        // These are running totals, so the values from before the frame are subtracted after it.
        double start = WorkClock.Now, jit = JitInfo.GetCompilationTime(currentThread: true).TotalMilliseconds, gc = GC.GetTotalPauseDuration().TotalMilliseconds;
        long bytes = GC.GetAllocatedBytesForCurrentThread(), begin = Stopwatch.GetTimestamp();
        if (isDrawn) Window.TakeEvents();
        Runtime.Frame();
        if (isDrawn) Window.Show();
        double time = WorkClock.Now - start;
        FrameEvents.Log.End(frames);
        if (time >= LongFrame)
            found.Add((frames, $"{Place}: {time:0} ms ({Stopwatch.GetElapsedTime(begin).TotalMilliseconds:0} by the clock); "
                + $"compiling {JitInfo.GetCompilationTime(currentThread: true).TotalMilliseconds - jit:0}, "
                + $"collecting {GC.GetTotalPauseDuration().TotalMilliseconds - gc:0}, {(GC.GetAllocatedBytesForCurrentThread() - bytes) >> 10} KB made"));
    }

    /// <summary>Prints all long frames with what took their time.</summary>
    public void Dispose()
    {
        // The order matters: stopping ends the stream, waiting completes the file, and only then
        // can it be read.
        session.Stop();
        copying.Wait();
        session.Dispose();
        var trees = ReadTrees();
        foreach (var (frame, line) in found)
        {
            Console.WriteLine(line);
            if (trees.TryGetValue(frame, out var tree)) tree.Print(1);
        }
        Console.WriteLine($"{found.Count} of {frames} frames took {LongFrame} ms or more.");
        File.Delete(file);
    }

    private Dictionary<int, Calls> ReadTrees()
    {
        var trees = new Dictionary<int, Calls>();
        // The conversion writes a second file, which is deleted below.
        string converted = TraceLog.CreateFromEventPipeDataFile(file);
        using (var log = new TraceLog(converted))
        {
            var wanted = found.Select(static frame => frame.Frame).ToHashSet();
            int mainThread = -1;
            Calls tree = null;
            double last = 0;
            foreach (var e in log.Events)
            {
                if (e.ProviderName == FrameEvents.ProviderName && e.EventName is "Begin" or "End")
                {
                    // Frame writes these events on the thread it runs on, so they tell which
                    // thread's samples to take.
                    mainThread = e.ThreadID;
                    int frame = (int)e.PayloadValue(0);
                    // An End, or the Begin of a frame that wasn't long, clears the tree, so
                    // samples outside the long frames are dropped.
                    tree = e.EventName == "Begin" && wanted.Contains(frame) ? trees[frame] = new Calls() : null;
                    last = e.TimeStampRelativeMSec;
                }
                else if (tree is not null && e.ThreadID == mainThread && e.ProviderName == "Microsoft-DotNETCore-SampleProfiler")
                {
                    // A sample is charged with the time since the one before it, or since Begin.
                    // With Begin at 100.0 and samples at 100.8 and 101.9, the stacks get 0.8 and
                    // 1.1 ms.
                    Add(tree, e.CallStack(), e.TimeStampRelativeMSec - last);
                    last = e.TimeStampRelativeMSec;
                }
            }
        }
        File.Delete(converted);
        return trees;
    }

    /// <summary>
    /// Recurses to the outermost caller first, then walks back down, adding the time to each listed
    /// method. A method's time therefore includes that of its callees. For a game method A that
    /// calls library methods X and Y in turn, X is listed under A, and Y adds no entry of its own.
    /// </summary>
    private static Calls Add(Calls root, TraceCallStack stack, double time)
    {
        if (stack is null)
        {
            root.Time += time;
            return root;
        }
        var at = Add(root, stack.Caller, time);
        string name = stack.CodeAddress.FullMethodName;
        bool isForeign = stack.CodeAddress.ModuleName is not ("Engine" or "Framework" or "Shared" or "Client");
        // Calls inside a library count for the method that the game called. The benchmark's own methods aren't listed.
        if (name == "" || isForeign && (at.IsForeign || at == root)) return at;
        if (!at.Called.TryGetValue(name, out var called)) at.Called[name] = called = new Calls { IsForeign = isForeign };
        called.Time += time;
        return called;
    }

    /// <summary>What one method called, and how long that took.</summary>
    private sealed class Calls
    {
        public readonly Dictionary<string, Calls> Called = [];
        public double Time;
        public bool IsForeign;

        public void Print(int depth)
        {
            foreach (var (name, called) in Called.OrderByDescending(static pair => pair.Value.Time))
            {
                if (called.Time < LeastPart) continue;
                // A chain goes on while the costliest callee has over 90% of its caller's time:
                // below 40 ms, 37 joins the line and 35 starts its own. Smaller callees passed on
                // the way aren't listed.
                var (line, last) = (new StringBuilder(Short(name)), called);
                // A chain of calls is one line.
                while (last.Called.Count > 0 && last.Called.MaxBy(static pair => pair.Value.Time) is var (next, deeper) && deeper.Time > last.Time * 0.9)
                {
                    line.Append(" > ").Append(Short(next));
                    last = deeper;
                }
                Console.WriteLine($"{new string(' ', depth * 2)}{called.Time,4:0} {line}");
                last.Print(depth + 1);
            }
        }

        private static string Short(string name)
        {
            name = name.Split('(')[0];
            // Keeps the last two parts, so A.B.C(int) becomes B.C; Min lets a name of one part
            // through.
            return string.Join('.', name.Split('.')[^int.Min(2, name.Split('.').Length)..]);
        }
    }

    [EventSource(Name = ProviderName)]
    private sealed class FrameEvents : EventSource
    {
        public const string ProviderName = "Benchmarks-Frames";
        public static readonly FrameEvents Log = new();

        /// <summary>
        /// The number in the attribute and the one given to WriteEvent must be the same.
        /// </summary>
        [Event(1)] public void Begin(int frame) => WriteEvent(1, frame);
        [Event(2)] public void End(int frame) => WriteEvent(2, frame);
    }
}
