namespace Quoll.BehaviorTree.Task;

/// <summary>Succeeds, whatever the result of its child.</summary>
public class Success : TaskBase
{
    public static TaskResult OnChildEndResult(Behavior behavior, TaskParameter parameter, TaskResult childResult, int restCount) => TaskResult.Success;
}

/// <summary>Fails, whatever the result of its child.</summary>
public class Failure : TaskBase
{
    public static TaskResult OnChildEndResult(Behavior behavior, TaskParameter parameter, TaskResult childResult, int restCount) => TaskResult.Failed;
}

/// <summary>Fails when its child succeeds, and the other way round.</summary>
public class Inverter : TaskBase
{
    public static TaskResult OnChildEndResult(Behavior behavior, TaskParameter parameter, TaskResult childResult, int restCount) => childResult switch
    {
        TaskResult.Success => TaskResult.Failed,
        TaskResult.Continue => TaskResult.Continue,
        _ => TaskResult.Success,
    };
}

/// <summary>Runs its children a number of times, at least once.</summary>
public class Repeater : TaskBase
{
    public static TaskResult OnBegin(Behavior behavior, TaskParameter parameter)
    {
        behavior.SetTaskIntParameter(parameter.taskId, parameter.GetInt(0));
        return TaskResult.Success;
    }

    public static TaskResult OnFinalize(Behavior behavior, TaskParameter parameter)
    {
        behavior.SetTaskIntParameter(parameter.taskId, parameter.workInt - 1);
        return parameter.workInt >= 2 ? TaskResult.Continue : TaskResult.Success;
    }
}

/// <summary>Breaks off what runs below it after a while, by chance between two lengths in seconds.</summary>
public class Timer : TaskBase
{
    public static TaskResult OnBegin(Behavior behavior, TaskParameter parameter) => Wait.OnBegin(behavior, parameter);
    public static TaskResult OnUpdate(Behavior behavior, TaskParameter parameter) => Wait.IsOver(parameter) ? TaskResult.Failed : TaskResult.Success;
}
