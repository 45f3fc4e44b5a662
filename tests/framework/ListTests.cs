/*
 * Checks the project's own List, whose storage is open to callers through datas. The tests
 * therefore look at the storage as well as the items: Text prints both, parted by a bar. They
 * cover growth, arguments out of range, the clearing of freed slots, search, changes during
 * enumeration, garbage and sorting with bad comparers.
 */
namespace FrameworkTests;

// These go before the global ones.
using Quoll.Collections;

public sealed class ListTests
{
    /// <summary>
    /// AddArray makes the storage exactly as long as the items, so the tests know the capacity from
    /// the start.
    /// </summary>
    private static List<int> Filled(params int[] items)
    {
        var list = new List<int>();
        list.AddArray(items);
        return list;
    }

    // The items, then the rest of the storage: freed slots must hold nothing.
    private static string Text(List<int> list) =>
        string.Join(" ", list.datas.Take(list.count)) + " | " + string.Join(" ", list.datas.Skip(list.count));

    [Fact]
    public void GrowsByDoublingAndInBulkExactly()
    {
        var list = new List<int>();
        // Empty lists share one storage array.
        Assert.Same(list.datas, new List<int>(0).datas);
        list.Add(1);
        Assert.Equal(4, list.Capacity);
        for (int i = 0; i < 4; i++) list.Add(i);
        Assert.Equal(8, list.Capacity);
        // Adds the value 7 three times: 5 + 3 fills the 8 slots without growth.
        list.Add(7, 3);
        Assert.Equal((8, 8), (list.count, list.Capacity));

        var exact = Filled(1, 2, 3);
        Assert.Equal(3, exact.Capacity);
        // A capacity below the number of items is ignored, so no item is lost.
        exact.Capacity = 2;
        Assert.Equal(3, exact.Capacity);
        exact.Add(4);
        Assert.Equal(6, exact.Capacity);
    }

    [Fact]
    public void WhatLiesOutsideIsIgnoredOrClipped()
    {
        int[] five = [1, 2, 3, 4, 5];
        var list = new List<int>();
        list.AddArray(five, 5);
        list.AddArray(five, -1);
        list.AddArray(null);
        Assert.Equal(0, list.count);
        // An empty list answers with the default value instead of throwing.
        Assert.Equal((0, 0, 0, 0, -1), (list.Front(), list.Back(), list.PopBack(), list.PopFront(), list.IndexOf(0)));
        // Only four items follow index 1, so the count of 10 is clipped.
        list.AddArray(five, 1, 10);
        Assert.Equal("2 3 4 5 | ", Text(list));

        // With four items, index 4 would still append; 5 is outside and ignored.
        list.Insert(5, 9);
        list.Insert(-1, 9);
        list.RemoveAt(4);
        list.RemoveAt(-1);
        list.RemoveRange(0, 0);
        list.RemoveRange(4, 1);
        Assert.Equal(0, list.PopAt(4));
        Assert.Equal(-1, list.IndexOf(2, 9, 3));
        Assert.Equal("2 3 4 5 | ", Text(list));
    }

    [Fact]
    public void FreedSlotsAreReset()
    {
        var list = Filled(1, 2, 3, 2, 5);
        Assert.True(list.Remove(2));
        Assert.Equal("1 3 2 5 | 0", Text(list));
        // Index 4 equals the count, so this appends and fills the fifth slot. The next insert
        // doubles the storage to 10.
        list.Insert(4, 6);
        list.Insert(0, 7);
        Assert.Equal("7 1 3 2 5 6 | 0 0 0 0", Text(list));
        list.RemoveRange(1, 2);
        Assert.Equal("7 2 5 6 | 0 0 0 0 0 0", Text(list));
        // Clipped to the one item from index 3 on.
        list.RemoveRange(3, 100);
        list.Count = 2;
        Assert.Equal("7 2 | 0 0 0 0 0 0 0 0", Text(list));
        list.datas[2] = 8; // written past the end by someone who holds the storage
        // Raising the count clears the slots it takes in, so the stray 8 doesn't show up as an
        // item.
        list.Count = 3;
        Assert.Equal("7 2 0 | 0 0 0 0 0 0 0", Text(list));
        list.Count = -5;
        Assert.Equal((0, 10), (list.count, list.Capacity));
        // Growth through Count doubles as well: 10 becomes 20.
        list.Count = 11;
        Assert.Equal((11, 20), (list.count, list.Capacity));
    }

