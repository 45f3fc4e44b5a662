namespace Quoll;

/// <summary>The count of owners of a pooled object. The caller that takes one from the pool is its first owner.</summary>
public abstract class RefCountPoolableObjectBase<T> : PoolableObject<T> where T : RefCountPoolableObjectBase<T>, new()
{
    private int refCount = 1;

    public void IncRefCount() => refCount++;

    public int GetRefCount() => refCount;

    /// <summary>True when the last owner left.</summary>
    public static bool DecRefCount(T obj) => obj.refCount-- == 1;

    protected override void OnPool() => refCount = 1;
}

/// <summary>A pooled object with several owners. Each releases it once; the last release gives it back to the pool.</summary>
public abstract class RefCountPoolableObject<T> : RefCountPoolableObjectBase<T> where T : RefCountPoolableObject<T>, new()
{
    /// <summary>Drops the caller's ownership and clears the caller's variable.</summary>
    public static new void Release(ref T v)
    {
        if (v is null) return;
        if (DecRefCount(v)) PoolableObject<T>.Release(ref v);
        v = null;
    }

    /// <summary>One counted reference. A copy of it counts nothing, so only one of the two may be released.</summary>
    public struct Var
    {
        private T p;

        public Var(T obj) => this.obj = obj;

        public T obj
        {
            readonly get => p;
            set
            {
                // Count up before counting down: the same object may be assigned again.
                value?.IncRefCount();
                Release();
                p = value;
            }
        }

        /// <summary>Takes a fresh object when it holds none.</summary>
        public void Create()
        {
            if (p is null) p = Get();
        }

        public void Release() => RefCountPoolableObject<T>.Release(ref p);
    }
}
