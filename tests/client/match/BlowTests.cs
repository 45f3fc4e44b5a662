/*
 * Presses the action button in a simulated match and checks the packets that the client sends. A
 * press gives UpdateAttackState packets, which carry the direction, and a blow or arrow that lands
 * gives AttackGimmick or AttackCharacter. Reading the server's packets also empties its inbox, so
 * tests read once before they act, to drop what is old, and once after. Time moves only by Wait,
 * Until and Runtime.Frame. Nobody answers for the server by itself: Shoot and Blow supply the
 * notices by which arrows appear and things lose endurance.
 */
namespace ClientTests.Match;

/// <summary>What the action button does: whom and what blows and arrows hit.</summary>
public sealed class BlowTests : IDisposable
{
    private readonly MatchWorld world = new();
    /// <summary>
    /// Field initializers run from top to bottom, so the world exists before this manager is added.
    /// </summary>
    private readonly GimmickManager gimmicks = new SceneObject("Gimmicks").Add<GimmickManager>();
    private readonly PlayerManager.PlayerInfo self;
    private readonly float reach;

    public BlowTests()
    {
        self = world.Add(MatchWorld.Self, 0, 0);
        reach = world.Settings.objectSettings.highlightSettings.highLightMaxDistance - 0.01f; // just before it goes out
    }

    public void Dispose() => world.Dispose();

    /// <summary>
    /// One thing straight ahead is struck with four weapons from four directions each. Whichever
    /// way the player looked, he must turn to it.
    /// </summary>
    [Theory]
    [InlineData(GimmickIds.Palm)]
    [InlineData(GimmickIds.BigRock)]
    [InlineData(GimmickIds.Crate)]
    public void OnePressHitsWhatShinesWhereverThePlayerLooks(int kind)
    {
        var thing = Place(kind, 0, reach);
        foreach (int weapon in (int[])[-1, ItemIds.Knife, ItemIds.Axe, ItemIds.Bow])
            for (int yaw = 0; yaw < 360; yaw += 90)
            {
                self.chara.Equip(weapon);
                self.chara._rotation = Rotation3.Euler(0, yaw, 0);
                var sent = Strike();
                // A bow sends no blow of its own here, since its arrow only comes with the
                // server's notice, so the direction of the shot is checked: 0, towards the thing.
                if (weapon == ItemIds.Bow) Assert.Equal(0, sent.OfType<PlayerMsgPackGen.UpdateAttackState>().Last().bullet_transform.rotation, 0.1f);
                else Assert.Equal(thing.id, Assert.Single(sent.OfType<PlayerMsgPackGen.AttackGimmick>()).uniqid);
            }
    }

    /// <summary>
    /// Four presses in turn. A snare behind is not struck. A player ahead is preferred to a palm at
    /// the side. When he has moved out of reach, the palm gets the blow. With a bow he is in reach
    /// again, so the shot goes straight ahead and not 90 degrees aside.
    /// </summary>
    [Fact]
    public void NobodyTurnsToATrapNorFromWhomHeFaces()
    {
        Place(GimmickIds.Snare, 0, -reach);
        Assert.Empty(Strike().OfType<PlayerMsgPackGen.AttackGimmick>());
        Place(GimmickIds.Palm, reach, 0);
        var other = world.Add(12, 0, 1);
        Assert.Equal(other.id, Assert.Single(Strike().OfType<PlayerMsgPackGen.AttackCharacter>()).target_id);
        other.chara.OnWarp(new Vector3(0, 0, 5));
        Assert.Single(Strike().OfType<PlayerMsgPackGen.AttackGimmick>());
        // The last press has turned the player to the palm, so he must be made to look ahead
        // again.
        self.chara._rotation = Quaternion.Identity;
        self.chara.Equip(ItemIds.Bow);
        Assert.Equal(0, Strike().OfType<PlayerMsgPackGen.UpdateAttackState>().Last().bullet_transform.rotation, 0.1f);
    }

