/*
 * Carries players and bots into and out of a room and tells the others about it. Join and Leave
 * are requests with a response each, and a notice reports the change. The indexes, 100 to 108,
 * must not occur in another family, because ActionsvMsgPackGen.CreateAny asks the families in turn
 * and takes the first packet it gets.
 */
namespace Game;

/// <summary>Joining and leaving a room, and who is in it.</summary>
[PacketFamily]
public partial class ActionsvUserMsgPackGen
{
    [Packet(100, PacketType.Request)]
    public partial class Join
    {
        public int userid;
        public long roomid;
        public string auth_token;
        public string signature;
    }

    [Packet(101, PacketType.Response)]
    public partial class JoinRes
    {
        public CommonMsgPackGen.Res res;
        public IngameRoomState ingame_state;
        public int offerid;
        /// <summary>
        /// The whole list comes only with the response to a join; after that JoinNotice adds one
        /// user and LeaveNotice names one who left.
        /// </summary>
        public List<UserActionsvInfo> user_list;
        public double matching_end_time;
    }

    [Packet(102, PacketType.Notice)]
    public partial class JoinNotice
    {
        public UserActionsvInfo user;
        /// <summary>
        /// Sent again with each join or leave notice, so a receiver replaces the time it has.
        /// </summary>
        public double matching_end_time;
    }

    [Packet(103, PacketType.Request)]
    public partial class Leave;

    [Packet(104, PacketType.Response)]
    public partial class LeaveRes
    {
        public CommonMsgPackGen.Res res;
    }

    [Packet(105, PacketType.Notice)]
    public partial class LeaveNotice
    {
        /// <summary>
        /// Only the id, so the receiver must find the user in the list it has kept.
        /// </summary>
        public int userid;
        public double matching_end_time;
    }

    [Packet(106, PacketType.Request)]
    public partial class JoinBot
    {
        public List<BotRegisterMemberInfo> bot_list;
    }

    [Packet(107, PacketType.Request, PacketLine.Immediate)]
    public partial class AdminCmd
    {
        public string str;
    }

    [Packet(108, PacketType.Response, PacketLine.Immediate)]
    public partial class AdminCmdRes
    {
        public CommonMsgPackGen.Res res;
    }

    public partial class UserActionsvInfo
    {
        /// <summary>
        /// This type has no Packet attribute and so no index: it travels only inside other packets.
        /// </summary>
        public int userid;
        public string name;
        public RankColorType rank;
        public RoomMemberState state;
        public int titleid;
    }

    public partial class BotRegisterMemberInfo
    {
        /// <summary>
        /// Each bot brings the same credentials as a player's Join, but no roomid.
        /// </summary>
        public int userid;
        public string auth_token;
        public string signature;
    }
}
