namespace Quoll;

/// <summary>Marks a reference to a child widget or object that content has to fill in.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class LinkFieldAttribute : Attribute;
