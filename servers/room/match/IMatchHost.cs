using proto;

namespace Servers.Matches;

/// <summary>The room around a match, with its clock and its connections.</summary>
public interface IMatchHost
{
    /// <summary>Seconds since 1970: the clock that clients are told too.</summary>
    double Now { get; }

    /// <summary>Sends a packet to some users. It stays the caller's.</summary>
    void Send(ReadOnlySpan<int> userIds, PacketOwnerType ownerType, int ownerId, IPacketData packet);

    /// <summary>Called once for each person when the match has ended for him. He may then collect his rewards.</summary>
    void Settle(proto.IngameResult match, PlayerResultInfo player);
}
