namespace Quoll.BehaviorTree.Task;

/// <summary>Where a tree begins. Comes to what its child comes to.</summary>
public class Root : TaskBase
{
    public static TaskResult OnChildEndResult(Behavior behavior, TaskParameter parameter, TaskResult childResult, int restCount) => childResult;
}

/// <summary>Where a group of nodes begins.</summary>
public class GroupRoot : Root;

/// <summary>Does nothing.</summary>
public class Exit : TaskBase;

/// <summary>Does nothing.</summary>
public class GroupExit : TaskBase;
