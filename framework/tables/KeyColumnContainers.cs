namespace Quoll;

/// <summary>A table whose rows or groups are found by a number.</summary>
public abstract partial class IntKeyColumnContainerBase : KeyColumnContainerBase
{
    [Saved] public int[] keys = [];

    /// <summary>The row or group of a key, or -1.</summary>
    public int GetItemIndex(int key) => ContainerFinder.GetIndex(key, keys, 0, keys.Length);
}

/// <summary>A table whose rows or groups are found by a text. They are sorted by the hashes of their keys.</summary>
public abstract partial class NotValueKeyColumnContainerBase : KeyColumnContainerBase
{
    [Saved] public string[] keys = [];
    [Saved] public int[] hashs = [];

    /// <summary>The row or group of a key, or -1.</summary>
    public int GetItemIndex(string key) => ContainerFinder.GetIndex(key, keys, hashs, 0, keys.Length);
}
