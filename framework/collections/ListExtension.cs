/*
 * Searches, counts, sums and reorders a list directly on its open storage, without taking an
 * enumerator from the pool. The searches stop at the first item that decides the answer. Loops
 * going up read the count and the storage anew at each step, so they also see items that a
 * callback appends.
 */
namespace Quoll.Collections;

/// <summary>Questions to a list. The forms with a further argument hand it on, so that the callback needs no closure.</summary>
public static class ListExtension
{
    /// <summary>
    /// True for an empty list, since no item speaks against it.
    /// </summary>
    public static bool All<T>(this List<T> list, Func<T, bool> predicate)
    {
        for (int i = 0; i < list.count; i++)
            if (!predicate(list.datas[i])) return false;
        return true;
    }

    public static bool All<T, TArgument>(this List<T> list, Func<T, TArgument, bool> predicate, TArgument p1)
    {
        for (int i = 0; i < list.count; i++)
            if (!predicate(list.datas[i], p1)) return false;
        return true;
    }

    /// <summary>
    /// False for an empty list. Items after the first match aren't visited.
    /// </summary>
    public static bool Any<T>(this List<T> list, Func<T, bool> predicate)
    {
        for (int i = 0; i < list.count; i++)
            if (predicate(list.datas[i])) return true;
        return false;
    }

    public static bool Any<T, TArgument>(this List<T> list, Func<T, TArgument, bool> predicate, TArgument p1)
    {
        for (int i = 0; i < list.count; i++)
            if (predicate(list.datas[i], p1)) return true;
        return false;
    }

    public static int Count<T>(this List<T> list, Func<T, bool> predicate)
    {
        int found = 0;
        for (int i = 0; i < list.count; i++)
            if (predicate(list.datas[i])) found++;
        return found;
    }

    public static int Count<T, TArgument>(this List<T> list, Func<T, TArgument, bool> predicate, TArgument p1)
    {
        int found = 0;
        for (int i = 0; i < list.count; i++)
            if (predicate(list.datas[i], p1)) found++;
        return found;
    }

    /// <summary>The first match, or the default value.</summary>
    public static T Find<T>(this List<T> list, Func<T, bool> predicate)
    {
        for (int i = 0; i < list.count; i++)
            if (predicate(list.datas[i])) return list.datas[i];
        // A stored default value looks the same as no match; where that matters, ask Any instead.
        return default;
    }

    public static T Find<T, TArgument>(this List<T> list, Func<T, TArgument, bool> predicate, TArgument p1)
    {
        for (int i = 0; i < list.count; i++)
            if (predicate(list.datas[i], p1)) return list.datas[i];
        return default;
    }

    /// <summary>The last match, or the default value.</summary>
    public static T FindLast<T>(this List<T> list, Func<T, bool> predicate)
    {
        // The start is fixed before the first call, so items that the predicate appends aren't
        // visited.
        for (int i = list.count - 1; i >= 0; i--)
            if (predicate(list.datas[i])) return list.datas[i];
        return default;
    }

    public static T FindLast<T, TArgument>(this List<T> list, Func<T, TArgument, bool> predicate, TArgument p1)
    {
        for (int i = list.count - 1; i >= 0; i--)
            if (predicate(list.datas[i], p1)) return list.datas[i];
        return default;
    }

    /// <summary>Compares by the items' own equality, whatever the list's is.</summary>
    public static bool Contains<T>(this List<T> list, T value) => Array.IndexOf(list.datas, value, 0, list.count) >= 0;

    /// <summary>
    /// The comparer gets the list item first and the value looked for second, which may be of
    /// another type, such as an id.
    /// </summary>
    public static bool Contains<T, TArgument>(this List<T> list, TArgument value, Func<T, TArgument, bool> comparer) => Any(list, comparer, value);

    /// <summary>Whole numbers wrap when the sum is too large.</summary>
    public static TSum Sum<T, TSum>(this List<T> list, Func<T, TSum> selector) where TSum : INumber<TSum>
    {
        // The sum has the selector's result type and its range: 200 and 100 give 44 as byte but
        // 300 as int. An empty list gives zero.
        var sum = TSum.Zero;
        for (int i = 0; i < list.count; i++) sum += selector(list.datas[i]);
        return sum;
    }

    /// <summary>
    /// Only the items in use are turned round. With 1, 2, 3 in a storage of four, the spare place
    /// stays last; reversing the whole array would bring it to the front.
    /// </summary>
    public static void Reverse<T>(this List<T> list) => Array.Reverse(list.datas, 0, list.count);

    /// <summary>
    /// Items that compare equal may change their order. The comparison must not contradict itself:
    /// an ArgumentException from the sort reaches the caller here, while the list's own Sort with a
    /// comparer falls back to a slower way.
    /// </summary>
    public static void Sort<T>(this List<T> list, Comparison<T> comparison) => list.datas.AsSpan(0, list.count).Sort(comparison);
}
