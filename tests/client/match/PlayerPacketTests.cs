/*
 * Drives the own player's packet handler in a MatchWorld and checks its traffic both ways. For the
 * way out, tests call SendMove and then Moves, which runs frames and collects the Move packets
 * that reached the test server. For the way in, Hear wraps a notice as a packet for the own player
 * and feeds it to the client, after which the tests look at the inventory, the page flags or the
 * message callbacks.
 */
using Kyv;

namespace ClientTests.Match;

/// <summary>The packets that the own player's handler sends, and its answers to notices about its player.</summary>
public sealed class PlayerPacketTests : IDisposable
{
    private readonly MatchWorld world = new();

    private PlayerPacketHandler Handler => world.Room.playerHandler;

    public void Dispose() => world.Dispose();

    // A player who has reported 0,0,0 towards 10 degrees, standing
    [Theory]
    [InlineData(0, 10, 0, false)]
    [InlineData(0.05f, 10, 0, false)]
    [InlineData(0.11f, 10, 0, true)]
    [InlineData(0, 10.99f, 0, false)]
    [InlineData(0, 11, 0, true)]
    [InlineData(0, 10, 1, true)]
    public void OnlyAChangeIsReported(float x, float yaw, uint state, bool isReported)
    {
        // The first report is the baseline and has to be taken out by Moves, or it would be
        // counted with the second. Against it, 0.05 of way or 0.99 degrees is too little to send,
        // while 0.11, a full degree or another state is enough.
        Handler.SendMove(MatchWorld.Self, false, default, 10, 0);
        Assert.Single(Moves(seconds: 0.2));
        Handler.SendMove(MatchWorld.Self, false, new(x, 0, 0), yaw, state);
        Assert.Equal(isReported ? 1 : 0, Moves(seconds: 0.2).Length);
    }

    [Fact]
    public void EachIsReportedTenTimesASecondWithHisLatestPose()
    {
        world.Players.SetBotManager(true);
        int steps = 0;
        // SendMove runs for three characters before each of the 30 frames, so 90 calls have to
        // shrink to about ten packets for each character.
        var moves = Moves(seconds: 1, before: () =>
        {
            steps++;
            foreach (int id in new[] { MatchWorld.Self, -2, -1 }) Handler.SendMove(id, id < 0, new(steps, 0, 0), 0, 2);
        });
        // Three characters at ten a second make 30 at most; 24 leaves room for two missing from
        // each. The first three packets must come from three different characters, with the own
        // player as bot_userid 0.
        Assert.InRange(moves.Length, 24, 30);
        Assert.Equal([-2, -1, 0], moves.Take(3).Select(move => move.bot_userid).Order());
        // X holds the step number, so the last packet must carry the pose of the last call and not
        // an older one that was waiting.
        Assert.Equal(steps, moves[^1].target.transform.pos.X);

        // Somebody else runs the bots now, or the match doesn't take reports.
        world.Players.SetBotManager(false);
        Handler.SendMove(-1, true, default, 0, 0);
        Assert.Empty(Moves(seconds: 0.2));
        world.Game.isInGameTopPageStart = false;
        Handler.SendMove(MatchWorld.Self, false, default, 0, 0);
        Assert.Empty(Moves(seconds: 0.2));
    }

    [Fact]
    public void TheBagIsWhatTheLastNoticeTells()
    {
        world.Add(MatchWorld.Self, 0, 0);
        Tell((0, ItemIds.Stone), (2, ItemIds.Log), (4, ItemIds.Rope));
        Assert.Equal([ItemIds.Stone, 0, ItemIds.Log, 0, ItemIds.Rope], Bag());
        Tell((2, ItemIds.Log));
        Assert.Equal([0, 0, ItemIds.Log, 0, 0], Bag());
        // A notice replaces the whole bag: slots it leaves out are emptied. Going from slots 0, 2
        // and 4 to slot 2 alone puts 0 and 4 among the removed items, and a notice without items
        // empties the rest.
        Assert.Equal([0, 4], world.Items.removeItems.Select(static item => item.slot).Order());
        Tell();
        Assert.Equal(0, world.Items.GetInventoryCount());

        int[] Bag() => [.. Enumerable.Range(0, 5).Select(slot => world.Items.GetItem(slot)?.id ?? 0)];

        void Tell(params (int Slot, int Item)[] items)
        {
            var notice = PlayerMsgPackGen.InventoryUpdateNotice.Get();
            foreach (var (slot, item) in items) notice.inventory.Add(new() { slot_no = slot, itemid = item });
            Hear(notice);
        }
    }

    /// <summary>They close the craft menu.</summary>
    [Theory]
    [InlineData(0, true)]
    [InlineData(-1, false)]
    public void PagesHearOfTheOwnInventoryAlone(int bot, bool isHeard)
    {
        // The flags gather in a shared instance, so they are cleared first; otherwise a bit from
        // earlier could pass for an answer to this notice.
        PageManager.instance.notifyFlags = 0;
        Hear(new PlayerMsgPackGen.InventoryUpdateNotice { bot_userid = bot });
        Assert.Equal(isHeard, (PageManager.instance.notifyFlags & (ulong)Page.NotifyFlag.NoticeUpdateInventory) != 0);
    }

    [Fact]
    public void ARefusalIsShownInItsOwnWay()
    {
        string shown = "";
        world.Game.noticeMessage = (row, user) => shown += $"row {row} about {user}, ";
        world.Game.noticeNotOperationOccupied = user => shown += $"taken by {user}, ";
        world.Game.noticeNotOperationPsychopath = () => shown += "not for the psychopath, ";
        foreach (var code in (SvErr[])[SvErr.None, SvErr.GimmickAlreadyUsedByAnotherPlayer, SvErr.FacilityNotUsePsychopassUser, SvErr.Generic])
            Hear(new PlayerMsgPackGen.ExceptionDisplayComment { string_id = 7, operation_userid = 9, res = { code = (int)code } });
        // Four codes give three texts: None shows the row by its string_id, the next two have
        // callbacks of their own, and Generic shows nothing.
        Assert.Equal("row 7 about 9, taken by 9, not for the psychopath, ", shown);
    }

    /// <summary>
    /// Polls right after handing over the packet, so that a test can check the effect as soon as
    /// this returns.
    /// </summary>
    private void Hear(IPacketData data)
    {
        var packet = Packet.Get();
        packet.Header.index = data.Index;
        (packet.Header.owner_type, packet.Header.owner_id) = (PacketOwnerType.IngamePlayer, MatchWorld.Self);
        packet.Data = data;
        world.Server.Client.Hub.RecvPacket(ref packet);
        world.Server.Client.Poll();
    }

    /// <summary>
    /// Runs 30 frames for each second asked, so 0.2 makes 6. Receiving also empties the server's
    /// list, so a later call counts new packets alone; packets of other types are dropped.
    /// </summary>
    private PlayerMsgPackGen.Move[] Moves(double seconds, Action before = null)
    {
        for (int i = 0; i < seconds * 30; i++)
        {
            before?.Invoke();
            Runtime.Frame();
            world.Server.Client.Poll();
        }
        return [.. world.Server.ReceivePackets().OfType<PlayerMsgPackGen.Move>()];
    }
}
