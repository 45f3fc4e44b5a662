namespace ServerTests.Matches;

/// <summary>Two whole games play in one match, and one of them is cut off again and again.</summary>
public sealed class ReturnTests
{
    [Fact]
    public void WhoReturnsFindsEverythingAsItIs()
    {
        var faults = StagedReturns.Play();
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }
}
