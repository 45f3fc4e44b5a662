namespace Quoll.BehaviorTree;

// The numbers stand in stored trees.

public enum TaskType { None, Root, GroupRoot, Exit, Action, Conditional, Composite, Decorator, State }

public enum TaskResult { None, Success, Failed, Continue }

/// <summary>How a node is treated beside what its kind does.</summary>
[Flags]
public enum TaskOptionFlag
{
    None = 0,
    ChildRandom = 1,

    /// <summary>When the node is left, the whole tree begins again.</summary>
    BackToRoot = 2,

    /// <summary>When the node is left, so are all nodes above it in its thread.</summary>
    ExitGroup = 4,

    /// <summary>All children run at once, each in a thread of its own.</summary>
    MultiThreadChild = 8,

    /// <summary>Runs in a thread of its own while nodes of lower rank have their turn, and ends them once it has something to do.</summary>
    MultiThreadLowPriority = 16,

    /// <summary>Once it has ended well it is not entered again.</summary>
    ExecOnce = 32,
    Inactive = 64,

    // For the editor
    BreakPointOnBegin = 0x10000,
    BreakPointOnUpdate = 0x20000,
    BreakPointOnEnd = 0x40000,
    BreakPointOnFinalize = 0x80000,
    BreakPointOnChildEnd = 0x100000,
}

/// <summary>The numbers that a stored tree has for each node, in their order.</summary>
public enum TaskUniqParamType
{
    NodeUID, GroupId, TypeId,
    IntVariableNum, IntArrayIndex,
    FloatVariableNum, FloatArrayIndex,
    StringVariableNum, StringArrayIndex,
    ChildTaskNum, ChildTaskIndex,
    TransitionTaskNum, TransitionTaskIndex,
    OptionFlag,
    Sizeof,
}

public enum ActionType { Once, Loop }

/// <summary>Whether children that run side by side end with the first of them or with the last.</summary>
public enum MultiTaskPolicy { EndOne, EndAll }

public enum VariableType { Int, Float, String, Bool }

public enum TransitionConditionType { Equal, NotEqual, Over, Under }
