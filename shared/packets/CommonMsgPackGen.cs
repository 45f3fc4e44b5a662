namespace Game;

/// <summary>The packets that keep a connection alive, and the records that all families share.</summary>
[PacketFamily]
public partial class CommonMsgPackGen
{
    [Packet(10, PacketType.Request, PacketLine.Immediate)]
    public partial class Ping
    {
        public float fps_avg;
    }

    [Packet(11, PacketType.Response, PacketLine.Immediate)]
    public partial class Pong
    {
        public double time;
    }

    /// <summary>Goes before every packet: its kind and its owner.</summary>
    public partial class Header
    {
        public uint index;
        public PacketOwnerType owner_type;
        public int owner_id;
    }

    /// <summary>The outcome in every response; a code below 0 is an error.</summary>
    public partial class Res
    {
        public int code;
        public string message;
    }

    public partial class KyvVector3
    {
        public float x;
        public float y;
        public float z;
    }

    public partial class IntVector3
    {
        public int x;
        public int y;
        public int z;
    }

    public partial class Transform
    {
        public Vector3 pos;
        public float rotation;
    }

    public partial class Transform3
    {
        public Vector3 pos;
        public Vector3 rot;
    }

    public partial class TimestampTransform
    {
        public Transform transform;
        public double timestamp;
    }

    public partial class TimestampTransform3
    {
        public Transform3 transform;
        public double timestamp;
    }
}
