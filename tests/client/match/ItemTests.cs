/*
 * Plays the server for items on the ground: Drop puts one down, DeleteFieldItem takes it away, and
 * the requests of the client are read from world.Server. The player stands at the origin, and
 * distances along z decide what he picks up by himself, what shows a sign and what is out of
 * reach. PressUse and LookDown serve the tests of the action key, which compare the button events
 * in the order in which they are sent. Those events go through a static hook, so each test that
 * sets it puts it back to null.
 */
namespace ClientTests.Match;

/// <summary>Items on the ground and in the player's bag.</summary>
public sealed class ItemTests : IDisposable
{
    private readonly MatchWorld world = new();

    /// <summary>
    /// The signs are buttons in the world: without the touch objects no key or finger would reach
    /// them.
    /// </summary>
    public ItemTests()
    {
        world.Add(MatchWorld.Self, 0, 0);
        world.AddTouch();
    }

    public void Dispose() => world.Dispose();

    [Fact]
    public void WalkingOverAnItemAsksForIt()
    {
        // At 1.5 the log is near enough for a sign but not for being picked up, and the axe at 5
        // behind the player is too far for either.
        Drop(31, ItemIds.Log, 0, 1.5f);
        Drop(32, ItemIds.Axe, 0, -5);
        MatchWorld.Wait(0.2f);
        Assert.True(IconOf(31).btn.Owner.Active);
        Assert.False(IconOf(32).btn.Owner.Active);
        // Takes out what has been sent so far, so that the request found after the walk comes from
        // the walk.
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
        // The four new logs and the axe; the deleted log is no longer counted.
        Assert.Equal(5, world.Items.GetFieldItems().list.count);

        // At this stage signs go away even from items that lie near.
        world.Game.questProgress = QuestProgress.Escape;
        MatchWorld.Wait(0.1f);
        Assert.False(IconOf(40).btn.Owner.Active);
    }

    [Fact]
    public void WhatThePlayerPutsDownDoesNotJumpBackIntoHisBag()
    {
        world.Items.UpdateItemNum(0, ItemIds.Log, 1, 0);
        // The put request has to come before the drop, for it tells the client that the next log
        // on the ground is the player's own.
        world.Game.SendPutItem(MatchWorld.Self, false, 0);
        Drop(31, ItemIds.Log, 0, 0.2f);
        Drop(32, ItemIds.Rope, 0, 0.2f);
        MatchWorld.Wait(0.5f);
        // The rope lies on the same spot and is asked for at once. So it is the putting down that
        // holds the log back, not the distance.
        Assert.Equal(32, Assert.Single(world.Server.ReceivePackets().OfType<PlayerMsgPackGen.GetItem>()).uniqid);
        // Two seconds away and two back: once he has left the log, it may be picked up like any
        // other.
        world.Walk(0, 1, 2);
        world.Walk(0, -1, 2);
        Assert.Contains(world.Server.ReceivePackets().OfType<PlayerMsgPackGen.GetItem>(), static get => get.uniqid == 31); // he has come back for it
    }

    /// <summary>Over the network, the first thing may reach the ground after the player has put down the second.</summary>
    [Fact]
    public void NorDoesTheFirstOfTwoThatHePutsDownQuickly()
    {
        world.Items.UpdateItemNum(0, ItemIds.Log, 1, 0);
        world.Items.UpdateItemNum(1, ItemIds.Rope, 1, 0);
        // Both requests go out before either item lands, so the client has to remember two items
        // at a time, not only the last.
        world.Game.SendPutItem(MatchWorld.Self, false, 0);
        world.Game.SendPutItem(MatchWorld.Self, false, 1);
        Drop(31, ItemIds.Log, 0, 0.2f);
        Drop(32, ItemIds.Rope, 0, 0.2f);
        MatchWorld.Wait(0.5f);
        Assert.Empty(world.Server.ReceivePackets().OfType<PlayerMsgPackGen.GetItem>());
    }

