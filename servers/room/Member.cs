using System.Net;
using System.Security.Cryptography;
using proto;

namespace Servers.Rooms;

/// <summary>Somebody in a room, or expected there: a player with a connection, or a bot.</summary>
public sealed class Member(UserRoomSvInfo user)
{
    // Titles that are texts
    public const int AwayTitle = -3, BotTitle = -4;

    /// <summary>As the others in the room know him. Programs take no news of it.</summary>
    public UserRoomSvInfo User = user;

    /// <summary>The keys that a program must show to join as this user.</summary>
    public readonly string Token = RandomNumberGenerator.GetHexString(32), Signature = RandomNumberGenerator.GetHexString(32);

    /// <summary>Null for a bot, and for a player who has lost his connection or left a running match.</summary>
    public RoomConnection? Line;

    /// <summary>Where his program is, or was last.</summary>
    public IPAddress? Address;

    /// <summary>Until when his place waits for him before the match, while he is away.</summary>
    public double KeptUntil = double.PositiveInfinity;

    /// <summary>Until when the room waits for a player who has reserved the seat and not come yet.</summary>
    public double ExpectedUntil;

    public bool IsReady = user.userid < 0, WishesPsychopath;

    /// <summary>Frames a second, as the player's program measures them.</summary>
    public float FrameRate;

    public int Id => User.userid;
    public bool IsBot => Id < 0;
    public bool IsAway => double.IsFinite(KeptUntil);

    /// <param name="isNeeded">Nothing begins without him. Else nobody has to wait for him while he is away.</param>
    public ActionsvUserMsgPackGen.UserActionsvInfo ToPacket(bool isNeeded) => new()
    {
        userid = Id,
        name = User.name,
        rank = User.rank,
        state = IsReady ? RoomMemberState.Ok : IsAway && !isNeeded ? RoomMemberState.Leave : RoomMemberState.Ready,
        titleid = IsBot ? BotTitle : IsAway && !isNeeded ? AwayTitle : User.titleid,
    };
}
