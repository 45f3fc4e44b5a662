namespace Quoll.BehaviorTree.Task;

/// <summary>The start of a tree. Its result is that of its child.</summary>
public class Root : TaskBase
{
    public static TaskResult OnChildEndResult(Behavior behavior, TaskParameter parameter, TaskResult childResult, int restCount) => childResult;
}

/// <summary>The start of a group of nodes.</summary>
public class GroupRoot : Root;

/// <summary>Does nothing.</summary>
public class Exit : TaskBase;

/// <summary>Does nothing.</summary>
public class GroupExit : TaskBase;
