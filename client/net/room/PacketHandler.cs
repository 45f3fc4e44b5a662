namespace Kyv;

/// <summary>
/// Receives the packets of one owner, a player or an enemy for example, and sends in its name. Making one registers it.
/// </summary>
public abstract class PacketHandler
{
    public readonly PacketOwnerType OwnerType;
    public readonly int OwnerId;

    protected readonly PacketHub Hub;

    private readonly PacketHandlerQueue[] queues = new PacketHandlerQueue[(int)PacketLine.Talk + 1];

    protected PacketHandler(PacketHub hub, PacketOwnerType ownerType, int ownerId)
    {
        Hub = hub;
        OwnerType = ownerType;
        OwnerId = ownerId;
        for (int line = 0; line < queues.Length; line++) queues[line] = new PacketHandlerQueue(hub, this);
        hub.AttachHandler(this);
    }

    /// <summary>Sends the packet in this owner's name and returns it to its pool.</summary>
    public void SendPacket<T>(ref T data) where T : class, IPacketData
    {
        Hub.Client.SendPacket(this, data);
        data = null;
    }

    /// <summary>Queues the packet, or hands it over on the spot when it is an instant one. False: it was refused.</summary>
    internal bool RecvPacket(ref Packet packet)
    {
        if (packet.IsInstant) return OnTryConsumePacket(packet, hurry: true);
        queues[(int)packet.Line].Enqueue(ref packet);
        return true;
    }

    internal void Poll()
    {
        for (int line = 0; line < queues.Length; line++)
            queues[line].TryConsumeAllPacket(failToFinish: line != (int)PacketLine.Immediate);
        try
        {
            OnPoll();
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
        }
    }

    /// <summary>True when the packet is done with, false to see it again in the next frame.</summary>
    protected abstract bool OnTryConsumePacket(Packet packet, bool hurry);

    /// <summary>Called in each frame of an open connection, after the packets.</summary>
    protected virtual void OnPoll() { }

    private sealed class PacketHandlerQueue(PacketHub hub, PacketHandler parent) : PacketQueue(hub)
    {
        protected override bool OnTryConsumePacket(ref Packet packet, bool hurry) => parent.OnTryConsumePacket(packet, hurry);
    }
}
