using System.Collections.Generic;

namespace Quoll.Collections;

/// <summary>
/// Map for small tables that are read every frame: plain entries in one list, sorted by the hash of their key. Callers
/// walk <see cref="list"/> and change values in it by index. A missing key gives the default value.
/// </summary>
public class Dictionary<TKey, TValue>
{
    /// <summary>All entries, hash ascending as signed numbers; for int keys that is key order.</summary>
    public readonly List<KeyValuePair> list = new();

    public Dictionary() { }

    public Dictionary(int listCapacity)
    {
        if (listCapacity > 0) list.Capacity = listCapacity;
    }

    public TValue this[TKey key]
    {
        get
        {
            TryGetValue(key, out var value);
            return value;
        }
        set => Add(key, value, overwrite: true);
    }

    public virtual void Clear() => list.Clear();

    /// <summary>True when the key is new. The value of a known key is replaced only on demand.</summary>
    public bool Add(TKey key, TValue value, bool overwrite = false) => Add(key, value, out _, overwrite);

    /// <summary>Also tells where in the list the key's entry is now.</summary>
    public bool Add(TKey key, TValue value, out int listIndex, bool overwrite = false)
    {
        int hash = GetHashCode(in key), at = FindIndex(hash);
        listIndex = FindKeyIndex(in key, hash, at);
        if (listIndex >= 0)
        {
            if (overwrite) Overwrite(listIndex, in value);
            return false;
        }
        listIndex = int.Max(at, 0);
        list.Insert(listIndex, new KeyValuePair(key, hash, value));
        return true;
    }

    /// <summary>Adds one more entry for a key that may have some already.</summary>
    public void AddMulti(TKey key, TValue value)
    {
        int hash = GetHashCode(in key);
        list.Insert(int.Max(FindIndex(hash), 0), new KeyValuePair(key, hash, value));
    }

    public bool TryGetValue(TKey key, out TValue value, bool withRemove = false)
    {
        int index = GetKeyIndex(key);
        if (index < 0)
        {
            value = default;
            return false;
        }
        ref var entry = ref list.datas[index];
        value = entry.value;
        if (withRemove)
        {
            // The value now belongs to the caller: a RemoveAt that releases values must not find it.
            entry.value = default;
            RemoveAt(index);
        }
        return true;
    }

    /// <summary>Where in the list the key's entry is, or -1.</summary>
    public int GetKeyIndex(TKey key)
    {
        int hash = GetHashCode(in key);
        return FindKeyIndex(in key, hash, FindIndex(hash));
    }

    /// <summary>Gives the value and removes the entry.</summary>
    public TValue Pop(TKey key)
    {
        TryGetValue(key, out var value, withRemove: true);
        return value;
    }

    public bool ContainsKey(TKey key) => GetKeyIndex(key) >= 0;

    public bool Remove(TKey key)
    {
        int index = GetKeyIndex(key);
        if (index < 0) return false;
        RemoveAt(index);
        return true;
    }

    /// <summary>
    /// First and last index of the entries with the key's hash. Other keys of the same hash may lie among them.
    /// </summary>
    public bool GetMultiIndexes(TKey key, out int startIndex, out int endIndex)
    {
        int hash = GetHashCode(in key);
        startIndex = endIndex = FindIndex(hash);
        var datas = list.datas;
        if ((uint)startIndex >= (uint)list.count || datas[startIndex].hash != hash)
        {
            startIndex = endIndex = -1;
            return false;
        }
        while (startIndex > 0 && datas[startIndex - 1].hash == hash) startIndex--;
        while (endIndex + 1 < list.count && datas[endIndex + 1].hash == hash) endIndex++;
        return true;
    }

    /// <summary>Whether a stored key is the one looked for.</summary>
    protected virtual bool KeyEquals(in TKey a, in TKey b) => EqualityComparer<TKey>.Default.Equals(a, b);

    protected virtual int GetHashCode(in TKey key) => key.GetHashCode();

    protected virtual void Overwrite(int index, in TValue value) => list.datas[index].value = value;

    protected virtual void RemoveAt(int index) => list.RemoveAt(index);

    /// <summary>Where an entry of that hash is, or where one would belong; -1 in an empty list.</summary>
    private int FindIndex(int hash)
    {
        var datas = list.datas;
        int low = 0, high = list.count - 1;
        if (high < 0) return -1;
        if (hash <= datas[0].hash) return 0;
        int last = datas[high].hash;
        if (hash >= last) return hash == last ? high : high + 1;
        while (high - low > 4)
        {
            int middle = (low + high) / 2, found = datas[middle].hash;
            if (found < hash) low = middle;
            else if (found == hash) return middle;
            else high = middle;
        }
        // Counting the lower hashes is quicker than a search that stops early, which the processor would have to predict.
        int index = low;
        for (int i = low; i < high; i++) index += datas[i].hash < hash ? 1 : 0;
        return index;
    }

    /// <summary>Searches the run of equal hashes around an index for the key itself.</summary>
    private int FindKeyIndex(in TKey key, int hash, int index)
    {
        var datas = list.datas;
        int count = list.count;
        if ((uint)index >= (uint)count) return -1;
        for (int i = index; i >= 0 && datas[i].hash == hash; i--)
            if (KeyEquals(in datas[i].key, in key)) return i;
        for (int i = index + 1; i < count && datas[i].hash == hash; i++)
            if (KeyEquals(in datas[i].key, in key)) return i;
        return -1;
    }

    /// <summary>An entry; its hash is worked out once, when it is made.</summary>
    public struct KeyValuePair(TKey key, int hash, TValue value)
    {
        public TKey key = key;
        public int hash = hash;
        public TValue value = value;
    }
}
