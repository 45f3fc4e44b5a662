/*
 * Compares the sentences of MatchStory, word for word, with what a player should read after a
 * match. The texts come from the result page, which the constructor packs once for each test, so a
 * changed text there shows up here. Tell turns a short line of names into players and fills in the
 * rest of the match, and the first name is the reader. The same match reads differently for the
 * crew and for the psychopath.
 */
using Game.Content;
using Player = Game.InGamePlayerMonitorItem.MonitorPlayerData;

namespace ClientTests.Match;

/// <summary>The headline of the result, and the line below it.</summary>
public sealed class MatchStoryTests : IDisposable
{
    private readonly AssetWorld world = new();
    private readonly PageData page;

    public MatchStoryTests()
    {
        // A readonly field can't be set inside a lambda, so the page goes through a local
        // variable.
        PageData packed = null;
        world.Pack(pack =>
        {
            new ResultPages().Build(pack);
            packed = pack.Shared<PageSceneContainer>("xor/all/resident/pagescene").FindPage("InGameResult");
        });
        page = packed;
    }

    public void Dispose() => world.Dispose();

    [Fact]
    public void ItTellsHowCloseTheMatchWasAndWhoDidNotMakeIt()
    {
        Assert.Equal("The raft was 61% done.", Tell("flint olive -wren", 61));
        // At 93% of 900 points 63 are missing. A log worth 8 makes that 7.9 and so eight logs, one
        // worth 14 makes it 4.5 and so five: the number is rounded up. At 61% it would take 44
        // logs, and the hint is left out.
        Assert.Equal("The raft was 93% done. Eight more of your logs, and you would have sailed.", Tell("flint olive -wren", 93));
        Assert.Equal("The raft was 93% done. Five more of your logs, and you would have sailed.", Tell("flint olive -wren", 93, log: 14));
        // One percent of 800 points is 8, just one log, which also tests the singular.
        Assert.Equal("The raft was 99% done. One more of your logs, and you would have sailed.", Tell("flint olive -wren", 99, points: 800));
        // From a minute on, the time is written as minutes and seconds. The psychopath doesn't
        // belong to the crew, so it counts as whole without him.
        Assert.Equal("The whole crew sailed, with 1:02 left.", Tell("FLINT OLIVE -wren", 100, left: 62));
        Assert.Equal("Two of you sailed, with 21 seconds left. kelp didn't make it.", Tell("FLINT OLIVE kelp -wren", 100));
        Assert.Equal("You alone sailed, with 1 second left. olive and kelp didn't make it.", Tell("FLINT olive kelp -wren", 100, left: 1));
        // The psychopath reads how many sailed, but not who stayed behind.
        Assert.Equal("Two sailed, with not a second left.", Tell("-wren FLINT OLIVE kelp", 100, left: 0));
        Assert.Equal("The raft stopped at 98%. That was close.", Tell("-wren flint olive", 98));
        Assert.Equal("Two sailed, with 21 seconds left.", Tell("-wren FLINT OLIVE kelp", 100));
    }

    [Theory]
    [InlineData("flint olive -wren", 61, "Stranded", "The raft was 61% done.")]
    [InlineData("flint olive -wren+", 61, "Stranded", "You beat the psychopath, but the raft was only 61% done.")]
    [InlineData("flint olive -wren+", 93, "Stranded", "You beat the psychopath. Eight more of your logs, and you would have sailed.")]
    [InlineData("flint olive -wren", 100, "Stranded", "The raft was ready, but nobody was aboard.")]
    [InlineData("flint OLIVE -wren", 100, "Stranded", "The raft sailed without you.")]
    [InlineData("FLINT olive -wren", 100, "Escaped!", "You alone sailed, with 21 seconds left. olive didn't make it.")]
    [InlineData("FLINT OLIVE -wren", 100, "Escaped!", "The whole crew sailed, with 21 seconds left.")]
    [InlineData("-wren flint olive", 61, "Nobody got away!", "The raft stopped at 61%.")]
    [InlineData("-wren+ flint olive", 98, "Nobody got away!", "They beat you, but the raft stopped at 98%. That was close.")]
    [InlineData("-wren flint olive", 100, "Nobody got away!", "The raft was ready, but nobody was aboard.")]
    [InlineData("-wren FLINT olive", 100, "They got away", "One sailed, with 21 seconds left.")]
    public void EachEndingReadsRightForEachRole(string names, int percent, string headline, string line)
    {
        // The psychopath has won if no name has a capital, which means that nobody sailed. One of
        // the crew has won only if he sailed himself, whatever the others did: "flint OLIVE" is a
        // defeat for flint.
        bool isPsychopath = names[0] == '-', hasWon = isPsychopath ? !names.Any(char.IsUpper) : char.IsUpper(names[0]);
        // The headline's key is put together from the outcome and the role.
        Assert.Equal((headline, line), (page.FindString($"{(hasWon ? "Win" : "Lose")}_{(isPsychopath ? PlayerType.Psychopath : PlayerType.Drifters)}"), Tell(names, percent)));
    }

    /// <summary>Each name is a player, the reader first: in capitals for one who has sailed, with "-" for the psychopath and "+" for the dead.</summary>
    private string Tell(string names, int percent, int points = 900, int log = 8, int left = 21)
    {
        // The marks stay in the user name, which does no harm as the sentences name only crew
        // members without a "+". A name that begins with "-" can't count as escaped, since "-" is
        // no capital letter.
        var players = Array.ConvertAll(names.Split(' '), static name => new Player
        {
            userName = name, isPsychopath = name[0] == '-', isEscaped = char.IsUpper(name[0]), isDead = name[^1] == '+',
        });
        // The null at the end is a place without a player, which the story has to skip. The points
        // handed over are those still missing, in whole numbers: 900 x 39 / 100 gives 351 at 61%.
        return new MatchStory(page.FindString).Tell([.. players, null], players[0], percent, points * (100 - percent) / 100, log, left);
    }
}
