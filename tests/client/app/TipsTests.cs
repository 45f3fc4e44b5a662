/*
 * Checks how the cursor over the waiting tips steps, draws at random and moves on with time. Make
 * writes a small text table, installs it as the current one and only then creates the cursor.
 */
using Game.Content;

namespace ClientTests.App;

/// <summary>What players read while they wait.</summary>
public class TipsTests : TestWorld
{
    private static TipsCursor Make(int tips)
    {
        // The row of another group must not be counted as a tip. It also keeps the table from
        // being empty when there are no tips.
        var rows = Enumerable.Range(1, tips).Select(static i => new StringContainer.Row("Tips", i, "Tip " + i)).Append(new("Other", 1, ""));
        ((dynamic)TableWriter.Write(rows.ToArray()))._SetInstance();
        return new TipsCursor();
    }

    [Fact]
    public void AnyOtherTipMayComeNext()
    {
        var tips = Make(5);
        var seen = new HashSet<string>();
        for (int i = 0; i < 200; i++)
        {
            // Index 2 is "Tip 3", which must not be drawn again right away.
            tips.UpdateIndex(2);
            tips.Random();
            seen.Add(tips.text);
        }
        Assert.Equal(["Tip 1", "Tip 2", "Tip 4", "Tip 5"], seen.Order());
    }

    [Theory]
    [InlineData(5, 4, 0, 3)]
    [InlineData(5, 0, 1, 4)]
    [InlineData(1, 0, 0, 0)]
    [InlineData(0, 0, 0, 0)]
    public void TheyCanBeTurnedRound(int count, int from, int next, int previous)
    {
        var tips = Make(count);
        tips.UpdateIndex(from);
        Assert.Equal(next, tips.Next());
        tips.UpdateIndex(from);
        Assert.Equal(previous, tips.Prev());
        if (count < 2) Assert.Equal(0, tips.Random());
    }

    /// <summary>
    /// Tips change also while the game is paused. After a tap of the player the next change takes a full interval.
    /// </summary>
    [Fact]
    public void TheyChangeByThemselves()
    {
        var tips = Make(5);
        Time.Scale = 0;
        Wait(4);
        tips.Next();
        Wait(4);
        // Eight seconds have passed in all, but only four since Next, which restarted the
        // interval. At 5.5 seconds the change is due.
        Assert.False(tips.Update());
        Wait(1.5f);
        Assert.True(tips.Update());
        Assert.NotEqual(1, tips.nowIndex);
    }
}
