namespace Quoll.BehaviorTree;

/// <summary>The kinds of nodes that every tree can use. Trees are stored with them.</summary>
public static class TaskIds
{
    public const int Root = 1, GroupRoot = 2, Exit = 3, GroupExit = 4;
    public const int Wait = 11, DebugLog = 12;
    public const int Selector = 21, Sequence = 22, Parallel = 23, Succession = 24;
    public const int Random = 31;
    public const int Success = 41, Failure = 42, Inverter = 43, Repeater = 44, Timer = 45;
}
