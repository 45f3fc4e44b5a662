namespace Engine;

/// <summary>
/// Makes some kinds of agents ignore the colliders at and below its object. With <see cref="Blocks"/> they avoid them instead,
/// even triggers. Takes effect when their surfaces are built again.
/// </summary>
public sealed partial class NavigationModifier : Component
{
    internal static List<NavigationModifier> All { get; private set; } = [];

    [Saved] public bool Blocks;

    /// <summary>The ids of these kinds of agents. May be changed at any time.</summary>
    [Saved] public List<int> AgentTypes = [];

    protected internal override void OnEnabled() => All.Add(this);
    protected internal override void OnDisabled() => All.Remove(this);
}
