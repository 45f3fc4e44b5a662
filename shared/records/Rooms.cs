using cache;

namespace proto
{
    /// <summary>The address of a room, and the keys to join it.</summary>
    public class RoomSvForkResponse
    {
        public string host;
        public ushort port;
        public long roomid;
        public string auth_token;
        public string signature;
        public CryptoType crypto_type;
        public string crypto_key;
    }

    [Method(0)]
    public class GetActionsvRoomListSendData;

    public class GetActionsvRoomListReceiveData
    {
        public RoomInfo[] rooms;
    }

    [Method(1)]
    public class CreateActionsvRoomSendData
    {
        public string room_name;
        public string room_comment;
        public RoomEntranceType entrance_type;
        public int room_password;
    }

    public class CreateActionsvRoomReceiveData
    {
        public RoomSvForkResponse res = new();
    }

    /// <summary>Takes a seat in a listed room.</summary>
    [Method(2)]
    public class ReserveActionsvRoomSendData
    {
        public long roomid;
    }

    public class ReserveActionsvRoomReceiveData
    {
        public RoomSvForkResponse res = new();
        public RoomInfo room_info = new();
    }

    /// <summary>Takes a seat in the room whose number the player has typed.</summary>
    [Method(3)]
    public class ReserveActionsvRoomOfferIdSendData
    {
        public int offerid;
    }

    public class ReserveActionsvRoomOfferIdReceiveData
    {
        public RoomSvForkResponse res = new();
        public RoomInfo room_info = new();
    }

    [Method(4)]
    public class CancelReserveActionsvRoomSendData
    {
        public long roomid;
    }

    public class CancelReserveActionsvRoomReceiveData;

    /// <summary>Takes a seat in a rank match.</summary>
    [Method(5)]
    public class MatchingActionsvRoomSendData;

    public class MatchingActionsvRoomReceiveData
    {
        public RoomSvForkResponse res = new();
    }

    [Method(6)]
    public class ReserveBotActionsvRoomSendData
    {
        public long roomid;
    }

    public class ReserveBotActionsvRoomReceiveData
    {
        public BotReserveMemberInfo[] bot_list;
    }

    public class BotReserveMemberInfo
    {
        public int userid;
        public string auth_token;
        public string signature;
    }

    /// <summary>Collects what the last match brought in.</summary>
    [Method(7)]
    public class FinishActionsvRoomSendData;

    public class FinishActionsvRoomReceiveData
    {
        public RewardCommon[] rewards;
        public RewardCommon[] lvup_rewards;
        public int exp;
    }
}

namespace cache
{
    public class RoomInfo
    {
        public long roomid;
        public string name;
        public string comment;
        public RoomEntranceType entrance_type;
        public int offerid; // the number that players type to enter
        public RoomState state;
        public int member_count;
        public int owner_userid;
        public string owner_name;
        public IngameRoomState ingame_state;
        public sbyte is_self; // above 0: the asking player's own
    }
}