    /// <summary>
    /// Angles are in degrees from straight ahead, growing to the right. A palm at 290 is 70 to the
    /// left, and an attacker at 60 on the right wins the press. When the palm is straight ahead, at
    /// 0, it wins over an attacker at 100.
    /// </summary>
    [Theory]
    [InlineData(ItemIds.Bow, 290, 60, 60)]
    [InlineData(ItemIds.Axe, 290, 60, 60)]
    [InlineData(ItemIds.Bow, 0, 100, 0)] // he works at the palm
    public void BesideAPalmAPressTurnsToWhoHasJustStruck(int weapon, float palmAside, float attackerAside, float turned)
    {
        Place(GimmickIds.Palm, reach * MathF.Sin(float.DegreesToRadians(palmAside)), reach * MathF.Cos(float.DegreesToRadians(palmAside)));
        // SinCos returns the sine first, which is x here, so the attacker stands at distance 1.
        var (x, z) = MathF.SinCos(float.DegreesToRadians(attackerAside));
        world.Hit(self, 8, DamageCauseType.Player, world.Add(12, x, z).id);
        MatchWorld.Wait(1);
        self.chara.Equip(weapon);
        self.chara._rotation = Quaternion.Identity;
        Assert.Equal(turned, Strike().OfType<PlayerMsgPackGen.UpdateAttackState>().Last().bullet_transform.rotation, 0.5f);
        // The first press came 1 second after the hit. This one comes 6 seconds after it, counting
        // the second that Strike waits, and by then the attacker is forgotten and the palm is the
        // target.
        MatchWorld.Wait(4);
        self.chara._rotation = Quaternion.Identity;
        Assert.Equal(palmAside, Strike().OfType<PlayerMsgPackGen.UpdateAttackState>().Last().bullet_transform.rotation, 0.5f);
    }

    [Fact]
    public void WhoRunsFromHisAttackerShootsAhead()
    {
        world.Hit(self, 8, DamageCauseType.Player, world.Add(12, 0, -2).id);
        self.chara.Equip(ItemIds.Bow);
        MatchWorld.Wait(1);
        // The attacker stands behind at 180 degrees. Walking away from him shows that the player
        // doesn't want to fight, so the arrow keeps his own direction.
        world.Walk(0, 1, 0.2f);
        Assert.Equal(0, Strike().OfType<PlayerMsgPackGen.UpdateAttackState>().Last().bullet_transform.rotation, 0.5f);
    }

    [Theory]
    [InlineData(1 / 30.0)]
    [InlineData(0.1)] // on a slow computer
    public void NobodyStepsIntoTheTrapThatHeStrikes(double frame)
    {
        // Tries the snare at growing distances, as the step towards a target differs with each.
        // The packets pile up over all rounds and are read once at the end.
        for (float away = 1; away < 2; away += 0.1f)
        {
            self.chara.OnWarp(Vector3.Zero);
            var snare = Place(GimmickIds.Snare, away, 0);
            world.Strike();
            // Runs about a second of the match in frames of the given length. Long frames move the
            // player further at once and could carry him into the snare.
            for (double time = 0; time < 1; time += frame) Runtime.Frame(frame);
            gimmicks.DestroyGimmick(snare.id, isTimeOver: false);
        }
        var sent = world.Server.ReceivePackets();
        // Without this check the next one would also pass if no snare had been struck at all.
        Assert.NotEmpty(sent.OfType<PlayerMsgPackGen.AttackGimmick>());
        Assert.Empty(sent.OfType<PlayerMsgPackGen.AccessGimmick>());
    }

