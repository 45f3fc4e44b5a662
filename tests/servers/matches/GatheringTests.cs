/*
 * Plays short matches on a `MatchGame` and checks what gathering, carrying, crafting, eating and
 * delivering do to the pockets, the raft and the players' health. Each test builds its own game,
 * so no state passes from one to the next; its arguments set the levels, the rules and the items
 * that lie on the ground. Positive ids are people and negative ids are bots. A test moves players
 * with `Walk` or `MeetAt`, lets them act, and often calls `Wait` so that the match can catch up.
 * It then reads the outcome from `View`, `Items` and `Player`, or from the packets collected in
 * `Sent`, where `Last` finds the newest of a type.
 */
using Servers.Matches;

namespace ServerTests.Matches;

/// <summary>Gathering, crafting, and bringing material to the raft.</summary>
public sealed class GatheringTests
{
    /// <summary>
    /// The level 23 row is the plain case: a log counts 10 and a blow takes 14 of 120 health.
    /// Levels 1, 3 and 6 get more for the same log, but only level 1 meets the stronger blow of 20.
    /// The points don't simply fall with the level, since level 3 gets more than level 1.
    /// </summary>
    [Theory]
    [InlineData(1, 17, 20)]
    [InlineData(3, 19, 14)]
    [InlineData(6, 12, 14)]
    [InlineData(23, 10, 14)]
    public void ForBeginnersEachPieceCountsForMoreAndTheirHunterNeedsNoWeapon(int level, int points, int damage)
    {
        var game = new MatchGame(levels: [level], lying: [ItemIds.Log]);
        game.Take(1, ItemIds.Log);
        game.Walk(1, game.Stage.Raft.Position);
        game.Repair(1);
        Assert.Equal(points, game.View.RaftPoints);
        game.MeetAt(Vector3.Zero, 1, -4);
        game.Swing(-4, () => game.HitPlayer(-4, 1));
        Assert.Equal(120 - damage, game.Player(1).hp);
    }

    [Fact]
    public void AFriendWhoHuntsANewPlayerFollowsNoScriptSoEachPieceCountsForMore()
    {
        // Player 1 has level 1 and would get 17 for a log when alone, as the first row above
        // shows. With a person as the psychopath the same log must count 19.
        var game = new MatchGame(people: 2, bots: 3, psychopath: 2, levels: [1, 9], lying: [ItemIds.Log]);
        game.Take(1, ItemIds.Log);
        game.Repair(1);
        Assert.Equal(19, game.View.RaftPoints);
    }

    /// <summary>
    /// Level 23 keeps the beginners' bonus out of it, so the 10 without losses is the base value.
    /// Two losses add 1 and nine add only 2, so the gain doesn't grow in step with the losses.
    /// </summary>
    [Theory]
    [InlineData(0, 10)]
    [InlineData(2, 11)]
    [InlineData(9, 12)]
    public void EachPieceCountsForMoreAfterSeveralLosses(int losses, int points)
    {
        var game = new MatchGame(levels: [23], losses: [losses], lying: [ItemIds.Log]);
        game.Take(1, ItemIds.Log);
        game.Repair(1);
        Assert.Equal(points, game.View.RaftPoints);
    }

    [Theory]
    [InlineData(ItemIds.Cloth)]
    [InlineData(ItemIds.Parcel)]
    public void AParcelIsWorthAsMuchToTheRaftAsTheClothInIt(int item)
    {
        // Both rows expect the same 20, twice what a log brings at this level, so nobody loses
        // points by delivering a parcel unopened.
        var game = new MatchGame(levels: [23], lying: [item]);
        game.Take(1, item);
        game.Repair(1);
        Assert.Equal(20, game.View.RaftPoints);
    }

    /// <summary>Buildings at home ask for them.</summary>
    [Fact]
    public void WhatIsBroughtToTheRaftIsCountedByMaterial()
    {
        // One log, two stones and three gears give each material a different count, so a mix-up
        // between the three totals would show.
        var game = new MatchGame(people: 2, bots: 3, lying: [ItemIds.Log, ItemIds.Stone, ItemIds.Stone, ItemIds.Gear, ItemIds.Gear, ItemIds.Gear]);
        // Six pieces don't fit into Perry's four pockets, so they go in two loads, and the totals
        // must add up over both deliveries.
        foreach (var load in (int[][])[[ItemIds.Log, ItemIds.Stone, ItemIds.Stone], [ItemIds.Gear, ItemIds.Gear, ItemIds.Gear]])
        {
            game.Walk(1, new(0, 0, 8));
            game.Take(1, load);
            game.Repair(1);
        }
        game.Ask<PlayerMsgPackGen.IngameLeave>(1);
        // `Single` also checks that leaving settles the match for one player only; it throws if
        // there is no result or more than one.
        var mine = game.Settled.Single();
        Assert.Equal((1, 2, 3), (mine.log_raft_wood_value, mine.log_raft_stone_value, mine.log_raft_machine_value));
    }

