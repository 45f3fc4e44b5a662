/*
 * Puts packets straight into the PacketHub of a client that never connects, and compares what the
 * handlers do with an expected text. Receive addresses packets to an owner, given by type and id,
 * and passes them to the hub. Poll then runs the hub once and returns what the Recorders noted
 * during that run, in order. A Recorder can refuse a packet by its id, which makes the hub offer
 * it again at a later poll.
 */
using Kyv;

namespace ClientTests.Net;

/// <summary>Which handler gets which packet, when, and in which order.</summary>
public sealed class PacketHubTests : TestWorld
{
    private readonly ActionsvClient client = new();
    private readonly System.Collections.Generic.List<string> log = [];

    private PacketHub Hub => client.Hub;

    /// <summary>Records its packets; refuses the given ids.</summary>
    private sealed class Recorder(PacketHubTests test, PacketOwnerType type, int id) : TestMsgPackHandlerGen(test.Hub, type, id)
    {
        public int[] Refused = [];
        public Action OnPacket;

        protected override void OnPoll() => test.log.Add($"{OwnerId} polled");
        protected override bool OnRecvWaiting(TestMsgPackGen.Waiting data, bool hurry) => Note(data.id, hurry);
        protected override bool OnRecvLoose(TestMsgPackGen.Loose data, bool hurry) => Note(data.id, hurry);
        protected override bool OnRecvHurried(TestMsgPackGen.Hurried data, bool hurry) => Note(data.id, hurry);
        protected override bool OnRecvInstant(TestMsgPackGen.Instant data, bool hurry) => Note(data.id, hurry);

        private bool Note(int packet, bool hurry)
        {
            // Runs before the decision, so a test can throw or change the handlers while the
            // packet is being handed over. If it throws, nothing is noted.
            OnPacket?.Invoke();
            // Returning false tells the hub that the packet was not taken and has to wait.
            if (Refused.Contains(packet)) return false;
            test.log.Add($"{OwnerId} got {packet}{(hurry ? " in a hurry" : "")}");
            return true;
        }
    }

    private void Receive(PacketOwnerType type, int id, params IPacketData[] packets)
    {
        foreach (var data in packets)
        {
            var packet = Packet.Get();
            packet.Header.index = data.Index;
            packet.Header.owner_type = type;
            packet.Header.owner_id = id;
            packet.Data = data;
            Hub.RecvPacket(ref packet);
        }
    }

    private string Poll()
    {
        // Clears first, so the text covers this one poll and nothing noted earlier.
        log.Clear();
        Hub.Poll();
        return string.Join(", ", log);
    }

    private static TestMsgPackGen.Waiting Waiting(int id) => new() { id = id };
    private static TestMsgPackGen.Loose Loose(int id) => new() { id = id };

    [Fact]
    public void RefusedPacketHoldsUpItsLineButNotTheImmediateOne()
    {
        var handler = new Recorder(this, PacketOwnerType.IngamePlayer, 7) { Refused = [2] };
        Receive(PacketOwnerType.IngamePlayer, 7, Waiting(1), Waiting(2), Waiting(3));
        // Waiting packets keep their order: the refused 2 holds back 3 behind it.
        Assert.Equal("7 got 1, 7 polled", Poll());
        Receive(PacketOwnerType.IngamePlayer, 7, Loose(1), Loose(2), Loose(3));
        // Loose packets pass each other: 3 arrives although 2 was refused, and the line of waiting
        // ones stays blocked meanwhile.
        Assert.Equal("7 got 1, 7 got 3, 7 polled", Poll());
        handler.Refused = [];
        // Both packets with id 2 are taken now, and then the 3 that stood behind the waiting one.
        // The loose 3 was delivered before and does not return.
        Assert.Equal("7 got 2, 7 got 2, 7 got 3, 7 polled", Poll());
        Assert.Equal("7 polled", Poll());
    }

    [Fact]
    public void UnknownOwnerGetsAHandlerInTimeOrItsPacketsAreDropped()
    {
        Receive(PacketOwnerType.User, 42, Waiting(1));
        // With nobody to supply a handler, packet 1 is dropped for good: it doesn't turn up when
        // owner 42 gets a handler below.
        Assert.Equal("", Poll());

        // Creating the Recorder is enough, since its base class receives the hub and the owner.
        // The packet that caused the call still reaches it.
        Hub.OnUnkownHandlerOwner = packet => _ = new Recorder(this, packet.OwnerType, packet.OwnerId);
        Receive(PacketOwnerType.User, 42, Waiting(2));
        Receive((PacketOwnerType)12, 1, Waiting(3));
        // The packet for owner type 12 leaves no trace, neither an entry nor a polled handler.
        Assert.Equal("42 got 2, 42 polled", Poll());
    }

