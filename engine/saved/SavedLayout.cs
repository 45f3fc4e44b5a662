namespace Engine;

internal readonly record struct SavedField(string Name, string Kind);

/// <summary>The fields that stored objects of one class have, in their order. Stored along with the objects.</summary>
internal sealed class SavedLayout(string name)
{
    public string Name { get; } = name;
    public List<SavedField> Fields { get; } = [];
}
