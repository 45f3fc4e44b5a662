/*
 * Lets bees, snakes and rabbits live in a loaded match world and checks how they see, chase, bite,
 * flee, lose sight and die. The constructor adds the own player and loads the EnemyManager; Wake
 * then creates a den and an animal through the manager's Recv methods, which also play the part of
 * the server later on. The tests place players relative to the animal's position and forward
 * direction, since it may have wandered, and let time pass with MatchWorld.Wait or
 * MatchWorld.Until. What the client sends is read from world.Server.
 */
namespace ClientTests.Match;

/// <summary>Animals on flat ground, moved by this client.</summary>
public sealed class EnemyTests : IDisposable
{
    /// <summary>
    /// The den that Wake uses by default. A second animal in the same test takes the next number,
    /// so that it gets a den of its own.
    /// </summary>
    private const int Location = 7;

    private readonly MatchWorld world = new();
    private readonly EnemyManager manager;
    private readonly PlayerManager.PlayerInfo self;

    public EnemyTests()
    {
        // Ten units from a den at x = 0, where an animal that has just woken doesn't see him yet.
        self = world.Add(MatchWorld.Self, -10, 0);
        SceneObject made = null;
        // Loading goes on over several frames: the callback stores the finished object, and Until
        // runs frames until it is there. The manager can't be taken from it earlier.
        world.Loader.LoadAndInstantiate<SceneObject>(new AssetPath("xor/one/setting/enemymanager"), world.Loader.Transform,
            onInstantiated: () => made = AssetLoadManager.current.GetAsset<SceneObject>());
        MatchWorld.Until(() => made != null, "the enemies' manager");
        manager = made.Get<EnemyManager>();
    }

    public void Dispose() => world.Dispose();

    [Fact]
    public void ABeeWandersChasesAndDies()
    {
        var enemy = Wake(EnemyIds.Bee, 900, hp: 16);
        MatchWorld.Wait(4);
        // The player is still out of sight, yet the bee has left the place where it was made: it
        // wanders without a target.
        Assert.False(enemy.isTargetCharacter);
        Assert.NotEqual(Vector3.Zero, enemy._position);

        // Placed by the bee's own place and direction, because after four seconds of wandering
        // neither is known beforehand.
        self.chara._position = enemy._position + enemy._forward * 3;
        MatchWorld.Until(() => enemy.isTargetCharacter, "the bee to see him");
        MatchWorld.Until(() => Vector3.Distance(enemy._position, self.chara._position) < 1.2f, "the bee at his heels");
        // The blow comes as a message. It starts the motion and at once also the pause before the
        // next attack.
        manager.RecvEnemyAttack(900, 0, false, default, default, self.chara._position);
        Assert.True(enemy.IsPlayingMotion(CharacterObject.MotionHashs.attack, 0));
        Assert.True(enemy.status.isAttackInterval);

        // The second number is the health that remains, the third the damage. 20 is more than the
        // present 16, so the notice is out of date and the health stays.
        manager.RecvEnemyDamage(900, 20, 4, DamageCauseType.Player, self.id); // an old notice heals nobody
        Assert.Equal(16, enemy.status.hp);
        manager.RecvEnemyDamage(900, 0, 16, DamageCauseType.Player, self.id);
        // After one second the corpse still lies on the ground; the sinking is checked after
        // seven.
        MatchWorld.Wait(1);
        Assert.Equal((true, false, MatchLayers.Dead), (enemy.IsPlayingMotion(CharacterObject.MotionHashs.dead, 0), enemy.agent.Enabled, enemy.Owner.Layer));
        Assert.False(enemy.hpGauge.Owner.ActiveSelf);
        var body = enemy.GetInChildren<MeshRenderer>();
        Assert.InRange(body.Transform.Position.Y, 0, 0.5f);
        MatchWorld.Wait(6);
        Assert.InRange(body.Transform.Position.Y, -2, -0.5f); // sunk into the ground
    }

