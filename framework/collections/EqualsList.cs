namespace Quoll.Collections;

/// <summary>A list whose subclass says which items are equal: records by their keys, objects by identity.</summary>
public abstract class EqualsList<T> : List<T>
{
    protected EqualsList() { }
    protected EqualsList(int capacity) : base(capacity) { }
    protected EqualsList(T[] array) : base(array) { }

    /// <summary>Whether a stored item is the one looked for.</summary>
    protected abstract bool Equals(in T a, in T b);

    protected override int FindIndex(in T v, int idx, int len)
    {
        for (int i = idx; i < idx + len; i++)
            if (Equals(in datas[i], in v)) return i;
        return -1;
    }
}