    [Fact]
    public void AHunterWithAWeaponIsNoStrongerBecauseOneOfTheCrewIsABeginner()
    {
        // The beginner is the one who is struck here. The blow still takes 14, from 120 to 106,
        // and not the 20 that a level 1 player loses in the first test.
        var game = new MatchGame(people: 2, bots: 3, psychopath: -3, levels: [9, 1]);
        game.MeetAt(Vector3.Zero, 2, -3);
        game.Swing(-3, () => game.HitPlayer(-3, 2));
        Assert.Equal(106, game.Player(2).hp);
    }

    [Fact]
    public void WhatIsCutAndCarriedMakesTheRaftGrow()
    {
        var game = new MatchGame(people: 2, bots: 3);
        game.Gather(1, GimmickIds.Palm);
        Assert.Contains(game.Items(1).Single(), new[] { ItemIds.Log, ItemIds.Rope });

        // From here on `Sent` holds only what the delivery causes. `Except` below works on sets:
        // it drops the score and status notices, which may come in between, and also repeated
        // types, so the check compares the order in which the packet types first appear.
        game.Sent.Clear();
        // There is no call to `Repair`: reaching the raft is enough to hand over what he carries.
        game.Walk(1, game.Stage.Raft.Position);
        Assert.Empty(game.Items(1));
        Assert.Equal(10, game.Views[2].RaftPoints); // 8, and Perry is good with wood; but two people get less for everything

        // The icons fly from the slots that the inventory's notice has emptied, and their points come on top of the last state.
        Assert.Equal([typeof(PlayerMsgPackGen.InventoryUpdateNotice), typeof(FacilityMsgPackGen.RepairFacilityNotice), typeof(FacilityMsgPackGen.InfomationNotice)],
            game.Sent.Select(sent => sent.Packet.GetType()).Except([typeof(IngameMsgPackGen.GetScoreNotice), typeof(IngameMsgPackGen.StatusNotice)]).Take(3));
        // `Assert.All` would also pass on an empty list, but the order check above has already
        // shown that a repair notice was sent.
        Assert.All(game.Sent.Where(sent => sent.Packet is FacilityMsgPackGen.RepairFacilityNotice), sent => Assert.Equal([1], sent.To));
    }

    /// <summary>His client works out the numbers in the pockets from his repair rate.</summary>
    [Fact]
    public void TheRaftGetsWhatThePocketsShowAlsoWhileItHasABonus()
    {
        var game = new MatchGame(levels: [23], rules: MatchRules.Default with { RaftBonus = (20, 1, 0.5f, 20) }, lying: [ItemIds.Log, ItemIds.Log, ItemIds.Log]);
        // The same log is delivered before, during and after the bonus. The wait of 20 at the end
        // of each round lets the bonus of the second round run out before the third.
        foreach (int points in (int[])[10, 14, 10])
        {
            game.Walk(1, new(0, 0, 8));
            game.Take(1, ItemIds.Log);
            // This is read before the delivery, because the rate in his status while he still
            // carries the log has to give the same number as the notice that follows.
            Assert.Equal(points, ItemContainer.instance.Get(ItemIds.Log).GetItemPoint(PlayerType.Drifters, CharModelIds.Perry, game.View.Statuses[1].repair));
            game.Repair(1);
            Assert.Equal(points, game.Last<FacilityMsgPackGen.RepairFacilityNotice>().get_point);
            game.Wait(20);
        }
    }