    /// <summary>Also when it sees another animal, and when another client moves it.</summary>
    [Theory]
    [InlineData(true, false)]
    [InlineData(true, true)]
    [InlineData(false, false)]
    public void AnAnimalFarFromEverybodyDoesNotHopOnTheSpot(bool isOurs, bool seesAnother)
    {
        // Twenty units from the den. At this distance the animal is to stand still; ten units,
        // further down, are near enough to set it walking.
        self.chara._position = new Vector3(-20, 0, 0);
        var other = seesAnother ? Wake(EnemyIds.Bee, 908, hp: 16, location: Location + 1) : null;
        var enemy = Wake(EnemyIds.Rabbit, 907, hp: 8, isOurs: isOurs);
        // The bee stands in plain view, so the rabbit has a target and must still stay idle in its
        // place.
        if (seesAnother) other._position = enemy._position + enemy._forward * 2;
        // The message says Walk, but the aim is where the animal already stands. It must not play
        // the walking motion for a way of no length.
        if (!isOurs) manager.RecvEnemyMove(907, (int)EnemyModelBase.AgentMoveState.Walk, 0, false, isWarp: true, enemy._position, Vector3.Zero, enemy._position);
        MatchWorld.Wait(1);
        // The first second lets it settle. Then the place must be exactly the same after another
        // second, since even a small hop would change it.
        var place = enemy._position;
        MatchWorld.Wait(1);
        Assert.Equal((place, seesAnother, true), (enemy._position, enemy.isTargetCharacter, enemy.IsPlayingMotion(ActionObject.MotionHashs.idle, 0)));
        // Only an animal of our own without a target goes on to the second half; the other two
        // cases end here.
        if (!isOurs || seesAnother) return;

        self.chara._position = enemy._position - Vector3.UnitX * 10;
        MatchWorld.Until(() => enemy._position != place && enemy.IsPlayingMotion(CharacterObject.MotionHashs.walk, 0), "the rabbit on its way");
    }

    [Theory]
    [InlineData(EnemyIds.Bee)]
    [InlineData(EnemyIds.Snake)]
    public void AfterAnAttackAnAnimalFollowsItsPathAgain(int field)
    {
        var enemy = Wake(field, 904, hp: 16);
        self.chara._position = enemy._position + enemy._forward * 2;
        MatchWorld.Until(() => enemy.isTargetCharacter, "the animal to see him");
        manager.RecvEnemyAttack(904, 0, false, default, default, self.chara._position);
        // The attack takes the animal off its path finding, and the end of the motion has to give
        // it back.
        Assert.False(enemy.isValidAgent);
        MatchWorld.Until(() => !enemy.IsPlayingMotion(CharacterObject.MotionHashs.attack, 0), "the end of the attack");
        // Moved further off, so that there is a way to go and the agent needs a path again.
        self.chara._position = enemy._position + enemy._forward * 4;
        MatchWorld.Wait(0.2f);
        Assert.Equal((true, true), (enemy.isValidAgent, enemy.agent.HasPath));
    }

    [Fact]
    public void APressMeansTheBeeBeforeThePlayerAndNotTheTreeBesideHim()
    {
        var gimmicks = new SceneObject("Gimmicks").Add<GimmickManager>();
        // The palm stands 0.9 to his side along X, the bee 0.8 in front of him along Z. Both are
        // close enough to compete for the same press.
        gimmicks.CreateGimmick(7, GimmickIds.Palm, self.chara._position.X + 0.9f, 0, 0, 0, 0, 0, visible: true);
        MatchWorld.Until(() => gimmicks.IsExists(7) && !InstantiateManager.instance.isRequesting, "the palm");
        var enemy = Wake(EnemyIds.Bee, 906, hp: 16, isOurs: false);
        enemy._position = self.chara._position + new Vector3(0, 0, 0.8f);
        MatchWorld.Wait(0.2f);
        // Takes away what was sent so far, so that the next call returns only what the strike has
        // caused.
        world.Server.ReceivePackets();
        world.Strike();
        MatchWorld.Wait(1);
        var sent = world.Server.ReceivePackets();
        // Angle 0 looks along Z, towards the bee. A turn to the palm would show as about 90.
        Assert.Equal(0, sent.OfType<PlayerMsgPackGen.UpdateAttackState>().Last().bullet_transform.rotation, 0.1f); // he hasn't turned
        Assert.Equal(906, Assert.Single(sent.OfType<PlayerMsgPackGen.AttackCharacter>()).target_id);
    }

