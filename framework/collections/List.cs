using System.Collections.Generic;
using System.Diagnostics;

namespace Quoll.Collections;

/// <summary>
/// Growable array whose storage is open: hot loops read <see cref="datas"/> and <see cref="count"/> directly.
/// Nothing here throws: indices outside the list are ignored, clipped or answered with the default value.
/// </summary>
[DebuggerDisplay("count = {count}")]
public class List<T> : IEnumerable<T>
{
    private const int defaultCapacity = 4;
    private static readonly T[] emptyDatas = [];

    // Array.Sort makes a delegate of a comparer at each call. This one asks the comparer of the running sort.
    [ThreadStatic] private static IComparer<T> sorting;
    private static readonly Comparison<T> compare = static (a, b) => sorting.Compare(a, b);

    /// <summary>The items, then default values up to the capacity. Growth replaces the array.</summary>
    public T[] datas = emptyDatas;

    public int count;

    public List() { }

    public List(int capacity) => Capacity = capacity;

    /// <summary>Shares the array with the caller until the list grows.</summary>
    public List(T[] array) => SetArray(array);

    public int Capacity
    {
        get => datas.Length;
        set
        {
            if (value < count) return;
            if (value == 0) datas = emptyDatas;
            else if (value > datas.Length)
            {
                var larger = new T[value];
                Array.Copy(datas, larger, count);
                datas = larger;
            }
        }
    }

    public int Count
    {
        get => count;
        set
        {
            value = int.Max(value, 0);
            ExpandCapacity(value);
            Array.Clear(datas, int.Min(value, count), int.Abs(value - count));
            count = value;
        }
    }

    /// <summary>Takes the array itself as storage, without copying.</summary>
    public void SetArray(T[] array)
    {
        if (array is null)
        {
            Capacity = 0;
            return;
        }
        datas = array;
        count = array.Length;
    }

    public T Front() => count > 0 ? datas[0] : default;

    public T Back() => count > 0 ? datas[count - 1] : default;

    public void Add(T v)
    {
        var datas = this.datas;
        int at = count;
        if ((uint)at >= (uint)datas.Length)
        {
            ExpandCapacity(at + 1);
            datas = this.datas;
        }
        datas[at] = v;
        count = at + 1;
    }

    /// <summary>Appends <paramref name="n"/> times the same item.</summary>
    public void Add(T v, int n)
    {
        if (n <= 0) return;
        Capacity = count + n;
        Array.Fill(datas, v, count, n);
        count += n;
    }

    /// <summary>Appends a part of an array; a length of -1 reaches to its end.</summary>
    public void AddArray(T[] array, int start = 0, int length = -1)
    {
        if (array is null || start < 0 || start >= array.Length) return;
        int rest = array.Length - start;
        if (length < 0 || length > rest) length = rest;
        if (length == 0) return;
        Capacity = count + length;
        Array.Copy(array, start, datas, count, length);
        count += length;
    }

    public void Insert(int idx, T v)
    {
        if ((uint)idx > (uint)count) return;
        ExpandCapacity(count + 1);
        if (idx < count) Array.Copy(datas, idx, datas, idx + 1, count - idx);
        datas[idx] = v;
        count++;
    }

    /// <summary>Empties the list; its storage stays.</summary>
    public void Clear()
    {
        Fill();
        count = 0;
    }

    public void Fill(T v) => Array.Fill(datas, v, 0, count);

    public void Fill() => Array.Clear(datas, 0, count);

    /// <summary>Searches <paramref name="len"/> items from <paramref name="idx"/> on, or all of them when it is 0.</summary>
    public int IndexOf(T v, int idx = 0, int len = 0)
    {
        if (count <= 0 || idx < 0) return -1;
        if (len <= 0) len = count - idx;
        len = int.Min(len, datas.Length - idx);
        return len > 0 ? FindIndex(in v, idx, len) : -1;
    }

    public bool Remove(T v)
    {
        int idx = IndexOf(v);
        if (idx < 0) return false;
        RemoveAt(idx);
        return true;
    }

    public void RemoveAt(int idx)
    {
        if ((uint)idx >= (uint)count) return;
        count--;
        if (idx < count) Array.Copy(datas, idx + 1, datas, idx, count - idx);
        datas[count] = default;
    }

    /// <summary>Removes up to <paramref name="len"/> items; a negative length reaches to the end.</summary>
    public void RemoveRange(int idx, int len)
    {
        if ((uint)idx >= (uint)count) return;
        int rest = count - idx;
        if (len < 0 || len > rest) len = rest;
        Array.Copy(datas, idx + len, datas, idx, rest - len);
        Array.Clear(datas, count - len, len);
        count -= len;
    }

    public T PopAt(int idx)
    {
        if ((uint)idx >= (uint)count) return default;
        var item = datas[idx];
        RemoveAt(idx);
        return item;
    }

    public T PopFront() => PopAt(0);

    public T PopBack() => PopAt(count - 1);

    /// <summary>Sorts in place; items that compare equal may change their order.</summary>
    public void Sort(IComparer<T> comparer = null)
    {
        if (count <= 1) return;
        if (comparer is null)
        {
            Array.Sort(datas, 0, count);
            return;
        }
        var outer = sorting;
        sorting = comparer;
        try
        {
            datas.AsSpan(0, count).Sort(compare);
        }
        catch (ArgumentException)
        {
            SortSlowly(comparer); // the comparer contradicts itself
        }
        finally
        {
            sorting = outer;
        }
    }

    // Ends with any comparer, in an order that is as good as its answers.
    private void SortSlowly(IComparer<T> comparer)
    {
        for (int i = 1; i < count; i++)
        {
            var item = datas[i];
            int place = i;
            for (; place > 0 && comparer.Compare(datas[place - 1], item) > 0; place--) datas[place] = datas[place - 1];
            datas[place] = item;
        }
    }

    /// <summary>A pooled enumerator. It sees the list as it is at each step, so items may come and go meanwhile.</summary>
    public Enumerator GetEnumerator()
    {
        var enumerator = PoolableObject<Enumerator>.Get();
        enumerator.SetInstance(this);
        enumerator.Reset();
        return enumerator;
    }

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>The search behind <see cref="IndexOf"/>; the window lies within the storage.</summary>
    protected virtual int FindIndex(in T v, int idx, int len)
    {
        // A vector with a part that is not a number equals nothing, not even itself.
        if (v is Vector3 v3 && Vector3.IsNaN(v3) != Vector3.Zero || v is Vector2 v2 && Vector2.IsNaN(v2) != Vector2.Zero) return -1;
        return Array.IndexOf(datas, v, idx, len);
    }

    private void ExpandCapacity(int needed)
    {
        if (datas.Length >= needed) return;
        int doubled = datas.Length == 0 ? defaultCapacity : datas.Length * 2;
        Capacity = int.Max(doubled, needed);
    }

    /// <summary>Walks a list and goes back to its pool when disposed of, as foreach does.</summary>
    public sealed class Enumerator : PoolableObjectBase, IEnumerator<T>
    {
        private List<T> target;
        private int current;

        public T Current { get; private set; }
        object IEnumerator.Current => Current;

        public void SetInstance(List<T> list) => target = list;

        public bool MoveNext()
        {
            if (current >= target.count)
            {
                Current = default;
                return false;
            }
            Current = target.datas[current++];
            return true;
        }

        public void Reset()
        {
            Current = default;
            current = 0;
        }

        public void Dispose()
        {
            var self = this;
            PoolableObject<Enumerator>.Release(ref self);
        }

        protected override void OnPool()
        {
            target = null;
            Reset();
        }
    }
}
