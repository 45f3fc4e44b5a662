namespace proto;

/// <summary>Generates into the class what it takes to keep the data that a diff record changes.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class StoreOfAttribute(Type diff) : Attribute
{
    public Type Diff => diff;
}
