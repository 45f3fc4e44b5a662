namespace Game;

/// <summary>Marks an array with one element for each member of an enumeration, in their order.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ArrayOfEnum(Type enumType) : Attribute
{
    public Type EnumType { get; } = enumType;
}
