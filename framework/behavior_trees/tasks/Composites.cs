namespace Quoll.BehaviorTree.Task;

/// <summary>Tries its children until one succeeds.</summary>
public class Selector : TaskBase
{
    public static TaskResult OnChildEnd(Behavior behavior, TaskParameter parameter, TaskResult childResult, int restCount) =>
        childResult == TaskResult.Success ? TaskResult.Failed : TaskResult.Success;

    public static TaskResult OnChildEndResult(Behavior behavior, TaskParameter parameter, TaskResult childResult, int restCount) =>
        childResult == TaskResult.Failed && restCount == 0 ? TaskResult.Failed : TaskResult.Success;
}

/// <summary>Runs its children until one fails.</summary>
public class Sequence : TaskBase
{
    public static TaskResult OnChildEnd(Behavior behavior, TaskParameter parameter, TaskResult childResult, int restCount) =>
        childResult == TaskResult.Failed ? TaskResult.Failed : TaskResult.Success;

    public static TaskResult OnChildEndResult(Behavior behavior, TaskParameter parameter, TaskResult childResult, int restCount) =>
        childResult == TaskResult.Failed ? TaskResult.Failed : TaskResult.Success;
}

/// <summary>Runs all its children, whatever their results.</summary>
public class Succession : TaskBase
{
    public static TaskResult OnChildEnd(Behavior behavior, TaskParameter parameter, TaskResult childResult, int restCount) => TaskResult.Success;
    public static TaskResult OnChildEndResult(Behavior behavior, TaskParameter parameter, TaskResult childResult, int restCount) => TaskResult.Success;
}

/// <summary>Runs its children at once. The first or the last of them ends it, as its policy says.</summary>
public class Parallel : TaskBase
{
    public static TaskResult OnChildEnd(Behavior behavior, TaskParameter parameter, TaskResult childResult, int restCount) => (MultiTaskPolicy)parameter.GetInt(0) switch
    {
        MultiTaskPolicy.EndOne => childResult,
        MultiTaskPolicy.EndAll => restCount > 0 ? TaskResult.Continue : childResult,
        _ => TaskResult.Success,
    };

    // While it continues, the thread above waits for the other children.
    public static TaskResult OnChildEndResult(Behavior behavior, TaskParameter parameter, TaskResult childResult, int restCount) =>
        (MultiTaskPolicy)parameter.GetInt(0) == MultiTaskPolicy.EndAll && restCount > 0 ? TaskResult.Continue : childResult;
}
