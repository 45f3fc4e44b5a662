using System.Globalization;

namespace Quoll.BehaviorTree;

/// <summary>A variable of a tree's blackboard. The value is kept as text: a truth as "1" or "0".</summary>
[Saved]
public partial struct VariableParaemter
{
    public int groupId;
    public VariableType type;
    public string variableName;
    public string valueStr;

    public VariableParaemter(int groupId, string name, int value) : this(groupId, VariableType.Int, name, ToText(value)) { }
    public VariableParaemter(int groupId, string name, float value) : this(groupId, VariableType.Float, name, ToText(value)) { }
    public VariableParaemter(int groupId, string name, string value) : this(groupId, VariableType.String, name, value) { }

    /// <summary>Starts as false, whatever the value: only setting it later counts.</summary>
    public VariableParaemter(int groupId, string name, bool value) : this(groupId, VariableType.Bool, name, "") { }

    private VariableParaemter(int groupId, VariableType type, string name, string value)
    {
        this.groupId = groupId;
        this.type = type;
        variableName = name;
        valueStr = value;
    }

    public void Clear() => valueStr = "";

    // Numbers that can't be read are 0.
    public readonly int ToInt() => int.TryParse(valueStr, CultureInfo.InvariantCulture, out int value) ? value : 0;
    public readonly float ToFloat() => float.TryParse(valueStr, CultureInfo.InvariantCulture, out float value) ? value : 0;

    internal static string ToText(int value) => value.ToString(CultureInfo.InvariantCulture);
    internal static string ToText(float value) => value.ToString(CultureInfo.InvariantCulture);
}
