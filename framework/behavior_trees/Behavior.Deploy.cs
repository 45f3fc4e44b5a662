/*
 * Builds the nodes that are run. CountThreads sizes the thread list, then PreDeployTask walks the
 * stored nodes depth first and adds each to its thread before its children. A node of low
 * priority, or a child of a parallel node, passes through PreDeployThread into the next unused
 * thread. Nodes refer to each other by thread and task index, so their places in the lists must
 * not change afterwards.
 */
using static Quoll.BehaviorTree.TaskOptionFlag;

namespace Quoll.BehaviorTree;

// Sets up the threads and nodes of a tree from its stored form.
public partial class Behavior
{
    /// <summary>
    /// Index of the thread handed out last; 0 is the main thread.
    /// </summary>
    private int lastThread;

    private void PreDeploy()
    {
        threads.Clear();
        lastThread = 0;
        threads.Count = CountThreads();
        for (int i = 0; i < threads.count; i++) threads.datas[i] = new Thread { index = i };
        PreDeployThread(new Task(), BehaviorTreeData.rootPosition, threads.datas[0], isLowPriority: false, default);
    }

    /// <summary>
    /// One for the main thread, one per low-priority node, one per child of a parallel node: with
    /// one low-priority node and one parallel node of three children, 1 + 1 + 3 = 5.
    /// </summary>
    private int CountThreads()
    {
        int count = 1;
        for (int i = 0; i < behaviorTreeData.GetInt(0); i++)
        {
            int header = BehaviorTreeData.GetHeader(i);
            var options = behaviorTreeData.GetOptions(header);
            if ((options & MultiThreadLowPriority) != 0) count++;
            else if ((options & MultiThreadChild) != 0) count += behaviorTreeData.GetInt(header, TaskUniqParamType.ChildTaskNum);
        }
        return count;
    }

    /// <param name="owner">The node that waits for the thread; without one it is the parent.</param>
    private void PreDeployThread(Task parent, int header, Thread thread, bool isLowPriority, RelationInfo owner)
    {
        // Must be set before Clear, which copies it into isActionWait.
        thread.isLowPriorityThread = isLowPriority;
        thread.parentThreadInfo = owner.isNone ? parent.relationInfo : owner;
        thread.Clear();
        if (thread.index != 0) Find(thread.parentThreadInfo).childThreads.Add(new RelationInfo(thread.index, 0));
        PreDeployTask(thread, parent, header, isLowPriority);
    }

    private void PreDeployTask(Thread thread, Task parent, int header, bool isLowPriority)
    {
        var options = behaviorTreeData.GetOptions(header);
        // The node comes back here through PreDeployThread with isLowPriority true, which lets it
        // be added instead of opening yet another thread.
        if ((options & MultiThreadLowPriority) != 0 && !isLowPriority)
        {
            PreDeployThread(parent, header, threads.datas[++lastThread], isLowPriority: true, FindComposite(parent));
            return;
        }

        var task = new Task
        {
            intArrayIndex = header,
            info = Utility.GetTaskInfoByTypeId(behaviorTreeData.GetInt(header, TaskUniqParamType.TypeId)),
            parameter = new TaskParameter(behaviorTreeData, thread.tasks.count, header),
            optionFlag = options,
            relationInfo = new RelationInfo(thread.index, thread.tasks.count),
            parentInfo = parent.relationInfo,
            childInfos = new RelationInfo[behaviorTreeData.GetInt(header, TaskUniqParamType.ChildTaskNum)],
        };
        thread.tasks.Add(task);
        // Takes the first free slot, so children keep their stored order across threads. If a root
        // has leaf children A, B and C and B is of low priority, its slots become (0,1), (1,0),
        // (0,2). The default value can mark a free slot because it is the root's place, and the
        // root is nobody's child.
        int place = Array.IndexOf(parent.childInfos, default);
        if (place >= 0) parent.childInfos[place] = task.relationInfo;

        for (int i = 0; i < task.childInfos.Length; i++)
        {
            int child = behaviorTreeData.GetChild(header, i);
            if ((options & MultiThreadChild) != 0) PreDeployThread(task, child, threads.datas[++lastThread], isLowPriority: false, default);
            else PreDeployTask(thread, task, child, isLowPriority: false);
        }
    }

    /// <summary>The composite above a chain of conditions and decorators; none where the parent itself will do.</summary>
    private RelationInfo FindComposite(Task parent)
    {
        if (parent.info.taskType is not (TaskType.Conditional or TaskType.Decorator)) return default;
        for (var at = parent.parentInfo; !at.isNone; at = Find(at).parentInfo)
            if (Find(at).info.taskType == TaskType.Composite) return at;
        return default;
    }

    private Task Find(RelationInfo place) => threads.datas[place.threadIndex].tasks.datas[place.taskIndex];
}
