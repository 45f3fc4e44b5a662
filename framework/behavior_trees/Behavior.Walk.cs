/*
 * Moves one thread through its nodes within a frame. OnUpdateThread repeats a pass: OnUpdate runs
 * the active nodes, then NextTask enters a child through ActiveTask, or BackTask leaves the
 * deepest node and tells its parent. A Continue or a Wait ends the walk for this frame. Callbacks
 * get only a copy of the node's parameter, so Call and OnChildEnd set runningThread first, in
 * which SetTaskIntParameter and SetTaskFloatParameter find the node to change.
 */
namespace Quoll.BehaviorTree;

// How a thread gets from node to node.
public partial class Behavior
{
    // A tree that needs more steps in one frame runs in a circle.
    private const int mostSteps = 1000;

    /// <summary>
    /// GoOn asks for another pass in this frame, Back for the caller to leave the active node, Wait
    /// for the thread to rest until the next frame. A method that has called BackTask itself
    /// returns GoOn, or a second node would be left.
    /// </summary>
    private enum Step { GoOn, Back, Wait }

    private void OnUpdateThread(Thread thread)
    {
        // Read before any callback runs. The count is needed beside isActive, which is true again
        // when a callback has stopped the tree and started it anew.
        var (wasActive, before) = (isActive, restarts);
        for (int steps = 0; thread.isActive && thread.activeTask is not null; steps++)
        {
            if (steps == mostSteps)
            {
                Log.Error($"The tree {behaviorTreeData.Name} runs in a circle.", this);
                return;
            }
            if (OnUpdate(thread) == TaskResult.Continue || IsBrokenOff()) return;
            if (thread.activeTask is not { } task) break;
            if (task.result == TaskResult.Continue) return;
            if (task.result == TaskResult.Failed) BackTask(thread);
            else
            {
                var step = NextTask(thread);
                if (step == Step.Wait) return;
                if (step == Step.Back) BackTask(thread);
            }
            if (IsBrokenOff()) return;
        }

        // An ordinary side thread is done here. A low priority thread and a looping main thread,
        // if still active, are put back on their first node and walk again in the next frame.
        if (thread.index > 0 && !thread.isLowPriorityThread) InactiveThread(thread, callsEnd: false);
        else if (thread.index == 0 && actionType == ActionType.Once)
        {
            onOnceComplete?.Invoke();
            isActive = isAbort = false;
        }
        else if (thread.isActive)
        {
            thread.Clear();
            thread.ActiveTask(0);
        }

        // A task has stopped the tree, or has let it begin again, which it does in the next frame.
        bool IsBrokenOff() => wasActive && !isActive || restarts != before;
    }

    /// <summary>Lets all active nodes work, from the top; one that needs more time holds up those below it.</summary>
    private TaskResult OnUpdate(Thread thread)
    {
        if (isDisableOnUpdate) return TaskResult.Success;
        for (int i = 0; i < thread.tasks.count; i++)
        {
            var task = thread.tasks.datas[i];
            if (!task.isActive || !task.info.isOnUpdate) continue;
            var result = Call(task, task.info.onUpdate);
            if (result == TaskResult.Continue) return result;
            if (result != TaskResult.Failed) continue;
            AbortChildTask(task);
            thread.activeTaskIndex = i;
            return result;
        }
        return TaskResult.Success;
    }

    private Step NextTask(Thread thread)
    {
        var task = thread.activeTask;
        if (task.processedFlag == 0 && (resultOnEnd = OnEnd(task)) == TaskResult.Failed)
        {
            BackTask(thread);
            return Step.GoOn;
        }
        if (task.Has(TaskOptionFlag.MultiThreadChild))
        {
            if (task.nonProcessChildNum == 0) return Step.Back;
            if (ActiveParallelThread(thread)) return Step.Wait;
            BackTask(thread);
            return Step.GoOn;
        }

        int next = GetTransitionChildIndex(task);
        if (next < 0) next = GetNonProcessedChildIndex(task);
        if (next < 0) return IsWaitingForThread(thread) ? Step.Wait : Step.Back;
        var step = ActiveTask(thread, Find(task.childInfos[next]));
        if (step != Step.GoOn) return step;
        if (!thread.isActionWait || task.relationInfo.taskIndex == 0 || thread.parentThreadInfo.isNone) return Step.GoOn;
        EndLowerRanks(thread);
        return Step.Wait;
    }

