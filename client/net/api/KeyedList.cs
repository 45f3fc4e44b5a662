namespace proto;

/// <summary>Entries of the player's data, each with a key of its own; changes come as whole records.</summary>
public abstract class KeyedList<T, TKey> : EqualsList<T> where T : class where TKey : IEquatable<TKey>
{
    // Up to so many comparisons are cheaper than an index.
    private const long FewComparisons = 1024;

    protected abstract TKey KeyOf(T record);

    protected override bool Equals(in T a, in T b) => KeyOf(a).Equals(KeyOf(b));

    /// <summary>-1 when there is no entry with the key.</summary>
    public int FindIndexByKeys(TKey key)
    {
        for (int i = 0; i < count; i++)
            if (KeyOf(datas[i]).Equals(key)) return i;
        return -1;
    }

    /// <summary>Each record takes the place of the entry with its key, or goes to the end.</summary>
    public void SetList(T[] modify)
    {
        var index = (long)modify.Length * (count + modify.Length) > FewComparisons ? Index(count + modify.Length) : null;
        foreach (var record in modify)
        {
            if (record is null) continue;
            var key = KeyOf(record);
            int slot = index is null ? FindIndexByKeys(key) : index.TryGetValue(key, out int known) ? known : -1;
            if (slot >= 0)
            {
                _OnUpdate(slot, record);
                continue;
            }
            index?.Add(key, count);
            _OnAdd(record);
        }
    }

    public void RemoveList(TKey[] del)
    {
        foreach (var key in del)
        {
            int slot = FindIndexByKeys(key);
            if (slot < 0) continue;
            var record = datas[slot];
            RemoveAt(slot);
            _OnDeleted(record);
        }
    }

    protected virtual void _OnUpdate(int slot, T record) => datas[slot] = record;
    protected virtual void _OnAdd(T record) => Add(record);
    protected virtual void _OnDeleted(T record) { }

    private System.Collections.Generic.Dictionary<TKey, int> Index(int capacity)
    {
        var index = new System.Collections.Generic.Dictionary<TKey, int>(capacity);
        for (int i = 0; i < count; i++) index[KeyOf(datas[i])] = i;
        return index;
    }
}
