/*
 * Plays whole matches on MatchGame from a seed and looks at them once PlayOn has ended them. Each
 * player's own view must then read the same as the game's view, and a settled score must be the
 * sum of the score list that is shown.
 */
namespace ServerTests.Matches;

/// <summary>Whole matches, from the first tree to the result.</summary>
public sealed class MatchOutcomeTests
{
    [Theory]
    [InlineData(1, 4)]
    [InlineData(5, 0)]
    [InlineData(2, 3)]
    public void AllSeeTheSameMatchToItsEnd(int people, int bots)
    {
        for (int seed = 1; seed <= 4; seed++)
        {
            var game = new MatchGame(people, bots, seed: seed);
            game.PlayOn();
            // The views are compared as text, so a difference in anything that ToString prints
            // fails here.
            Assert.All(game.Views.Values, view => Assert.Equal(game.View.ToString(), view.ToString()));
            Assert.True(game.View.Progress is QuestProgress.Escape or QuestProgress.Failure);
            Assert.True(game.View.RaftPercent > 40);

            // Everybody collects what the clients are shown.
            Assert.Equal(game.Views.Keys, game.Settled.Select(player => player.userid));
            Assert.All(game.Settled, player => Assert.Equal(player.score,
                game.View.Result.player_list.Single(shown => shown.userid == player.userid).score_list.Sum(score => score.score)));
        }
    }

    [Fact]
    public void TheSameSeedGivesTheSameMatch()
    {
        Assert.Equal(Play(3), Play(3));
        // Play joins receivers, owner and packet of whatever was sent, so a changed order counts
        // as a difference too.
        Assert.NotEqual(Play(3), Play(4));

        static string Play(int seed)
        {
            var game = new MatchGame(people: 2, bots: 3, seed: seed);
            game.PlayOn();
            return string.Join("\n", game.Sent.Select(sent => $"{string.Join(" ", sent.To)} {sent.OwnerId} {sent.Packet}"));
        }
    }
}
