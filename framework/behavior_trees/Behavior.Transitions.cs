/*
 * Chooses the child that a node enters next. NextTask asks GetTransitionChildIndex first and, when
 * that gives -1, GetNonProcessedChildIndex. The first reads condition records from the shared tree
 * data and compares them with the blackboard through the IsCheckCondition overloads, without
 * regard to processedFlag. The second takes a child whose bit in processedFlag is clear and marks
 * it as used.
 */
namespace Quoll.BehaviorTree;

// Which child is next.
public partial class Behavior
{
    /// <summary>The first child whose condition on the blackboard holds; -1 for none.</summary>
    private int GetTransitionChildIndex(Task task)
    {
        var data = behaviorTreeData;
        int count = int.Min(data.GetInt(task.intArrayIndex, TaskUniqParamType.TransitionTaskNum), task.childInfos.Length);
        // The records lie one after another and differ in length, so each has to be passed by its
        // exact size: from 100, one without a condition leads to 102, an Int one to 109, one of
        // another type to 108.
        int at = data.GetInt(task.intArrayIndex, TaskUniqParamType.TransitionTaskIndex);
        for (int i = 0; i < count; i++)
        {
            if (data.GetInt(at + 1) == 0)
            {
                at += 2; // no condition, so never chosen here
                continue;
            }
            var type = (VariableType)data.GetInt(at + 2);
            string name = data.GetString(data.GetInt(at + 3));
            var condition = (TransitionConditionType)data.GetInt(at + 4);
            // This tells where the value lies and is not the value itself: a position in intArray
            // for Int and Bool, an index in floatArray or stringArray for the others.
            int value = data.GetInt(at + 5);
            bool holds;
            switch (type)
            {
                case VariableType.Int: holds = IsCheckCondition(condition, data.GetInt(value), GetIntVariableValue(name)); break;
                case VariableType.Float: holds = IsCheckCondition(condition, data.GetFloat(value), GetFloatVariableValue(name)); break;
                case VariableType.String: holds = IsCheckCondition(condition, data.GetString(value), GetStringVariableValue(name)); break;
                case VariableType.Bool: holds = IsCheckCondition(condition, data.GetInt(value) != 0, GetBoolVariableValue(name)); break;
                default: return -1;
            }
            if (holds) return i;
            at += type == VariableType.Int ? 7 : 6;
        }
        return -1;
    }

    // Over: the stored value is greater than the variable or equal to it. Under: it is smaller.

    private static bool IsCheckCondition(TransitionConditionType condition, int value, int variable) => condition switch
    {
        TransitionConditionType.Equal => value == variable,
        TransitionConditionType.NotEqual => value != variable,
        TransitionConditionType.Over => value >= variable,
        TransitionConditionType.Under => value < variable,
        _ => false,
    };

    private static bool IsCheckCondition(TransitionConditionType condition, float value, float variable) => condition switch
    {
        TransitionConditionType.Equal => value == variable,
        TransitionConditionType.NotEqual => value != variable,
        TransitionConditionType.Over => value >= variable,
        TransitionConditionType.Under => value < variable,
        _ => false,
    };

    /// <summary>
    /// Equal asks whether the stored text contains the variable's, not the reverse: a stored
    /// "walk,run" equals a variable "run", but a stored "run" does not equal "walk,run". Over and
    /// Under never hold for text.
    /// </summary>
    private static bool IsCheckCondition(TransitionConditionType condition, string value, string variable) => condition switch
    {
        TransitionConditionType.Equal => value.Contains(variable, StringComparison.Ordinal),
        TransitionConditionType.NotEqual => !value.Contains(variable, StringComparison.Ordinal),
        _ => false,
    };

    private static bool IsCheckCondition(TransitionConditionType condition, bool value, bool variable) => condition switch
    {
        TransitionConditionType.Equal => value == variable,
        TransitionConditionType.NotEqual => value != variable,
        _ => false,
    };

    /// <summary>The next child that has not had its turn, or one of them by chance; -1 for none.</summary>
    private static int GetNonProcessedChildIndex(Task task)
    {
        int rest = 0;
        for (int i = 0; i < task.childInfos.Length; i++)
            if (IsFree(task, i)) rest++;
        if (rest == 0) return -1;

        // skipped falls only at free children, used ones are passed without counting. With child 1
        // of four used and skipped at 1, index passes 0 and 1 and stops at 2.
        int skipped = task.Has(TaskOptionFlag.ChildRandom) ? RandomNumbers.Range(0, rest) : 0, index = 0;
        while (!IsFree(task, index) || skipped-- > 0) index++;
        task.UsedChild(index);
        return index;
    }

    /// <summary>
    /// One bit for each child: a processedFlag of 5 has bits 0 and 2 set, so child 1 is free.
    /// </summary>
    private static bool IsFree(Task task, int child) => (task.processedFlag & 1 << child) == 0;
}
