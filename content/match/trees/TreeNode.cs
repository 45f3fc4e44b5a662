using Quoll.BehaviorTree;
using static Quoll.BehaviorTree.TaskUniqParamType;

namespace Game.Content;

/// <summary>
/// A behaviour tree as it is written here: <c>Selector(Escape, Sequence(Rescue, Wait(0.3f, 0.3f)), Explore)</c>. A selector
/// is a list of wishes, the most urgent first, and is gone through from the top in every frame.
/// </summary>
public sealed record TreeNode(int Kind, params TreeNode[] Children)
{
    public int[] Ints { get; init; } = [];
    public float[] Floats { get; init; } = [];
    public string[] Strings { get; init; } = [];
    public TaskOptionFlag Options { get; init; }

    /// <summary>A node of that kind, with no children.</summary>
    public static implicit operator TreeNode(int kind) => new(kind);

    public static TreeNode Selector(params TreeNode[] children) => new(TaskIds.Selector, children);
    public static TreeNode Sequence(params TreeNode[] children) => new(TaskIds.Sequence, children);

    /// <summary>In seconds.</summary>
    public static TreeNode Wait(float shortest, float longest) => new(TaskIds.Wait) { Floats = [shortest, longest] };

    /// <summary>The stored form of a tree with this below its root.</summary>
    public BehaviorTreeData ToTree(string name, params VariableParaemter[] variables)
    {
        var nodes = new List<TreeNode>();
        Collect(new TreeNode(TaskIds.Root, this), nodes);
        var ints = new List<int>(new int[1 + nodes.Count * (int)Sizeof]) { [0] = nodes.Count };
        var floats = new List<float>();
        var strings = new List<string>();
        for (int i = 0; i < nodes.Count; i++)
        {
            var node = nodes[i];
            int header = HeaderOf(i);
            Set(NodeUID, i + 1);
            Set(TypeId, node.Kind);
            Set(OptionFlag, (int)node.Options);
            SetRun(IntVariableNum, node.Ints.Length, ints.Count);
            ints.AddRange(node.Ints);
            SetRun(FloatVariableNum, node.Floats.Length, floats.Count);
            floats.AddRange(node.Floats);
            SetRun(StringVariableNum, node.Strings.Length, strings.Count);
            strings.AddRange(node.Strings);
            SetRun(ChildTaskNum, node.Children.Length, ints.Count);
            foreach (var child in node.Children) ints.Add(HeaderOf(nodes.FindIndex(found => ReferenceEquals(found, child))));

            void Set(TaskUniqParamType field, int value) => ints[header + (int)field] = value;

            // A number of values and the place of the first stand side by side.
            void SetRun(TaskUniqParamType count, int length, int place)
            {
                Set(count, length);
                if (length > 0) Set(count + 1, place);
            }
        }
        return new BehaviorTreeData { Name = name, intArray = [.. ints], floatArray = [.. floats], stringArray = [.. strings], variables = variables };
    }

    private static int HeaderOf(int node) => 1 + node * (int)Sizeof;

    private static void Collect(TreeNode node, List<TreeNode> nodes)
    {
        nodes.Add(node);
        foreach (var child in node.Children) Collect(child, nodes);
    }
}
