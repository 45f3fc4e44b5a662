/*
 * Checks how SVTime keeps server time between samples: the lead over the local clock is what is
 * stored, and only a smaller lead replaces it. Runtime.Frame moves the local clock by hand, so
 * expected times are exact.
 */
namespace ClientTests.Net;

public sealed class SVTimeTests : TestWorld
{
    [Theory]
    [InlineData(100.5, 0.75, 101.75)] // 0.25 less ahead: taken
    [InlineData(101, 1, 102)] // just as far ahead: either gives the same
    [InlineData(101.5, 1, 102)] // further ahead: dropped
    public void SampleThatIsLeastAheadOfTheLocalClockStays(double secondSample, double after, double expected)
    {
        // First row: 100 at local 10 leads by 90, 100.5 at 10.75 by 89.75, so local 12 gives
        // 101.75.
        Runtime.Frame(10);
        SVTime.SetSVTime(100);
        Runtime.Frame(after);
        SVTime.SetSVTime(secondSample);
        Runtime.Frame(2 - after);
        Assert.Equal(expected, SVTime.GetNowTime(), 3);

        // After a reset the next sample counts, however far ahead it is.
        SVTime.ResetSvTime();
        SVTime.SetSVTime(5000);
        Assert.Equal(5000, SVTime.GetNowTime(), 3);
    }

    [Fact]
    public void WithoutASampleTheLocalClocksCount()
    {
        Runtime.Frame(10);
        Assert.Equal(10, SVTime.GetNowTime(), 3);
        var before = DateTime.Now;
        Assert.InRange(SVTime.GetNowDataTime(), before, DateTime.Now);

        SVTime.SetSVTime(1e9);
        var passed = SVTime.GetNowDataTime() - DateTime.UnixEpoch.AddSeconds(1e9).ToLocalTime();
        Assert.InRange(passed, TimeSpan.Zero, DateTime.Now - before);
    }
}