    /// <summary>
    /// Weapon 0 stands for bare hands. The palm falls after 6 blows without a tool and after 2 with
    /// the axe; a tool that doesn't suit the target still does it in 3.
    /// </summary>
    [Theory]
    [InlineData(0, GimmickIds.Palm, 6)]
    [InlineData(ItemIds.Axe, GimmickIds.Palm, 2)]
    [InlineData(ItemIds.Axe, GimmickIds.Tree, 2)]
    [InlineData(ItemIds.Axe, GimmickIds.Rock, 3)]
    [InlineData(ItemIds.Hammer, GimmickIds.Rock, 2)]
    [InlineData(ItemIds.Hammer, GimmickIds.Wreck, 3)]
    [InlineData(ItemIds.Knife, GimmickIds.Crate, 3)]
    public void TheRightToolNeedsFewerBlows(int weapon, int kind, int blows)
    {
        var game = new MatchGame(lying: weapon == 0 ? [] : [weapon]);
        if (weapon != 0) game.Take(1, weapon);
        int gimmick = game.Nearest(1, kind);
        game.Walk(1, game.View.Gimmicks[gimmick].Position);
        for (int i = 0; i < blows; i++)
        {
            // Checking before each blow makes the number exact: with 2 blows the target must stand
            // before the first and the second, and be gone after the loop. One blow too few or too
            // many fails.
            Assert.True(game.View.Gimmicks.ContainsKey(gimmick));
            game.Swing(1, () => game.HitGimmick(1, gimmick));
        }
        Assert.False(game.View.Gimmicks.ContainsKey(gimmick));
    }

    [Fact]
    public void WhatAPersonWorksAtFallsToHisFeetEvenIfABotStrikesLast()
    {
        var game = new MatchGame();
        int palm = game.Nearest(1, GimmickIds.Palm);
        // The two stand on opposite sides of the palm, each 1 away from it and 2 from each other.
        // The radius of 0.5 at the end therefore can't take in anything that falls at the palm or
        // at the bot's feet.
        var (place, side) = (game.View.Gimmicks[palm].Position, Vector3.UnitX);
        game.Walk(1, place + side);
        game.Walk(-1, place - side);
        game.Swing(1, () => game.HitGimmick(1, palm));
        // The person strikes once and the bot does the rest. The limit of 10 keeps the loop from
        // running forever if the palm never falls.
        for (int i = 0; i < 10 && game.View.Gimmicks.ContainsKey(palm); i++) game.Swing(-1, () => game.HitGimmick(-1, palm));
        Assert.Contains(game.View.Items.Values, item => Vector3.Distance(item.Position, place + side) < 0.5f);
    }

    [Fact]
    public void BrokenThingsAreBackWhenNobodyStandsThere()
    {
        var game = new MatchGame();
        int count = game.View.Gimmicks.Count;
        game.Gather(1, GimmickIds.Palm);
        // The time for the return is well over here, yet one thing is still missing, because he
        // stands in its place. Only after he has stepped 4 away does it come back.
        game.Wait(MatchRules.Default.WoodBack + 10);
        Assert.Equal(count - 1, game.View.Gimmicks.Count);
        game.Walk(1, game.PositionOf(1) + new Vector3(0, 0, -4));
        game.Wait(1);
        Assert.Equal(count, game.View.Gimmicks.Count);
    }

    [Fact]
    public void NothingComesBackOnTopOfItems()
    {
        var game = new MatchGame();
        int count = game.View.Gimmicks.Count, palm = game.Nearest(1, GimmickIds.Palm);
        var place = game.View.Gimmicks[palm].Position;
        game.Walk(1, place);
        for (int i = 0; i < 10 && game.View.Gimmicks.ContainsKey(palm); i++) game.Swing(1, () => game.HitGimmick(1, palm));
        // He moves away first, so that the item on the ground is the only thing left that can hold
        // up the return.
        game.Walk(1, place + new Vector3(0, 0, -4));
        game.Wait(MatchRules.Default.WoodBack + 5);
        Assert.Equal(count - 1, game.View.Gimmicks.Count);

        game.Walk(1, place);
        // A palm leaves a log or a rope, so the item is found by its place and not by its kind.
        // `First` throws if nothing lies there, which also proves that an item was in the way.
        game.Get(1, game.View.Items.First(item => Vector3.Distance(item.Value.Position, place) < 1).Key);
        game.Walk(1, place + new Vector3(0, 0, -4));
        game.Wait(1);
        Assert.Equal(count, game.View.Gimmicks.Count);
    }

