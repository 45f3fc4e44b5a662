namespace Quoll;

/// <summary>The registry of all object pools: one call empties every one of them.</summary>
public abstract partial class ObjectPoolBase
{
    protected static Action deleteActions;

    /// <summary>Gives the statistics of each pool in use.</summary>
    public static readonly List<Func<Info>> getInfoFuncList = new();

    public static void DeleteAllPools()
    {
        deleteActions?.Invoke();
        deleteActions = null;
    }

    /// <summary>What a pool holds and has lent.</summary>
    public struct Info
    {
        public Type type;

        /// <summary>Taken minus given back since the pool was last emptied.</summary>
        public int useCount;

        public int poolCount;

        public override readonly string ToString() => $"{type?.Name} use={useCount} pool={poolCount}";
    }
}