    /// <summary>A rabbit that saw and forgot him in turns ran on the spot.</summary>
    [Theory]
    [InlineData(EnemyIds.Bee, PlayerStateMask.Leave)]
    [InlineData(EnemyIds.Bee, PlayerStateMask.Weakness)]
    [InlineData(EnemyIds.Bee, PlayerStateMask.Stealth)]
    [InlineData(EnemyIds.Rabbit, PlayerStateMask.Weakness)]
    [InlineData(EnemyIds.Rabbit, PlayerStateMask.Stealth)]
    public void AnAnimalLetsGoOfWhoHasLeftTheMatchOrFallenOrHides(int field, PlayerStateMask state)
    {
        var enemy = Wake(field, 903, hp: 16);
        self.chara._position = enemy._position + enemy._forward * 3;
        MatchWorld.Until(() => enemy.isTargetCharacter, "the animal to see him");
        // Leaving switches the character's object off, while the other states arrive as reported
        // player data. Weakness also needs a health of 0; Stealth keeps the health as it is.
        if (state == PlayerStateMask.Leave) self.chara.Owner.ActiveSelf = false; // as the server's notice does
        else world.Report(self, data => (data.hp, data.state) = (state == PlayerStateMask.Weakness ? 0 : data.hp, (uint)state));
        MatchWorld.Until(() => !enemy.isTargetCharacter, "the animal to lose him");
        for (int i = 0; i < 30; i++)
        {
            // Put before its eyes anew in each frame, as the animal moves and turns. It must not
            // take him as a target even for one frame.
            self.chara._position = enemy._position + enemy._forward * 2;
            Runtime.Frame();
            Assert.False(enemy.isTargetCharacter);
        }
        // His object is switched off in this case, so there is nobody to be seen again.
        if (state == PlayerStateMask.Leave) return;
        // State 0 with health makes him an ordinary player once more, and the animal must not have
        // given him up for good.
        world.Report(self, data => (data.hp, data.state) = (60, 0));
        MatchWorld.Until(() => enemy.isTargetCharacter, "the animal to see him again");
    }

    /// <summary>It ran on without end.</summary>
    [Theory]
    [InlineData(PlayerStateMask.Stealth, default(PlayerStateMask), -10)]
    [InlineData(PlayerStateMask.Weakness, PlayerStateMask.Dead, 2)]
    public void ARabbitStaysCalmWhenAPlayerIsSeenAgainFarAwayOrDies(PlayerStateMask first, PlayerStateMask then, float ahead)
    {
        var enemy = Wake(EnemyIds.Rabbit, 909, hp: 8);
        self.chara._position = enemy._position + enemy._forward * 3;
        MatchWorld.Until(() => enemy.isTargetCharacter, "the rabbit to see him");
        MatchWorld.Wait(0.5f);
        // The first state makes the rabbit lose him; the second, below, is the change that must
        // not bring the fear back.
        world.Report(self, data => data.state = (uint)first);
        MatchWorld.Until(() => !enemy.isTargetCharacter, "the rabbit to lose him");
        // A negative value puts him behind the rabbit. He turns visible ten units behind it, or
        // dies two units in front of it.
        self.chara._position = enemy._position + enemy._forward * ahead;
        MatchWorld.Wait(0.1f);
        world.Report(self, data => data.state = (uint)then);
        MatchWorld.Wait(0.1f);
        Assert.False(enemy.isTargetCharacter);
    }