    [Fact]
    public void AnItemThatIsDroppedAgainIsAsNew()
    {
        Drop(31, ItemIds.Log, 0, 5);
        MatchWorld.Wait(0.3f);
        var log = world.Items.GetFieldItem(31);
        // The state of the untouched item, seen from the origin, is the measure for its second
        // use.
        string asNew = SeenState.Of(log.Owner);
        world.Walk(0, 1, 1.5f);
        MatchWorld.Wait(0.2f);
        Assert.NotEqual(asNew, SeenState.Of(log.Owner)); // its sign shows
        world.Items.DeleteFieldItem(31);
        // Back to the origin, since the distance decides about the sign. From another place the
        // two states could differ without any leftover of the first use.
        world.Players.selfPlayer.chara.OnWarp(Vector3.Zero);
        MatchWorld.Wait(0.2f);

        Drop(32, ItemIds.Log, 0, 5);
        // This proves that the object really is used again; with a new one the comparison below
        // would say nothing.
        Assert.Same(log, world.Items.GetFieldItem(32));
        MatchWorld.Wait(0.3f);
        Assert.Equal(asNew, SeenState.Of(log.Owner));
        world.Server.ReceivePackets();
        world.Walk(0, 1, 2);
        // Being asked for again, under the new id, shows that no mark of the first item blocks the
        // second.
        Assert.Equal(32, Assert.Single(world.Server.ReceivePackets().OfType<PlayerMsgPackGen.GetItem>()).uniqid);
    }

    [Fact]
    public void ToolsLieOnTheGround()
    {
        foreach (int tool in new[] { ItemIds.Hammer, ItemIds.Bow })
        {
            // The tool's item id serves as its unique id too, so that both can lie there in one
            // match.
            Drop(tool, tool, 0, 5);
            MatchWorld.Wait(0.5f);
            var bounds = world.Items.GetFieldItem(tool).Transform.FindChild("model").Get<MeshRenderer>().Bounds;
            // Items are dropped from a height of 3. After half a second the model must touch the
            // ground at y 0 and be at most 0.25 high, which means lying and not standing.
            Assert.InRange(bounds.Min.Y, -0.01f, 0.1f);
            Assert.InRange(bounds.Max.Y, 0.02f, 0.25f);
        }
    }

    [Fact]
    public void WhatIsTakenAtOnceDoesNotFlash()
    {
        Drop(31, ItemIds.Log, 0, 0.2f);
        MatchWorld.Until(() => world.Server.ReceivePackets().OfType<PlayerMsgPackGen.GetItem>().Any(), "the request");
        var log = world.Items.GetFieldItem(31).Transform.FindChild("model");
        // When the request goes out the model has hardly begun to grow, so an item that is taken
        // at once is never seen in full size.
        Assert.InRange(log.LocalScale.X, 0, 0.2f);
        // If the item stays, its model reaches its full size in this time.
        MatchWorld.Wait(0.3f);
        Assert.Equal(Vector3.One, log.LocalScale);
    }

    [Fact]
    public void TheKeyPressesTheNearestSignAndAFallenPlayersFirst()
    {
        Drop(31, ItemIds.Knife, 0, 1.4f);
        Drop(32, ItemIds.Log, 0.9f, 0);
        Drop(33, ItemIds.Log, 0, -5);
        // The log at 0.9 wins over the knife at 1.4, and one press sends one event.
        Assert.Equal([HudEvents.FieldItemGet + "32"], PressUse());
        var fallen = world.Add(12, -1.6f, 0);
        world.Report(fallen, static data => data.state |= (uint)PlayerStateMask.Weakness);
        // The fallen player is 1.6 away, farther than both items, and still comes first.
        Assert.Equal(HudEvents.StartRecover + "12", PressUse()[0]);
    }

    /// <summary>
    /// The bag has five slots. Three logs leave two free, and the coconut is offered; four leave
    /// one, and it is refused unless the raft is done with or the player lacks health, here 100 of
    /// his 120.
    /// </summary>
    [Theory]
    [InlineData(3, 0, QuestProgress.Raft, true)]
    [InlineData(4, 0, QuestProgress.Raft, false)] // the last pocket is for the raft
    [InlineData(4, 0, QuestProgress.StandbyEscape, true)]
    [InlineData(4, 100, QuestProgress.Raft, true)]
    public void FoodThatTheServerRefusesIsNotOffered(int logs, int lost, QuestProgress progress, bool isOffered)
    {
        world.Game.questProgress = progress;
        for (int slot = 0; slot < logs; slot++) world.Items.UpdateItemNum(slot, ItemIds.Log, 1, 0);
        world.Report(world.Players.selfPlayer, data => data.hp -= lost);
        Drop(31, ItemIds.Coconut, 0, 1.2f);
        Assert.Equal(isOffered, PressUse().Count > 0);
    }

