namespace Game;

/// <summary>
/// Generates the mask enumeration of an enumeration X: <c>XMask</c> with one bit for each member (its number is the
/// member's value), <c>NoneFlag</c> and <c>AllFlag</c>. Counts, named Sizeof..., have no bit.
/// </summary>
[AttributeUsage(AttributeTargets.Enum)]
public sealed class WithMaskAttribute : Attribute;