    /// <summary>It hung at the shore or ran on the spot there for as long as he was in the sea, and saw nobody else.</summary>
    [Theory]
    [InlineData(EnemyIds.Bee, 32.5f)]
    [InlineData(EnemyIds.Bee, 31)]
    [InlineData(EnemyIds.Snake, 32.5f)]
    [InlineData(EnemyIds.Snake, 31)]
    public void AnAnimalLetsGoOfWhomItCantReach(int field, float x)
    {
        // The den is one unit from the shore at x = 30, so the player in the water is 2 or 3.5
        // units away: near, but out of reach.
        var enemy = Wake(field, 908, hp: 16, x: 29);
        self.chara._position = new Vector3(x, 0, 0);
        MatchWorld.Wait(2);
        Assert.False(enemy.isTargetCharacter);
        // He goes back on land at a distance first and comes close after that. Being seen at x =
        // 27 shows that the animal has let go without forgetting him for good.
        self.chara._position = new Vector3(20, 0, 0);
        MatchWorld.Wait(1);
        self.chara._position = new Vector3(27, 0, 0);
        MatchWorld.Until(() => enemy.isTargetCharacter, "the animal to see him again");
    }

    [Fact]
    public void ASnakeWaitsBesideItsVictimUntilItMayBiteAgain()
    {
        var enemy = Wake(EnemyIds.Snake, 913, hp: 16);
        self.chara._position = enemy._position + enemy._forward * 3;
        MatchWorld.Until(() => enemy.IsPlayingMotion(CharacterObject.MotionHashs.run, 0), "the snake on its way to him");
        MatchWorld.Until(() => Vector3.Distance(enemy._position, self.chara._position) < 1, "the snake beside him");
        // The bite begins the pause between attacks, during which the snake may not bite again.
        manager.RecvEnemyAttack(913, 0, false, default, enemy._position, self.chara._position);
        MatchWorld.Until(() => !enemy.IsPlayingMotion(CharacterObject.MotionHashs.attack, 0), "the end of the bite");
        // Half a second after the bite the pause still lasts and the victim is still beside it, so
        // it has to be idle and not run on the spot.
        MatchWorld.Wait(0.5f);
        Assert.Equal((true, true), (enemy.status.isAttackInterval, enemy.IsPlayingMotion(ActionObject.MotionHashs.idle, 0)));
    }

    /// <summary>The snake stopped and set out again in every other frame.</summary>
    [Fact]
    public void ASnakeCrawlsAfterSomebodyPoisoned()
    {
        var enemy = Wake(EnemyIds.Snake, 915, hp: 16);
        self.chara._position = enemy._position + enemy._forward * 3;
        MatchWorld.Until(() => Vector3.Distance(enemy._position, self.chara._position) < 1, "the snake beside him");
        manager.RecvEnemyAttack(915, 0, false, default, enemy._position, self.chara._position);
        MatchWorld.Until(() => !enemy.IsPlayingMotion(CharacterObject.MotionHashs.attack, 0), "the end of the bite");
        // One unit per second, straight away from the snake, cut into frames: he creeps along just
        // ahead of it.
        var step = Vectors.Normalize(self.chara._position - enemy._position) / Runtime.FramesPerSecond;
        for (int i = 0; i < Runtime.FramesPerSecond; i++)
        {
            self.chara._position += step;
            // Done in each frame, so that the behaviour starts over again and again while the
            // snake is following.
            enemy.behavior.Restart(); // the server answers at once
            Runtime.Frame();
            // The first ten frames are for setting out. After them a single frame without the
            // running motion fails the test, which a check at the end would miss.
            Assert.True(i < 10 || enemy.IsPlayingMotion(CharacterObject.MotionHashs.run, 0), $"frame {i}");
        }
    }

