namespace ClientTests.Match;

/// <summary>Items on the ground and in the player's bag.</summary>
public sealed class ItemTests : IDisposable
{
    private readonly MatchWorld world = new();

    public ItemTests()
    {
        world.Add(MatchWorld.Self, 0, 0);
        world.AddTouch();
    }

    public void Dispose() => world.Dispose();

    [Fact]
    public void WalkingOverAnItemAsksForIt()
    {
        Drop(31, ItemIds.Log, 0, 1.5f);
        Drop(32, ItemIds.Axe, 0, -5);
        MatchWorld.Wait(0.2f);
        Assert.True(IconOf(31).btn.Owner.Active);
        Assert.False(IconOf(32).btn.Owner.Active);
        world.Server.ReceivePackets();
        world.Walk(0, 1, 0.8f);
        Assert.Equal(31, Assert.Single(world.Server.ReceivePackets().OfType<PlayerMsgPackGen.GetItem>()).uniqid);

        // The object of a removed item is used again for the next item of its kind.
        var log = world.Items.GetFieldItem(31);
        world.Items.DeleteFieldItem(31);
        Assert.False(log.Owner.Active);
        for (int i = 0; i < 4; i++) Drop(40 + i, ItemIds.Log, 3 + i, 3);
        MatchWorld.Wait(0.2f);
        Assert.Contains(log, Enumerable.Range(40, 4).Select(world.Items.GetFieldItem));
        Assert.Equal(5, world.Items.GetFieldItems().list.count);

        world.Game.questProgress = QuestProgress.Escape;
        MatchWorld.Wait(0.1f);
        Assert.False(IconOf(40).btn.Owner.Active);
    }

    [Fact]
    public void AnItemThatIsDroppedAgainIsAsNew()
    {
        Drop(31, ItemIds.Log, 0, 5);
        MatchWorld.Wait(0.2f);
        var log = world.Items.GetFieldItem(31);
        string asNew = SeenState.Of(log.Owner);
        world.Walk(0, 1, 1.5f);
        MatchWorld.Wait(0.2f);
        Assert.NotEqual(asNew, SeenState.Of(log.Owner)); // its sign shows
        world.Items.DeleteFieldItem(31);
        world.Players.selfPlayer.chara.OnWarp(Vector3.Zero);
        MatchWorld.Wait(0.2f);

        Drop(32, ItemIds.Log, 0, 5);
        Assert.Same(log, world.Items.GetFieldItem(32));
        MatchWorld.Wait(0.2f);
        Assert.Equal(asNew, SeenState.Of(log.Owner));
        world.Server.ReceivePackets();
        world.Walk(0, 1, 2);
        Assert.Equal(32, Assert.Single(world.Server.ReceivePackets().OfType<PlayerMsgPackGen.GetItem>()).uniqid);
    }

    [Theory]
    [InlineData(1.4f, 0.8f, 32)] // the nearer one
    [InlineData(1.4f, 0.25f, 31)] // that one has just been put down
    [InlineData(0.9f, 1.1f, 31)] // signs hang before each other
    [InlineData(9, 0.25f, 32)]
    public void OfSeveralItemsTheKeyTakesOne(float first, float second, int taken)
    {
        Drop(31, ItemIds.Log, 0, first);
        Drop(32, ItemIds.Log, 0, second);
        Assert.Equal([HudEvents.FieldItemGet + taken], PressUse());
    }