    [Fact]
    public void AFullBagTakesNoMore()
    {
        var game = new MatchGame(lying: [ItemIds.Log, ItemIds.Log, ItemIds.Stone, ItemIds.Stone, ItemIds.Gear]);
        game.Take(1, ItemIds.Log, ItemIds.Log, ItemIds.Stone, ItemIds.Stone, ItemIds.Gear);
        Assert.Equal([ItemIds.Log, ItemIds.Log, ItemIds.Stone, ItemIds.Stone], game.Items(1)); // Perry's two pockets and two more
        Assert.Contains(game.View.Items.Values, item => item.Item == ItemIds.Gear);
        Assert.Equal((int)SvErr.ItemLimit, game.Last<PlayerMsgPackGen.ExceptionDisplayComment>().string_id);

        game.Wait(3); // he still reads why
        // Slots count from 0, so slot 2 holds the first of the two stones. Afterwards the ground
        // has that stone and the gear that was refused before.
        game.Ask<PlayerMsgPackGen.PutItem>(1, put => put.slot_no = 2);
        Assert.Equal(MessageIds.PutDown, game.Told(1)[^1]);
        Assert.Equal([ItemIds.Log, ItemIds.Log, ItemIds.Stone], game.Items(1));
        Assert.Equal(2, game.View.Items.Values.Count(item => item.Item is ItemIds.Gear or ItemIds.Stone));
    }

    /// <summary>
    /// `Hands` is set so that one blow takes 60 and leaves 60 of 120. The rows then show what each
    /// item gives back: 20 for the coconut, 30 for the water and 50 for the salve. What isn't eaten
    /// leaves him at 60.
    /// </summary>
    [Theory]
    [InlineData(ItemIds.Coconut, 80)]
    [InlineData(ItemIds.Water, 90)]
    [InlineData(ItemIds.Salve, 110)]
    [InlineData(ItemIds.Fungus, 60)] // nobody eats it
    [InlineData(ItemIds.Log, 60)]
    public void HurtPlayersEatWhatTheyCarry(int item, int health)
    {
        var game = new MatchGame(rules: MatchRules.Default with { Hands = (4, 60) }, lying: [item]);
        game.Take(1, item);
        game.MeetAt(Vector3.Zero, 1, -1);
        game.Swing(-1, () => game.HitPlayer(-1, 1));
        game.Wait(2);
        Assert.Equal(health, game.Player(1).hp);
    }

    [Fact]
    public void WithFullPocketsHurtPlayersDrinkWhatLiesThere()
    {
        var game = new MatchGame(rules: MatchRules.Default with { Hands = (4, 60) }, lying: [ItemIds.Water, .. Enumerable.Repeat(ItemIds.Log, 4)]);
        // The logs come first and fill all four pockets, so the water is refused and stays on the
        // ground while he is still unhurt.
        game.Take(1, ItemIds.Log, ItemIds.Log, ItemIds.Log, ItemIds.Log, ItemIds.Water);
        Assert.Equal((int)SvErr.ItemLimit, game.Last<PlayerMsgPackGen.ExceptionDisplayComment>().string_id);
        game.MeetAt(new Vector3(0, 0, 8), 1, -1);
        game.Swing(-1, () => game.HitPlayer(-1, 1));
        // Now that he is hurt, the same attempt succeeds without a free pocket: 60 + 30 = 90, and
        // he keeps all four logs.
        game.Take(1, ItemIds.Water);
        game.Wait(1);
        Assert.Equal((90, 4), (game.Player(1).hp, game.Items(1).Count(static item => item == ItemIds.Log)));
        Assert.DoesNotContain(game.View.Items.Values, static item => item.Item == ItemIds.Water);
    }

    [Fact]
    public void OnlyThePsychopathKnowsATaintedCoconut()
    {
        var rules = MatchRules.Default with { Hands = (4, 40), PsychopathHealthPerPerson = 0 };
        var game = new MatchGame(people: 2, bots: 3, psychopath: 2, rules: rules, lying: [ItemIds.TaintedCoconut, ItemIds.TaintedCoconut]);
        game.Take(1, ItemIds.TaintedCoconut);
        game.Take(2, ItemIds.TaintedCoconut);
        // Both carry the same coconut and take a blow from the same bot, so the different outcome
        // comes from the role alone: the psychopath keeps his, the other eats it and is poisoned.
        game.MeetAt(Vector3.Zero, 1, 2, -1);
        game.Swing(-1, () => game.HitPlayer(-1, 1));
        game.Swing(-1, () => game.HitPlayer(-1, 2), wait: 1.5f);
        game.Wait(1);
        Assert.Equal([ItemIds.TaintedCoconut], game.Items(2));
        Assert.Empty(game.Items(1));
        Assert.True(game.Is(1, PlayerState.Poison));
    }