    /// <summary>The rabbit ran to and fro between them.</summary>
    [Fact]
    public void ARabbitSlipsOutBetweenTwoPlayers()
    {
        // The rabbit will stand between the two, four units from one and five from the other.
        var other = world.Add(7, 10, 0);
        var enemy = Wake(EnemyIds.Rabbit, 914, hp: 8);
        (self.chara._position, other.chara._position) = (enemy._position + enemy._forward * 4, enemy._position - enemy._forward * 5);
        MatchWorld.Until(() => enemy.isTargetCharacter, "the rabbit to see him");
        MatchWorld.Wait(3);
        // Anywhere on the line between them the two distances add up to 9, so both can't be above
        // 6. It must have slipped out from between them instead of running to and fro.
        Assert.All([self, other], player => Assert.True(Vector3.Distance(enemy._position, player.chara._position) > 6, $"{enemy._position}"));
    }

    [Fact]
    public void ARabbitRunsAwayAlsoAtTheWatersEdge()
    {
        // Two units from the player and three from the water. Straight flight ends at x = 30, just
        // five units from him, so to get further it has to turn along the shore.
        var enemy = Wake(EnemyIds.Rabbit, 901, hp: 8, x: 27);
        self.chara._position = new Vector3(25, 0, 0);
        MatchWorld.Until(() => enemy.isTargetCharacter, "the rabbit to see him");
        MatchWorld.Until(() => Vector3.Distance(enemy._position, self.chara._position) > 5, "the rabbit to get away");
        Assert.InRange(enemy._position.X, -30, 30);
    }