    [Fact]
    public void WhoRunsToAFallenPlayerHelpsHimAndTakesNothingOnTheWay()
    {
        Drop(31, ItemIds.Knife, 0, 4.1f);
        world.Report(world.Add(12, 0, 5), static data => data.state |= (uint)PlayerStateMask.Weakness);
        LookDown();
        var asked = new List<string>();
        // The hook notes the name and the id together, such as the start event with "12", so a
        // press on the wrong thing can't pass for the right one.
        ButtonEx.onEventSent = pressed => asked.Add(pressed.clickEventName + pressed.clickEventID);
        // Taps the key all the way: 0.04 seconds are one frame at 30 a second, so the key is down
        // for one frame and up for the next. The knife at 4.1 comes within reach before the player
        // at 5 does, but mustn't be the first to answer.
        while (asked.Count == 0)
        {
            Input.Press(Key.F);
            world.Walk(0, 1, 0.04f);
            Input.Release(Key.F);
            world.Walk(0, 1, 0.04f);
        }
        ButtonEx.onEventSent = null;
        Assert.Equal(HudEvents.StartRecover + "12", asked[0]);
    }

    [Fact]
    public void WhoRunsToAFallenPlayerMayHoldTheKeyAlready()
    {
        world.Report(world.Add(12, 0, 5), static data => data.state |= (uint)PlayerStateMask.Weakness);
        LookDown();
        var asked = new List<string>();
        ButtonEx.onEventSent = pressed => asked.Add(pressed.clickEventName + pressed.clickEventID);
        // The key goes down while the fallen player is still out of reach, and there is no second
        // press. The sign that appears on the way has to take the held key.
        Input.Press(Key.F);
        world.Walk(0, 1, 1.5f);
        Input.Release(Key.F);
        ButtonEx.onEventSent = null;
        Assert.Equal(HudEvents.StartRecover + "12", asked[0]);
    }

    [Fact]
    public void AHeldKeyGoesOnToNoOtherSign()
    {
        Drop(31, ItemIds.Knife, 0, 0.8f);
        Drop(32, ItemIds.Bow, 0, 1.2f);
        LookDown();
        var asked = new List<string>();
        ButtonEx.onEventSent = pressed =>
        {
            asked.Add(pressed.clickEventName + pressed.clickEventID);
            // Answers like a server that hands over the item at once. The bow is then the nearest
            // sign while the key is still down.
            world.Items.DeleteFieldItem(pressed.clickEventID);
        };
        Input.Press(Key.F);
        MatchWorld.Wait(1);
        // A whole second of holding gives just the knife; the bow waits for the press that
        // follows.
        Assert.Equal([HudEvents.FieldItemGet + 31], asked);
        Input.Release(Key.F);
        MatchWorld.Wait(0.1f);
        Input.Press(Key.F);
        MatchWorld.Wait(0.1f);
        Input.Release(Key.F);
        ButtonEx.onEventSent = null;
        Assert.Equal([HudEvents.FieldItemGet + 31, HudEvents.FieldItemGet + 32], asked);
    }

    [Fact]
    public void NothingOnTheIslandIsOfferedToAPlayerAboard()
    {
        Drop(31, ItemIds.Log, 0, 1.2f);
        world.Report(world.Add(12, 1, 0), static data => data.state |= (uint)PlayerStateMask.Weakness);
        // Makes sure that there is something to press, or the empty list below would prove
        // nothing.
        Assert.NotEmpty(PressUse());
        world.Report(world.Players.selfPlayer, static data => data.escape_state = PlayerEscapeState.Ready);
        Assert.Empty(PressUse());
    }

    [Fact]
    public void WhoTakesAStoneBesideABedIsNotSentToBedByOnePressTooMany()
    {
        // The shelter has the id 7 and stands 1.2 ahead, a little behind the stone, so the first
        // press goes to the stone.
        new SceneObject("Gimmicks").Add<GimmickManager>().CreateGimmick(7, GimmickIds.Shelter, 0, 0, 1.2f, 0, 0, 0, visible: true);
        // Half of his health is gone, so there is a reason to rest.
        world.Report(world.Players.selfPlayer, static data => data.hp = data.hpMax / 2);
        Drop(31, ItemIds.Stone, 0.1f, 0.9f);
        Assert.Equal([HudEvents.FieldItemGet + 31], PressUse());
        world.Items.DeleteFieldItem(31);
        // With the stone gone, the same short tap reaches the shelter and does nothing. Resting
        // takes a longer hold, as the half second below shows.
        Assert.Empty(PressUse());
        Assert.Equal([HudEvents.RestGimmick + 7], PressUse(0.5f));
    }

