using Game.Content;
using Player = Game.InGamePlayerMonitorItem.MonitorPlayerData;

namespace ClientTests.Match;

/// <summary>The line below the headline of the result.</summary>
public sealed class MatchStoryTests : IDisposable
{
    private readonly AssetWorld world = new();

    public void Dispose() => world.Dispose();

    /// <summary>Each letter is a player, the reader first: a capital for one who has sailed, "-" for the psychopath.</summary>
    [Fact]
    public void ItTellsHowCloseTheMatchWasAndWhoDidNotMakeIt()
    {
        PageData page = null;
        world.Pack(pack =>
        {
            new ResultPages().Build(pack);
            page = pack.Shared<PageSceneContainer>("xor/all/resident/pagescene").FindPage("InGameResult");
        });
        var story = new MatchStory(page.FindString);

        Assert.Equal("The raft was 61% done.", Tell("flint olive -wren", 61));
        Assert.Equal("The raft was 93% done. Eight more logs, and you would have sailed.", Tell("flint olive -wren", 93));
        Assert.Equal("The raft was 93% done. Five more logs, and you would have sailed.", Tell("flint olive -wren", 93, log: 14));
        Assert.Equal("The raft was 99% done. One more log, and you would have sailed.", Tell("flint olive -wren", 99, points: 800));
        Assert.Equal("The raft was ready, but nobody was aboard.", Tell("flint olive -wren", 100));
        Assert.Equal("The raft sailed without you.", Tell("flint OLIVE -wren", 100));
        Assert.Equal("All of you sailed, with 1:02 left.", Tell("FLINT OLIVE -wren", 100, left: 62));
        Assert.Equal("Two of you sailed, with 21 seconds left. kelp did not make it.", Tell("FLINT OLIVE kelp -wren", 100));
        Assert.Equal("You alone sailed, with 1 second left. olive and kelp did not make it.", Tell("FLINT olive kelp -wren", 100, left: 1));
        Assert.Equal("The raft stopped at 61%.", Tell("-wren flint olive", 61));
        Assert.Equal("The raft stopped at 98%. That was close.", Tell("-wren flint olive", 98));
        Assert.Equal("Two sailed, with 21 seconds left.", Tell("-wren FLINT OLIVE kelp", 100));

        string Tell(string names, int percent, int points = 900, int log = 8, int left = 21)
        {
            var players = Array.ConvertAll(names.Split(' '), static name => new Player
            {
                userName = name, isPsychopath = name[0] == '-', isEscaped = char.IsUpper(name[0]),
            });
            return story.Tell([.. players, null], players[0], percent, points * (100 - percent) / 100, log, left);
        }
    }
}