    private Step ActiveTask(Thread thread, Task task)
    {
        isLastChildFinish = false;
        if (ignoreTaskIdList.Contains(task.parameter.nodeUID)) return Step.Back;
        bool isSkipped = task.Has(TaskOptionFlag.Inactive), isConditional = task.info.taskType == TaskType.Conditional;
        // An inactive node is passed over, and the next pass looks for a child again. An inactive
        // Conditional is still entered, but without its OnBegin, so the walk can go on to its
        // children.
        if (isSkipped && !isConditional) return Step.GoOn;
        if (task.relationInfo.threadIndex != thread.index && task.Has(TaskOptionFlag.MultiThreadLowPriority))
        {
            task.result = isDisableSubThread ? TaskResult.Success : TaskResult.Continue;
            if (isDisableSubThread) return Step.GoOn;
            ActiveThread(task.relationInfo.threadIndex);
            return Step.Wait;
        }
        // The node is entered before OnBegin runs, so that after a Back it is this node that
        // BackTask leaves and not its parent.
        thread.ActiveTask(task.relationInfo.taskIndex);
        if (isSkipped) return Step.GoOn;
        task.result = OnBegin(task);
        return task.result == TaskResult.Success ? Step.GoOn : Step.Back;
    }

    /// <summary>Leaves the deepest node for its parent.</summary>
    private void BackTask(Thread thread)
    {
        if (thread.activeTask is not { } task) return;
        // Continue keeps the node active: its parent is not told, and the next pass goes on from
        // this node.
        if (OnFinalize(task) == TaskResult.Continue)
        {
            task.Begin();
            return;
        }
        // This holds for a leaf that succeeded. The flag stays set while the nodes above are left
        // in turn, until ActiveTask clears it, so an ExecOnce node above the leaf is put on the
        // ignore list too.
        if (task is { result: TaskResult.Success, processedFlag: 0, nonProcessChildNum: 0 }) isLastChildFinish = true;
        if (task.Has(TaskOptionFlag.ExecOnce) && isLastChildFinish) ignoreTaskIdList.Add(task.parameter.nodeUID);
        for (int i = 0; i < task.childThreads.count; i++) InactiveThread(threads.datas[task.childThreads.datas[i].threadIndex], callsEnd: false);

        if (!task.isRoot && OnChildEnd(Find(task.parentInfo), task.result, thread) == TaskResult.Failed)
        {
            // The node has to go first: the parent may be in the same thread, and BackTask leaves
            // whichever node is active there.
            thread.InactiveTask();
            BackTask(threads.datas[task.parentInfo.threadIndex]);
            return;
        }
        if (task.Has(TaskOptionFlag.BackToRoot))
        {
            BackRootTask();
            return;
        }
        thread.InactiveTask();
        if (task.Has(TaskOptionFlag.ExitGroup))
            while (thread.activeTask is not null) thread.InactiveTask();
    }

    // ---- Callbacks. One that is missing, or switched off, succeeds.

    private TaskResult OnBegin(Task task) => isDisableOnBegin || !task.info.isOnBegin ? TaskResult.Success
        : task.info.onBegin is null ? task.info.onStateBegin(this) : Call(task, task.info.onBegin);

    /// <summary>
    /// A callback that runs overwrites task.result; one that is skipped leaves it as it was.
    /// OnFinalize does the same.
    /// </summary>
    private TaskResult OnEnd(Task task) =>
        isDisableOnEnd || !task.info.isOnEnd ? TaskResult.Success : task.result = Call(task, task.info.onEnd);

    private TaskResult OnFinalize(Task task) =>
        isDisableOnFinalize || !task.info.isOnFinalize ? TaskResult.Success : task.result = Call(task, task.info.onFinalize);

    /// <summary>A child has ended, which is the first node of a thread or lies in its parent's.</summary>
    private TaskResult OnChildEnd(Task parent, TaskResult childResult, Thread childThread)
    {
        if (isDisableOnChildEnd) return TaskResult.Success;
        runningThread = threads.datas[parent.relationInfo.threadIndex];
        int rest = parent.Has(TaskOptionFlag.MultiThreadChild) ? CountOtherThreads(parent, childThread) : parent.nonProcessChildNum;
        // Two answers are kept apart: the returned one tells BackTask whether the parent ends now,
        // parent.result is how the parent itself has fared. A parent can so be ended by Failed
        // here and still report Success.
        var result = parent.info.isOnChildEnd ? parent.info.onChildEnd(this, parent.parameter, childResult, rest) : TaskResult.Success;
        if (parent.info.isOnChildEndResult) parent.result = parent.info.onChildEndResult(this, parent.parameter, childResult, rest);
        return result;
    }

    private TaskResult Call(Task task, TaskCallback callback)
    {
        runningThread = threads.datas[task.relationInfo.threadIndex];
        return callback(this, task.parameter);
    }

    /// <summary>Tells what runs below a node, then the node, that it is broken off.</summary>
    private void AbortChildTask(Task task)
    {
        // Nothing below an inactive node is reached. Otherwise the deepest nodes are told first,
        // and what their onEnd returns is not used.
        if (!task.isActive) return;
        foreach (var child in task.childInfos) AbortChildTask(Find(child));
        if (task.info.isOnEnd) Call(task, task.info.onEnd);
    }
}
