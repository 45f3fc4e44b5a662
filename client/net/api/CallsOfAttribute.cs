namespace proto;

/// <summary>Generates a call for each record that has the attribute <paramref name="mark"/> into the class.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class CallsOfAttribute(Type mark) : Attribute
{
    public Type Mark => mark;
}
