using Quoll.BehaviorTree.Task;

namespace Quoll.BehaviorTree;

/// <summary>The kinds of nodes that every tree can use.</summary>
public static class BehaviorTreeTaskListBase
{
    internal const int rootId = 1;

    /// <summary>Called when the game starts.</summary>
    public static void RuntimeInitialize() => Initialize();

    public static void Initialize()
    {
        Add<Root>(rootId, TaskType.Root, onChildEndResult: Root.OnChildEndResult);
        Add<GroupRoot>(2, TaskType.GroupRoot, onChildEndResult: GroupRoot.OnChildEndResult);
        Add<Exit>(3, TaskType.Exit);
        Add<GroupExit>(4, TaskType.Exit);
        Add<Task.Wait>(11, TaskType.Action, Task.Wait.OnBegin, Task.Wait.OnUpdate);
        Add<Task.DebugLog>(12, TaskType.Action, Task.DebugLog.OnBegin);
        Add<Selector>(21, TaskType.Composite, onChildEnd: Selector.OnChildEnd, onChildEndResult: Selector.OnChildEndResult);
        Add<Sequence>(22, TaskType.Composite, onChildEnd: Sequence.OnChildEnd, onChildEndResult: Sequence.OnChildEndResult);
        Add<Parallel>(23, TaskType.Composite, onChildEnd: Parallel.OnChildEnd, onChildEndResult: Parallel.OnChildEndResult);
        Add<Succession>(24, TaskType.Composite, onChildEnd: Succession.OnChildEnd, onChildEndResult: Succession.OnChildEndResult);
        Add<Task.Random>(31, TaskType.Conditional, Task.Random.OnBegin);
        Add<Success>(41, TaskType.Decorator, onChildEndResult: Success.OnChildEndResult);
        Add<Failure>(42, TaskType.Decorator, onChildEndResult: Failure.OnChildEndResult);
        Add<Inverter>(43, TaskType.Decorator, onChildEndResult: Inverter.OnChildEndResult);
        Add<Repeater>(44, TaskType.Decorator, Repeater.OnBegin, onFinalize: Repeater.OnFinalize);
        Add<Timer>(45, TaskType.Decorator, Timer.OnBegin, Timer.OnUpdate);
    }

    private static void Add<T>(
        int typeId, TaskType taskType, TaskCallback onBegin = null, TaskCallback onUpdate = null, TaskCallback onFinalize = null,
        ChildEndCallback onChildEnd = null, ChildEndCallback onChildEndResult = null) where T : TaskBase =>
        Utility.AddTask(new TaskInfo
        {
            typeId = typeId, taskType = taskType, type = typeof(T), onBegin = onBegin, onUpdate = onUpdate, onFinalize = onFinalize,
            onChildEnd = onChildEnd, onChildEndResult = onChildEndResult,
        });
}
