namespace Game;

/// <summary>
/// Keys of the texts in the group "RoomErr": why a player isn't in a room. Result codes of the server, without their signs, are keys there, too.
/// </summary>
public static class RoomTextIds
{
    public const int NotEnoughGems = 1, CannotJoin = 3, NotOpened = 4, NoAnswer = -(int)SvErr.RoomSvHttpError, TooManyTries = -(int)SvErr.RoomMatchingRetry;

    /// <summary>Said before the player connects to the room. If it fills up only then, the text of <see cref="SvErr.RoomMemberFull"/> says it.</summary>
    public const int CrewIsComplete = 2;

    /// <summary>Takes the seconds until the player may join again.</summary>
    public const int HasLeftCrew = -(int)SvErr.RoomRankMatchEntryRestrict;
}
