namespace Quoll;

/// <summary>
/// A stack of free objects of one class. The pool resets nothing: classes that reset themselves on their way
/// back derive from <see cref="PoolableObjectBase"/>, all others must be cleaned before they are released.
/// </summary>
public sealed class ObjectPool<T> : ObjectPoolBase where T : class, new()
{
    private static List<T> poolObjectList;
    private static Info info;

    public static T Get()
    {
        info.useCount++;
        if (poolObjectList is null) Initialize();
        return poolObjectList.count > 0 ? poolObjectList.PopBack() : new T();
    }

    public static void Get(out T v) => v = Get();

    /// <summary>Takes the object back and clears the caller's variable.</summary>
    public static void Release(ref T v)
    {
        if (v is null) return;
        info.useCount--;
        if (poolObjectList is null) Initialize();
        poolObjectList.Add(v);
        v = null;
    }

    /// <summary>Releases all free objects. Lent ones return to the emptied pool.</summary>
    public static void DeleteAllObjects()
    {
        if (poolObjectList is null) return;
        if (poolObjectList.Front() is EngineObject)
            for (int i = 0; i < poolObjectList.count; i++) EngineObject.DestroyNow(poolObjectList.datas[i] as EngineObject);
        poolObjectList = null;
        deleteActions -= DeleteAllObjects;
        getInfoFuncList.Remove(GetInfo);
        info.useCount = 0;
    }

    public static Info GetInfo()
    {
        if (poolObjectList is not null) info.poolCount = poolObjectList.count;
        return info;
    }

    private static void Initialize()
    {
        poolObjectList = new List<T>();
        info.type = typeof(T);
        deleteActions += DeleteAllObjects;
        getInfoFuncList.Add(GetInfo);
    }
}
