namespace Quoll.BehaviorTree;

/// <summary>All kinds of nodes, by the ids that stored trees use.</summary>
public static partial class Utility
{
    private static TaskInfo[] taskInfos = [];
    private static IntKeyDictionary<int> taskInfoIdIndexList = new();

    /// <summary>The first kind with an id stays.</summary>
    public static void AddTask(TaskInfo info)
    {
        if (IsRegistered(info.typeId)) return;
        taskInfoIdIndexList.Add(info.typeId, taskInfos.Length);
        taskInfos = [.. taskInfos, info];
    }

    private static bool IsRegistered(int typeId) => taskInfoIdIndexList.ContainsKey(typeId);

    /// <summary>A record without a type for an id that nobody has registered.</summary>
    public static TaskInfo GetTaskInfoByTypeId(int typeId)
    {
        if (IsRegistered(typeId)) return taskInfos[taskInfoIdIndexList[typeId]];
        Log.Error($"未定義のタスクが呼ばれました。{typeId}");
        return default;
    }
}