    [Fact]
    public void AnItemThatGoesBeforeItHasComeNeverShows()
    {
        for (int i = 0; i < 5; i++) Drop(50 + i, ItemIds.Log, i, 4);
        // No frame passes between the drops and the removals, so the items are gone before their
        // objects can be ready. Whatever finishes later must not bring them back.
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
        // Each call tells the listeners once, so five filled slots make five updates.
        Assert.Equal((5, ItemType.Craft), (updates, world.Items.GetItem(0).type));

        world.Items.UpdateItemNum(2, ItemIds.Log, 0, 7);
        Assert.Equal((2, ItemIds.Log), (world.Items.removeItems.datas[0].slot, world.Items.removeItems.datas[0].id));
        // The emptied slot keeps the id of what was in it, so it is the empty flag that counts,
        // not the id.
        Assert.True(world.Items.GetItem(2) is { empty: true, id: ItemIds.Log, useCount: 0 });
        Assert.Equal(4, world.Items.GetInventoryCount());

        // Numbers from outside that name no slot
        world.Items.UpdateItemNum(8, ItemIds.Log, 1, 0);
        world.Items.UpdateCapsuleNum(2, CapsuleIds.Tailwind, 1);
        world.Items.OnUseCapsule(-1);
        world.Items.UpdatePlayerStatus(new IngameMsgPackGen.PlayerStatus { inventory_slot = 99 });
        // The status asked for 99 slots and the bag stops at 8.
        Assert.Equal(8, world.Items.inventory.inventoryMax);
        world.Items.UpdatePlayerStatus(new IngameMsgPackGen.PlayerStatus { inventory_slot = -1 });
        // A negative number gives a bag without slots, which is full and empty at the same time.
        Assert.True(world.Items.inventory is { isFullSlot: true, isEmptySlot: true });
    }

    [Fact]
    public void WhoBeginsToDragOnASignWalks()
    {
        new SceneObject("Area").Add<InputArea>().SetMain();
        Drop(31, ItemIds.Log, 0, 1.2f);
        LookDown();
        // The press must land on the sign itself, so its place in the world is turned into a place
        // on the screen, after LookDown has set the camera.
        var sign = Camera.Main.WorldToScreen(IconOf(31).btn.Transform.Position);
        var place = new Vector2(sign.X, sign.Y);
        Input.Press(0, place);
        MatchWorld.Wait(0.1f);
        // Drags 250 pixels to the right in five steps. The finger began on a button, but the drag
        // has to go to the input area behind it and move the player along x.
        for (int x = 50; x <= 250; x += 50)
        {
            Input.Move(0, place + new Vector2(x, 0));
            MatchWorld.Wait(0.1f);
        }
        Assert.True(world.Players.selfPlayer.chara._position.X > 0.2f);
    }

    /// <summary>The events of the signs that the key presses.</summary>
    private List<string> PressUse(float seconds = 0.1f)
    {
        // The camera is set first, so that the signs are on the screen before the key goes down.
        // After the release another 0.2 seconds pass with the hook still in place, so late events
        // are counted too. A press of the default length lasts three frames.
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

    /// <summary>
    /// Looks at the origin from above and behind, then waits for the signs to follow the new view.
    /// </summary>
    private static void LookDown()
    {
        Camera.Main.Transform.Position = new Vector3(0, 5, -8);
        Camera.Main.Transform.LookAt(Vector3.UnitY);
        MatchWorld.Wait(0.2f);
    }

    /// <summary>
    /// Items start at a height of 3 and come down by themselves; x and z are what the tests choose.
    /// </summary>
    private void Drop(int uniqId, int itemId, float x, float z) =>
        world.Items.PopFieldItem(new FieldMsgPackGen.GroundItem { uniqid = uniqId, itemid = itemId, pos = new Vector3(x, 3, z) });

    private AccessIcon IconOf(int uniqId) => world.Items.GetFieldItem(uniqId).icon;
}
