/*
 * Starts and ends threads and keeps each parent thread's list of those it waits for. ActiveThread
 * enters a thread's first node, and InactiveThread closes the thread and takes it off the parent's
 * list. Parallel children join that list when they start, a low-priority thread when EndLowerRanks
 * finds that it has work. Until then its isActionWait keeps IsWaitingForThread from counting it.
 */
namespace Quoll.BehaviorTree;

// Threads beside the main one: children that run at once, and nodes of low priority.
public partial class Behavior
{
    /// <summary>
    /// False means that the first node stepped back at once; the thread is then closed again
    /// without end callbacks.
    /// </summary>
    private bool ActiveThread(int index)
    {
        var thread = threads.datas[index];
        thread.Clear();
        thread.isActive = true;
        if (ActiveTask(thread, thread.tasks.datas[0]) != Step.Back) return true;
        InactiveThread(thread, callsEnd: false);
        return false;
    }

    /// <summary>Starts all children of the active node, each in its own thread.</summary>
    private bool ActiveParallelThread(Thread thread)
    {
        var task = thread.activeTask;
        var running = thread.childActiveThreadIndexs;
        running.Clear();
        if (isDisableSubThread)
        {
            task.UseAllChildren();
            task.result = TaskResult.Success;
            return false;
        }
        for (int i = 0; i < task.childInfos.Length; i++)
        {
            task.UsedChild(i);
            task.result = TaskResult.Continue;
            int child = task.childInfos[i].threadIndex;
            // Listed before it starts, because a child that ends at once is taken off the list by
            // InactiveThread. Such a child also ends the loop, leaving later children unstarted.
            running.Add(child);
            if (!ActiveThread(child)) return false;
        }
        return task.childInfos.Length > 0;
    }

    private TaskResult InactiveThread(Thread thread, bool callsEnd)
    {
        if (!thread.isActive) return TaskResult.Success;
        if (callsEnd)
        {
            for (int i = 0; i < thread.tasks.count; i++)
                if (thread.tasks.datas[i].isActive) OnEnd(thread.tasks.datas[i]);
        }
        if (thread.index > 0) threads.datas[thread.parentThreadInfo.threadIndex].childActiveThreadIndexs.Remove(thread.index);
        // Read before Clear, which sets the active index back to 0. With no active node (-1) the
        // first node's result counts.
        var result = thread.tasks.datas[int.Max(thread.activeTaskIndex, 0)].result;
        thread.Clear();
        thread.isActive = false;
        return result;
    }

    /// <summary>A thread of low priority has found something to do: the node that waits for it tries nothing further.</summary>
    private void EndLowerRanks(Thread thread)
    {
        thread.isActionWait = false;
        var owner = Find(thread.parentThreadInfo);
        var ownerThread = threads.datas[thread.parentThreadInfo.threadIndex];
        // Children behind this thread's slot rank lower. With slots (0,1), (1,0), (0,2), (2,0) and
        // work found in thread 1, (0,1) is left alone, (0,2) is aborted and thread 2 is ended.
        bool isLower = false;
        foreach (var child in owner.childInfos)
        {
            var childThread = threads.datas[child.threadIndex];
            if (isLower && childThread != ownerThread) InactiveThread(childThread, callsEnd: true);
            else if (isLower) AbortChildTask(Find(child));
            isLower |= childThread == thread;
        }
        while (ownerThread.activeTask is { } task && task != owner) ownerThread.InactiveTask();
        owner.UseAllChildren();
        owner.result = TaskResult.None; // it is open again
        ownerThread.childActiveThreadIndexs.Add(thread.index);
    }

    /// <summary>
    /// Parallel children do not count here, nor do low-priority threads that are still looking for
    /// work.
    /// </summary>
    private bool IsWaitingForThread(Thread thread)
    {
        var running = thread.childActiveThreadIndexs;
        for (int i = 0; i < running.count; i++)
            if (threads.datas[running.datas[i]] is { isActive: true, isLowPriorityThread: true, isActionWait: false }) return true;
        return false;
    }

    /// <summary>
    /// Counts the parent's children that run in active threads other than the given one; children
    /// sharing that thread are skipped.
    /// </summary>
    private int CountOtherThreads(Task parent, Thread thread)
    {
        int count = 0;
        foreach (var child in parent.childInfos)
            if (child.threadIndex != thread.index && threads.datas[child.threadIndex].isActive) count++;
        return count;
    }
}
