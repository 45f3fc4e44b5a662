using System.Net;
using cache;
using proto;
using Servers.Rooms;

namespace Servers.Social;

/// <summary>The rooms that players can see and enter.</summary>
public sealed class Lobby(RoomServer server)
{
    private readonly List<Room> rooms = [];

    // The room number of each owner. It stays the same, so that he has to tell his friends only once.
    private readonly Dictionary<int, int> numbers = [];

    // Limits how fast an address can try room numbers
    private readonly CallerLimits guesses = new(atOnce: 20, perSecond: 0.3);

    /// <summary>
    /// Opens a room. Each owner has a number by which it is found. If a room still waits for him, after a match or because his line has broken,
    /// he gets that one.
    /// </summary>
    /// <param name="opener">Where the player is who wants it.</param>
    public Room Open(RoomSvForkRequest order, IPAddress? opener = null)
    {
        if (order.userid != 0 && rooms.Find(room => room.Order.userid == order.userid && IsOpen(room)) is { } last)
        {
            last.Renew(order);
            return last;
        }
        return TryOpen(order, opener: opener) ?? throw new Refusal(SvErr.RoomFull, "All rooms are taken.");
    }

    /// <summary>
    /// Friends who have played together find their room again when they come home. If its owner has left the match, the next of them owns it.
    /// </summary>
    public void OpenAgain(Room played, int stage)
    {
        var (order, crew) = (played.Order, played.People);
        if (order.worker_type != WorkerType.FreePlay || played.HasHost || crew.Count < 2) return;
        var next = new RoomSvForkRequest
        {
            userid = order.userid, user_name = order.user_name, worker_type = order.worker_type, room_name = order.room_name,
            room_comment = "This crew meets again: " + string.Join(", ", crew.ConvertAll(static member => member.User.name)),
            entrance_type = order.entrance_type, content_id = stage,
        };
        if (crew[0].Id != order.userid)
        {
            // A room that is called like its owner gets the name of the next one.
            if (next.room_name == next.user_name) next.room_name = crew[0].User.name;
            (next.userid, next.user_name) = (crew[0].Id, crew[0].User.name);
        }
        TryOpen(next, opener: played.Opener)?.Invite(crew);
    }

    /// <summary>
    /// The open rooms. The first is the one where the player's crew plays or gathers, if there is one.
    /// Residents always have a room open. It stands below those of people.
    /// </summary>
    public List<RoomInfo> List(int askerId, int stage)
    {
        var resident = Resident.All[0];
        if (!rooms.Exists(room => room.Order.userid == resident.Id && IsOpen(room)))
        {
            var order = new RoomSvForkRequest
            {
                userid = resident.Id, user_name = resident.Name, worker_type = WorkerType.FreePlay,
                room_name = "Calm waters", room_comment = "A bot's room. Everyone is welcome.", content_id = stage,
            };
            TryOpen(order, hasHost: true);
        }

        List<RoomInfo> list = [], ofBots = [];
        foreach (var room in rooms)
        {
            var info = Seen(room, askerId);
            if (room.CanReturn(askerId))
            {
                info.owner_userid = 0; // programs hide their player's own rooms
                list.Insert(0, info);
            }
            else if (IsPublic(room) && !room.IsOver && !room.IsClosed) (Resident.Find(room.Order.userid) is null ? list : ofBots).Add(info);
        }
        list.AddRange(ofBots);
        return list;
    }

    public bool IsInRoom(int userId) => rooms.Exists(room => room.IsConnected(userId));
    public bool IsInMatch(int userId) => rooms.Exists(room => room.IsPlaying(userId));
    public bool IsInMatch(IPAddress? address) => rooms.Exists(room => room.IsPlaying(address));

    /// <summary>A room of that list, by its id.</summary>
    public (Room Room, RoomInfo Info) Find(int askerId, long id) =>
        Find(askerId, rooms.Find(room => room.Id == id && (IsPublic(room) || room.CanReturn(askerId))));

    /// <summary>The room with a number. Nobody can try many of them.</summary>
    public (Room Room, RoomInfo Info) FindByNumber(int askerId, int number, IPAddress? caller)
    {
        if (!guesses.Take(caller, server.Now)) throw new Refusal(SvErr.RoomMatchingRetry, "Too many tries. Please wait a moment.");
        return Find(askerId, rooms.FindLast(room => room.Order.offerid == number && room.Order.worker_type == WorkerType.FreePlay));
    }

    /// <summary>
    /// The match from which the player was cut off, if it goes on. Else a rank match that still takes players, or a new one. With bots alone
    /// it waits for nobody.
    /// </summary>
    public Room FindMatch(int userId, int stage, bool withBotsAlone, IPAddress? caller) =>
        rooms.Find(room => room.IsPlaying(userId)) ?? (withBotsAlone ? null : rooms.Find(room => room.IsMatching(userId)))
        ?? Open(new RoomSvForkRequest
        {
            worker_type = WorkerType.RankMatch, entrance_type = withBotsAlone ? RoomEntranceType.Tutorial : RoomEntranceType.Free,
            room_name = "Your match", room_comment = "", user_name = "The crew", content_id = stage, // only its players see it in the list
        }, caller);

    private Room? TryOpen(RoomSvForkRequest order, bool hasHost = false, IPAddress? opener = null)
    {
        rooms.RemoveAll(static room => room.IsOver);
        if (server.HasEnough(opener)) return null;
        order.offerid = numbers.GetValueOrDefault(order.userid);
        while (order.offerid == 0 || rooms.Exists(room => room.Order.offerid == order.offerid && room.Order.userid != order.userid))
            order.offerid = Random.Shared.Next(10000, 100000);
        if (order.userid != 0) numbers.TryAdd(order.userid, order.offerid);
        var opened = server.Open(order, hasHost: hasHost);
        if (opened == null) return null;
        opened.Opener = opener;
        rooms.Add(opened);
        return opened;
    }

    private (Room, RoomInfo) Find(int askerId, Room? room)
    {
        if (room == null || !IsOpen(room) && !room.CanReturn(askerId)) throw new Refusal(SvErr.RoomNotFound, "There is no such room.");
        if (room.IsFull && !room.Has(askerId)) throw new Refusal(SvErr.RoomMemberFull, "This room is full.");
        return (room, Seen(room, askerId));
    }

    private static bool IsOpen(Room room) => room.State == IngameRoomState.Lobby && !room.IsClosed;

    private static bool IsPublic(Room room) => room.Order is { worker_type: WorkerType.FreePlay, entrance_type: RoomEntranceType.Free };

    private RoomInfo Seen(Room room, int askerId)
    {
        // The owner may have taken another name since he opened the room, which may be called like him.
        string owner = server.Latest(new() { userid = room.Order.userid, name = room.Order.user_name }).name;
        return new()
        {
            roomid = room.Id,
            name = room.Order.room_name == room.Order.user_name ? owner : room.Order.room_name,
            comment = room.IsPlaying(askerId) ? "Your crew is waiting for you."
                : room.AwaitsOwner && room.Order.userid != askerId ? $"{owner} is on the way." : room.Order.room_comment,
            entrance_type = room.Order.entrance_type,
            offerid = room.Order.offerid,
            state = RoomState.Open,
            member_count = room.TakenSeats,
            owner_userid = room.Order.userid,
            owner_name = owner,
            ingame_state = room.State,
            is_self = (sbyte)(room.Order.userid == askerId ? 1 : 0),
        };
    }
}
