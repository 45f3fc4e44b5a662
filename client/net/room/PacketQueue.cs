namespace Kyv;

/// <summary>Packets in order of arrival, waiting until someone takes them.</summary>
public abstract class PacketQueue(PacketHub hub)
{
    protected readonly PacketHub hub = hub;

    private readonly List<Packet> packetList = new();
    private Packet hurryPacket;

    /// <summary>Takes the packet over.</summary>
    public void Enqueue(ref Packet packet)
    {
        packetList.Add(packet);
        if (packet.IsHurry) hurryPacket = packet;
        packet = null;
    }

    /// <summary>
    /// Offers the packets that wait now, each once. A refused one stays; with <paramref name="failToFinish"/> so do all behind it.
    /// </summary>
    public void TryConsumeAllPacket(bool failToFinish)
    {
        int offered = packetList.count, kept = 0;
        bool isBlocked = false;
        for (int i = 0; i < offered; i++)
        {
            var packet = packetList.datas[i];
            if (isBlocked || !Consume(packet))
            {
                packetList.datas[kept++] = packet;
                isBlocked |= failToFinish;
            }
        }
        packetList.RemoveRange(kept, offered - kept);
    }

    /// <summary>Whether the packet can be released. A handler that clears the reference keeps the packet for itself.</summary>
    protected abstract bool OnTryConsumePacket(ref Packet packet, bool hurry);

    private bool Consume(Packet packet)
    {
        var rest = packet;
        try
        {
            // Packets of an ended connection must not reach the next room.
            if (packet.Connection == hub.Connection && !OnTryConsumePacket(ref rest, hurryPacket != null)) return false;
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
        }
        if (hurryPacket == packet) hurryPacket = null;
        Packet.Release(ref rest);
        return true;
    }
}
