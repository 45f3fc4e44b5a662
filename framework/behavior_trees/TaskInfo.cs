namespace Quoll.BehaviorTree;

public delegate TaskResult TaskCallback(Behavior behavior, TaskParameter parameter);

/// <param name="restCount">Children that have not had their turn; for a node whose children run at once, those still running.</param>
public delegate TaskResult ChildEndCallback(Behavior behavior, TaskParameter parameter, TaskResult childResult, int restCount);

/// <summary>A kind of node and its callbacks. Any of them may be missing.</summary>
public struct TaskInfo
{
    public TaskType taskType;

    /// <summary>The class that the callbacks belong to; null stands for no kind at all.</summary>
    public Type type;

    public int typeId;

    /// <summary>Asked when a child has ended: Failed ends the node as well.</summary>
    public ChildEndCallback onChildEnd;

    /// <summary>The result of the node itself when a child has ended.</summary>
    public ChildEndCallback onChildEndResult;

    public TaskCallback onBegin;
    public Func<Behavior, TaskResult> onStateBegin;

    /// <summary>In each frame in which the node is active.</summary>
    public TaskCallback onUpdate;

    /// <summary>Before the first child has its turn, and when the node is broken off.</summary>
    public TaskCallback onEnd;

    /// <summary>When the node is left. Continue enters it again.</summary>
    public TaskCallback onFinalize;

    public readonly bool isOnBegin => onBegin is not null || onStateBegin is not null;
    public readonly bool isOnUpdate => onUpdate is not null;
    public readonly bool isOnEnd => onEnd is not null;
    public readonly bool isOnFinalize => onFinalize is not null;
    public readonly bool isOnChildEnd => onChildEnd is not null;
    public readonly bool isOnChildEndResult => onChildEndResult is not null;

    // A missing callback fails: ask first.
    public readonly TaskResult OnBegin(Behavior behavior, in TaskParameter parameter) =>
        onBegin?.Invoke(behavior, parameter) ?? onStateBegin?.Invoke(behavior) ?? TaskResult.Failed;

    public readonly TaskResult OnUpdate(Behavior behavior, in TaskParameter parameter) => onUpdate?.Invoke(behavior, parameter) ?? TaskResult.Failed;
    public readonly TaskResult OnEnd(Behavior behavior, in TaskParameter parameter) => onEnd?.Invoke(behavior, parameter) ?? TaskResult.Failed;
    public readonly TaskResult OnFinalize(Behavior behavior, in TaskParameter parameter) => onFinalize?.Invoke(behavior, parameter) ?? TaskResult.Failed;

    public readonly TaskResult OnChildEnd(Behavior behavior, in TaskParameter parameter, TaskResult childResult, int restCount) =>
        onChildEnd?.Invoke(behavior, parameter, childResult, restCount) ?? TaskResult.Failed;

    public readonly TaskResult OnChildEndResult(Behavior behavior, in TaskParameter parameter, TaskResult childResult, int restCount) =>
        onChildEndResult?.Invoke(behavior, parameter, childResult, restCount) ?? TaskResult.Failed;
}
