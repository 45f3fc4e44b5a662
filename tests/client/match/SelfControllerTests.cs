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
        Assert.InRange(self.chara._position.Z, 2.8f, 3.1f);
        var moves = world.Server.ReceivePackets().OfType<PlayerMsgPackGen.Move>().ToList();
        Assert.InRange(moves.Count, 8, 11);
        Assert.Equal(2, (int)moves[^1].state);

        world.Walk(0, 0.03f, 0.5f); // not far enough out to count
        float there = self.chara._position.Z;
        world.Walk(0.16f, 0, 1);
        Assert.InRange(self.chara._position.X, 1, 2);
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
        var other = world.Add(12, 0, pace < 0 ? 3 : 0.2f);
        var place = other.chara._position;
        float inside = 0;
        for (int step = 0; step < 20; step++)
        {
            place.Z += pace * 0.1f;
            world.Report(other, data => (data.transform.pos, data.state) = (place, pace == 0 ? 0 : (uint)PlayerStateMask.Run));
            world.Walk(0, 1, 0.1f);
            if (Vector3.Distance(self.chara._position, other.chara._position) < 0.45f) inside += 0.1f;
        }
        Assert.InRange(inside, 0, 0.5f);
        Assert.True(self.chara._position.Z > 4.5f, $"held up at {self.chara._position}");
    }

    [Fact]
    public void WhoStopsWhereThePlayerStandsDoesNotStayInsideHim()
    {
        var other = world.Add(12, 0, -2);
        for (float z = -2; z < 0.1f; z += 0.3f) Report(z, PlayerStateMask.Run);
        Report(0.1f, 0);
        MatchWorld.Wait(1);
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
            PlayerInput.instance.onInputMove(Vector3.UnitZ);
            Runtime.Frame(1.0 / frames);
        }
        Assert.InRange(self.chara._position.Z, 5.3f, 6.1f);
        for (int i = 0; i < frames; i++) Runtime.Frame(1.0 / frames);
        Assert.InRange(self.chara._position.Z, 5.3f, 6.7f); // and stops when the input ends
    }

    [Theory]
    [InlineData(5)]
    [InlineData(6)]
    [InlineData(8)]
    [InlineData(11)]
    public void WithFewFramesASecondBlowsHitAsWell(int frames)
    {
        world.Add(12, 0, 0.7f);
        world.Server.ReceivePackets();
        for (int i = 0; i < 10; i++)
        {
            world.Strike();
            for (int k = 0; k < frames; k++) Runtime.Frame(1.0 / frames);
        }
        Assert.Equal(10, world.Server.ReceivePackets().OfType<PlayerMsgPackGen.AttackCharacter>().Count());
    }

    [Fact]
    public void ABlowHitsWhoStandsBeforeThePlayer()
    {
        var other = world.Add(12, 0, 0.7f);
        world.Add(13, 0, -1.5f);
        world.Server.ReceivePackets();
        world.Strike();
        MatchWorld.Wait(1);
        var sent = world.Server.ReceivePackets();
        Assert.Equal([PlayerAttackState.Ready, PlayerAttackState.Execute], sent.OfType<PlayerMsgPackGen.UpdateAttackState>().Select(packet => packet.state));
        var blow = Assert.Single(sent.OfType<PlayerMsgPackGen.AttackCharacter>());
        Assert.Equal((other.id, true, 0), (blow.target_id, blow.is_player, blow.bullet_uniqid));
    }

    [Fact]
    public void ABlowStaysWithWhoStandsBeforeThePlayer()
    {
        var before = world.Add(12, 0, 0.9f);
        world.Add(13, 0.62f, 0);
        world.Strike();
        MatchWorld.Wait(1);
        Assert.Equal(before.id, Assert.Single(world.Server.ReceivePackets().OfType<PlayerMsgPackGen.AttackCharacter>()).target_id);
    }

    [Fact]
    public void ADrawnWeaponStopsAtWhatItHits()
    {
        world.Add(12, 0, 0.8f);
        self.chara.Equip(ItemIds.Axe);
        MatchWorld.Wait(0.2f);
        world.Server.ReceivePackets();
        PlayerInput.instance.OnAtkButtonDown();
        float slowest = 1;
        for (int i = 0; i < 60; i++)
        {
            MatchWorld.Wait(1 / 30f);
            slowest = float.Min(slowest, self.chara.animator.Speed);
        }
        Assert.Equal(0, slowest);
        // It goes on as long as the button is held, each swing hitting again.
        Assert.InRange(world.Server.ReceivePackets().OfType<PlayerMsgPackGen.AttackCharacter>().Count(), 2, 4);
        PlayerInput.instance.OnAtkButtonUp();
        MatchWorld.Wait(1.5f);
        world.Server.ReceivePackets();
        MatchWorld.Wait(1.5f);
        Assert.Empty(world.Server.ReceivePackets().OfType<PlayerMsgPackGen.AttackCharacter>());
    }

    [Fact]
    public void AnArrowFliesToWhomItHitsAndWaitsForTheDamage()
    {
        var other = world.Add(12, 0, 5);
        self.chara.Equip(ItemIds.Bow);
        world.Server.ReceivePackets();
        Shoot(901);
        MatchWorld.Wait(0.1f);
        Assert.True(world.Bullets.Get(901).Owner.Active);
        MatchWorld.Wait(0.7f);
        var hit = Assert.Single(world.Server.ReceivePackets().OfType<PlayerMsgPackGen.AttackCharacter>());
        Assert.Equal((other.id, 901), (hit.target_id, hit.bullet_uniqid));
        Assert.False(world.Bullets.Get(901).Owner.Active);

        world.Hit(other, 20, DamageCauseType.Arrow, 901);
        Assert.Equal((DamageCauseType.Player, self.id), (other.lastAttackerType, other.lastAttackerId));
        Assert.Null(world.Bullets.Get(901));

        // An arrow that hits nothing falls to the ground by itself.
        self.chara._rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI);
        Shoot(902);
        MatchWorld.Wait(1.5f);
        Assert.Null(world.Bullets.Get(902));
    }

    [Fact]
    public void WhoDiesWithTheButtonHeldLiesStill()
    {
        PlayerInput.instance.OnAtkButtonDown();
        MatchWorld.Wait(0.5f);
        world.Hit(self, 120, DamageCauseType.Player, 12);
        world.Report(self, data => data.state |= (uint)PlayerStateMask.Dead);
        MatchWorld.Wait(1);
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
        var (controller, body) = ((SelfController)self.controller, self.chara.model);
        controller.OnDeadDirectionEnd();
        MatchWorld.Wait(0.5f);
        Assert.NotEqual(body, self.chara.model);
        Assert.Equal(world.Settings.ghostSettings.ghostMaterial, self.chara.model.GetInChildren<SkinnedMeshRenderer>().SharedMaterial);
        var place = body.Transform.Position;
        world.Server.ReceivePackets();
        world.Walk(0, 1, 1);
        Assert.InRange(self.chara._position.Z - place.Z, 2, 4);
        Assert.Equal(place, controller.GetDeadBodyTransform().Position);
        Assert.Empty(world.Server.ReceivePackets());
    }

    private void Shoot(int bulletId)
    {
        var notice = FieldMsgPackGen.GenerateBulletNotice.Get();
        notice.info.uniqid = bulletId;
        notice.info.userid = self.id;
        notice.info.itemid = ItemIds.Bow;
        notice.info.transform.pos = self.chara._position + Vector3.UnitY * 0.6f;
        notice.info.transform.rotation = Rotation3.ToEuler(self.chara._rotation).Y;
        world.Game.RecvBulletNotice(notice);
        notice.Release();
    }
}
