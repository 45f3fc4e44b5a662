namespace Quoll;

/// <summary>An asset with items found by a number. Subclasses keep them in an array, in the order of their keys.</summary>
public abstract partial class IntKeyContainerBase : DataAsset
{
    [Saved]
    public abstract partial class ItemBase
    {
        public int key;
    }
}