    /// <summary>It ran away from who lay there, and into the arms of the other.</summary>
    [Fact]
    public void ARabbitRunsFromAPlayerPastOneWhoHasFallen()
    {
        // The fallen one lies two units behind the rabbit, right on the way it must take to flee
        // from the player in front.
        var fallen = world.Add(7, 10, 0);
        world.Report(fallen, static data => (data.hp, data.state) = (0, (uint)PlayerStateMask.Weakness));
        var enemy = Wake(EnemyIds.Rabbit, 910, hp: 8);
        (self.chara._position, fallen.chara._position) = (enemy._position + enemy._forward * 3, enemy._position - enemy._forward * 2);
        MatchWorld.Until(() => enemy.isTargetCharacter, "the rabbit to see him");
        MatchWorld.Wait(0.8f);
        // From 3 units to between 5 and 7 in 0.8 seconds: it went straight on past the fallen one
        // and didn't turn back.
        Assert.InRange(Vector3.Distance(enemy._position, self.chara._position), 5, 7);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ARabbitDoesntSeeWhoComesFromBehindBeforeItIsStruck(bool isStruck)
    {
        var enemy = Wake(EnemyIds.Rabbit, 907, hp: 8);
        // Nearer than the three units at which it sees him from the front, so the direction
        // decides here and not the distance.
        self.chara._position = enemy._position - enemy._forward * 1.5f;
        MatchWorld.Wait(0.2f);
        Assert.False(enemy.isTargetCharacter);
        // A blow makes the rabbit notice him although he is still behind it. Without one he has to
        // step into its view.
        if (isStruck) manager.RecvEnemyDamage(907, 3, 5, DamageCauseType.Player, self.id);
        else self.chara._position = enemy._position + enemy._forward * 3;
        MatchWorld.Until(() => enemy.isTargetCharacter, "the rabbit to see him");
        MatchWorld.Until(() => Vector3.Distance(enemy._position, self.chara._position) > 5, "the rabbit to get away"); // it sees him also as it runs
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AnAnimalThatAnotherClientMovesWalksOnWhenNobodyIsInSightHere(bool isOnItsWay)
    {
        var enemy = Wake(EnemyIds.Bee, 902, hp: 16, isOurs: false);
        self.chara._position = enemy._position + enemy._forward * 2;
        MatchWorld.Until(() => enemy.isTargetCharacter, "the bee to see him");
        MatchWorld.Wait(0.2f);
        // Fixed here once, so that both cases lead to the same place, wherever the bee is when the
        // message comes.
        var aim = enemy._position + new Vector3(0, 0, 4);
        // The order to walk comes either while the bee still has the player as its target or after
        // it has lost him. It must be followed in both cases.
        if (isOnItsWay) Send();
        // Eleven units behind the bee, too far away to be seen.
        self.chara._position = enemy._position - enemy._forward * 11;
        MatchWorld.Until(() => enemy.target == null, "the bee to lose him");
        Assert.Equal(EnemyField.ObserveModeType.Observe, enemy.field.observeType);

        if (!isOnItsWay) Send();
        MatchWorld.Until(() => Vector3.Distance(enemy._position, aim) < 1.5f, "the bee where its client has sent it");

        // The start is read when the message is sent and the aim isn't. Without a warp the bee has
        // to cover the way itself.
        void Send() => manager.RecvEnemyMove(902, (int)EnemyModelBase.AgentMoveState.Walk, 0, false, isWarp: false, enemy._position, Vector3.Zero, aim);
    }

    [Fact]
    public void TheTestSceneHasAPlayerAndTheEnemiesOfItsStage()
    {
        var body = new SceneObject("body");
        world.Loader.LoadAndInstantiate<SceneObject>(new AssetPath("xor/one/character/perry"), body.Transform);
        // The model arrives some frames later as a child of the body, and the scene is only built
        // once it is there.
        MatchWorld.Until(() => body.Transform.ChildCount > 0, "the model");
        body.Transform.Position = new Vector3(3, 0, 4);

        // No frame runs until all the fields below are filled, so the scene finds them complete in
        // its first one.
        var scene = new SceneObject("Scene").Add<TestEnemyScene>();
        scene.player = body;
        scene.input = new SceneObject("Input").Add<InputArea>();
        scene.enemyManager = manager;
        // Handed over switched off, because the scene itself has to switch the settings on.
        scene.ingameSettings = new SceneObject("Settings") { ActiveSelf = false };
        scene.cameraInfo = new() { cam = new SceneObject("Eye").Add<Camera>(), distance = new Vector3(0, 5, -5) };
        // The scene is ready when each location of the container has its field.
        MatchWorld.Until(() => manager.locationContainer != null && manager.GetAllEnemyFields().count == manager.locationContainer.length, "the fields");

        Assert.True(scene.ingameSettings.Active);
        Assert.Equal(scene.input, InputArea.main);
        // The body was a bare object with a model. The player and its controller come with the
        // scene and must belong together, steered by a person and not a bot.
        var player = body.Get<PlayerObject>();
        Assert.Equal((player, false), (body.Get<SelfController>().playerObject, body.Get<SelfController>().isBot));
        world.Walk(1, 0, 0.5f);
        // He started at x = 3, so half a second of walking has to bring him more than half a unit
        // forward.
        Assert.True(player._position.X > 3.5f);
        Assert.Equal(body.Transform.Position + new Vector3(0, 5, -5), scene.cameraInfo.cam.Transform.Position);
        // Five up and five back makes a slope of 45 degrees down to the player.
        Assert.Equal(45, scene.cameraInfo.cam.Transform.Euler.X, 0.1f);
    }

    [Fact]
    public void AGaugeThatFogHasHiddenComesBackAsItWas()
    {
        var air = new SceneObject("Air").Add<RenderSettings>();
        // Kept so that exactly the same air can be restored later.
        var clear = air.Haze;
        RenderManager.instance.mainCameraTransform.Position = new Vector3(0, 8, -8);
        var enemy = Wake(EnemyIds.Bee, 908, hp: 16);
        var (gauge, plate) = (enemy.hpGauge, enemy.hpGauge.img_Back.Transform);
        // Measured while the bee is unhurt; the half at the end refers to it.
        float full = gauge.imp_GaugeBG.image.Width;
        manager.RecvEnemyDamage(908, 8, 8, DamageCauseType.Player, 7); // by anybody
        MatchWorld.Wait(0.1f); // the gauge still jumps
        // The gauge is hidden in the middle of its jump. An animation broken off there could leave
        // it enlarged or half transparent when it returns.
        air.Haze = new Vector4(0, 1, 1, 0);
        MatchWorld.Wait(0.1f);
        Assert.False(gauge.Owner.Active);
        air.Haze = clear;
        MatchWorld.Wait(3);
        Assert.Equal((true, 1, 1), (gauge.Owner.Active, CanvasGroup.AlphaAt(plate), plate.LocalScale.X));
        // 8 of 16 health is half of the full width, although the gauge was hidden while it was
        // changing.
        Assert.Equal(full / 2, gauge.imp_GaugeBG.image.Width, 0.1f);
    }

    [Fact]
    public void AnOldWoundShowsInTheGaugeAndNotAsABlow()
    {
        var enemy = Wake(EnemyIds.Snake, 911, hp: 28);
        var bar = enemy.hpGauge.imp_GaugeBG.image;
        float full = bar.Width;
        // Health 7 with no damage, no cause and nobody who struck: the message only tells how
        // things stand.
        manager.RecvEnemyDamage(911, 7, 0, DamageCauseType.None, 0);
        // Looked at ten times within a second, since a short flinch would be over by the end.
        for (int i = 0; i < 10; i++)
        {
            MatchWorld.Wait(0.1f);
            Assert.False(enemy.IsPlayingMotion(CharacterObject.MotionHashs.damage, 0));
        }
        // 7 of 28 is a quarter.
        Assert.Equal(full / 4, bar.Width, 0.1f);
    }

    /// <summary>The connection outlives the match, and the next one gives the same ids to other enemies.</summary>
    [Fact]
    public void AnEnemyThatIsGoneLeavesItsPacketsToTheNext()
    {
        // Connects to the test's own server, so that a packet hub exists with which enemies can
        // register by their id.
        new SceneObject("Network").Add<NetworkManager>().HandshakeActionsv("127.0.0.1", world.Server.Port, static isOpen => Assert.True(isOpen));
        EngineObject.Destroy(Wake(EnemyIds.Bee, 905, hp: 16).Owner);
        // Gives the destruction time to take effect before somebody else takes the same id.
        MatchWorld.Wait(0.1f);
        var next = new Listener(905);
        // The poll must reach the new handler under 905, which the destroyed bee used before.
        NetworkManager.iact.Hub.Poll();
        Assert.True(next.IsServed);
    }

    /// <summary>
    /// Makes a den at `x` and one animal in it, and returns the animal once it is loaded. The order
    /// matters: the den must stand before an animal refers to its location, and the list of animals
    /// this client moves goes out before the animal exists. With `isOurs` false that list is empty,
    /// and another client counts as the mover.
    /// </summary>
    private EnemyModelBase Wake(int field, int id, int hp, float x = 0, bool isOurs = true, int location = Location)
    {
        manager.CreateEnemyField(location, field, new Vector3(x, 0, 0), Vector3.Zero);
        MatchWorld.Until(() => manager.GetField(location) != null, "the den");
        var control = new InGameManager.RecvControllEnemyData();
        if (isOurs) control.ctrl_uniq_ids.Add(id);
        manager.RecvControllEnemy(control);
        manager.RecvGenerateEnemy(new() { locationID = location, enemyInfo = [new() { uniq_id = id, location_id = location, status = new() { hp = hp } }] });
        MatchWorld.Until(() => manager.GetEnemy(id) != null, "the animal");
        return manager.GetEnemy(id);
    }

    /// <summary>
    /// Stands in for the next enemy with the same id. The flag turns true only if the hub's poll
    /// gets as far as this handler.
    /// </summary>
    private sealed class Listener(int id) : EnemyPacketHandler(NetworkManager.iact, id)
    {
        public bool IsServed;

        protected override void OnPoll() => IsServed = true;
    }
}
