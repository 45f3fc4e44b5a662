/*
 * Plays short matches around gimmicks such as trees, chests, traps and shelters, and checks the
 * scene, the gimmick's state and the packets that come of it. A typical run adds players to the
 * MatchWorld, creates a gimmick through Place, hands the manager a server's answer built by
 * Notice, lets time pass with MatchWorld.Wait and then looks. ReceivePackets takes the packets
 * away, so a call whose result is dropped empties the queue before the step to be measured. Tests
 * with bots make this client the bot manager before they add the bot.
 */
namespace ClientTests.Match;

// These go before the global ones.
using Quoll.Collections;

/// <summary>The things on the island, used by players and the server.</summary>
public sealed class GimmickTests : IDisposable
{
    private readonly MatchWorld world = new();
    /// <summary>
    /// Made after the world, as field initialisers run in the order written. Gimmicks and felled
    /// trunks hang below its scene object, which is where the tests search for them.
    /// </summary>
    private readonly GimmickManager gimmicks = new SceneObject("Gimmicks").Add<GimmickManager>();

    /// <summary>
    /// xUnit makes a new instance of the class for each test case and disposes it afterwards, so a
    /// test starts with its own world and manager.
    /// </summary>
    public void Dispose() => world.Dispose();

    [Fact]
    public void ATreeTakesBlowsAndFalls()
    {
        world.Add(MatchWorld.Self, 0, 0);
        var tree = Place(GimmickIds.Tree, 3, 0);
        // A quarter turn in place of the heading it was created with, so that a felled model that
        // lost its heading would be noticed at the end.
        tree.gimmickObject.Transform.Euler = new Vector3(0, 90, 0);
        Assert.True(tree.gimmickObject.isValid);
        Assert.False(tree.gimmickObject._collider.IsTrigger);

        // The first three numbers fit a point in the world: x = 2.8 is 0.2 before the trunk at x =
        // 3, on the side of the player at 0.
        tree.PlayDamageEffect(2.8f, 0.5f, 0, world.Players.selfPlayer.chara.Transform);
        world.Game.AddShowDamageObj(tree.gimmickObject.Owner.Id);
        // A new tree has an endurance of 36. The notice carries what is left, not only what is
        // lost: 36 - 24 = 12, a third, which is what the gauge must come down to.
        gimmicks.UpdateGimmickParameter(Notice(tree, endurance: 12, damage: 24));
        Assert.Equal(12, tree.endurance);
        // Read before any time passes, while the bar still has its full width. Read later, it
        // would be a width on the way down and the comparison with a third would be worthless.
        float full = tree.gimmickObject.hpGauge.imp_GaugeBG.image.Size.X;
        Assert.InRange(full, 50, 100);
        MatchWorld.Wait(0.1f);
        // The blow turns the swaying part and not the root, so the check looks at the child's
        // local rotation, soon enough that the sway is not over.
        Assert.NotEqual(Quaternion.Identity, tree.gimmickObject.Transform.FindChild(Rocking.Part).LocalRotation);

        // The gauge falls to a third, then it goes.
        var gauge = tree.gimmickObject.hpGauge;
        var seen = gauge.GetInChildren<CanvasGroup>();
        MatchWorld.Wait(1);
        Assert.Equal(1, seen.Alpha);
        // With a full width of 90 the bar has to end 30 wide at x = -45: the position goes by the
        // full width, not by what is left.
        Assert.Equal(full / 3, gauge.imp_GaugeBG.image.Size.X, 0.1f);
        Assert.Equal(-full / 2, gauge.imp_GaugeBG.image.LocalPosition.X, 0.1f);

        // Over the tree, seen from the camera, whichever way the tree has grown
        var aside = tree.gimmickObject.hudTrans.Position - tree.gimmickObject.Transform.Position;
        // The dot product with the camera's right is the sideways share of the offset on the
        // screen. It must be zero although the tree has been turned by 90 degrees.
        Assert.Equal(0, Vector3.Dot(aside, RenderManager.instance.mainCameraTransform.Right), 0.01f);
        // One second after the blow the gauge was still fully opaque. Two more and it has to be
        // gone.
        MatchWorld.Wait(2);
        Assert.Equal(0, seen.Alpha);

        // The entry lets go of its standing tree, and a separate fall_tree below the manager shows
        // the fall. From the player at x = 0 to the tree at x = 3 the direction is (1, 0, 0), so
        // Forward.X has to be 1.
        gimmicks.DestroyGimmick(tree.id, isTimeOver: false);
        MatchWorld.Wait(0.1f);
        Assert.False(gimmicks.IsExists(tree.id));
        Assert.True(tree.gimmickObject == null);
        var falls = gimmicks.Transform.FindChild("fall_tree");
        Assert.Equal(1, falls.Forward.X, 0.01f); // away from the player
        Assert.Equal(90, falls.Get<FelledTree>().model.Euler.Y, 0.01f); // as it has grown
    }

