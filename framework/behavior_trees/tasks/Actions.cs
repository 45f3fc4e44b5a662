namespace Quoll.BehaviorTree.Task;

/// <summary>Takes a while, by chance between two lengths in seconds.</summary>
public class Wait : TaskBase
{
    public static TaskResult OnBegin(Behavior behavior, TaskParameter parameter)
    {
        behavior.SetTaskFloatParameter(parameter.taskId, RandomNumbers.Range(parameter.GetFloat(0), parameter.GetFloat(1)));
        return TaskResult.Success;
    }

    public static TaskResult OnUpdate(Behavior behavior, TaskParameter parameter) => IsOver(parameter) ? TaskResult.Success : TaskResult.Continue;

    internal static bool IsOver(in TaskParameter parameter) => Time.Now >= parameter.taskBeginTime + parameter.workFloat + parameter.totalPauseTime;
}

/// <summary>Writes a line to the log.</summary>
public class DebugLog : TaskBase
{
    public static TaskResult OnBegin(Behavior behavior, TaskParameter parameter)
    {
        string message = parameter.GetString(0);
        if (message != "") Log.Warning(message, behavior);
        return TaskResult.Success;
    }
}

/// <summary>Succeeds when a number drawn from a range, without its end, is no more than the rate.</summary>
public class Random : TaskBase
{
    public static TaskResult OnBegin(Behavior behavior, TaskParameter parameter) =>
        parameter.GetInt(2) < RandomNumbers.Range(parameter.GetInt(0), parameter.GetInt(1)) ? TaskResult.Failed : TaskResult.Success;
}
