namespace Engine;

/// <summary>
/// Marks a field that content sets: it is stored in bundles and copied with its object. All other fields start
/// as the constructor leaves them. The class must be partial.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class SavedAttribute : Attribute;