    /// <summary>What a big chest holds lies around a player who has a weapon. He takes one thing after the other.</summary>
    [Theory]
    // The place of each thing is its angle to the player's line of sight, to the right, and its distance.
    [InlineData(PlayerType.Drifters, ItemIds.Knife, "Machete 0 1.5, Cloth 45 0.8, Gear -60 0.8", "Machete Cloth Gear")] // what he faces, though it is the furthest
    [InlineData(PlayerType.Drifters, ItemIds.Knife, "Cloth 0 1.5, Gear 90 0.8, Machete 180 0.8", "Cloth Gear Machete")]
    [InlineData(PlayerType.Drifters, ItemIds.Knife, "Cloth -20 0.9, Machete 20 1.2", "Machete Cloth")] // with keys he can't face it more squarely
    [InlineData(PlayerType.Drifters, ItemIds.Knife, "Cloth 0 0.9, Gear 15 1.8", "Cloth Gear")] // one behind the other
    [InlineData(PlayerType.Drifters, ItemIds.Axe, "Machete 0 1, Cloth 45 0.8, Gear -60 0.8", "Cloth Gear Machete")] // his axe is the better tool
    [InlineData(PlayerType.Psychopath, ItemIds.Axe, "Machete 0 1, Cloth 45 0.8, Gear -60 0.8", "Machete Cloth Gear")] // but the worse weapon
    [InlineData(PlayerType.Drifters, ItemIds.Bow, "Axe 0 1, Cloth 45 0.8", "Cloth Axe")] // he wants to shoot
    [InlineData(PlayerType.Drifters, ItemIds.Bow, "Longbow 0 1, Cloth 45 0.8", "Longbow Cloth")]
    [InlineData(PlayerType.Psychopath, ItemIds.Knife, "Longbow 0 1, Cloth 45 0.8", "Cloth Longbow")]
    public void TheKeyTakesWhatThePlayerFacesAlsoABetterWeapon(PlayerType role, int weapon, string things, string taken)
    {
        world.Room.startData.selfPlayerType = role;
        var self = world.Players.selfPlayer.chara;
        self.equipmentId = weapon;
        var names = new Dictionary<string, string>();
        foreach (string[] thing in things.Split(", ").Select(static thing => thing.Split(' ')))
        {
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(float.Parse(thing[1])));
            int id = 31 + names.Count, item = (int)typeof(ItemIds).GetField(thing[0]).GetValue(null);
            names.Add(HudEvents.FieldItemGet + id, thing[0]);
            Drop(id, item, sin * float.Parse(thing[2]), cos * float.Parse(thing[2]));
        }
        var order = new List<string>();
        while (PressUse(0.5f) is [var sign, ..])
        {
            order.Add(names[sign]);
            int id = int.Parse(sign[HudEvents.FieldItemGet.Length..]);
            if (world.Items.GetItemType(id) == ItemType.Equip) self.equipmentId = world.Items.GetFieldItem(id).itemID;
            world.Items.DeleteFieldItem(id);
        }
        Assert.Equal(taken, string.Join(' ', order));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(90)]
    [InlineData(-90)]
    public void AFallenMateComesFirstWhereverThePlayerFaces(float turn)
    {
        Drop(31, ItemIds.Log, 0, 1.2f);
        world.Report(world.Add(12, 1, 0), static data => data.state |= (uint)PlayerStateMask.Weakness);
        world.Players.selfPlayer.chara._rotation = Rotation3.Euler(0, turn, 0);
        Assert.Equal(HudEvents.StartRecover + "12", PressUse()[0]);
    }

    [Fact]
    public void WhoRunsToAFallenMateMayHoldTheKeyAlready()
    {
        LookDown();
        var asked = new List<string>();
        ButtonEx.onEventSent = pressed => asked.Add(pressed.clickEventName + pressed.clickEventID);
        Input.Press(Key.F);
        var fallen = world.Add(12, 0, 1);
        world.Report(fallen, static data => data.state |= (uint)PlayerStateMask.Weakness);
        MatchWorld.Wait(1);
        Input.Release(Key.F);
        ButtonEx.onEventSent = null;
        Assert.Equal(HudEvents.StartRecover + "12", asked[0]);
    }

    [Fact]
    public void AFallenMateComesBeforeTheThingsAroundHim()
    {
        Drop(31, ItemIds.Cloth, 0.2f, 0.8f);
        var fallen = world.Add(12, 0, 1.2f);
        world.Report(fallen, static data => data.state |= (uint)PlayerStateMask.Weakness);
        Assert.Equal(HudEvents.StartRecover + "12", PressUse()[0]);
        fallen.isNamed = true; // no mate
        Assert.Equal(HudEvents.FieldItemGet + "31", PressUse()[0]);
    }

    [Fact]
    public void WhoHoldsTheKeyForAMateDoesNotHelpUpTheFoeBesideHim()
    {
        var (mate, foe) = (world.Add(12, 0, 1), world.Add(13, 0.6f, 1));
        foe.isNamed = true;
        foreach (var fallen in new[] { mate, foe }) world.Report(fallen, static data => data.state |= (uint)PlayerStateMask.Weakness);
        Assert.Equal(HudEvents.StartRecover + "12", PressUse()[0]);
        world.Report(mate, static data => data.state = 0); // another has helped him up
        Assert.Empty(PressUse(3));
        Assert.Empty(PressUse());
        MatchWorld.Wait(3);
        Assert.Equal(HudEvents.StartRecover + "13", PressUse()[0]);
    }

    [Fact]
    public void NobodyHelpsUpWhomHeHasJustStruckDownInsteadOfTakingAStone()
    {
        var fallen = world.Add(12, 0, 1);
        Drop(31, ItemIds.Stone, 0.8f, 1.3f);
        world.Report(fallen, static data => data.state |= (uint)PlayerStateMask.Weakness);
        fallen.SetTarget();
        Assert.Equal(HudEvents.FieldItemGet + "31", PressUse()[0]);
        MatchWorld.Wait(3);
        Assert.Equal(HudEvents.StartRecover + "12", PressUse()[0]);
    }

    public enum Clue { None, StruckHimOnce, StruckHimTwice, StruckHimOften, BeatHim, StruckAnother, StruckTwoOthers, StruckTwoOthersFarAway }

    /// <summary>Somebody lies beside a stone, a while after his last blow.</summary>
    [Theory]
    [InlineData(Clue.None, 4, true)]
    [InlineData(Clue.StruckHimOnce, 4, true)]
    [InlineData(Clue.StruckHimTwice, 4, false)]
    [InlineData(Clue.StruckHimTwice, 25, true)]
    [InlineData(Clue.StruckHimOften, 25, false)]
    [InlineData(Clue.BeatHim, 25, false)]
    [InlineData(Clue.StruckAnother, 4, true)]
    [InlineData(Clue.StruckTwoOthers, 4, false)]
    [InlineData(Clue.StruckTwoOthers, 25, true)]
    [InlineData(Clue.StruckTwoOthersFarAway, 4, true)]
    public void WhoKnowsThePsychopathIsNotOfferedToHelpHimUpBeforeAnythingElse(Clue clue, float later, bool isOffered)
    {
        var (self, fallen) = (world.Players.selfPlayer, world.Add(12, 0, 1));
        PlayerManager.PlayerInfo[] others = [world.Add(13, 4, 4), world.Add(14, -4, 4)];
        if (clue == Clue.StruckTwoOthersFarAway) fallen.chara.OnWarp(new Vector3(0, 0, 15));
        PlayerManager.PlayerInfo[] victims = clue switch
        {
            Clue.StruckHimOnce or Clue.BeatHim => [self],
            Clue.StruckHimTwice => [self, self],
            Clue.StruckHimOften => [self, self, self, self],
            Clue.StruckAnother => [others[0], others[0]],
            Clue.StruckTwoOthers or Clue.StruckTwoOthersFarAway => [.. others, .. others],
            _ => [],
        };
        foreach (var victim in victims) world.Hit(victim, clue == Clue.BeatHim ? victim.data.hp : 5, DamageCauseType.Player, fallen.id);
        world.Report(self, static data => data.hp = data.hpMax);
        fallen.chara.OnWarp(new Vector3(0, 0, 1));
        MatchWorld.Wait(later);
        world.Report(fallen, static data => data.state |= (uint)PlayerStateMask.Weakness);
        Drop(31, ItemIds.Stone, 0.8f, 1.3f);
        Assert.Equal(isOffered ? HudEvents.StartRecover + "12" : HudEvents.FieldItemGet + "31", PressUse()[0]);
    }

    [Fact]
    public void NothingOnTheIslandIsOfferedToAPlayerAboard()
    {
        Drop(31, ItemIds.Log, 0, 1.2f);
        world.Report(world.Add(12, 1, 0), static data => data.state |= (uint)PlayerStateMask.Weakness);
        Assert.NotEmpty(PressUse());
        world.Report(world.Players.selfPlayer, static data => data.escape_state = PlayerEscapeState.Ready);
        Assert.Empty(PressUse());
    }

    [Fact]
    public void WhoHasChangedWeaponsDoesNotChangeBackByAccident()
    {
        Drop(31, ItemIds.Axe, 0, 0.3f);
        world.Players.selfPlayer.chara.SetInValidItemContact(ItemIds.Axe);
        Assert.Empty(PressUse());
        MatchWorld.Wait(PlayerObject.INVALID_CONTACT_TIME);
        Assert.Equal([HudEvents.FieldItemGet + 31], PressUse());
    }

    [Fact]
    public void WhatAPlayerHasPutDownIsOfferedAgainOnceHeHasSteppedAside()
    {
        var self = world.Players.selfPlayer;
        world.Items.UpdateItemNum(0, ItemIds.Water, 1, 0);
        world.Game.SendPutItem(self.id, false, 0);
        Drop(31, ItemIds.Water, 0, 0.3f);
        MatchWorld.Wait(PlayerObject.INVALID_CONTACT_TIME);
        Assert.Empty(PressUse());
        self.chara._position = new Vector3(0, 0, -0.7f);
        Assert.Equal([HudEvents.FieldItemGet + 31], PressUse());
    }

    [Theory]
    [InlineData(PlayerType.Drifters, ItemIds.Gear)]
    [InlineData(PlayerType.Psychopath, ItemIds.Fungus)]
    public void OnlyThePsychopathIsOfferedPoisonBeforeAPiece(PlayerType type, int taken)
    {
        world.Room.startData.selfPlayerType = type;
        int[] things = [ItemIds.Fungus, ItemIds.Gear];
        Drop(30, ItemIds.Fungus, 0, 0.9f);
        Drop(31, ItemIds.Gear, 0, 1.4f);
        Assert.Equal([HudEvents.FieldItemGet + (30 + Array.IndexOf(things, taken))], PressUse());
    }

    [Fact]
    public void NobodyIsOfferedTheWeaponThatHeHolds()
    {
        world.Players.selfPlayer.chara.equipmentId = ItemIds.Bow;
        Drop(31, ItemIds.Bow, 0, 0.8f);
        Assert.Empty(PressUse());
    }

    [Theory]
    [InlineData(ItemIds.Axe, ItemIds.Knife)]
    [InlineData(ItemIds.Knife, ItemIds.Axe)]
    public void OnePressTooManyNeverTakesAWeaponAway(int own, int other)
    {
        world.Players.selfPlayer.chara.equipmentId = own;
        Drop(31, other, 0, 0.8f);
        MatchWorld.Wait(0.2f);
        Assert.Equal("Hold F", IconOf(31).GetInChildren<ActionKey>().label.Content);
        for (int i = 0; i < 4; i++) Assert.Empty(PressUse());
        Assert.Equal([HudEvents.FieldItemGet + 31], PressUse(0.5f));

        world.Players.selfPlayer.chara.equipmentId = 0;
        Assert.Equal([HudEvents.FieldItemGet + 31], PressUse());
        Assert.Equal("F", IconOf(31).GetInChildren<ActionKey>().label.Content);
    }

    [Fact]
    public void WhoRunsPastAWeaponWithTheKeyHeldKeepsHisOwn()
    {
        world.Players.selfPlayer.chara.equipmentId = ItemIds.Axe;
        Drop(31, ItemIds.Knife, 0.6f, 2);
        LookDown();
        var asked = new List<string>();
        ButtonEx.onEventSent = pressed => asked.Add(pressed.clickEventName);
        Input.Press(Key.F);
        world.Walk(0, 1, 1.5f);
        Input.Release(Key.F);
        ButtonEx.onEventSent = null;
        Assert.Empty(asked);
    }

    [Fact]
    public void WhoHoldsTheKeyTakesOneWeaponAndNotTheNextOneToo()
    {
        world.Players.selfPlayer.chara.equipmentId = ItemIds.Axe;
        Drop(31, ItemIds.Knife, 0, 0.8f);
        Drop(32, ItemIds.Bow, 0, 1.2f);
        Assert.Equal([HudEvents.FieldItemGet + 31], PressUse(2));
    }

    [Fact]
    public void WhoTakesAStoneBesideABedIsNotSentToBedByOnePressTooMany()
    {
        new SceneObject("Gimmicks").Add<GimmickManager>().CreateGimmick(7, GimmickIds.Shelter, 0, 0, 1.2f, 0, 0, 0, visible: true);
        world.Report(world.Players.selfPlayer, static data => data.hp = data.hpMax / 2);
        Drop(31, ItemIds.Stone, 0.1f, 0.9f);
        Assert.Equal([HudEvents.FieldItemGet + 31], PressUse());
        world.Items.DeleteFieldItem(31);
        Assert.Empty(PressUse());
        MatchWorld.Wait(0.5f);
        Assert.Equal([HudEvents.RestGimmick + 7], PressUse());
    }

    [Fact]
    public void WhoHasHelpedUpAMateBesideABedIsNotSentToBedByOnePressTooMany()
    {
        new SceneObject("Gimmicks").Add<GimmickManager>().CreateGimmick(7, GimmickIds.Shelter, 0, 0, 1.2f, 0, 0, 0, visible: true);
        world.Report(world.Players.selfPlayer, static data => data.hp = data.hpMax / 2);
        var fallen = world.Add(12, 0, 1);
        world.Report(fallen, static data => data.state |= (uint)PlayerStateMask.Weakness);
        Assert.Equal(HudEvents.StartRecover + "12", PressUse()[0]);
        world.Report(fallen, static data => data.state = 0);
        Assert.Empty(PressUse());
        MatchWorld.Wait(0.8f);
        Assert.Equal([HudEvents.RestGimmick + 7], PressUse());
    }

    [Fact]
    public void WhoStandsOnAnyOtherWeaponIsOfferedItAlsoWhenHeLooksAway()
    {
        var self = world.Players.selfPlayer.chara;
        self._rotation = Rotation3.Euler(0, 180, 0);
        int[] weapons = [ItemIds.Knife, ItemIds.Hammer, ItemIds.Axe, ItemIds.Bow, ItemIds.Machete, ItemIds.Longbow, ItemIds.Sickle];
        int id = 31;
        foreach (int own in weapons)
            foreach (int other in weapons.Where(weapon => weapon != own))
            {
                self.equipmentId = own;
                Drop(++id, other, 0, 0.3f);
                Assert.Equal([HudEvents.FieldItemGet + id], PressUse(0.5f));
                world.Items.DeleteFieldItem(id);
            }
    }

    [Theory]
    [InlineData(ItemIds.Axe, ItemIds.Knife, 32)]
    [InlineData(ItemIds.Knife, ItemIds.Axe, 31)]
    public void WhoseBagIsFullDoesNotTakeAWorseWeaponInsteadOfALog(int own, int other, int taken)
    {
        world.Players.selfPlayer.chara.equipmentId = own;
        for (int slot = 0; slot < 5; slot++) world.Items.UpdateItemNum(slot, ItemIds.Log, 1, 0);
        Drop(31, other, 0, 0.8f);
        Drop(32, ItemIds.Log, 0, 1.4f);
        Assert.Equal([HudEvents.FieldItemGet + taken], PressUse(0.5f));
    }

    [Fact]
    public void TheSignOverAnItemSaysWhatThePlayerTakesAndWhatHePutsDown()
    {
        Drop(31, ItemIds.Knife, 0, 1);
        MatchWorld.Wait(0.2f);
        var sign = IconOf(31).itemSign;
        Assert.Equal(("Knife", false), (sign.label.Content, sign.swap.ActiveSelf));
        world.Players.selfPlayer.chara.equipmentId = ItemIds.Axe;
        MatchWorld.Wait(0.2f);
        Assert.Equal(("Axe \u2192 Knife", true), (sign.label.Content, sign.swap.ActiveSelf));
    }

    [Fact]
    public void AnItemThatGoesBeforeItHasComeNeverShows()
    {
        for (int i = 0; i < 5; i++) Drop(50 + i, ItemIds.Log, i, 4);
        for (int i = 0; i < 5; i++) world.Items.DeleteFieldItem(50 + i);
        MatchWorld.Wait(0.5f);
        Assert.Equal(0, world.Items.GetFieldItems().list.count);
    }

    [Fact]
    public void TheBagShowsWhatTheServerSays()
    {
        int updates = 0;
        var receiver = EventReceiver.Create(() => updates++);
        world.Items.itemUpdate.Attach(receiver);
        Assert.Equal(5, world.Items.inventory.inventoryMax);
        for (int slot = 0; slot < 5; slot++) world.Items.UpdateItemNum(slot, ItemIds.Log, 1, 0);
        Assert.True(world.Items.IsInventoryFull());
        Assert.Equal((5, ItemType.Craft), (updates, world.Items.GetItem(0).type));

        world.Items.UpdateItemNum(2, ItemIds.Log, 0, 7);
        Assert.Equal((2, ItemIds.Log), (world.Items.removeItems.datas[0].slot, world.Items.removeItems.datas[0].id));
        Assert.True(world.Items.GetItem(2) is { empty: true, id: ItemIds.Log, useCount: 0 });
        Assert.Equal(4, world.Items.GetInventoryCount());

        // Numbers from outside that name no slot
        world.Items.UpdateItemNum(8, ItemIds.Log, 1, 0);
        world.Items.UpdateCapsuleNum(2, CapsuleIds.Tailwind, 1);
        world.Items.OnUseCapsule(-1);
        world.Items.UpdatePlayerStatus(new IngameMsgPackGen.PlayerStatus { inventory_slot = 99 });
        Assert.Equal(8, world.Items.inventory.inventoryMax);
        world.Items.UpdatePlayerStatus(new IngameMsgPackGen.PlayerStatus { inventory_slot = -1 });
        Assert.True(world.Items.inventory is { isFullSlot: true, isEmptySlot: true });
    }

    [Fact]
    public void WhoBeginsToDragOnASignWalks()
    {
        new SceneObject("Area").Add<InputArea>().SetMain();
        Drop(31, ItemIds.Log, 0, 1.2f);
        LookDown();
        var sign = Camera.Main.WorldToScreen(IconOf(31).btn.Transform.Position);
        var place = new Vector2(sign.X, sign.Y);
        Input.Press(0, place);
        MatchWorld.Wait(0.1f);
        Input.Move(0, place + new Vector2(200, 0));
        MatchWorld.Wait(0.5f);
        Assert.True(world.Players.selfPlayer.chara._position.X > 0.5f);
    }

    /// <summary>The events of the signs that the key presses.</summary>
    private List<string> PressUse(float seconds = 0.1f)
    {
        LookDown();
        var asked = new List<string>();
        ButtonEx.onEventSent = pressed => asked.Add(pressed.clickEventName + pressed.clickEventID);
        Input.Press(Key.F);
        MatchWorld.Wait(seconds);
        Input.Release(Key.F);
        MatchWorld.Wait(0.2f);
        ButtonEx.onEventSent = null;
        return asked;
    }

    private static void LookDown()
    {
        Camera.Main.Transform.Position = new Vector3(0, 5, -8);
        Camera.Main.Transform.LookAt(Vector3.UnitY);
        MatchWorld.Wait(0.2f);
    }

    private void Drop(int uniqId, int itemId, float x, float z) =>
        world.Items.PopFieldItem(new FieldMsgPackGen.GroundItem { uniqid = uniqId, itemid = itemId, pos = new Vector3(x, 3, z) });

    private AccessIcon IconOf(int uniqId) => world.Items.GetFieldItem(uniqId).icon;
}
