using cache;
using proto;
using Servers.Rooms;

namespace Servers.Social;

/// <summary>The rooms that players can see and enter.</summary>
public sealed class Lobby(RoomServer server)
{
    /// <summary>Fill a room, so that nobody has to play alone.</summary>
    public static readonly List<UserRoomSvInfo> Bots =
    [
        new() { userid = -1, name = "Coral", modelid = 1, level = 1 },
        new() { userid = -2, name = "Flint", modelid = 1, level = 1 },
        new() { userid = -3, name = "Reed", modelid = 1, level = 1 },
        new() { userid = -4, name = "Shelly", modelid = 1, level = 1 },
    ];

    private readonly List<(Room Room, RoomInfo Info, WorkerType Type)> rooms = [];

    public Room Open(WorkerType type, int ownerId, string ownerName, string? name, string? comment, RoomEntranceType entrance)
    {
        var room = server.Open(CryptoType.Aes);
        rooms.Add((room, new RoomInfo
        {
            roomid = room.Id,
            name = name ?? "",
            comment = comment ?? "",
            entrance_type = entrance,
            offerid = room.OfferId,
            state = RoomState.Open,
            owner_userid = ownerId,
            owner_name = ownerName,
        }, type));
        return room;
    }

    /// <summary>A resident's room is always among them.</summary>
    public List<RoomInfo> List(int askerId)
    {
        CloseEmpty();
        var host = Resident.All[0];
        if (!rooms.Exists(room => room.Info.owner_userid == host.Id && room.Room.MemberCount < Room.MostMembers))
            Open(WorkerType.FreePlay, host.Id, host.Name, "Calm waters", "Everyone is welcome.", RoomEntranceType.Free);

        var list = new List<RoomInfo>();
        foreach (var (room, info, type) in rooms)
            if (type == WorkerType.FreePlay && info.entrance_type == RoomEntranceType.Free) list.Add(Seen(room, info, askerId));
        return list;
    }

    public (Room Room, RoomInfo Info) Find(int askerId, Predicate<RoomInfo> isWanted)
    {
        CloseEmpty();
        int found = rooms.FindIndex(room => isWanted(room.Info));
        if (found < 0) throw new Refusal(SvErr.RoomNotFound, "There is no such room.");
        var (room, info, _) = rooms[found];
        if (room.MemberCount >= Room.MostMembers) throw new Refusal(SvErr.RoomMemberFull, "This room is full.");
        return (room, Seen(room, info, askerId));
    }

    /// <summary>A rank match that still takes players.</summary>
    public Room FindMatch()
    {
        CloseEmpty();
        int open = rooms.FindIndex(static room => room.Type == WorkerType.RankMatch && room.Room.MemberCount < Room.MostMembers);
        return open >= 0 ? rooms[open].Room : Open(WorkerType.RankMatch, 0, "", "", "", RoomEntranceType.Free);
    }

    private void CloseEmpty() => rooms.RemoveAll(static room => room.Room.IsOver);

    private static RoomInfo Seen(Room room, RoomInfo info, int askerId)
    {
        info.member_count = room.MemberCount;
        info.is_self = (sbyte)(info.owner_userid == askerId ? 1 : 0);
        return info;
    }
}
