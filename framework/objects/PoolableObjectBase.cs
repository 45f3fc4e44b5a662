namespace Quoll;

/// <summary>An object that resets itself on its way back to its pool, and there gives back the pooled objects it holds.</summary>
public abstract class PoolableObjectBase
{
    protected abstract void OnPool();

    protected static void OnPool(PoolableObjectBase v) => v.OnPool();
}
