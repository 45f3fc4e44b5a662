namespace Game;

/// <summary>Speech in a room. No connection uses it yet: a client that receives one of these drops the line.</summary>
[PacketFamily]
public partial class VoicechatMsgPackGen
{
    [Packet(401, PacketType.Request)]
    public partial class VoiceChatStart;

    [Packet(405, PacketType.Request)]
    public partial class VoiceChatSend
    {
        public List<short> buffer;
    }

    [Packet(406, PacketType.Notice)]
    public partial class VoiceChatNotice
    {
        public List<short> buffer;
    }
}
