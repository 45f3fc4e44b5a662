namespace Kyv;

/// <summary>Knows the handler of every owner on a connection and brings the received packets to them.</summary>
public sealed class PacketHub
{
    public readonly MsgPackProtocolPacketClient Client;

    /// <summary>Called with a packet whose owner has no handler; may make one, which then gets the packet.</summary>
    public Action<Packet> OnUnkownHandlerOwner;

    private readonly IntKeyDictionary<PacketHandler>[] ownerTypeOfHandlers =
        new IntKeyDictionary<PacketHandler>[(int)PacketOwnerType.SizeofPacketOwnerType + 1];
    private readonly PacketHubQueue queue;
    private readonly List<PacketHandler> lazyRemoveList = new();
    private bool isPoll;

    public PacketHub(MsgPackProtocolPacketClient client)
    {
        Client = client;
        queue = new PacketHubQueue(this);
        for (int type = 0; type < ownerTypeOfHandlers.Length; type++) ownerTypeOfHandlers[type] = new();
    }

    /// <summary>How many connections there have been; packets of an earlier one are dropped.</summary>
    public int Connection { get; private set; }

    public void BeginConnection() => Connection++;

    /// <summary>The first handler of an owner stays; a second one gets nothing.</summary>
    public void AttachHandler(PacketHandler handler) => Handlers(handler.OwnerType)?.Add(handler.OwnerId, handler);

    /// <summary>Takes the owner's handler out, during a poll only at its end.</summary>
    public void DetachHandler(PacketHandler handler)
    {
        if (isPoll) lazyRemoveList.Add(handler);
        else Handlers(handler.OwnerType)?.Remove(handler.OwnerId);
    }

    public void RecvPacket(ref Packet packet)
    {
        packet.Connection = Connection;
        queue.Enqueue(ref packet);
    }

    /// <summary>Hands out the packets received since the last poll and lets every handler work on its own.</summary>
    public void Poll()
    {
        isPoll = true;
        queue.TryConsumeAllPacket(failToFinish: true);
        foreach (var handlers in ownerTypeOfHandlers)
        {
            for (int i = 0; i < handlers.list.count; i++)
            {
                var handler = handlers.list.datas[i].value;
                handler.Poll();
                i = handlers.GetKeyIndex(handler.OwnerId); // its index changes when it attaches handlers before itself
            }
        }
        isPoll = false;

        foreach (var handler in lazyRemoveList) DetachHandler(handler);
        lazyRemoveList.Clear();
    }

    private bool DistributingPacket(ref Packet packet)
    {
        var handlers = Handlers(packet.OwnerType);
        if (handlers == null) return true;
        if (!handlers.ContainsKey(packet.OwnerId)) OnUnkownHandlerOwner?.Invoke(packet);
        return !handlers.TryGetValue(packet.OwnerId, out var handler) || handler.RecvPacket(ref packet);
    }

    private IntKeyDictionary<PacketHandler> Handlers(PacketOwnerType type) =>
        (uint)type < (uint)ownerTypeOfHandlers.Length ? ownerTypeOfHandlers[(int)type] : null;

    private sealed class PacketHubQueue(PacketHub hub) : PacketQueue(hub)
    {
        protected override bool OnTryConsumePacket(ref Packet packet, bool hurry) => hub.DistributingPacket(ref packet);
    }
}
