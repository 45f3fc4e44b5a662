namespace Quoll.BehaviorTree;

/// <summary>
/// What a node has for its kind to work with. Callbacks get a copy; work values are set through the tree
/// (<see cref="Behavior.SetTaskIntParameter"/>).
/// </summary>
public struct TaskParameter
{
    public int nodeUID;

    /// <summary>The node's place in its thread.</summary>
    public int taskId;

    /// <summary>Game time at which the node was entered.</summary>
    public float taskBeginTime;

    /// <summary>Real seconds for which the tree has stood still since it was set up.</summary>
    public float totalPauseTime;

    public int workInt;
    public float workFloat;
    public BehaviorTreeData data;

    private double beginPauseTime;
    private readonly int intIndex, intNum, floatIndex, floatNum, stringIndex, stringNum;

    public TaskParameter(BehaviorTreeData data, int taskId, int header)
    {
        (this.data, this.taskId) = (data, taskId);
        nodeUID = data.GetInt(header, TaskUniqParamType.NodeUID);
        (intIndex, intNum) = (data.GetInt(header, TaskUniqParamType.IntArrayIndex), data.GetInt(header, TaskUniqParamType.IntVariableNum));
        (floatIndex, floatNum) = (data.GetInt(header, TaskUniqParamType.FloatArrayIndex), data.GetInt(header, TaskUniqParamType.FloatVariableNum));
        (stringIndex, stringNum) = (data.GetInt(header, TaskUniqParamType.StringArrayIndex), data.GetInt(header, TaskUniqParamType.StringVariableNum));
        Begin();
    }

    // 0 or empty for an index that the node has no value for
    public readonly int GetInt(int index) => index >= 0 && index < intNum ? data.GetInt(intIndex + index) : 0;
    public readonly float GetFloat(int index) => index >= 0 && index < floatNum ? data.GetFloat(floatIndex + index) : 0;
    public readonly string GetString(int index) => index >= 0 && index < stringNum ? data.GetString(stringIndex + index) : "";

    public void Begin() => taskBeginTime = Time.Now;
    public void BeginPause() => beginPauseTime = Time.UnscaledExact;
    public void CalcTotalPauseTime() => totalPauseTime += (float)(Time.UnscaledExact - beginPauseTime);
}
