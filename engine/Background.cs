using System.Threading.Tasks;

namespace Engine;

/// <summary>
/// Work on other threads that touches no game state, such as reading files and decoding. What follows it runs on
/// the main thread at the start of a frame.
/// </summary>
public static partial class Background
{
    private static readonly List<(Task Work, Action Then)> running = [];
    private static readonly List<Action> posted = [], posting = [];

    /// <summary>
    /// Each frame waits for the work begun before it, so that a run without a window repeats itself exactly. The
    /// window's loop turns it off.
    /// </summary>
    public static bool FramesWait { get; set; } = true;

    /// <summary>An exception in the work is logged; <paramref name="then"/> runs all the same.</summary>
    public static void Run(Action work, Action then) => running.Add((Task.Run(work), then));

    /// <summary>The same for work whose result the caller keeps.</summary>
    public static Task<T> Run<T>(Func<T> work)
    {
        var task = Task.Run(work);
        running.Add((task, static () => { }));
        return task;
    }

    /// <summary>Runs on the main thread at the start of the next frame. May be called from any thread.</summary>
    public static void Post(Action action)
    {
        lock (posted) posted.Add(action);
    }

    internal static void Finish()
    {
        lock (posted)
        {
            posting.AddRange(posted);
            posted.Clear();
        }
        foreach (var action in posting) Guard(action);
        posting.Clear();

        // Work that these callbacks start ends in a later frame.
        int count = running.Count;
        for (int i = 0, at = 0; i < count; i++)
        {
            var (work, then) = running[at];
            if (FramesWait) Task.WaitAny(work);
            if (!work.IsCompleted)
            {
                at++;
                continue;
            }
            running.RemoveAt(at);
            if (work.Exception is { } exception) Log.Exception(exception.InnerException ?? exception);
            Guard(then);
        }
    }

    internal static void Reset()
    {
        Task.WaitAll(running.Select(static r => r.Work.ContinueWith(static _ => { })).ToArray());
        running.Clear();
        lock (posted) posted.Clear();
        FramesWait = true;
    }

    private static void Guard(Action action)
    {
        try
        {
            action();
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
        }
    }
}
