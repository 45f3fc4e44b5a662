namespace Servers.Matches;

/// <summary>Whom or what a packet is about, as clients expect it in its header.</summary>
internal readonly record struct PacketOwner(PacketOwnerType Type, int Id)
{
    public static readonly PacketOwner
        Match = new(PacketOwnerType.Server, (int)RoomSvType.Action + 1),
        Field = new(PacketOwnerType.Field, (int)RoomSvType.Action),
        Raft = new(PacketOwnerType.Facility, (int)FacilityType.Raft);

    public static PacketOwner Player(int id) => new(PacketOwnerType.IngamePlayer, id);
    public static PacketOwner Enemy(int id) => new(PacketOwnerType.Enemy, id);
}
