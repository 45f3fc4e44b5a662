namespace ClientTests.App;

/// <summary>The beginnings of some evenings at random. <c>scripts/matches evening</c> plays hundreds of whole ones.</summary>
public sealed class EveningTests
{
    [Theory]
    [InlineData(401), InlineData(407), InlineData(417)]
    public void FriendsFindTogetherWhateverHappens(int seed)
    {
        var told = new List<string>();
        string fault = Evening.Play(seed, told.Add, length: 100);
        Assert.True(fault == null, $"{fault}\n{string.Join('\n', told)}");
    }
}
