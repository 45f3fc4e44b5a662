/*
 * Registers the built-in kinds of nodes with Utility, pairing each id that trees store with its
 * callbacks. Initialize has to run before a tree is set up, because FindFault turns down a tree
 * with an unregistered kind. Running it again changes nothing, since AddTask keeps the first kind
 * for an id.
 */
using Quoll.BehaviorTree.Task;

namespace Quoll.BehaviorTree;

/// <summary>The kinds of nodes that every tree can use.</summary>
public static class BehaviorTreeTaskListBase
{
    /// <summary>Called when the game starts.</summary>
    public static void RuntimeInitialize() => Initialize();

    public static void Initialize()
    {
        Add<Root>(TaskIds.Root, TaskType.Root, onChildEndResult: Root.OnChildEndResult);
        Add<GroupRoot>(TaskIds.GroupRoot, TaskType.GroupRoot, onChildEndResult: GroupRoot.OnChildEndResult);
        // With no callbacks, entering these succeeds, and without children they are left again.
        // What leaving them does beyond that depends on the node's option flags.
        Add<Exit>(TaskIds.Exit, TaskType.Exit);
        Add<GroupExit>(TaskIds.GroupExit, TaskType.Exit);
        Add<Task.Wait>(TaskIds.Wait, TaskType.Action, Task.Wait.OnBegin, Task.Wait.OnUpdate);
        Add<Task.DebugLog>(TaskIds.DebugLog, TaskType.Action, Task.DebugLog.OnBegin);
        Add<Selector>(TaskIds.Selector, TaskType.Composite, onChildEnd: Selector.OnChildEnd, onChildEndResult: Selector.OnChildEndResult);
        Add<Sequence>(TaskIds.Sequence, TaskType.Composite, onChildEnd: Sequence.OnChildEnd, onChildEndResult: Sequence.OnChildEndResult);
        Add<Parallel>(TaskIds.Parallel, TaskType.Composite, onChildEnd: Parallel.OnChildEnd, onChildEndResult: Parallel.OnChildEndResult);
        Add<Succession>(TaskIds.Succession, TaskType.Composite, onChildEnd: Succession.OnChildEnd, onChildEndResult: Succession.OnChildEndResult);
        // The Conditional type matters to ActiveTask, which enters such a node even when it is
        // marked Inactive.
        Add<Task.Random>(TaskIds.Random, TaskType.Conditional, Task.Random.OnBegin);
        // Without onChildEnd a child's end does not end the node early; only the node's result is
        // set.
        Add<Success>(TaskIds.Success, TaskType.Decorator, onChildEndResult: Success.OnChildEndResult);
        Add<Failure>(TaskIds.Failure, TaskType.Decorator, onChildEndResult: Failure.OnChildEndResult);
        Add<Inverter>(TaskIds.Inverter, TaskType.Decorator, onChildEndResult: Inverter.OnChildEndResult);
        Add<Repeater>(TaskIds.Repeater, TaskType.Decorator, Repeater.OnBegin, onFinalize: Repeater.OnFinalize);
        Add<Timer>(TaskIds.Timer, TaskType.Decorator, Timer.OnBegin, Timer.OnUpdate);
    }

    /// <summary>
    /// T is stored as the type, without which FindFault takes the kind for unknown. Callbacks left
    /// out stay null, and Behavior counts them as Success.
    /// </summary>
    private static void Add<T>(
        int typeId, TaskType taskType, TaskCallback onBegin = null, TaskCallback onUpdate = null, TaskCallback onFinalize = null,
        ChildEndCallback onChildEnd = null, ChildEndCallback onChildEndResult = null) where T : TaskBase =>
        Utility.AddTask(new TaskInfo
        {
            typeId = typeId, taskType = taskType, type = typeof(T), onBegin = onBegin, onUpdate = onUpdate, onFinalize = onFinalize,
            onChildEnd = onChildEnd, onChildEndResult = onChildEndResult,
        });
}