    [Fact]
    public void TheRaftTakesThePsychopathsPiecesForNothingAndNobodysFood()
    {
        var game = new MatchGame(people: 2, bots: 3, psychopath: 2, lying: [ItemIds.Log, ItemIds.Log, ItemIds.Coconut, ItemIds.Coconut]);
        game.Take(2, ItemIds.Log, ItemIds.Coconut);
        game.Repair(2);
        Assert.Equal([ItemIds.Coconut], game.Items(2));
        Assert.Equal(0, game.View.RaftPoints);
        // The other player brings the same load as a counter-check. It shows that a log does count
        // in this match and that the 0 above is due to who brought it.
        game.Take(1, ItemIds.Log, ItemIds.Coconut);
        game.Repair(1);
        Assert.Equal([ItemIds.Coconut], game.Items(1));
        Assert.NotEqual(0, game.View.RaftPoints);
    }

    [Fact]
    public void SnacksLeaveTheLastPocketForAPieceButNoSalveDoes()
    {
        var game = new MatchGame(lying: [ItemIds.Salve, ItemIds.Coconut, ItemIds.Water, .. Enumerable.Repeat(ItemIds.Log, 5)]);
        // Three of four pockets are now in use, so the water would fit. It is refused only because
        // the last pocket is kept for a piece.
        game.Take(1, ItemIds.Salve, ItemIds.Coconut, ItemIds.Log);
        game.Wait(3); // he still reads how to use the salve
        game.Sent.Clear();
        game.Take(1, ItemIds.Water, ItemIds.Water);
        Assert.Equal([ItemIds.Salve, ItemIds.Coconut, ItemIds.Log], game.Items(1));
        Assert.Equal([MessageIds.LastPocket + ItemIds.Water], game.Told(1)); // once, though he walks over it again and again
        // The new log drives the coconut out onto the ground, so one pocket is free again. The
        // salve stays where it is.
        game.Take(1, ItemIds.Log);
        Assert.Equal([ItemIds.Salve, ItemIds.Log, ItemIds.Log], game.Items(1));
        Assert.Equal(2, game.View.Items.Values.Count(static item => item.Item is ItemIds.Coconut or ItemIds.Water));
        // The first log fills the fourth pocket and the second is refused, as no snack is left to
        // make room and the salve doesn't give way.
        game.Take(1, ItemIds.Log, ItemIds.Log);
        Assert.Equal((int)SvErr.ItemLimit, game.Last<PlayerMsgPackGen.ExceptionDisplayComment>().string_id);
        Assert.Contains(ItemIds.Salve, game.Items(1));
    }

    [Fact]
    public void OnceTheRaftIsFinishedSnacksFillTheLastPocketToo()
    {
        // The share is so small that a single log finishes the raft. The bot delivers it, so the
        // person keeps his three logs and has just one pocket left for the water.
        var game = new MatchGame(rules: MatchRules.Default with { RaftShare = 0.001f }, lying: [ItemIds.Log, ItemIds.Log, ItemIds.Log, ItemIds.Log, ItemIds.Water]);
        game.Take(-1, ItemIds.Log);
        game.Take(1, ItemIds.Log, ItemIds.Log, ItemIds.Log);
        game.Repair(-1);
        game.Take(1, ItemIds.Water);
        Assert.Equal([ItemIds.Log, ItemIds.Log, ItemIds.Log, ItemIds.Water], game.Items(1));
    }

    [Fact]
    public void WhoIsHurtEatsTheFoodThatHePutsDownAndKeepsHisMedicineUntilThen()
    {
        var game = new MatchGame(rules: MatchRules.Default with { Hands = (4, 10) }, capsules: [CapsuleIds.FirstAid, 0], lying: [ItemIds.Coconut, ItemIds.Water]);
        game.Take(1, ItemIds.Coconut, ItemIds.Water);
        game.Ask<PlayerMsgPackGen.PutItem>(1, static put => put.slot_no = 1);
        // At full health the capsule is refused and not used up, which is why it still works at
        // the end of the test.
        game.Ask<PlayerMsgPackGen.UseCapsule>(1);
        Assert.Equal(MessageIds.NotHurt, game.Last<PlayerMsgPackGen.ExceptionDisplayComment>().string_id);
        Assert.Contains(game.View.Items.Values, static item => item.Item == ItemIds.Water);

        game.MeetAt(Vector3.Zero, 1, -1);
        game.Swing(-1, () => game.HitPlayer(-1, 1), wait: 2);
        // He lacks only 10 and the coconut gives 20, so he doesn't eat it by himself. Putting it
        // down makes him eat it all the same, and his health stops at 120.
        Assert.Equal(110, game.Player(1).hp);
        game.Ask<PlayerMsgPackGen.PutItem>(1, static put => put.slot_no = 0);
        game.Wait(0.2);
        Assert.Equal(120, game.Player(1).hp);
        Assert.DoesNotContain(game.View.Items.Values, static item => item.Item == ItemIds.Coconut);

        game.Swing(-1, () => game.HitPlayer(-1, 1));
        game.Ask<PlayerMsgPackGen.UseCapsule>(1);
        game.Wait(0.2);
        Assert.Equal(120, game.Player(1).hp);
    }

