namespace Kyv;

/// <summary>Keeps the connection alive, and the estimate of the server's clock true.</summary>
public sealed class CommonPacketHandler(PacketHub hub) : CommonMsgPackHandlerGen(hub, PacketOwnerType.Server, 0)
{
    private const float PingInterval = 5;

    private float pingTime;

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
        pingTime += Time.UnscaledDelta;
        if (pingTime < PingInterval) return;
        pingTime = 0;
        SendPing(Main.isValid ? Main.instance.fps : 0);
    }

    protected override bool OnRecvPing(CommonMsgPackGen.Ping data, bool hurry)
    {
        SendPong();
        return true;
    }

    protected override bool OnRecvPong(CommonMsgPackGen.Pong data, bool hurry)
    {
        SVTime.SetSVTime(data.time);
        return true;
    }
}
