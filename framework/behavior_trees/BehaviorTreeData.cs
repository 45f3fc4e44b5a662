namespace Quoll.BehaviorTree;

/// <summary>
/// A stored tree: the number of nodes, a header of 14 numbers for each of them (<see cref="TaskUniqParamType"/>), then
/// whatever the headers point at. A node is known by the position of its header; the first is the root.
/// </summary>
public partial class BehaviorTreeData : DataAsset
{
    public const int rootPosition = 1;

    /// <summary>A node remembers in 16 bits which children have had their turn.</summary>
    public const int mostChildren = 16;

    [Saved] public int[] intArray = [];
    [Saved] public float[] floatArray = [];
    [Saved] public string[] stringArray = [];

    /// <summary>The blackboard as it starts.</summary>
    [Saved] public VariableParaemter[] variables = [];

    // Values outside the data are 0, or empty.
    public int GetInt(int position) => (uint)position < (uint)intArray.Length ? intArray[position] : 0;
    public int GetInt(int header, TaskUniqParamType field) => header < 0 ? 0 : GetInt(header + (int)field);
    public float GetFloat(int index) => (uint)index < (uint)floatArray.Length ? floatArray[index] : 0;
    public string GetString(int index) => (uint)index < (uint)stringArray.Length ? stringArray[index] : "";

    internal TaskOptionFlag GetOptions(int header) => (TaskOptionFlag)GetInt(header, TaskUniqParamType.OptionFlag);
    internal int GetChild(int header, int index) => GetInt(GetInt(header, TaskUniqParamType.ChildTaskIndex) + index);
    internal static int GetHeader(int node) => rootPosition + node * (int)TaskUniqParamType.Sizeof;

    /// <summary>Why the tree can't be run, or null.</summary>
    internal string FindFault()
    {
        int count = GetInt(0);
        if (count < 1 || count > intArray.Length / (int)TaskUniqParamType.Sizeof) return "it has no nodes, or is cut off";
        if (GetInt(rootPosition, TaskUniqParamType.TypeId) != TaskIds.Root) return "it does not begin with a root";
        var isChild = new bool[count];
        for (int i = 0; i < count; i++)
        {
            int header = GetHeader(i), children = GetInt(header, TaskUniqParamType.ChildTaskNum);
            if (GetInt(header, TaskUniqParamType.NodeUID) == 0) return $"node {i} has no id";
            if (children is < 0 or > mostChildren) return $"node {i} has {children} children";
            if (Utility.GetTaskInfoByTypeId(GetInt(header, TaskUniqParamType.TypeId)).type is null) return $"the kind of node {i} is not known";
            const TaskOptionFlag threads = TaskOptionFlag.MultiThreadChild | TaskOptionFlag.MultiThreadLowPriority;
            if ((GetOptions(header) & threads) == threads) return $"node {i} asks for two sorts of threads";
            for (int k = 0; k < children; k++)
            {
                int child = (GetChild(header, k) - rootPosition) / (int)TaskUniqParamType.Sizeof;
                // One parent each, and none for the root: nothing can go round in a circle that the root reaches.
                if (child <= 0 || child >= count || GetHeader(child) != GetChild(header, k) || isChild[child]) return $"child {k} of node {i} leads nowhere";
                isChild[child] = true;
            }
        }
        return null;
    }
}
