namespace Kyv;

/// <summary>Keeps the connection alive, and the estimate of the server's clock true.</summary>
public sealed partial class CommonPacketHandler(PacketHub hub) : CommonMsgPackHandlerGen(hub, PacketOwnerType.Server, 0)
{
    private const float PingInterval = 5;

    // After so many unanswered pings the connection counts as broken. Seconds would mislead: a single frame may take many of them.
    public static int mostMissedPongs = 4;

    /// <summary>Seconds. An answer that takes longer means that the connection hangs.</summary>
    public static float longestAnswer = 2;

    // Seconds since the last ping, and since the oldest one without an answer
    private float pingTime, unansweredTime;
    private int missedPongs;
    private int connection;

    /// <summary>Nothing that the player does arrives at present. The connection may come back, or count as broken later.</summary>
    public bool isHanging => unansweredTime > longestAnswer;

    public void SendPing(float fps)
    {
        var ping = CommonMsgPackGen.Ping.Get();
        ping.fps_avg = fps;
        SendPacket(ref ping);
    }

    public void SendPong()
    {
        var pong = CommonMsgPackGen.Pong.Get();
        SendPacket(ref pong);
    }

    protected override void OnPoll()
    {
        if (connection != Hub.Connection) (connection, missedPongs) = (Hub.Connection, 0);
        pingTime += Time.UnscaledDelta;
        unansweredTime = missedPongs > 0 ? unansweredTime + Time.UnscaledDelta : 0;
        if (pingTime < PingInterval) return;
        pingTime = 0;
        if (++missedPongs > mostMissedPongs) Hub.Client.CatchException(new TimeoutException("The server has fallen silent."));
        else SendPing(Main.instance?.fps ?? 0);
    }

    protected override bool OnRecvPing(CommonMsgPackGen.Ping data, bool hurry)
    {
        SendPong();
        return true;
    }

    protected override bool OnRecvPong(CommonMsgPackGen.Pong data, bool hurry)
    {
        missedPongs = 0;
        SVTime.SetSVTime(data.time);
        return true;
    }
}