    [Fact]
    public void InstantPacketIsOfferedFromTheHubAndHoldsItUpWhenRefused()
    {
        var handler = new Recorder(this, PacketOwnerType.Field, 1) { Refused = [1] };
        Receive(PacketOwnerType.Field, 1, new TestMsgPackGen.Instant { id = 1 }, Waiting(2));
        // The refused instant packet also keeps 2 from its handler, though the handler itself is
        // still polled.
        Assert.Equal("1 polled", Poll());
        handler.Refused = [];
        Assert.Equal("1 got 1 in a hurry, 1 got 2, 1 polled", Poll());
    }

    [Fact]
    public void HurryReachesAllPacketsThatWaitWithTheHurriedOne()
    {
        _ = new Recorder(this, PacketOwnerType.Field, 1);
        Receive(PacketOwnerType.Field, 1, Waiting(1), new TestMsgPackGen.Hurried { id = 2 }, Waiting(3));
        // The hurry covers 1, which was ahead of the hurried packet, but not 3, which came after
        // it.
        Assert.Equal("1 got 1 in a hurry, 1 got 2 in a hurry, 1 got 3, 1 polled", Poll());
    }

    [Fact]
    public void HandlersComeAndGoDuringAPoll()
    {
        var leaver = new Recorder(this, PacketOwnerType.Enemy, 5);
        leaver.OnPacket = () =>
        {
            Hub.DetachHandler(leaver);
            _ = new Recorder(this, PacketOwnerType.Enemy, 3);
            _ = new Recorder(this, PacketOwnerType.Enemy, 8);
        };
        Receive(PacketOwnerType.Enemy, 5, Waiting(1));
        // Handlers are polled in ascending order of their id. The detached 5 finishes its turn,
        // the new 8 lies ahead and is still reached, and the new 3 lies behind and has to wait for
        // the next poll.
        Assert.Equal("5 got 1, 5 polled, 8 polled", Poll());
        Assert.Equal("3 polled, 8 polled", Poll());
    }

    [Fact]
    public void FirstHandlerOfAnOwnerStaysUntilOneOfThemIsDetached()
    {
        _ = new Recorder(this, PacketOwnerType.Field, 1);
        // Refuses packet 1, so "1 got 1" below can only come from the first handler.
        var second = new Recorder(this, PacketOwnerType.Field, 1) { Refused = [1] };
        Receive(PacketOwnerType.Field, 1, Waiting(1));
        Assert.Equal("1 got 1, 1 polled", Poll());
        Hub.DetachHandler(second);
        // Detaching goes by owner and not by instance: naming the second handler removes the
        // first.
        Assert.Equal("", Poll());
    }

    [Fact]
    public void HandlerThatThrowsLosesOnlyItsPacket()
    {
        var handler = new Recorder(this, PacketOwnerType.Field, 1);
        _ = new Recorder(this, PacketOwnerType.Enemy, 2);
        handler.OnPacket = () =>
        {
            // Clears itself before throwing, so only packet 1 fails and packet 2 is taken
            // normally.
            handler.OnPacket = null;
            throw new InvalidOperationException("on purpose");
        };
        Receive(PacketOwnerType.Field, 1, Waiting(1), Waiting(2));
        Receive(PacketOwnerType.Enemy, 2, Waiting(3));
        Assert.Equal("1 got 2, 1 polled, 2 got 3, 2 polled", Poll());
        Assert.Contains("on purpose", LoggedErrors.TakeOne());
        Assert.Equal("1 polled, 2 polled", Poll());
    }

    [Fact]
    public void PacketsOfAnEndedConnectionDontReachTheNextRoom()
    {
        _ = new Recorder(this, PacketOwnerType.Field, 1) { Refused = [1] };
        Receive(PacketOwnerType.Field, 1, Waiting(1));
        // This poll offers packet 1, which is refused and kept. Packet 2 follows without a poll,
        // so the new connection must discard packets in both states, while the handler stays.
        Poll();
        Receive(PacketOwnerType.Field, 1, Waiting(2));
        Hub.BeginConnection();
        Receive(PacketOwnerType.Field, 1, Waiting(3));
        Assert.Equal("1 got 3, 1 polled", Poll());
    }
}
