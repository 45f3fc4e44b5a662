namespace Game;

/// <summary>
/// What a player asks of the room server, and what it says about one player. A <c>bot_userid</c> other than 0 means that
/// bot instead of the player whom the packet's owner names.
/// </summary>
[PacketFamily]
public partial class PlayerMsgPackGen
{
    [Packet(300, PacketType.Request)]
    public partial class Ready
    {
        public int psychopath_hope_flag; // 1: wishes to be the psychopath
    }

    [Packet(301, PacketType.Response)]
    public partial class ReadyRes
    {
        public CommonMsgPackGen.Res res;
    }

    [Packet(302, PacketType.Notice)]
    public partial class ReadyNotice
    {
        public int userid;
    }

    [Packet(303, PacketType.Request)]
    public partial class ReadyCancel;

    [Packet(304, PacketType.Response)]
    public partial class ReadyCancelRes
    {
        public CommonMsgPackGen.Res res;
    }

    [Packet(305, PacketType.Notice)]
    public partial class ReadyCancelNotice
    {
        public int userid;
    }

    /// <summary>The sender has built the match and waits for its start.</summary>
    [Packet(306, PacketType.Request)]
    public partial class ChangeScene;

    [Packet(307, PacketType.Response)]
    public partial class ChangeSceneRes
    {
        public CommonMsgPackGen.Res res;
    }

    /// <summary>The match runs from now on.</summary>
    [Packet(308, PacketType.Notice)]
    public partial class ChangeSceneNotice
    {
        public int remaining_time; // seconds
        public bool reconnect; // it has been running already
    }

    /// <summary>The owner of the room starts the match.</summary>
    [Packet(390, PacketType.Request)]
    public partial class StartOwner;

    [Packet(391, PacketType.Response)]
    public partial class StartOwnerRes
    {
        public CommonMsgPackGen.Res res;
    }
}
