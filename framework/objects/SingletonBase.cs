namespace Quoll;

/// <summary>The registry of plain singletons, in the order they were made, so that a reset can delete them all.</summary>
public abstract class SingletonBase : QuollClass
{
    protected static readonly List<SingletonBase> instanceList = new();

    public abstract void DeleteThis();

    /// <summary>Builds what the singleton holds; its class already knows it as the instance.</summary>
    public abstract void OnSCreate();

    /// <summary>Releases what the singleton holds.</summary>
    public abstract void OnSDelete();

    public static void DeleteAll()
    {
        // Works on a copy, because each deletion removes an entry.
        var all = new List<SingletonBase>();
        all.AddArray(instanceList.datas, 0, instanceList.count);
        for (int i = 0; i < all.count; i++) all.datas[i].DeleteThis();
        instanceList.Clear();
    }
}