    /// <summary>
    /// Bodies of destroyed trees are used again, so whatever one life changes must be undone before
    /// the next. The test spoils as much as it can at once and compares a snapshot from before with
    /// one of the same body afterwards.
    /// </summary>
    [Fact]
    public void ATreeThatReturnsIsAsNew()
    {
        var self = world.Add(MatchWorld.Self, 0, 0);
        var fallen = Place(GimmickIds.Tree, 3, 0);
        // The body is kept in a local because the entry's gimmickObject is null once the gimmick
        // is destroyed, and the test still has to look at it then.
        var (body, asNew) = (fallen.gimmickObject, SeenState.Of(fallen.gimmickObject.Owner));

        // It falls while it sways, shows its gauge, hides the player and stands in somebody's way.
        fallen.PlayDamageEffect(2.8f, 0.5f, 0, self.chara.Transform);
        world.Game.AddShowDamageObj(body.Owner.Id);
        gimmicks.UpdateGimmickParameter(Notice(fallen, endurance: 12, damage: 24));
        MatchWorld.Wait(0.1f);
        HidePlayer(body);
        self.chara.OnWarp(new Vector3(3, 0, 0));
        body.Deactivate();
        MatchWorld.Wait(0.1f);
        // Guards the final comparison: if nothing had changed here, equal snapshots at the end
        // would prove nothing.
        Assert.NotEqual(asNew, SeenState.Of(body.Owner));
        gimmicks.DestroyGimmick(fallen.id, isTimeOver: false);
        Assert.True(fallen.gimmickObject == null);
        Assert.False(body.Owner.Active);
        // The player leaves the spot before the next tree is placed there. A gimmick that appears
        // on top of a player is not valid until he has gone, and the last line expects a valid
        // one.
        self.chara.OnWarp(Vector3.Zero);
        MatchWorld.Wait(0.1f);

        var next = Place(GimmickIds.Tree, 3, 0);
        MatchWorld.Wait(1); // it fades in
        Assert.Same(body, next.gimmickObject);
        Assert.Equal(asNew, SeenState.Of(body.Owner));
        // The id is the new one and the endurance is back at 36, not at the 12 the first tree was
        // left with.
        Assert.Equal((next.id, 36, true), (body.id, next.endurance, body.isValid));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void OnlyATreeThatGrowsDuringTheMatchFadesIn(bool isSeen)
    {
        world.Game.isInGameTopPageStart = isSeen;
        world.Add(MatchWorld.Self, 0, 0);
        var tree = Place(GimmickIds.Tree, 9, 0).gimmickObject;
        // Switching it off and on starts its appearance afresh, and the block is read with no wait
        // between, while a fade would still be below 1. A missing block or property counts as no
        // fade.
        tree.Deactivate();
        tree.Activate();
        var block = tree.GetInChildren<SeeThrough>().Get<MeshRenderer>().Block;
        Assert.Equal(isSeen, block != null && block.TryGet(SeeThrough.opacityProperty, out var opacity) && opacity.Number.X < 1);
    }

    [Fact]
    public void ATreeThatGrowsBeforeTheCameraKeepsItsColour()
    {
        world.Add(MatchWorld.Self, 0, 0);
        var tree = Place(GimmickIds.Tree, 0, 3).gimmickObject;
        var shown = tree.GetInChildren<SeeThrough>().Get<MeshRenderer>();
        var solid = shown.SharedMaterial;
        // The player is hidden first while the tree is off, then again once it stands. The changed
        // material at the end shows that HidePlayer does reach this tree, so the missing colour
        // before it means something.
        tree.Deactivate();
        HidePlayer(tree);
        tree.Activate();
        Assert.False(shown.Block.TryGet(PropertyId.Color, out _));
        HidePlayer(tree);
        Assert.NotSame(solid, shown.SharedMaterial);
    }

    [Fact]
    public void OfATreeBeforeTheCameraTheTrunkStays()
    {
        world.Add(MatchWorld.Self, 0, 0);
        var shown = Place(GimmickIds.Palm, 0, 3).gimmickObject.GetInChildren<SeeThrough>().Get<MeshRenderer>();
        var camera = RenderManager.instance.GetMainCamera();
        // The line of sight runs from height 4.3 at z = 0 to height 1 at z = 10. At the palm, z =
        // 3, it is at 4.3 - 3.3 * 0.3 = 3.31, up in the crown.
        camera.Transform.Position = new Vector3(0, 4.3f, 0);
        for (int i = 0; i < 10; i++) SeeThrough.Update(camera, new Vector3(0, 1, 10));
        Assert.True(shown.Block.TryGet(SeeThrough.opacityProperty, out var opacity));
        // The parts of a tree have their own share in the opacity vector: X is the trunk's, which
        // must stay whole, and Y the crown's.
        Assert.Equal(1, opacity.Number.X);
        Assert.InRange(opacity.Number.Y, 0, 0.3f);
    }

    [Fact]
    public void ACrownThatFallsBeforeTheCameraFades()
    {
        var self = world.Add(MatchWorld.Self, 0, 0).chara;
        var palm = Place(GimmickIds.Palm, 0, -3);
        // The blow comes from the player at z = 0 and the palm stands at z = -3, so it falls
        // towards negative z, where the camera is put at -7.4.
        palm.PlayDamageEffect(0, 1, -3, self.Transform);
        gimmicks.DestroyGimmick(palm.id, isTimeOver: false);
        // Long enough for the crown to be on its way down. The SeeThrough looked at below is the
        // one in fall_palm, as the standing palm is already gone.
        MatchWorld.Wait(0.8f);
        var camera = RenderManager.instance.GetMainCamera();
        camera.Transform.Position = new Vector3(0, 4.3f, -7.4f);
        for (int i = 0; i < 10; i++) SeeThrough.Update(camera, self.middle);
        var falls = gimmicks.Transform.FindChild("fall_palm").GetInChildren<SeeThrough>();
        Assert.True(falls.Get<MeshRenderer>().Block.TryGet(SeeThrough.opacityProperty, out var opacity));
        Assert.InRange(opacity.Number.Y, 0, 0.3f);
    }

    [Theory]
    [InlineData(GimmickIds.Rock, 1.2f, true, 0.3f)]
    [InlineData(GimmickIds.Rock, 1.2f, false, 0.5f)] // up to the neck
    [InlineData(GimmickIds.Shelter, 1.4f, false, 0.3f)]
    public void NothingHidesThePlayerFromHimself(int kind, float behind, bool isLying, float opacity)
    {
        var self = world.Add(MatchWorld.Self, 0, 0);
        // The thing stands at negative z, between the player at 0 and the camera at -7.4, and
        // behind him when the camera looks from +7.4.
        var shown = Place(kind, 0, -behind).gimmickObject.GetInChildren<SeeThrough>().Get<MeshRenderer>();
        if (isLying) world.Report(self, data => data.state |= (uint)PlayerStateMask.Weakness);
        var camera = RenderManager.instance.GetMainCamera();
        Assert.InRange(LookFrom(-7.4f), 0, opacity);
        // The same renderer has just been faded from the other side, so this also proves that the
        // opacity comes all the way back to 1.
        Assert.Equal(1, LookFrom(7.4f));

        float LookFrom(float z)
        {
            camera.Transform.Position = new Vector3(0, 4.3f, z);
            // Many calls and no waiting, so that the opacity has settled before it is read. A
            // block without the property means nothing was faded, hence 1.
            for (int i = 0; i < 40; i++) SeeThrough.Update(camera, self.chara.middle);
            return shown.Block.TryGet(SeeThrough.opacityProperty, out var seen) ? seen.Number.Z : 1;
        }
    }

    [Theory]
    [InlineData(4.3f, false)]
    [InlineData(13, true)]
    public void FromHighAboveTreesKeepTheirCrowns(float height, bool isWhole)
    {
        var self = world.Add(MatchWorld.Self, 0, 0);
        // The tree is off to the side, 4 along x, so it is not about standing right in the line.
        // Reckoned to the ground at the player's feet, the line of sight passes z = -6 at about
        // 3.5 from a height of 4.3, and at about 10.5 from 13.
        var shown = Place(GimmickIds.Tree, 4, -6).gimmickObject.GetInChildren<SeeThrough>().Get<MeshRenderer>();
        var solid = shown.SharedMaterial;
        var camera = RenderManager.instance.GetMainCamera();
        camera.Transform.Position = new Vector3(0, height, -7.4f);
        SeeThrough.Update(camera, self.chara.middle);
        Assert.Equal(isWhole, shown.SharedMaterial == solid);
    }

    [Fact]
    public void WhatAppearsOnTopOfAPlayerLetsHimOutFirst()
    {
        var self = world.Add(MatchWorld.Self, 0, 0);
        var tree = Place(GimmickIds.Tree, 0, 0);
        MatchWorld.Wait(0.3f);
        // Were it solid at once, the player would be stuck inside it. Until he is out the collider
        // is only a trigger, and the tree does not count as valid.
        Assert.False(tree.gimmickObject.isValid);
        Assert.True(tree.gimmickObject._collider.IsTrigger);

        self.chara.OnWarp(new Vector3(4, 0, 0));
        MatchWorld.Wait(0.2f);
        Assert.True(tree.gimmickObject.isValid);
        Assert.False(tree.gimmickObject._collider.IsTrigger);
    }

    [Fact]
    public void ABarricadeIsSolidOnceWhoHasPutItIsAboard()
    {
        world.Add(MatchWorld.Self, 0, 0);
        // He stands right where the wall appears and does not move during the test. Only his
        // escape state changes, so that must be what makes the wall solid.
        var owner = world.Add(12, 5, 0);
        var wall = Place(GimmickIds.Barricade, 5, 0).gimmickObject;
        MatchWorld.Wait(0.2f);
        Assert.False(wall.isValid);
        world.Report(owner, static data => data.escape_state = PlayerEscapeState.Ready);
        MatchWorld.Wait(0.2f);
        Assert.True(wall.isValid);
    }

    /// <summary>
    /// Calls Create and not Place, because Place waits until loading is over and the point here is
    /// what happens before that. Gimmick 7 is asked for twice, 8 is withdrawn and 9 is changed, all
    /// while they load.
    /// </summary>
    [Fact]
    public void TheServerMayChangeItsMindWhileAGimmickLoads()
    {
        Assert.True(Create(7, GimmickIds.Tree, 1, 0));
        Assert.False(Create(7, GimmickIds.Tree, 1, 0));
        Assert.True(Create(8, GimmickIds.Tree, 2, 0));
        gimmicks.DestroyGimmick(8, isTimeOver: false);
        Assert.True(Create(9, GimmickIds.Tree, 3, 0));
        // There is no tree yet to take this value, so it has to be kept until 9 stands; the 5 is
        // checked at the end.
        gimmicks.UpdateGimmickParameter(new FieldMsgPackGen.UpdateGimmickNotice { uniqid = 9, endurance = 5, access_userid = new List<int>() });
        var standing = new System.Collections.Generic.List<GimmickObject>();
        MatchWorld.Until(() =>
        {
            gimmicks.Owner.GetAllInChildren(standing);
            // The trees belong at x = 1, 2 and 3, so one at the origin would be showing before it
            // was put in place.
            Assert.DoesNotContain(standing, tree => tree.Transform.Position == Vector3.Zero); // shown only in its place
            return gimmicks.IsExists(7) && gimmicks.IsExists(9);
        }, "the trees");
        // Gives number 8 time to turn up late. The search with inactive ones included would also
        // find it if it had loaded and was merely left switched off.
        MatchWorld.Wait(1);

        Assert.Equal([7, 9], gimmicks.All.list.Select(entry => entry.key));
        Assert.Equal(5, gimmicks.Get(9).endurance);
        gimmicks.Owner.GetAllInChildren(standing, inactiveToo: true);
        Assert.Equal(2, standing.Count);
    }

    [Fact]
    public void ASnareCatchesOnlyWhomThisClientMoves()
    {
        var self = world.Add(MatchWorld.Self, 0, 0);
        var other = world.Add(12, 0, 2);
        var snare = Place(GimmickIds.Snare, 5, 0);
        world.Server.ReceivePackets();

        // Another client moves this player and reports his steps itself. A report from here as
        // well would set off the trap twice.
        other.chara.OnWarp(new Vector3(5, 0, 0));
        MatchWorld.Wait(0.2f);
        Assert.Empty(world.Server.ReceivePackets().OfType<PlayerMsgPackGen.AccessGimmick>());

        self.chara.OnWarp(new Vector3(5, 0, 0.2f));
        MatchWorld.Wait(0.5f);
        // Exactly one report is expected, although the player stays on the snare for half a
        // second.
        var step = Assert.Single(world.Server.ReceivePackets().OfType<PlayerMsgPackGen.AccessGimmick>());
        Assert.Equal((snare.id, GimmickAccessType.ActivateTrap), (step.uniqid, step.access_type));
    }

    [Fact]
    public void WhomATrapCatchesReadsItAndNobodyElse()
    {
        // What counts is the server's word and not the touch: he touches the first snare and is
        // told nothing, as another is hit, and is told of the second one at x = 9, which he was
        // never near.
        var (self, other) = (world.Add(MatchWorld.Self, 0, 0), world.Add(12, 5, 1));
        int told = 0;
        world.Game.noticeRecvHitTrap = () => told++;
        var (touched, unknown) = (Place(GimmickIds.Snare, 5, 0), Place(GimmickIds.Snare, 9, 0));
        self.chara.OnWarp(new Vector3(5, 0, 0.2f)); // he touches it, but the server sees the other one there first
        MatchWorld.Wait(0.2f);
        world.Hit(other, 15, DamageCauseType.Gimmick, touched.id);
        Assert.Equal(0, told);
        world.Hit(self, 15, DamageCauseType.Gimmick, unknown.id);
        Assert.Equal(1, told);
    }

    [Fact]
    public void AChestKnowsWhoStandsOnItsPlates()
    {
        var (self, other) = (world.Add(MatchWorld.Self, 0, 0), world.Add(12, 0, 2));
        var chest = Place(GimmickIds.CrateForTwo, 6, 0);
        var points = chest.gimmickObject.GetAccessPoints();
        world.Server.ReceivePackets();

        other.chara.OnWarp(points[0].transform.Position); // his own client asks for him
        self.chara.OnWarp(points[1].transform.Position);
        MatchWorld.Wait(0.2f);
        Assert.Equal(1, Asked().access_index);

        // The place in the list is the number of the plate and the value is the user on it, with 0
        // for a free one. [12, 0] thus means that 12 has plate 0 and plate 1 is free.
        gimmicks.UpdateGimmickParameter(Notice(chest, users: [12, MatchWorld.Self]));
        Assert.Equal(2, chest.gimmickObject.GetAccessedCount());
        Assert.Equal(chest.gimmickObject.accessedMaterial, points[0].accessMesh.SharedMaterial);

        // The server takes it back while the player still stands there: he asks again.
        gimmicks.UpdateGimmickParameter(Notice(chest, users: [12, 0]));
        MatchWorld.Wait(0.2f);
        Assert.Equal(1, Asked().access_index);
        Assert.Equal(1, chest.gimmickObject.GetAccessedCount());

        // Leaving is reported with the number of the plate too, so the same index 1 comes a third
        // time.
        self.chara.OnWarp(Vector3.Zero);
        MatchWorld.Wait(0.2f);
        Assert.Equal(1, Asked().access_index);
        // Plate 0 still belongs to player 12, so stepping on it asks for nothing.
        self.chara.OnWarp(points[0].transform.Position);
        MatchWorld.Wait(0.2f);
        Assert.Empty(world.Server.ReceivePackets().OfType<PlayerMsgPackGen.AccessGimmick>());

        PlayerMsgPackGen.AccessGimmick Asked() => Assert.Single(world.Server.ReceivePackets().OfType<PlayerMsgPackGen.AccessGimmick>());
    }

    [Fact]
    public void WhoLeavesAPlateBeforeTheAnswerFreesIt()
    {
        var self = world.Add(MatchWorld.Self, 0, 0);
        world.Add(12, 0, 2);
        var chest = Place(GimmickIds.CrateForTwo, 6, 0);
        world.Server.ReceivePackets();
        self.chara.OnWarp(chest.gimmickObject.GetAccessPoints()[1].transform.Position);
        MatchWorld.Wait(0.1f);
        Assert.Equal(1, Requests());
        // Here the plate was not yet given to him, so a notice without him is no refusal and must
        // not make him ask again. In AChestKnowsWhoStandsOnItsPlates he had it and lost it, and
        // there he does ask.
        gimmicks.UpdateGimmickParameter(Notice(chest, users: [12, 0])); // sent before the request came
        MatchWorld.Wait(1.5f);
        Assert.Equal(0, Requests());
        self.chara.OnWarp(Vector3.Zero);
        MatchWorld.Wait(0.1f);
        Assert.Equal(1, Requests());
        // The late yes and the freeing that follows it reach a player who is already away. Neither
        // may set off another request.
        gimmicks.UpdateGimmickParameter(Notice(chest, users: [12, MatchWorld.Self]));
        gimmicks.UpdateGimmickParameter(Notice(chest, users: [12, 0]));
        MatchWorld.Wait(0.1f);
        Assert.Equal(0, Requests());

        int Requests() => world.Server.ReceivePackets().OfType<PlayerMsgPackGen.AccessGimmick>().Count();
    }

    /// <summary>It has just said something else, and people would look for somebody on the ground.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ABotDoesNotCallForHelpOnceItsChestIsOpen(bool isOpenedSoon)
    {
        world.Players.SetBotManager(true);
        var self = world.Add(MatchWorld.Self, 20, 0);
        var bot = world.Add(-1, 0, 0);
        var chest = Place(GimmickIds.CrateForTwo, 6, 0);
        var mind = bot.botCtrl.behavior;
        mind.Inactivate(); // the test takes its steps
        mind.coopBoxPosList.Add(new(chest.id, chest.gimmickObject._position));
        mind.accessCoopBoxInfo.Set(chest.id, 0, 40);
        mind.accessCoopBoxInfo.Stay(40);
        bot.botCtrl.SendNameStamp(self.id);
        // A hundred steps of 0.1 seconds make about ten seconds, and the chest is opened after
        // about three.
        for (int i = 0; i < 100; i++)
        {
            if (i == 30 && isOpenedSoon) gimmicks.DestroyGimmick(chest.id, isTimeOver: false);
            PlayerTaskBase.CoopBoxStay((BotPlayerObject)bot.chara);
            MatchWorld.Wait(0.1f);
        }
        // Counts by stamp id, since the packets were not emptied after the name stamp above.
        Assert.Equal(isOpenedSoon ? 0 : 1, world.Server.ReceivePackets().OfType<PlayerMsgPackGen.UseStamp>().Count(static stamp => stamp.stampid == StampIds.Help));
    }

    [Fact]
    public void ABotOnAPlateOfAChestDoesNotTakeItselfForCompany()
    {
        world.Players.SetBotManager(true);
        UserManager.instance.userInfo.level = 5; // the battles of new players are scripted
        var self = world.Add(MatchWorld.Self, 40, 0);
        var bot = world.Add(-1, 0, 0);
        var chest = Place(GimmickIds.CrateForTwo, 6, 0);
        var (body, mind) = ((BotPlayerObject)bot.chara, bot.botCtrl.behavior);
        mind.coopBoxPosList.Clear();
        mind.coopBoxPosList.Add(new(chest.id, chest.gimmickObject._position));
        mind.accessCoopBoxInfo.Reset();
        mind.GimmickCalcRandParam(100, 100);

        // With somebody else on a plate the bot sets out, and with itself on the same plate it
        // does not. The person is 34 away from the chest and plays no part beyond being assigned.
        chest.gimmickObject.AssignAccessPoint(self, 0);
        Assert.True(PlayerTaskBase.IsBeginCoopBoxApproach(body));
        chest.gimmickObject.UnassignAccessPoint(0);
        chest.gimmickObject.AssignAccessPoint(bot, 0);
        Assert.False(PlayerTaskBase.IsBeginCoopBoxApproach(body));

        // It stays on its plate rather than trying the other one.
        PlayerTaskBase.CoopBoxApproach(body);
        Assert.True(mind.accessCoopBoxInfo.GetAccessPointPos(out var place));
        Assert.Equal(chest.gimmickObject.GetAccessPoints()[0].transform.Position, place);
    }

    [Fact]
    public void ABotOnItsPlateCallsForHelpAndGoesWhenNobodyComes()
    {
        var (bot, chest) = PlaceAtChest(personZ: -19);
        // This is the helper below, which lets no time pass. The bot's own behaviour stays active
        // here and does the calling and the giving up.
        Wait(bot, chest);
        world.Server.ReceivePackets();
        MatchWorld.Wait(2);
        Assert.Contains(world.Server.ReceivePackets(), static packet => packet is PlayerMsgPackGen.UseStamp { bot_userid: -1 });
        Assert.Equal(BotController.BotState.CoopBoxStay, bot.botCtrl.botState);
        MatchWorld.Wait(world.Settings.botPlayerSettings.coopBoxStayTime);
        Assert.False(bot.botCtrl.behavior.accessCoopBoxInfo.isStay);
    }

    [Fact]
    public void ABotSetsOutForAChestInCompanyAndGoesOnAlone()
    {
        var (bot, _) = PlaceAtChest(personZ: 0);
        bot.botCtrl.behavior.Inactivate(); // the test asks in its tree's place
        var body = (BotPlayerObject)bot.chara;
        bot.chara._position = Vector3.Zero;
        bot.botCtrl.behavior.GimmickCalcRandParam(100, 100); // it likes chests
        var person = world.Players.selfPlayer.chara;
        // The person is at x = 7.3, which is 1.3 from the chest. Away is x = 32.3, more than 26
        // from it.
        var (here, away) = (person._position, person._position + Vector3.UnitX * 25);

        person._position = away;
        Assert.False(PlayerTaskBase.IsBeginCoopBoxApproach(body));
        person._position = here;
        Assert.True(PlayerTaskBase.IsBeginCoopBoxApproach(body));
        // From here on the bot is under way, and the same question is answered yes even without
        // company.
        PlayerTaskBase.CoopBoxApproach(body);
        person._position = away;
        Assert.True(PlayerTaskBase.IsBeginCoopBoxApproach(body));
    }

    [Fact]
    public void ABotTakesWhatLiesBesideItBeforeItGoesToWhoCallsAtAChest()
    {
        var (bot, chest) = PlaceAtChest(personZ: 0);
        chest.gimmickObject.AssignAccessPoint(world.Players.selfPlayer, 1);
        bot.chara._position = Vector3.Zero;
        bot.botCtrl.behavior.GimmickCalcRandParam(100, 100); // it likes chests
        // The log must not lie there before the bot is on its way, or the test would not show that
        // it breaks off the approach.
        MatchWorld.Until(() => bot.botCtrl.botState == BotController.BotState.CoopBoxApproach, "the way to the chest");
        world.Items.PopFieldItem(new FieldMsgPackGen.GroundItem { uniqid = 1, itemid = ItemIds.Log, pos = bot.chara._position + Vector3.UnitZ });
        MatchWorld.Wait(2);
        Assert.Equal(BotController.BotState.ItemGet, bot.botCtrl.botState);
    }

    [Theory]
    [InlineData(10, true)]
    [InlineData(50, false)]
    public void ThePsychopathsBotGoesToAChestOnlyUntilItsHuntIsDue(int repaired, bool isWaiting)
    {
        var (bot, chest) = PlaceAtChest(personZ: -11, PlayerType.Psychopath);
        chest.gimmickObject.AssignAccessPoint(world.Players.selfPlayer, 1);
        bot.botCtrl.behavior.GimmickCalcRandParam(100, 100); // it likes chests
        // The limit lies somewhere between the two values. It holds for setting out and for
        // staying, so Wait puts the bot on the plate before the second question.
        world.Game.repairGaugeProgress = repaired;
        Assert.Equal(isWaiting, PlayerTaskBase.IsBeginCoopBoxApproach((BotPlayerObject)bot.chara));
        Wait(bot, chest);
        Assert.Equal(isWaiting, PlayerTaskBase.IsBeginCoopBoxStay((BotPlayerObject)bot.chara));
    }

    [Fact]
    public void OnlySmokeHidesPlayersAndOnlyWhileItIsThere()
    {
        var self = world.Add(MatchWorld.Self, 1, 0);
        Place(GimmickIds.Campfire, 0, 0);
        Assert.False(self.chara.inSmoke);

        self.chara.OnWarp(new Vector3(10, 0, 0));
        var smoke = Place(GimmickIds.Smoke, 10, 0).gimmickObject;
        Assert.True(self.chara.inSmoke);
        gimmicks.DestroyGimmick(smoke.id, isTimeOver: true);
        // The local still refers to the same object, so this comparison can only come true because
        // == also holds for a scene object that has been destroyed.
        MatchWorld.Until(() => smoke == null, "the air to clear");
        Assert.False(self.chara.inSmoke);
    }

    [Fact]
    public void WhoHasNotBuriedAMineSeesOnlyLooseSand()
    {
        // At x = 1.2 the player is equally far from the mines at 0 and 2.4, so distance cannot
        // explain why their icons differ.
        world.Add(MatchWorld.Self, 1.2f, 0);
        int id = gimmicks.GenerateNewId();
        // Created by hand because Create passes visible: true.
        gimmicks.CreateGimmick(id, GimmickIds.Mine, 0, 0, 0, 0, 0, 0, visible: false);
        MatchWorld.Until(() => gimmicks.IsExists(id), "the mine");
        MatchWorld.Wait(0.5f);
        var hidden = gimmicks.Get(id).gimmickObject;
        var own = Place(GimmickIds.Mine, 2.4f, 0).gimmickObject;
        Assert.Equal(["trace"], Seen(hidden));
        Assert.Equal(["model", "shade"], Seen(own));
        Assert.Equal((false, true), (hidden.accessIcon.btn.Owner.ActiveSelf, own.accessIcon.btn.Owner.ActiveSelf));

        static string[] Seen(GimmickObject mine)
        {
            var all = new System.Collections.Generic.List<MeshRenderer>();
            mine.Owner.GetAllInChildren(all);
            // Sorted by name, so the expected lists do not depend on the order of the children.
            return [.. all.Where(static one => one.ActiveAndEnabled).Select(static one => one.Owner.Name).Order()];
        }
    }

    [Fact]
    public void GimmicksThatOnlyStandThereCostNoTime()
    {
        world.Add(MatchWorld.Self, 0, 0);
        // Counted after the player was added, so what he needs himself is in the number.
        int before = ActionObjectUpdater.instance.actionObjects.count;
        var tree = Place(GimmickIds.Tree, 3, 0);
        MatchWorld.Wait(0.5f);
        Assert.Equal(before, ActionObjectUpdater.instance.actionObjects.count);
        tree.gimmickObject.Deactivate();
        // Going away needs updates, so one object is registered for as long as that lasts and has
        // to be gone again a second later.
        Assert.Equal(before + 1, ActionObjectUpdater.instance.actionObjects.count);
        MatchWorld.Wait(1);
        Assert.Equal(before, ActionObjectUpdater.instance.actionObjects.count);
    }

    [Fact]
    public void OnlyWhomTheServerLetsInLiesInAShelter()
    {
        var self = world.Add(MatchWorld.Self, 0, 1.5f);
        world.Add(12, 5, 0);
        var shelter = Place(GimmickIds.Shelter, 0, 0);
        var sign = shelter.gimmickObject.accessIcon.btn.Owner;
        Assert.True(sign.ActiveSelf);
        var place = self.chara._position;
        // Asking alone must not move him. Only the notice that names him as a user does, by at
        // least 0.5.
        world.Game.SendAccessGimmick(self.id, false, shelter.id, GimmickAccessType.AccessGimmick, 0);
        MatchWorld.Wait(0.3f);
        Assert.InRange(Vector3.Distance(place, self.chara._position), 0, 0.05f);

        world.Report(self, static data => data.state = (uint)PlayerStateMask.Stun);
        MatchWorld.Wait(0.1f);
        Assert.False(sign.ActiveSelf);
        world.Report(self, static data => data.state = 0);
        gimmicks.UpdateGimmickParameter(Notice(shelter, users: [MatchWorld.Self]));
        Assert.InRange(Vector3.Distance(place, self.chara._position), 0.5f, 3);
        world.Report(self, static data => data.state = (uint)PlayerStateMask.Rest);
        MatchWorld.Wait(0.1f);
        Assert.False(sign.ActiveSelf);
        // Empties the queue so that the single report with None, which gives the place up, can
        // only come from the walk.
        world.Server.ReceivePackets();
        world.Walk(0, 1, 0.5f);
        Assert.Equal(GimmickAccessType.None, Assert.Single(world.Server.ReceivePackets().OfType<PlayerMsgPackGen.AccessGimmick>()).access_type);
    }

    [Fact]
    public void WhoIsStruckAsHeLiesDownCanRunAway()
    {
        var self = world.Add(MatchWorld.Self, 0, 1.5f);
        var shelter = Place(GimmickIds.Shelter, 0, 0);
        gimmicks.UpdateGimmickParameter(Notice(shelter, users: [MatchWorld.Self]));
        // He is let in and put out again before his state ever becomes Rest, so no change of state
        // is there to free him. Walking has to work all the same.
        gimmicks.UpdateGimmickParameter(Notice(shelter, users: []));
        var bed = self.chara._position;
        world.Walk(0, 1, 0.5f);
        Assert.InRange(Vector3.Distance(bed, self.chara._position), 1, 3);
    }

    /// <summary>
    /// Aims at the camera's place on the ground mirrored in the tree, so the tree is halfway
    /// between. "with" binds tighter than the minus, so only the camera's height is dropped: a
    /// camera over (0, -7) and a tree at (3, 0) give (6, 7).
    /// </summary>
    private static void HidePlayer(GimmickObject tree)
    {
        var camera = RenderManager.instance.GetMainCamera();
        SeeThrough.Update(camera, tree._position * 2 - camera.Transform.Position with { Y = 0 });
    }

    /// <summary>A bot stands on the first plate of a chest, and the person far before the other one.</summary>
    private (PlayerManager.PlayerInfo Bot, Gimmick Chest) PlaceAtChest(float personZ, PlayerType type = PlayerType.Drifters)
    {
        world.Players.SetBotManager(true);
        UserManager.instance.userInfo.level = 5; // the battles of new players are scripted
        var chest = Place(GimmickIds.CrateForTwo, 6, 0);
        world.Add(MatchWorld.Self, 7.3f, personZ);
        var bot = world.Add(-1, 4.7f, 0, type: type);
        var mind = bot.botCtrl.behavior;
        mind.coopBoxPosList.Clear();
        mind.coopBoxPosList.Add(new(chest.id, chest.gimmickObject._position));
        mind.accessCoopBoxInfo.Reset();
        return (bot, chest);
    }

    /// <summary>The bot waits on the first plate from now on.</summary>
    private static void Wait(PlayerManager.PlayerInfo bot, Gimmick chest)
    {
        // Both sides have to agree: the chest holds who is on the plate, and the bot's own memory
        // holds which plate it has and that it is staying.
        chest.gimmickObject.AssignAccessPoint(bot, 0);
        bot.botCtrl.behavior.accessCoopBoxInfo.Set(chest.id, 0, 15);
        bot.botCtrl.behavior.accessCoopBoxInfo.Stay(15);
    }

    /// <summary>
    /// Creating only starts the loading, so this waits until the gimmick exists and no request is
    /// open. The 0.2 seconds after that let it settle, for instance become solid when nobody stands
    /// in it.
    /// </summary>
    private Gimmick Place(int kind, float x, float z)
    {
        int id = gimmicks.GenerateNewId();
        Assert.True(Create(id, kind, x, z));
        MatchWorld.Until(() => gimmicks.IsExists(id) && !InstantiateManager.instance.isRequesting, "the gimmick");
        MatchWorld.Wait(0.2f);
        return gimmicks.Get(id);
    }

    /// <summary>
    /// False means the id is already taken, even if that gimmick is still loading.
    /// </summary>
    private bool Create(int id, int kind, float x, float z) => gimmicks.CreateGimmick(id, kind, x, 0, z, 0, 0, 0, visible: true);

    /// <summary>
    /// The endurance is sent each time, so a call that leaves it out sets 20. No users gives an
    /// empty list, not null.
    /// </summary>
    private static FieldMsgPackGen.UpdateGimmickNotice Notice(Gimmick gimmick, int endurance = 20, int damage = 0, int[] users = null, int by = MatchWorld.Self)
    {
        var list = new List<int>();
        foreach (int user in users ?? []) list.Add(user);
        return new() { uniqid = gimmick.id, endurance = endurance, damage = damage, updaterid = by, access_userid = list };
    }
}
