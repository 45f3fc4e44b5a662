using proto;
using Servers.Players;

namespace Servers.Social;

public sealed partial class SocialMethods
{
    public GetActionsvRoomListReceiveData Answer(GetActionsvRoomListSendData request) => new() { rooms = [.. world.Lobby.List(player.Id)] };

    public CreateActionsvRoomReceiveData Answer(CreateActionsvRoomSendData request)
    {
        CheckWords(request.room_name, SvErr.RoomNameNgString);
        CheckWords(request.room_comment, SvErr.RoomCommentNgString);
        var room = world.Lobby.Open(WorkerType.FreePlay, player.Id, player.User.name, request.room_name, request.room_comment, request.entrance_type);
        return new() { res = room.Reserve(ForRoom()) };
    }

    public ReserveActionsvRoomReceiveData Answer(ReserveActionsvRoomSendData request)
    {
        var (room, info) = world.Lobby.Find(player.Id, info => info.roomid == request.roomid);
        return new() { res = room.Reserve(ForRoom()), room_info = info };
    }

    public ReserveActionsvRoomOfferIdReceiveData Answer(ReserveActionsvRoomOfferIdSendData request)
    {
        var (room, info) = world.Lobby.Find(player.Id, info => info.offerid == request.offerid);
        return new() { res = room.Reserve(ForRoom()), room_info = info };
    }

    public MatchingActionsvRoomReceiveData Answer(MatchingActionsvRoomSendData request) => new() { res = world.Lobby.FindMatch().Reserve(ForRoom()) };

    public ReserveBotActionsvRoomReceiveData Answer(ReserveBotActionsvRoomSendData request)
    {
        var (room, _) = world.Lobby.Find(player.Id, info => info.roomid == request.roomid);
        return new()
        {
            bot_list = [.. Lobby.Bots.ConvertAll(bot =>
            {
                var seat = room.Reserve(bot);
                return new BotReserveMemberInfo { userid = bot.userid, auth_token = seat.auth_token, signature = seat.signature };
            })],
        };
    }

    // Gives what has come in since it was last asked: nothing is handed out twice.
    public FinishActionsvRoomReceiveData Answer(FinishActionsvRoomSendData request)
    {
        var answer = new FinishActionsvRoomReceiveData { rewards = [.. player.MatchRewards], exp = player.MatchExp };
        (player.MatchExp, player.MatchRewards) = (0, []);
        player.Give(answer.rewards);
        answer.lvup_rewards = player.GiveExp(answer.exp);
        return answer;
    }

    private UserRoomSvInfo ForRoom()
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
            capsuleid = user.capsuleid1,
            help_capsuleid = user.help_capsuleid,
            titleid = user.titleid,
            level = user.level,
        };
    }
}
