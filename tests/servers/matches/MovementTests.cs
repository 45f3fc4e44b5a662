/*
 * Checks how far MatchGame lets a player come when a client claims a place with Move and time
 * passes with Wait. Claims that are too far are walked towards at about 3 units a second, with a
 * limited reserve for steps that arrive late. Places that cannot be stood on change nothing.
 */
namespace ServerTests.Matches;

/// <summary>A client's claim about a place counts only as far as its player can have walked.</summary>
public sealed class MovementTests
{
    [Fact]
    public void WhoJumpsIsSeenWalking()
    {
        var game = new MatchGame();
        var start = game.PositionOf(1);
        game.Move(1, start + new Vector3(0, 0, -20));
        game.Wait(1);
        Assert.InRange(Vector3.Distance(start, game.PositionOf(1)), 2, 5);
        game.Wait(5);
        // At about 3 units a second six seconds make some 18 units, so the last 2 of the 20 come
        // out of the reserve.
        Assert.Equal(start + new Vector3(0, 0, -20), game.PositionOf(1));
    }

    [Fact]
    public void WhoIsAlwaysAheadOfHimselfGainsNothingInTheLongRun()
    {
        var game = new MatchGame();
        Vector3 west = new(-14, 0, 4), east = new(14, 0, 4), goal = east, at = game.PositionOf(1);
        float way = 0;
        for (int i = 0; i < 2000; i++)
        {
            if (Vector3.Distance(at, goal) < 1) goal = goal == east ? west : east;
            game.Move(1, goal);
            game.Wait(0.1);
            way += Vector3.Distance(at, game.PositionOf(1));
            at = game.PositionOf(1);
        }
        // 2000 rounds of 0.1 seconds are 200 seconds, so this is the mean speed. The reserve
        // hardly shows in it.
        Assert.InRange(way / 200, 2.9, 3.15);
    }

    [Fact]
    public void WhoStandsSavesUpNoSteps()
    {
        var game = new MatchGame();
        var start = game.PositionOf(1);
        game.Wait(60);
        game.Move(1, start + new Vector3(0, 0, -20));
        game.Wait(0.1);
        // A minute of standing would be worth about 180 units if it were saved up. The reserve
        // stays near 5.
        Assert.InRange(Vector3.Distance(start, game.PositionOf(1)), 4, 5.6f);
    }

    [Fact]
    public void WhoseLineStallsCatchesUp()
    {
        var game = new MatchGame();
        var at = game.PositionOf(1);
        for (int stall = 0; stall < 10; stall++)
        {
            // A second without a packet, then all its steps at once, and a second as always
            game.Wait(1);
            // Ten steps of 0.3 are the 3 units that the silent second was worth.
            for (int i = 0; i < 10; i++) Step();
            for (int i = 0; i < 10; i++)
            {
                Step();
                game.Wait(0.1);
            }
            Assert.Equal(0, Vector3.Distance(at, game.PositionOf(1)), 0.01f);
        }

        // The claim turns back at Z = 0, so the walk stays near one place however long it lasts.
        void Step() => game.Move(1, at += new Vector3(0, 0, at.Z > 0 ? -0.3f : 0.3f));
    }

    [Fact]
    public void StepsThatComeLateTogetherAreBelieved()
    {
        var game = new MatchGame();
        var start = game.PositionOf(1);
        game.Wait(1);
        for (int i = 1; i <= 10; i++) game.Move(1, start + new Vector3(0, 0, -0.3f * i));
        game.Wait(0.1);
        Assert.Equal(start.Z - 3, game.PositionOf(1).Z, 1e-3f);
    }

    [Fact]
    public void WhoIsNotHeardOfAnyMoreStands()
    {
        var game = new MatchGame();
        game.Move(-1, game.PositionOf(-1) + new Vector3(0, 0, -0.3f));
        game.Wait(0.2);
        Assert.True(game.Is(-1, PlayerState.Run));
        // Without a new claim the running state has to end by itself.
        game.Wait(1);
        Assert.False(game.Is(-1, PlayerState.Run));
    }

    [Fact]
    public void NobodyStandsInTheSea()
    {
        var game = new MatchGame();
        var start = game.PositionOf(1);
        // NaN fails each comparison with a limit, so a check that only asks whether something is
        // too far would let it through.
        foreach (var nowhere in new Vector3[] { new(0, 0, 30), new(float.NaN, 0, 0), new(0, 0, float.PositiveInfinity) }) game.Move(1, nowhere);
        game.Wait(1);
        Assert.Equal(start, game.PositionOf(1));
    }
}
