using proto;

namespace Servers.Matches;

/// <summary>What a match lives in: the room, with its clock and its connections.</summary>
public interface IMatchHost
{
    /// <summary>Seconds since 1970: the clock that clients are told too.</summary>
    double Now { get; }

    /// <summary>Sends one packet to some people. It goes back to its pool right after.</summary>
    void Send(ReadOnlySpan<int> userIds, PacketOwnerType ownerType, int ownerId, IPacketData packet);

    /// <summary>A player's part is over, at the end or before. He may collect his rewards. Called once for each person.</summary>
    void Settle(proto.IngameResult match, PlayerResultInfo player);
}
