namespace Game;

/// <summary>
/// A master-data table. Its readers are generated from the parameters of its record <c>Row</c>: the row key, in a
/// grouped table the item key, named <c>key</c>, then one stored column each.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class TableAttribute : Attribute;

/// <summary>An ASCII text of at most 64 characters, read into the caller's own without creating a string.</summary>
[AttributeUsage(AttributeTargets.Parameter)]
public sealed class AsciiAttribute : Attribute;

/// <summary>
/// An array of that many elements, each stored as a column of its own; an element that is a tuple as one for each part.
/// </summary>
[AttributeUsage(AttributeTargets.Parameter)]
public sealed class RepeatAttribute(int count) : Attribute
{
    public int Count => count;
}
