/*
 * Starts, pauses, aborts and stops a tree whose threads are already set up. A start clears the
 * callback switches and enters the root through ActiveThread(0); an abort or a resetting stop goes
 * through BackRootTask, which ends the active threads and enters the root again. The state flags
 * guard against repeated and nested calls, so they change before any node is touched.
 */
namespace Quoll.BehaviorTree;

public partial class Behavior
{
    // Set while a tree runs through within one call
    private bool isDisableOnBegin, isDisableOnUpdate, isDisableOnEnd, isDisableOnFinalize, isDisableOnChildEnd, isDisableSubThread;

    private int restarts; // how often the tree has gone back to its root

    public void Activate(ActionType type, Action onOnceComplete = null)
    {
        if (isActive || behaviorTreeData == null) return;
        isPause = isAbort = false;
        (actionType, this.onOnceComplete) = (type, onOnceComplete);
        isDisableOnBegin = isDisableOnUpdate = isDisableOnEnd = isDisableOnFinalize = isDisableOnChildEnd = isDisableSubThread = false;
        // Must precede ActiveThread: Stop and Abort ignore an inactive tree, so a call to them
        // from within the first step would be lost.
        isActive = true;
        ActiveThread(0);
    }

    public void Inactivate() => Stop(resetNodes: true);

    public void Stop(bool resetNodes)
    {
        if (!isActive) return;
        isActive = isAbort = false;
        if (resetNodes) BackRootTask();
    }

    /// <summary>Breaks off the running task. A tree that loops begins again.</summary>
    public virtual void Abort()
    {
        if (!isActive || isAbort) return;
        // An Abort called while BackRootTask is ending nodes returns at once instead of recursing.
        isAbort = true;
        if (actionType == ActionType.Once) isActive = false;
        BackRootTask();
        isAbort = false;
    }

    /// <summary>Runs the main thread once, at once, with the chosen callbacks only.</summary>
    public void ActivateImmediate(bool begin, bool end, bool finalize, bool childEnd)
    {
        if (behaviorTreeData == null) return;
        isDisableOnBegin = !begin;
        isDisableOnEnd = !end;
        isDisableOnFinalize = !finalize;
        isDisableOnChildEnd = !childEnd;
        // Without sub-threads a parallel node succeeds with no child started. The switches outlast
        // this call; Activate clears them.
        isDisableOnUpdate = isDisableSubThread = true;
        ActiveThread(0);
        OnUpdateThread(threads.datas[0]);
    }

    public void Pause()
    {
        if (isPause) return;
        isPause = true;
        for (int i = 0; i < threads.count; i++)
            for (int k = 0; k < threads.datas[i].tasks.count; k++) threads.datas[i].tasks.datas[k].parameter.BeginPause();
    }

    /// <summary>
    /// Ends a pause and goes on where the tree stood, without returning to the root.
    /// </summary>
    public void Restart()
    {
        if (!isPause) return;
        isPause = false;
        for (int i = 0; i < threads.count; i++)
            for (int k = 0; k < threads.datas[i].tasks.count; k++) threads.datas[i].tasks.datas[k].parameter.CalcTotalPauseTime();
    }

    public void BackRootTask()
    {
        restarts++;
        for (int i = 0; i < threads.count; i++) InactiveThread(threads.datas[i], callsEnd: true);
        if (threads.count > 0) ActiveThread(0);
    }
}
