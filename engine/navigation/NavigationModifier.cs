namespace Engine;

/// <summary>
/// Changes what the colliders at and below its object are to some kinds of agents, from the next rebuild of their surfaces on:
/// nothing in the way, or, when it blocks, something in the way although it may be a mere trigger.
/// </summary>
public sealed partial class NavigationModifier : Component
{
    internal static List<NavigationModifier> All { get; private set; } = [];

    [Saved] public bool Blocks;

    /// <summary>The ids of the kinds it counts for; may be changed at any time.</summary>
    [Saved] public List<int> AgentTypes = [];

    protected internal override void OnEnabled() => All.Add(this);
    protected internal override void OnDisabled() => All.Remove(this);
}