    [Fact]
    public void TheBlowOfABotShowsOnce()
    {
        // Makes this client the one that moves the bots, so it shows their blows itself, before
        // the server's notice about them comes back.
        world.Players.SetBotManager(true);
        var bot = world.Add(-1, 0, 0);
        world.Add(12, 5, 0);
        var tree = Place(GimmickIds.Tree, 0, 0.9f);
        PlayerTaskBase.Attack((BotPlayerObject)bot.chara, tree.gimmickObject._position);
        MatchWorld.Until(() => Splinters() > 0, "the blow");
        // The notice of the bot's own blow must add no splinters, as they have been shown already.
        // The same notice naming player 12 must add some, as nothing else shows his blow here.
        gimmicks.UpdateGimmickParameter(Blow(tree, bot.id));
        Assert.Equal(1, Splinters());
        gimmicks.UpdateGimmickParameter(Blow(tree, 12)); // a player moved by another client
        Assert.Equal(2, Splinters());

        int Splinters() => Enumerable.Range(0, tree.gimmickObject.Transform.ChildCount).Count(i => tree.gimmickObject.Transform.Child(i).Name == "hit_wood");
    }

    /// <summary>
    /// The number is frames per second. With 5 of them a frame lasts 0.2 seconds, long enough to
    /// jump over the moment of a swing at which it hits.
    /// </summary>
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
            // Each round lasts one second whatever the frame rate, so ten presses must give ten
            // hits.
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
        // One press announces itself exactly twice, first Ready and then Execute.
        Assert.Equal([PlayerAttackState.Ready, PlayerAttackState.Execute], sent.OfType<PlayerMsgPackGen.UpdateAttackState>().Select(packet => packet.state));
        var blow = Assert.Single(sent.OfType<PlayerMsgPackGen.AttackCharacter>());
        // A blow carries bullet id 0, while a hit by an arrow carries the id of that arrow.
        Assert.Equal((other.id, true, 0), (blow.target_id, blow.is_player, blow.bullet_uniqid));
    }

    [Fact]
    public void AFightersFistsReachFurther()
    {
        var other = world.Add(12, 0, 1.7f);
        // At 1.7 the other is out of reach for the model the player starts with. Only the model
        // changes before the second press, so the longer reach comes from it.
        Assert.Empty(Strike().OfType<PlayerMsgPackGen.AttackCharacter>());
        self.chara.originalModelData = CharModelContainer.instance.Get(CharModelIds.Rusk);
        Assert.Equal(other.id, Assert.Single(Strike().OfType<PlayerMsgPackGen.AttackCharacter>()).target_id);
    }

    [Fact]
    public void ABlowStaysWithWhoStandsBeforeThePlayer()
    {
        // The one ahead is at 0.9 and the one at the side at 0.62. Being nearer must not draw the
        // blow away from whom the player faces.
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
        // The halt of the swing is short, so the speed is sampled 30 times a second for 2 seconds
        // and the lowest value is kept.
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
        // Lets a swing that has begun run out. Its packets are dropped, and only the 1.5 seconds
        // after that must be free of blows.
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
        // The arrow has disappeared from view but is still registered, because the notice of the
        // damage is yet to come.
        Assert.False(world.Bullets.Get(901).Owner.Active);

        // The damage names only arrow 901 as its cause. The shooter is found through the arrow,
        // which is why it may be removed only now.
        world.Hit(other, 20, DamageCauseType.Arrow, 901);
        Assert.Equal((DamageCauseType.Player, self.id), (other.lastAttackerType, other.lastAttackerId));
        Assert.Null(world.Bullets.Get(901));

        // An arrow that hits nothing falls to the ground by itself.
        self.chara._rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI);
        // Turns the player round by 180 degrees, so that nobody stands in the way of this arrow.
        Shoot(902);
        MatchWorld.Wait(1.5f);
        Assert.Null(world.Bullets.Get(902));
    }

    [Fact]
    public void ArrowsHitWhoStandsOnThePlateOfAChest()
    {
        var chest = Place(GimmickIds.CrateForTwo, 1.3f, 4);
        var other = world.Add(12, 0, 0);
        // Puts the other on the chest's first access point. An arrow stopped by the chest would
        // send no AttackCharacter.
        other.chara.OnWarp(chest.gimmickObject.GetAccessPoints()[0].transform.Position);
        self.chara.Equip(ItemIds.Bow);
        MatchWorld.Wait(0.2f);
        world.Server.ReceivePackets();
        Shoot(901);
        MatchWorld.Wait(0.8f);
        Assert.Equal(other.id, Assert.Single(world.Server.ReceivePackets().OfType<PlayerMsgPackGen.AttackCharacter>()).target_id);
    }

    [Fact]
    public void ArrowsHitWhoLiesInAShelter()
    {
        Place(GimmickIds.Shelter, 0, 4);
        var other = world.Add(12, 0, 4);
        // He rests at the same spot as the shelter, so the arrow must hit him and not be caught by
        // what surrounds him.
        world.Report(other, static data => data.state = (uint)PlayerStateMask.Rest);
        self.chara.Equip(ItemIds.Bow);
        world.Server.ReceivePackets();
        Shoot(901);
        MatchWorld.Wait(0.8f);
        Assert.Equal(other.id, Assert.Single(world.Server.ReceivePackets().OfType<PlayerMsgPackGen.AttackCharacter>()).target_id);
    }

    /// <summary>The second flies off before the first has hit, and no third draw of the bow follows.</summary>
    [Fact]
    public void BothArrowsHitSomethingFarAway()
    {
        // The distance of 11 keeps the first arrow in the air when the second leaves, so both must
        // be followed at the same time.
        Place(GimmickIds.Tree, 0, 11);
        self.chara.Equip(ItemIds.Bow);
        world.Server.ReceivePackets();
        PlayerInput.instance.OnAtkButtonDown();
        var hits = new System.Collections.Generic.List<int>();
        for (int frame = 0, shots = 0; frame < 60; frame++)
        {
            MatchWorld.Wait(1 / 30f);
            // Reading empties the inbox, so one loop has to sort out both the hits and the shots.
            foreach (var packet in world.Server.ReceivePackets())
            {
                if (packet is PlayerMsgPackGen.AttackGimmick hit) hits.Add(hit.bullet_uniqid);
                if (packet is not PlayerMsgPackGen.UpdateAttackState { state: PlayerAttackState.Execute }) continue;
                // Answers each shot as the server would, with ids 901 and then 902. The button
                // goes up with the second, so a third shot would show in the ids compared at the
                // end.
                Shoot(901 + shots++);
                if (shots == 2) PlayerInput.instance.OnAtkButtonUp();
            }
        }
        Assert.Equal([901, 902], hits);
    }

    /// <summary>
    /// Plays the server's part: the client only shows an arrow once this notice arrives. It starts
    /// 0.6 above the player's position and takes the direction in which he faces at this moment.
    /// The notice comes from a pool, so it must not be used after Release.
    /// </summary>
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

    /// <summary>One press, and what the server hears.</summary>
    private System.Collections.Generic.List<Kyv.IPacketData> Strike()
    {
        // Drops older packets, so that the result holds only what this press caused. The second of
        // waiting gives the blow time to land.
        world.Server.ReceivePackets();
        world.Strike();
        MatchWorld.Wait(1);
        return world.Server.ReceivePackets();
    }

    /// <summary>
    /// The updater's id tells the client whose blow it was, and so whether it has shown that blow
    /// already.
    /// </summary>
    private static FieldMsgPackGen.UpdateGimmickNotice Blow(Gimmick thing, int by) =>
        new() { uniqid = thing.id, endurance = 20, damage = 4, updaterid = by, access_userid = new() };

    private Gimmick Place(int kind, float x, float z)
    {
        int id = gimmicks.GenerateNewId();
        gimmicks.CreateGimmick(id, kind, x, 0, z, 0, 0, 0, visible: true);
        // The thing is loaded over several frames, and its object may be used only once it is
        // registered and nothing is still being made.
        MatchWorld.Until(() => gimmicks.IsExists(id) && !InstantiateManager.instance.isRequesting, "the gimmick");
        MatchWorld.Wait(0.2f);
        return gimmicks.Get(id);
    }
}