    /// <summary>
    /// After a short pause the failed swap gives him his axe back; after a long one his hand stays
    /// empty, which is item 0.
    /// </summary>
    [Theory]
    [InlineData(0.1, ItemIds.Axe)]
    [InlineData(2, 0)]
    public void WhoComesTooLateForAnotherWeaponKeepsHisOwn(double pause, int held)
    {
        var game = new MatchGame(people: 2, lying: [ItemIds.Axe, ItemIds.Knife]);
        game.Take(1, ItemIds.Axe);
        // The key has to be read while the knife still lies there. Player 2 then takes it, so
        // player 1 later asks for something that is already gone.
        int knife = game.View.Items.First(static item => item.Value.Item == ItemIds.Knife).Key;
        game.Take(2, ItemIds.Knife);
        game.Ask<PlayerMsgPackGen.PutEquip>(1, put => put.pos = game.PositionOf(1));
        game.Wait(pause);
        game.Ask<PlayerMsgPackGen.GetEquip>(1, get => get.uniqid = knife);
        Assert.Equal(held, game.Inventory(1).equip_inventory.itemid);
    }

    [Fact]
    public void FoodIsEatenWhenNoneOfItIsWasted()
    {
        var game = new MatchGame(people: 2, bots: 3, psychopath: 2,
            rules: MatchRules.Default with { PsychopathHands = 8, PersonAsPsychopath = 1 }, lying: [ItemIds.TaintedCoconut, ItemIds.Water]);
        game.Take(1, ItemIds.TaintedCoconut, ItemIds.Water);
        game.MeetAt(Vector3.Zero, 1, 2);
        // Two blows of 8 leave 104. The 16 he lacks are less than the 20 of a coconut or the 30 of
        // the water, so both stay in his pockets.
        for (int i = 0; i < 2; i++) game.Swing(2, () => game.HitPlayer(2, 1));
        game.Wait(1);
        Assert.Equal((104, 2), (game.Player(1).hp, game.Items(1).Length));
        // Two more blows make the loss 32, so now he eats. The upper limit of 118 is 120 - 32 plus
        // the 30 of the water; the tainted coconut adds nothing to it.
        for (int i = 0; i < 2; i++) game.Swing(2, () => game.HitPlayer(2, 1));
        game.Wait(2);
        Assert.Empty(game.Items(1));
        Assert.InRange(game.Player(1).hp, 113, 118); // less what the poison takes
        Assert.Equal(ItemIds.TaintedCoconut, game.Told(1)[^1]); // what the water does doesn't hide it
        Assert.True(game.Is(1, PlayerState.Poison));
    }

    [Fact]
    public void RecipesTakeTheirPartsOrTellWhatIsWrong()
    {
        var game = new MatchGame(lying: [ItemIds.Stone, ItemIds.Log, ItemIds.Rope, ItemIds.Stone, ItemIds.Log, ItemIds.Rope]);
        game.Take(1, ItemIds.Stone, ItemIds.Log);
        // The rope is still missing. A recipe that fails must leave the parts in the pockets, or
        // the second attempt below couldn't succeed.
        game.Craft(1, CraftIds.Axe);
        Assert.Equal((int)SvErr.ItemNotEnough, game.Last<PlayerMsgPackGen.ExceptionDisplayComment>().string_id);
        Assert.Equal([ItemIds.Stone, ItemIds.Log], game.Items(1));

        game.Take(1, ItemIds.Rope);
        game.Craft(1, CraftIds.Axe);
        Assert.Empty(game.Items(1));
        Assert.Equal(ItemIds.Axe, game.Inventory(1).equip_inventory.itemid);

        // Nobody needs two of the same weapon.
        game.Take(1, ItemIds.Stone, ItemIds.Log, ItemIds.Rope);
        game.Craft(1, CraftIds.Axe);
        Assert.Equal([ItemIds.Stone, ItemIds.Log, ItemIds.Rope], game.Items(1));

        // Unlike missing parts, a recipe of the other role or the id 999 gets no answer at all, so
        // not a single packet may be sent.
        game.Sent.Clear();
        game.Craft(1, CraftIds.TaintedCoconut); // the psychopath's
        game.Craft(1, 999);
        Assert.Empty(game.Sent);
    }

