namespace proto;

/// <summary>Generates the store for the data that a diff record changes into the class.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class StoreOfAttribute(Type diff) : Attribute
{
    public Type Diff => diff;
}
