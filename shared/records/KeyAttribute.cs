namespace proto;

/// <summary>Marks the fields by which the store of the player's data tells the entries of a list apart.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class KeyAttribute : Attribute;
