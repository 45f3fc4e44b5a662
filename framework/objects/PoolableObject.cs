namespace Quoll;

/// <summary>Gives a class its pool: <c>class Packet : PoolableObject&lt;Packet&gt;</c>, then <c>Packet.Get()</c>.</summary>
public abstract class PoolableObject<T> : PoolableObjectBase where T : PoolableObjectBase, new()
{
    public static T Get() => ObjectPool<T>.Get();

    public static void Get(out T v) => v = ObjectPool<T>.Get();

    /// <summary>Resets the object, takes it back and clears the caller's variable.</summary>
    public static void Release(ref T v)
    {
        if (v is null) return;
        OnPool(v);
        ObjectPool<T>.Release(ref v);
    }

    public static ObjectPoolBase.Info GetInfo() => ObjectPool<T>.GetInfo();
}
