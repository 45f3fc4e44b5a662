namespace Quoll.BehaviorTree;

// The blackboard. A name finds the first variable whose own name contains it.
public partial class Behavior
{
    private readonly List<VariableParaemter> variables = new();

    private Thread runningThread; // whose callback is being called

    public int GetIntVariableValue(string name) => Find(name, VariableType.Int).ToInt();
    public float GetFloatVariableValue(string name) => Find(name, VariableType.Float).ToFloat();
    public string GetStringVariableValue(string name) => Find(name, VariableType.String).valueStr ?? "";
    public bool GetBoolVariableValue(string name) => Find(name, VariableType.Bool).ToInt() != 0;

    // False when there is no such variable, or the first of that name is of another type.
    public bool SetVariableValue(string name, int value) => Set(name, VariableType.Int, VariableParaemter.ToText(value));
    public bool SetVariableValue(string name, float value) => Set(name, VariableType.Float, VariableParaemter.ToText(value));
    public bool SetVariableValue(string name, string value) => Set(name, VariableType.String, value);
    public bool SetVariableValue(string name, bool value) => Set(name, VariableType.Bool, value ? "1" : "0");

    // For callbacks: sets a work value of the node whose callback this is.
    public void SetTaskIntParameter(int taskId, int value) => runningThread.tasks.datas[taskId].parameter.workInt = value;
    public void SetTaskFloatParameter(int taskId, float value) => runningThread.tasks.datas[taskId].parameter.workFloat = value;

    private VariableParaemter Find(string name, VariableType type)
    {
        for (int i = 0; i < variables.count; i++)
            if (variables.datas[i].type == type && IsNamed(i, name)) return variables.datas[i];
        return default;
    }

    private bool Set(string name, VariableType type, string value)
    {
        for (int i = 0; i < variables.count; i++)
        {
            if (!IsNamed(i, name)) continue;
            if (variables.datas[i].type != type) return false;
            variables.datas[i].valueStr = value;
            return true;
        }
        return false;
    }

    private bool IsNamed(int index, string name) => variables.datas[index].variableName.Contains(name, StringComparison.Ordinal);
}
