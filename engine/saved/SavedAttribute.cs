namespace Engine;

/// <summary>
/// Marks a field or auto-property that content sets: it is stored in bundles and copied with its object. All others
/// start as the constructor leaves them. On a class or struct it marks all public ones. The type must be partial.
/// Stored are numbers, enums, texts, vectors, colours, records (types with saved fields of their own), references to
/// engine objects, and arrays and lists of these. Texts, arrays and lists left null arrive empty.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class SavedAttribute : Attribute
{
    /// <summary>For a record that is never changed: copies of an object share it.</summary>
    public bool Shared { get; set; }
}

/// <summary>
/// Marks a field that the class fills by itself. Any other field that is neither saved nor as the constructor left
/// it stops the packing of content, because the value would be lost.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class NotSavedAttribute : Attribute;
