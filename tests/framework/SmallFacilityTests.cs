/*
 * Checks small independent helpers: time scales by id, the tagged log, and lists with their
 * queries and sorting. TimeScale, Time and the log are static, so the tests undo what they change
 * there. The using inside the namespace makes List mean the framework's own type, not the one from
 * System.Collections.Generic.
 */
namespace FrameworkTests;

// These go before the global ones.
using Quoll.Collections;

public sealed class SmallFacilityTests
{
    [Fact]
    public void TheHighestIdDrivesTime()
    {
        TimeScale.Change(5, 0.5f);
        TimeScale.Change(-3, 2);
        TimeScale.Change(2, 0);
        Assert.Equal(0.5f, Time.Scale);
        // The same id replaces its value and adds no second entry, so one Restore is enough to let
        // id 2 with its 0 rule.
        TimeScale.Change(5, 0.8f);
        Assert.Equal(0.8f, Time.Scale);
        TimeScale.Restore(5);
        TimeScale.Restore(5);
        Assert.Equal(0, Time.Scale);
        TimeScale.Clear();
        Time.Scale = 3;
        // With no entries left Apply sets 1, whatever was written to Time.Scale directly.
        TimeScale.Apply();
        Assert.Equal(1, Time.Scale);
    }

    [Fact]
    public void TaggedLinesReachTheLogWhileItIsOn()
    {
        string written = "";
        Action<LogLevel, string> listen = (level, text) => written += $"{level} {text}\n";
        Log.Written += listen;
        DebugLog.LogWarning(null, "Net", "{0} of {1}", 1, 2);
        DebugLog.enabled = false;
        // Must not reach the listener. The text names an argument that is not given, on which
        // string.Format would throw.
        DebugLog.LogError(null, "Net", "{9}");
        DebugLog.enabled = true;
        Log.Written -= listen;
        Assert.Equal("Warning Net: 1 of 2\n", written);
    }

    private sealed record Item(int Id, string Name);

    private sealed class ItemsById : EqualsList<Item>
    {
        /// <summary>
        /// Compares ids alone. The record's own equality includes Name and would not find (2,
        /// "other") in the list.
        /// </summary>
        protected override bool Equals(in Item a, in Item b) => a.Id == b.Id;
    }

    [Fact]
    public void AListMaySayWhatIsEqual()
    {
        var items = new ItemsById();
        items.AddArray([new Item(1, "a"), new Item(2, "b"), new Item(3, "c")]);
        Assert.True(items.Remove(new Item(2, "other")));
        Assert.Equal((2, -1), (items.count, items.IndexOf(new Item(2, "b"))));
        // The second argument of IndexOf is where the search begins, so from 2 on the next 5 is at
        // 3.
        var ids = new EquatableValueList<int>([4, 5, 6, 5]);
        Assert.Equal((1, 3, -1), (ids.IndexOf(5), ids.IndexOf(5, 2), ids.IndexOf(7)));
    }

    [Fact]
    public void ListsAnswerQuestions()
    {
        List<int> none = new(), list = new([3, 1, 2, 4]);
        Assert.True(none.All(i => i > 9));
        // The value after the function is handed to it as its second parameter, so the lambda need
        // not capture anything.
        Assert.True(list.Any((i, p) => i == p, 4));
        Assert.True(list.Contains(2));
        Assert.True(list.Contains("4", (i, text) => i.ToString() == text));
        Assert.False(none.Any(i => true));
        Assert.False(none.Contains(0));
        Assert.False(list.All((i, p) => i < p, 4));
        // With no match Find gives the default, here 0.
        Assert.Equal((1, 4, 2, 0), (list.Find(i => i < 3), list.FindLast(i => i > 1), list.Count(i => i > 2), none.Find(i => true)));
        Assert.Equal((10, 2.5), (list.Sum(i => i), list.Sum(i => i / 4.0)));
        // The sum wraps around, where LINQ's Sum would throw an OverflowException.
        Assert.Equal(int.MinValue, new List<int>([int.MaxValue, 1]).Sum(i => i));

        list.Sort(Comparers.intReverse);
        Assert.Equal([4, 3, 2, 1], list);
        // Even numbers first, then by size: the remainders 0 and 1 decide before the values do.
        list.Sort((a, b) => a % 2 != b % 2 ? a % 2 - b % 2 : a - b);
        Assert.Equal([2, 4, 1, 3], list);
        list.Reverse();
        Assert.Equal([3, 1, 4, 2], list);
        var floats = new List<float>([1, float.NaN, -1]);
        floats.Sort(Comparers.floatForward);
        // NaN sorts before every number, as with float.CompareTo.
        Assert.Equal([float.NaN, -1, 1], floats);
    }
}
