using MessagePack;

namespace Kyv;

/// <summary>
/// Base of all packets: pooled by class and counted, since a handler may keep one. The sender takes one from the pool, fills it
/// and passes it on. The packet owns its lists.
/// </summary>
public abstract class PoolableMsgPackData<T> : RefCountPoolableObject<T>, IPacketData where T : PoolableMsgPackData<T>, new()
{
    public abstract uint Index { get; }
    public abstract PacketType packetType { get; }
    public abstract PacketLine packetLine { get; }
    public abstract PacketAttr packetAttr { get; }

    public abstract void PackToMessage(ref MessagePackWriter packer);
    public abstract void UnpackFromMessage(ref MessagePackReader reader);
    public abstract void Clear();

    public void Release()
    {
        var data = (T)this;
        Release(ref data);
    }

    protected override void OnPool()
    {
        base.OnPool();
        Clear();
    }
}
