namespace Quoll;

/// <summary>An asset with items found by a text. Subclasses keep them in an array, in the order of their hashes.</summary>
public abstract partial class NotValueKeyContainerBase : DataAsset
{
    /// <summary>The hashes of the items' keys, in ascending order.</summary>
    [Saved] public int[] hashs = [];

    [Saved]
    public abstract partial class ItemBase
    {
        public string key;
    }
}
