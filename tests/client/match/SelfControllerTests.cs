/*
 * Moves the own player through stick and button input, or through state reports from the server,
 * and checks where he ends up, which action he shows and what he sends. MatchWorld.Walk and Wait
 * let game time pass, while Report and Hit bring the server's view of a player. Since packets pile
 * up on the test server, tests that expect silence first call ReceivePackets to throw away the
 * earlier ones.
 */
namespace ClientTests.Match;

/// <summary>What the player does, and what the server hears of it.</summary>
public sealed class SelfControllerTests : IDisposable
{
    private readonly MatchWorld world = new();
    private readonly PlayerManager.PlayerInfo self;

    public SelfControllerTests() => self = world.Add(MatchWorld.Self, 0, 0);

    public void Dispose() => world.Dispose();

    [Fact]
    public void WhoGetsUpFromABedWalksOn()
    {
        self.chara._position = new Vector3(0, 0.2f, 0);
        world.Report(self, static data => data.state = (uint)PlayerStateMask.Rest);
        // The waits let the controller take up the resting state and then leave it before the
        // stick is used. He starts at the height 0.2 and must be back on the ground at exactly 0.
        MatchWorld.Wait(0.3f);
        world.Report(self, static data => data.state = 0);
        MatchWorld.Wait(2);
        world.Walk(0, 1, 1);
        Assert.True(self.chara._position is { Y: 0, Z: > 1 }, $"at {self.chara._position}");
    }

    [Fact]
    public void TheStickWalksAndTheServerHearsOfIt()
    {
        world.Walk(0, 1, 1);
        // Full tilt makes about 3 units in a second, the pace that the other tests here reckon
        // with.
        Assert.InRange(self.chara._position.Z, 2.8f, 3.1f);
        var moves = world.Server.ReceivePackets().OfType<PlayerMsgPackGen.Move>().ToList();
        Assert.InRange(moves.Count, 8, 11);
        Assert.Equal(2, (int)moves[^1].state);

        world.Walk(0, 0.03f, 0.5f); // not far enough out to count
        float there = self.chara._position.Z;
        world.Walk(0.16f, 0, 1);
        // A tilt of 0.16 counts but walks slower than full tilt: 1 to 2 units in the second.
        Assert.InRange(self.chara._position.X, 1, 2);
        // The last argument is a number of decimal places, so Z has to agree to one decimal.
        Assert.Equal(there, self.chara._position.Z, 1);

        world.Game.questProgress = QuestProgress.Escape;
        var place = self.chara._position;
        world.Walk(0, 1, 0.5f);
        Assert.Equal(place.Z, self.chara._position.Z, 1);
        Assert.Equal(ActionObject.ActionID.idle, self.chara.actionID);
    }

    /// <summary>He stands still, runs the same way, or comes towards the player; another client moves him.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    [InlineData(-3)]
    public void TwoPlayersDoNotWalkInsideOneAnother(float pace)
    {
        // Someone who comes closer starts 3 ahead and ends 3 behind the start, so the two must
        // pass. Otherwise he starts 0.2 ahead, already too close.
        var other = world.Add(12, 0, pace < 0 ? 3 : 0.2f);
        var place = other.chara._position;
        float inside = 0;
        for (int step = 0; step < 20; step++)
        {
            place.Z += pace * 0.1f;
            world.Report(other, data => (data.transform.pos, data.state) = (place, pace == 0 ? 0 : (uint)PlayerStateMask.Run));
            world.Walk(0, 1, 0.1f);
            // Adds up the time spent nearer than 0.45. Half a second of the two is allowed, since
            // they may have to pass through each other's edge.
            if (Vector3.Distance(self.chara._position, other.chara._position) < 0.45f) inside += 0.1f;
        }
        Assert.InRange(inside, 0, 0.5f);
        // Free walking would reach about 6 in two seconds, so 4.5 lets the other slow the player a
        // little but not block him.
        Assert.True(self.chara._position.Z > 4.5f, $"held up at {self.chara._position}");
    }

    [Fact]
    public void WhoStopsWhereThePlayerStandsDoesNotStayInsideHim()
    {
        var other = world.Add(12, 0, -2);
        // Steps of 0.3 every 0.1 seconds are a run at 3 a second, ending 0.1 from the player, who
        // never moves the stick.
        for (float z = -2; z < 0.1f; z += 0.3f) Report(z, PlayerStateMask.Run);
        Report(0.1f, 0);
        MatchWorld.Wait(1);
        // The last report puts the other at 0.1, but the characters shown must be more than 0.5
        // apart a second later. Which of them gives way is left open.
        Assert.True(Vector3.Distance(self.chara._position, other.chara._position) > 0.5f, $"{self.chara._position} and {other.chara._position}");

        void Report(float z, PlayerStateMask state)
        {
            world.Report(other, data => (data.transform.pos, data.state) = (new Vector3(0, 0, z), (uint)state));
            MatchWorld.Wait(0.1f);
        }
    }

    [Theory]
    [InlineData(5)]
    [InlineData(9)]
    public void WithFewFramesASecondThePlayerWalksAsFast(int frames)
    {
        for (int i = 0; i < 2 * frames; i++)
        {
            // Input is given anew before each frame. Two seconds at 5 or 9 long frames must cover
            // about 6 units, as at the usual rate.
            PlayerInput.instance.onInputMove(Vector3.UnitZ);
            Runtime.Frame(1.0 / frames);
        }
        Assert.InRange(self.chara._position.Z, 5.3f, 6.1f);
        for (int i = 0; i < frames; i++) Runtime.Frame(1.0 / frames);
        Assert.InRange(self.chara._position.Z, 5.3f, 6.7f); // and stops when the input ends
    }

    [Fact]
    public void WhoDiesWithTheButtonHeldLiesStill()
    {
        // The button is never released, so the attack is still held when death arrives.
        PlayerInput.instance.OnAtkButtonDown();
        MatchWorld.Wait(0.5f);
        world.Hit(self, 120, DamageCauseType.Player, 12);
        world.Report(self, data => data.state |= (uint)PlayerStateMask.Dead);
        MatchWorld.Wait(1);
        // Throws away what was sent up to and shortly after death; the next second must bring
        // nothing.
        world.Server.ReceivePackets();
        MatchWorld.Wait(1);
        Assert.Empty(world.Server.ReceivePackets());
        Assert.Equal(CharacterObject.ActionID.dead, self.chara.actionID);
    }

    [Fact]
    public void TheDeadWalkOnAsGhostsAndLeaveTheirBodiesBehind()
    {
        world.Walk(0, 1, 0.5f);
        world.Hit(self, 120, DamageCauseType.Player, 12);
        world.Report(self, data => data.state |= (uint)PlayerStateMask.Dead);
        // The body has to be kept before OnDeadDirectionEnd, because afterwards chara.model is the
        // ghost's model.
        var (controller, body) = ((SelfController)self.controller, self.chara.model);
        controller.OnDeadDirectionEnd();
        MatchWorld.Wait(0.5f);
        Assert.NotEqual(body, self.chara.model);
        Assert.Equal(world.Settings.ghostSettings.ghostMaterial, self.chara.model.GetInChildren<SkinnedMeshRenderer>().SharedMaterial);
        var place = body.Transform.Position;
        world.Server.ReceivePackets();
        world.Walk(0, 1, 1);
        // The ghost sets out from the body and walks at about the usual pace, while the body stays
        // exactly in place.
        Assert.InRange(self.chara._position.Z - place.Z, 2, 4);
        Assert.Equal(place, controller.GetDeadBodyTransform().Position);
        Assert.Empty(world.Server.ReceivePackets());
    }
}