    [Fact]
    public void WhoIsDownMakesNothingAndIsToldSo()
    {
        var game = new MatchGame(people: 2, bots: 3, psychopath: 2, lying: [ItemIds.Stone, ItemIds.Rope]);
        game.Take(1, ItemIds.Stone, ItemIds.Rope);
        game.MeetAt(Vector3.Zero, 1, 2);
        game.BringDown(2, 1);
        // Whoever is down gets an error of its own, different from the one for missing parts, and
        // loses nothing from his pockets.
        game.Craft(1, 101);
        Assert.Equal((int)SvErr.UserRestrictAction, game.Last<PlayerMsgPackGen.ExceptionDisplayComment>().string_id);
        Assert.Equal([ItemIds.Stone, ItemIds.Rope], game.Items(1));
    }

    [Fact]
    public void WhoFallsOnAPlateHoldsItDownAllTheSame()
    {
        var game = new MatchGame(people: 2, bots: 3, psychopath: 2);
        int chest = game.Nearest(1, GimmickIds.CrateForTwo);
        game.MeetAt(game.View.Gimmicks[chest].Position + Vector3.UnitX, 1, 2);
        // The last argument picks the plate, and `access_userid` has one place for each plate,
        // with 0 for an empty one. Falling clears his place at first; the next request from his
        // client must be accepted although he is down.
        game.Use(1, chest, 0);
        game.BringDown(2, 1);
        Assert.Equal([0, 0], game.Last<FieldMsgPackGen.UpdateGimmickNotice>().access_userid);
        game.Use(1, chest, 0); // his client finds him there again
        Assert.Equal([1, 0], game.Last<FieldMsgPackGen.UpdateGimmickNotice>().access_userid);
    }

    [Fact]
    public void ACallForHelpSaysWhatForAndComesNotTooLate()
    {
        var game = new MatchGame();
        int chest = game.Nearest(1, GimmickIds.CrateForTwo);
        var plate = game.View.Gimmicks[chest].Position + Vector3.UnitX;
        game.Walk(1, plate);
        Assert.Equal(StampIds.Help, Call());
        game.Use(1, chest, 0);
        Assert.Equal(StampIds.HelpAtChest, Call());
        // A second use steps off the plate, so the next part starts with nobody on it.
        game.Use(1, chest, 0);

        game.MeetAt(plate, 1, -1);
        game.BringDown(-1, 1);
        // He is on the plate again, but being down comes first: the call is the plain one until he
        // is up.
        game.Use(1, chest, 0);
        Assert.Equal(StampIds.Help, Call());
        while (game.Is(1, PlayerState.Weakness)) game.Wait(0.1);
        // Right after he gets up a call brings no notice in the time that `Call` waits. A little
        // later it names the chest again, so he has kept the plate through his fall.
        Assert.Equal(0, Call());
        game.Wait(1);
        Assert.Equal(StampIds.HelpAtChest, Call());

        // Sends the plain help stamp each time and returns the stamp that the match makes of it.
        // Only packets sent after the request count, so an earlier notice can't be mistaken for
        // the answer; 0 means that none came within 0.6.
        int Call()
        {
            int before = game.Sent.Count;
            game.Ask<PlayerMsgPackGen.UseStamp>(1, static stamp => stamp.stampid = StampIds.Help);
            game.Wait(0.6);
            return game.Sent.Skip(before).Select(static sent => sent.Packet).OfType<PlayerMsgPackGen.UseStampNotice>().FirstOrDefault()?.stampid ?? 0;
        }
    }

    [Fact]
    public void ASeaChestOpensForTwoAtOnce()
    {
        var game = new MatchGame();
        int chest = game.Nearest(1, GimmickIds.CrateForTwo);
        var place = game.View.Gimmicks[chest].Position;
        game.Walk(1, place + Vector3.UnitX);
        game.Walk(-1, place - Vector3.UnitX);
        game.Swing(1, () => game.HitGimmick(1, chest)); // does nothing

        game.Use(1, chest, 0);
        Assert.Equal([1, 0], game.Last<FieldMsgPackGen.UpdateGimmickNotice>().access_userid);
        game.Wait(0.2);
        Assert.True(game.Is(1, PlayerState.AccessGimmick));
        game.Use(1, chest, 0); // steps off again
        // The bot takes the other plate after the person has left his. Both have been used by now,
        // but not at the same time, so the chest must stay shut.
        game.Use(-1, chest, 1);
        Assert.Equal([0, -1], game.Last<FieldMsgPackGen.UpdateGimmickNotice>().access_userid);
        Assert.Contains(chest, game.View.Gimmicks.Keys);

        // The bot hasn't moved from its plate, so this fills the second one and the chest opens.
        // It then leaves the map, and the person must be freed from the state that tied him to it.
        game.Use(1, chest, 0);
        game.Wait(0.2);
        Assert.DoesNotContain(chest, game.View.Gimmicks.Keys);
        Assert.False(game.Is(1, PlayerState.AccessGimmick));
        // Two gears, a cloth and a weapon: both find half of it at their feet.
        Assert.Equal([2, 2], ((float[])[1, -1]).Select(side => game.View.Items.Values.Count(item => Vector3.Distance(item.Position, place + Vector3.UnitX * side) < 0.6f)));
    }

