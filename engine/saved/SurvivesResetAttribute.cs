namespace Engine;

/// <summary>Marks a static field that keeps its value when the game restarts in the same process.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Event)]
public sealed class SurvivesResetAttribute : Attribute;
