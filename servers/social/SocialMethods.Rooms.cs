using proto;
using Servers.Players;

namespace Servers.Social;

public sealed partial class SocialMethods
{
    /// <summary>The island of the player's next match.</summary>
    private int NextStage => world.StageAfter(player.LastStage);

    public GetActionsvRoomListReceiveData Answer(GetActionsvRoomListSendData request) => new() { rooms = [.. world.Lobby.List(player.Id, NextStage)] };

    public CreateActionsvRoomReceiveData Answer(CreateActionsvRoomSendData request)
    {
        CheckWords(request.room_name, SvErr.RoomNameNgString);
        string name = Limits.IsBlank(request.room_name) ? player.User.name : request.room_name; // friends look for a name in the list
        var room = world.Lobby.Open(new RoomSvForkRequest
        {
            userid = player.Id, user_name = player.User.name, worker_type = WorkerType.FreePlay,
            room_name = Cut(Line(name), Limits.RoomName), room_comment = Cut(Line(request.room_comment), Limits.RoomComment),
            entrance_type = request.entrance_type, content_id = NextStage,
        }, caller.Address);
        return new() { res = room.Reserve(ForRoom(), caller.Host) };
    }

    public ReserveActionsvRoomReceiveData Answer(ReserveActionsvRoomSendData request)
    {
        var (room, info) = world.Lobby.Find(player.Id, request.roomid);
        return new() { res = room.Reserve(ForRoom(), caller.Host), room_info = info };
    }

    public ReserveActionsvRoomOfferIdReceiveData Answer(ReserveActionsvRoomOfferIdSendData request)
    {
        var (room, info) = world.Lobby.FindByNumber(player.Id, request.offerid, caller.Address);
        return new() { res = room.Reserve(ForRoom(), caller.Host), room_info = info };
    }

    // A player who has left a match may begin the next one at once: on these servers only friends meet.
    public MatchingActionsvRoomReceiveData Answer(MatchingActionsvRoomSendData request)
    {
        // In a hosted game all are friends, and want to sail together from their first match on.
        bool isBeginner = world.Invitation == null && player.User.level < World.Constants.user_level_unlock_player_matching;
        return new() { res = world.Lobby.FindMatch(player.Id, NextStage, isBeginner || world.IsAlone(player.Id), caller.Address).Reserve(ForRoom(), caller.Host) };
    }

    public ReserveBotActionsvRoomReceiveData Answer(ReserveBotActionsvRoomSendData request) =>
        new() { bot_list = world.Lobby.Find(player.Id, request.roomid).Room.ReserveBots() };

    /// <summary>What a room and its match need to know about the player.</summary>
    public UserRoomSvInfo ForRoom()
    {
        var user = player.User;
        int shines = CharModelContainer.instance.Get(user.modelid) is { isValid: true } row ? row.kira_get_count : 0;
        return new()
        {
            userid = user.userid,
            name = user.name,
            modelid = user.modelid,
            is_model_kira = (sbyte)(shines > 0 && player.Models.Exists(model => model.modelid == user.modelid && model.get_count >= shines) ? 1 : 0),
            rank = user.rank,
            capsuleid = player.FirstCapsule(),
            help_capsuleid = user.help_capsuleid,
            psychopath_filter = (byte)PsychopathClaim,
            titleid = user.titleid,
            level = user.level,
        };
    }
}
