/*
 * Compares collections in pairs, grouped by category, with the .NET variant as the baseline of
 * each pair; the pool and event benchmarks stand alone. Fill loads both sides with the same
 * values, and the reading benchmarks leave them unchanged. The loops return their sums or counts
 * so that the work can't be optimized away.
 */
using BenchmarkDotNet.Attributes;
using BenchmarkDotNet.Configs;

namespace Benchmarks;

// These go before the global ones.
using Quoll.Collections;

/// <summary>The game's collections beside those of .NET. Baseline is .NET's.</summary>
[GroupBenchmarksBy(BenchmarkLogicalGroupRule.ByCategory), CategoriesColumn]
public class CollectionsBenchmarks
{
    private const int Count = 1000;

    private readonly List<int> list = new();
    private readonly System.Collections.Generic.List<int> netList = [];
    private readonly IntKeyDictionary<int> dictionary = new();
    private readonly System.Collections.Generic.SortedList<int, int> sortedList = [];
    private readonly int[] keys = new int[10_000]; // more than the processor can learn to foresee
    private readonly EventSender<int> sender = new();
    private EventReceiver<int> receiver;
    private int received;

    [GlobalSetup]
    public void Fill()
    {
        var random = new Random(1);
        // Keys are the multiples of 7 from 0 to 6993, so they can't serve as plain indexes. They
        // arrive in rising order, which lets SortedList append without moving entries.
        for (int i = 0; i < Count; i++)
        {
            list.Add(i);
            netList.Add(i);
            dictionary.Add(i * 7, i);
            sortedList.Add(i * 7, i);
        }
        // Next(Count) stays below 1000, so each key drawn exists and no look-up fails.
        for (int i = 0; i < keys.Length; i++) keys[i] = random.Next(Count) * 7;
        receiver = EventReceiver<int>.Create(value => received += value);
        sender.Attach(receiver);
    }

    [Benchmark(Baseline = true), BenchmarkCategory("fill")]
    public int FillNet()
    {
        // No capacity is given, so the cost of growing is part of the measurement.
        var filled = new System.Collections.Generic.List<int>();
        for (int i = 0; i < Count; i++) filled.Add(i);
        return filled.Count;
    }

    [Benchmark, BenchmarkCategory("fill")]
    public int FillOurs()
    {
        var filled = new List<int>();
        for (int i = 0; i < Count; i++) filled.Add(i);
        return filled.count;
    }

    [Benchmark(Baseline = true), BenchmarkCategory("walk")]
    public int WalkNet()
    {
        int sum = 0;
        for (int i = 0; i < netList.Count; i++) sum += netList[i];
        return sum;
    }

    [Benchmark, BenchmarkCategory("walk")]
    public int WalkOurs()
    {
        int sum = 0;
        // Reads the backing array directly, where the .NET variant goes through the indexer.
        for (int i = 0; i < list.count; i++) sum += list.datas[i];
        return sum;
    }

    [Benchmark(Baseline = true), BenchmarkCategory("foreach")]
    public int EnumerateNet()
    {
        int sum = 0;
        foreach (int item in netList) sum += item;
        return sum;
    }

    [Benchmark, BenchmarkCategory("foreach")]
    public int EnumerateOurs()
    {
        int sum = 0;
        foreach (int item in list) sum += item;
        return sum;
    }

    [Benchmark(Baseline = true), BenchmarkCategory("10000 look-ups")]
    public int LookUpNet()
    {
        int sum = 0;
        // SortedList searches by halving, about ten steps for 1000 keys. The sum stays under 10
        // million and fits an int.
        foreach (int key in keys) sum += sortedList[key];
        return sum;
    }

    [Benchmark, BenchmarkCategory("10000 look-ups")]
    public int LookUpOurs()
    {
        int sum = 0;
        foreach (int key in keys) sum += dictionary[key];
        return sum;
    }

    [Benchmark, BenchmarkCategory("pool")]
    public void PoolRoundTrip()
    {
        var sb = Temporary.GetStringBuilder();
        Temporary.ReleaseStringBuilder(ref sb);
    }

    [Benchmark, BenchmarkCategory("event")]
    public int SendEvent()
    {
        sender.Invoke(1);
        // The total carries over from call to call, since nothing resets it.
        return received;
    }
}