    [Fact]
    public void TheCampFeedsWhoWaitsAndParcelsWashAshore()
    {
        var game = new MatchGame();
        game.Wait(65);
        Assert.Single(game.View.Items.Values, item => item.Item == ItemIds.Coconut); // no second one while the first lies there
        Assert.Single(game.View.Items.Values, item => item.Item == ItemIds.Parcel);
        // This makes 245 in all. Parcels that share a position count once, so the check asks for
        // four different places and not just four parcels.
        game.Wait(180);
        var parcels = game.View.Items.Values.Where(static item => item.Item == ItemIds.Parcel).ToArray();
        Assert.Equal(4, parcels.DistinctBy(static parcel => parcel.Position).Count()); // two in each other looked like one
    }

    [Fact]
    public void BlowsAtTheCampChangeNothing()
    {
        var game = new MatchGame();
        int distiller = game.Nearest(1, GimmickIds.Distiller);
        game.MeetAt(game.View.Gimmicks[distiller].Position, 1, -1);
        game.Wait(3);
        game.Swing(1, () => game.HitGimmick(1, distiller));
        // `Sent` isn't cleared before the blow, so this also covers the walk there and the wait.
        Assert.DoesNotContain(game.Sent, static sent => sent.Packet is FieldMsgPackGen.UpdateGimmickNotice); // it would show a gauge
    }

    [Fact]
    public void AShelterHealsWhoStaysInIt()
    {
        var game = new MatchGame();
        int shelter = game.Nearest(1, GimmickIds.Shelter);
        var place = game.View.Gimmicks[shelter].Position;
        game.MeetAt(place, 1, -1);
        game.Wait(3); // a snare lies on the way
        // Six blows of 8 take him from 120 to 72, which leaves enough room for the healing below
        // to show without reaching the limit.
        for (int i = 0; i < 6; i++) game.Swing(-1, () => game.HitPlayer(-1, 1), wait: 2);
        Assert.Equal(120 - 6 * 8, game.Player(1).hp);

        // A double click must leave him in bed, whereas a second use of a chest's plate steps off
        // it.
        for (int clicks = 0; clicks < 2; clicks++) game.Use(1, shelter, 0);
        // Three units of time at 8 each bring him from 72 to 96.
        game.Wait(3);
        Assert.True(game.Is(1, PlayerState.Rest));
        Assert.Equal(72 + 3 * 8, game.Player(1).hp);
        game.Use(-1, shelter, 0); // taken
        Assert.False(game.Is(-1, PlayerState.Rest));

        game.Walk(1, place + new Vector3(0, 0, -5));
        game.Wait(1.1);
        Assert.False(game.Is(1, PlayerState.Rest));
    }

    [Fact]
    public void WhoWantsToGetUpAsHeIsStruckIsNotPutToBedAgain()
    {
        var game = new MatchGame();
        int shelter = game.Nearest(1, GimmickIds.Shelter);
        game.MeetAt(game.View.Gimmicks[shelter].Position, 1, -1);
        game.Wait(3);
        game.Use(1, shelter, 0);
        // With no wait after the blow, the request to get up arrives when the blow has already
        // ended his rest. It must not count as a wish to lie down.
        game.Swing(-1, () => game.HitPlayer(-1, 1), wait: 0);
        game.GetUp(1, shelter); // his client has asked before it could know
        game.Wait(0.2);
        Assert.False(game.Is(1, PlayerState.Rest));
        // The late request must leave nothing behind: he can lie down again as usual, and this
        // time `GetUp` is what ends his rest.
        game.Use(1, shelter, 0);
        game.Wait(0.2);
        Assert.True(game.Is(1, PlayerState.Rest));
        game.GetUp(1, shelter);
        game.Wait(0.2);
        Assert.False(game.Is(1, PlayerState.Rest));
    }
}
