namespace Quoll.BehaviorTree;

public partial class Behavior
{
    /// <summary>The place of a node. The root's place also means "none".</summary>
    private readonly record struct RelationInfo(int threadIndex, int taskIndex)
    {
        public bool isNone => this == default;
    }

    /// <summary>A node of the tree that is run.</summary>
    private sealed class Task
    {
        public int intArrayIndex; // of its header
        public TaskInfo info;
        public TaskParameter parameter;
        public TaskOptionFlag optionFlag;
        public RelationInfo relationInfo, parentInfo;
        public RelationInfo[] childInfos = [];

        /// <summary>Threads that end when the node is left.</summary>
        public readonly List<RelationInfo> childThreads = new();

        public bool isActive;
        public TaskResult result;

        /// <summary>A bit for each child that has had its turn since the node was entered.</summary>
        public ushort processedFlag;

        public int nonProcessChildNum;

        public bool isRoot => relationInfo.isNone;
        public bool Has(TaskOptionFlag option) => (optionFlag & option) != 0;

        public void Begin()
        {
            isActive = true;
            processedFlag = 0;
            nonProcessChildNum = childInfos.Length;
            result = TaskResult.None;
            parameter.Begin();
        }

        public void UsedChild(int index)
        {
            processedFlag |= (ushort)(1 << index);
            nonProcessChildNum--;
        }

        public void UseAllChildren() => (processedFlag, nonProcessChildNum) = (ushort.MaxValue, 0);
    }

    /// <summary>A run of nodes, parents before their children. One node at a time is the deepest that is active.</summary>
    private sealed class Thread
    {
        public int index;
        public bool isActive;
        public readonly List<Task> tasks = new();

        /// <summary>The node that waits for this thread.</summary>
        public RelationInfo parentThreadInfo;

        public int activeTaskIndex; // -1: none

        public bool isLowPriorityThread;

        /// <summary>True for a thread of low priority that has found nothing to do so far.</summary>
        public bool isActionWait;

        /// <summary>The threads that this one waits for.</summary>
        public readonly EquatableValueList<int> childActiveThreadIndexs = new();

        public Task activeTask => activeTaskIndex < 0 ? null : tasks.datas[activeTaskIndex];

        public void Clear()
        {
            activeTaskIndex = 0;
            isActionWait = isLowPriorityThread;
            for (int i = 0; i < tasks.count; i++) tasks.datas[i].isActive = false;
            childActiveThreadIndexs.Clear();
        }

        public void ActiveTask(int index)
        {
            tasks.datas[index].Begin();
            activeTaskIndex = index;
        }

        /// <summary>Leaves the deepest node for its parent.</summary>
        public void InactiveTask()
        {
            if (activeTask is not { } task) return;
            task.isActive = false;
            activeTaskIndex = activeTaskIndex > 0 && task.parentInfo.threadIndex == index ? task.parentInfo.taskIndex : -1;
        }
    }
}
