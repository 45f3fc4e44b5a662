/*
 * Calls the game's Send methods for the own player and reads from the test server which requests
 * went out. Inventory, skills and player state are set up first through the same Recv methods and
 * reports that carry the server's news. Sent then takes the waiting packets from the server and
 * keeps those of one type, so every check starts from an empty list.
 */
namespace ClientTests.Match;

/// <summary>The requests that a player's actions send to the room server, and those that are held back.</summary>
public sealed class RequestTests : IDisposable
{
    private readonly MatchWorld world = new();
    private readonly PlayerManager.PlayerInfo self;

    public RequestTests() => self = world.Add(MatchWorld.Self, 0, 0);

    public void Dispose() => world.Dispose();

    [Fact]
    public void ThingsFallRoundThePlayerOneAfterTheOther()
    {
        world.Game.RecvUpdateItemSlot(0, 2, ItemIds.Log, 1, 0);
        // The slot holds a single log, yet all seven requests go out: asking does not empty the
        // slot.
        for (int i = 0; i < 7; i++) world.Game.SendPutItem(self.id, false, 2);
        var places = Sent<PlayerMsgPackGen.PutItem>().Select(put => put.pos).ToArray();
        Assert.Equal(7, places.Length);
        // The places form a ring of six, 0.25 from the player, who stands at the origin. The
        // seventh request begins the ring again, so it equals the first.
        Assert.Equal(6, places.Distinct().Count());
        Assert.Equal(places[0], places[6]);
        Assert.True(places[0] is { X: < 0, Z: > 0 }); // in front, on the left
        Assert.All(places, place => Assert.Equal(0.25f, place.Length(), 0.001f));

        world.Game.SendPutItem(self.id, false, 3); // empty
        world.Game.SendPutEquip(self.id, false); // bare hands
        Assert.Empty(world.Server.ReceivePackets());
    }

    [Fact]
    public void FullPocketsTakeWeaponsOnly()
    {
        Put(1, ItemIds.Log);
        Put(2, ItemIds.Axe);
        for (int slot = 0; slot < Inventory.itemSlotMax; slot++) world.Game.RecvUpdateItemSlot(0, slot, ItemIds.Log, 1, 0);
        world.Game.SendGetItem(self.id, false, 1);
        world.Game.SendGetItem(self.id, false, 2);
        // The axe, thing 2, is asked for with GetEquip and needs no free slot, whereas the log
        // goes by GetItem and does.
        Assert.Equal(2, Assert.Single(Sent<PlayerMsgPackGen.GetEquip>()).uniqid);

        // Item 0 clears slot 0, which makes room for the log.
        world.Game.RecvUpdateItemSlot(0, 0, 0, 0, 0);
        world.Game.SendGetItem(self.id, false, 1);
        Assert.Equal(1, Assert.Single(Sent<PlayerMsgPackGen.GetItem>()).uniqid);
    }

    [Theory]
    [InlineData(ItemIds.Coconut, 0, false)]
    [InlineData(ItemIds.Coconut, 50, true)]
    [InlineData(ItemIds.Log, 50, false)]
    public void WithFullPocketsAHurtPlayerAsksForWhatHeEatsAtOnce(int item, int lost, bool isAsked)
    {
        // The pockets are full of logs, so the item could not be stored. A coconut is still asked
        // for once health is missing; with full health, or for a log, nothing is sent.
        for (int slot = 0; slot < Inventory.itemSlotMax; slot++) world.Game.RecvUpdateItemSlot(0, slot, ItemIds.Log, 1, 0);
        world.Report(self, data => data.hp -= lost);
        Put(1, item);
        world.Game.SendGetItem(self.id, false, 1);
        Assert.Equal(isAsked, Sent<PlayerMsgPackGen.GetItem>().Length > 0);
    }

    [Fact]
    public void ASkillSaysWhyItDoesNotStart()
    {
        var skills = new PlayerMsgPackGen.AppearSkill { skill_list = new() };
        skills.skill_list.Add(new IngameMsgPackGen.SkillData { skill_uniqid = 40, skillid = SkillIds.Smoke, cool_time = 20, rest_use_count = 1 });
        world.Game.RecvAppearSkill(skills);
        // The result is 0 when the request was sent, -2 while the skill cools down, -3 when no
        // uses are left, and -1 when there is no such skill or the player's state forbids it.
        Assert.Equal((-2, -1), (world.Game.SendUseSkill(self.id, false, 0), world.Game.SendUseSkill(self.id, false, 1))); // he has no second skill
        Answer(rest: 1, coolTime: 0);
        Assert.Equal(0, world.Game.SendUseSkill(self.id, false, 0));
        Assert.Equal(40, Assert.Single(Sent<PlayerMsgPackGen.UseSkill>()).skill_uniqid);

        Answer(rest: 1, coolTime: 20);
        Assert.Equal(-2, world.Game.SendUseSkill(self.id, false, 0));
        // Both reasons hold here, and -3 wins over -2: missing uses are reported before the
        // cooldown.
        Answer(rest: 0, coolTime: 20);
        Assert.Equal(-3, world.Game.SendUseSkill(self.id, false, 0));
        // Uses and cooldown are made good again, so that the -1 below can come from Weakness
        // alone.
        Answer(rest: 1, coolTime: 0);
        world.Report(self, data => data.state = (uint)PlayerStateMask.Weakness);
        Assert.Equal(-1, world.Game.SendUseSkill(self.id, false, 0));

        void Answer(int rest, int coolTime) => world.Game.RecvUseSkillRes(
            new PlayerMsgPackGen.UseSkillRes { res = new(), skill_uniqid = 40, rest_use_count = rest, cool_time = coolTime });
    }

    [Fact]
    public void NothingIsAskedForOthersBotsOrAfterTheEnd()
    {
        var bot = world.Add(-2, 1, 0);
        world.Game.SendUseStamp(bot.id, true, 1, 0); // another client runs it
        world.Game.SendStartRecover(99, false, bot.id); // there is no player 99
        Assert.Empty(world.Server.ReceivePackets());

        // From this progress on the own player's requests are held back too, and SendRetire
        // answers false without leaving the match page.
        world.Game.questProgress = QuestProgress.Escape;
        world.Game.SendUseStamp(self.id, false, 1, 0);
        world.Game.SendStartRecover(self.id, false, bot.id);
        Assert.False(world.Game.SendRetire());
        Assert.True(world.Game.isInGameTopPageStart);
        Assert.Empty(world.Server.ReceivePackets());
    }

    /// <summary>
    /// The uniqid given here is what SendGetItem later names to pick the thing up.
    /// </summary>
    private void Put(int uniqid, int itemid) => world.Items.PopFieldItem(new FieldMsgPackGen.GroundItem { uniqid = uniqid, itemid = itemid, pos = new Vector3(1, 0, 1) });

    /// <summary>
    /// Packets of other types are taken out and lost as well, so a test can't ask for a second type
    /// afterwards.
    /// </summary>
    private T[] Sent<T>() => [.. world.Server.ReceivePackets().OfType<T>()];
}