    [Fact]
    public void AnAdoptedArrayIsSharedUntilGrowth()
    {
        int[] array = [1, 2];
        var list = new List<int>(array);
        list.datas[0] = 5;
        Assert.Equal(5, array[0]);
        // The array is full, so this moves the items to new storage, and later writes no longer
        // reach the caller's array.
        list.Add(3);
        list.datas[0] = 6;
        Assert.Equal(5, array[0]);
        list.SetArray(null);
        Assert.Equal(3, list.count);
    }

    [Fact]
    public void SearchFollowsTheElementsEquality()
    {
        // Floats are compared so that NaN finds itself. Vectors with a NaN component don't equal
        // themselves and are not found.
        Assert.Equal(1, new List<float>([1, float.NaN]).IndexOf(float.NaN));
        var broken = new Vector3(0, float.NaN, 1);
        Assert.Equal(-1, new List<Vector3>([broken]).IndexOf(broken));
        Assert.Equal(1, new List<Vector3>([broken, Vector3.One]).IndexOf(Vector3.One));
        Assert.Equal(-1, new List<Vector2>([new(float.NaN, 0)]).IndexOf(new(float.NaN, 0)));
        // Joined at run time, so the match must come from the text, not from the reference.
        string text = string.Concat("a", "b");
        Assert.Equal(1, new List<string>([null, text]).IndexOf("ab"));
    }

    [Fact]
    public void EnumerationSeesTheListAsItIs()
    {
        var list = Filled(1, 2);
        int sum = 0;
        foreach (int item in list)
        {
            // The loop also visits what it adds: 1, 2 and 3 append 3, 4 and 5. The inner sums are
            // 6, 10, 15, 15 and 15.
            if (item < 4) list.Add(item + 2);
            foreach (int inner in list) sum += inner;
        }
        Assert.Equal("1 2 3 4 5 | 0 0 0", Text(list));
        // Clearing the list ends the loop after the first item.
        foreach (int _ in list) list.Clear();
        Assert.Equal(0, list.count);
        Assert.Equal(6 + 10 + 15 + 15 + 15, sum);

        var first = list.GetEnumerator();
        first.Dispose();
        // A disposed enumerator is handed out again, so nobody may go on using one after Dispose.
        Assert.Same(first, list.GetEnumerator());
        first.Dispose();
    }

    [Fact]
    public void SteadyUseMakesNoGarbage()
    {
        var list = Filled(3, 1, 2);
        var down = System.Collections.Generic.Comparer<int>.Create((a, b) => b.CompareTo(a));
        long Round()
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            for (int i = 0; i < 100; i++)
            {
                foreach (int item in list) list.IndexOf(item);
                list.Sort(down);
                list.Add(list.PopFront());
            }
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }
        // The first round may still allocate, for example an enumerator; only the second is
        // measured.
        Round();
        Assert.Equal(0, Round());
    }

    [Fact]
    public void ASortKeepsNothingOfItsComparer()
    {
        var comparer = Sort();
        GC.Collect();
        Assert.False(comparer.IsAlive);

        // Not inlined, so that no local of the caller keeps the comparer alive when the collection
        // runs.
        [System.Runtime.CompilerServices.MethodImpl(System.Runtime.CompilerServices.MethodImplOptions.NoInlining)]
        static WeakReference Sort()
        {
            byte[] page = [1];
            var comparer = System.Collections.Generic.Comparer<long>.Create((a, b) => (a.CompareTo(b)) * page[0]);
            var list = new List<long>([3, 1, 2]);
            list.Sort(comparer);
            Assert.Equal([1, 2, 3], list);
            return new WeakReference(comparer);
        }
    }

    [Fact]
    public void AComparerThatContradictsItselfStillLeavesAllItems()
    {
        var list = Filled([.. Enumerable.Range(0, 200)]);
        int turn = 0;
        // Answers -1, 0 and 1 in turn, whatever is compared. The order is then arbitrary, but no
        // item may be lost or doubled.
        list.Sort((a, b) => turn++ % 3 - 1);
        list.Sort((a, b) => 1);
        Assert.Equal(Enumerable.Range(0, 200), list.Order());
    }
}
