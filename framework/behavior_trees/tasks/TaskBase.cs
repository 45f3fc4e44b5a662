namespace Quoll.BehaviorTree.Task;

/// <summary>Base of all kinds of nodes. They are sets of static callbacks; what a node remembers lies in its parameter.</summary>
public abstract class TaskBase;
