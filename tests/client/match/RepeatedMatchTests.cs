namespace ClientTests.Match;

/// <summary>Headless, the same seed gives the same match. So a rare fault can be looked at again.</summary>
public sealed class RepeatedMatchTests
{
    private const int Seconds = 25;

    [Fact]
    public void TheSameSeedGivesTheSameMatch()
    {
        string first = Play(7), second = Play(7);
        Assert.Equal(first, second);
        Assert.NotEqual(first, Play(8));
    }

    /// <summary>Where everybody is after each second.</summary>
    private static string Play(int seed)
    {
        using var game = new GameWorld(seed) { WaitsForAnswers = true };
        MatchRunner.Enter(game, level: 5);
        var person = new ScriptedPerson();
        var ways = new System.Text.StringBuilder();
        for (int frame = 0; frame < Seconds * Runtime.FramesPerSecond; frame++)
        {
            person.Play();
            GameWorld.Frame();
            if (frame % Runtime.FramesPerSecond != 0) continue;
            foreach (var player in PlayerManager.instance.playerList.list.Select(static entry => entry.value))
                ways.Append($"{player.id} {player.chara._position} {player.data.hp}, ");
            ways.AppendLine();
        }
        return ways.ToString();
    }
}
