using System.Net;
using proto;
using Servers.Matches;

namespace Servers.Rooms;

// The match in the room, and where the packets of players go.
public sealed partial class Room : IMatchHost
{
    private readonly PacketWriter writer = new();
    internal Match? Match;

    public IngameRoomState State => Match switch
    {
        null => IngameRoomState.Lobby,
        { IsOver: true } => IngameRoomState.Result,
        { IsRunning: true } => IngameRoomState.Ingame,
        _ => IngameRoomState.Loading,
    };

    /// <summary>There is a match here that the user belongs to.</summary>
    public bool IsPlaying(int userId) => Match != null && Match.CanReturn(userId);

    /// <summary>There is a match here that somebody at this address belongs to.</summary>
    public bool IsPlaying(IPAddress? address) => members.Exists(member => !member.IsBot && Equals(member.Address, address) && IsPlaying(member.Id));

    /// <summary>The user belongs to the crew that plays or gathers here.</summary>
    public bool CanReturn(int userId) => Match != null ? Match.CanReturn(userId) : owner is { IsBot: false } && !IsClosed && expected.ContainsKey(userId);

    /// <summary>Ends the match after an internal error. The players are told and may leave.</summary>
    internal void Fail()
    {
        Close();
        if (Match is not { IsOver: false }) return;
        Match.Cancel(SvErr.Generic);
        foreach (var connection in connections) connection.Flush();
    }

    internal void CloseDown()
    {
        if (Match == null) CallOff(SvErr.Maintenance);
        else
        {
            Match.BreakOff();
            var notice = IngameMsgPackGen.CancelNotice.Get();
            notice.res.code = (int)SvErr.Maintenance;
            SendNotice(notice);
        }
        server.Written().Wait(); // there is no later tick
        foreach (var connection in connections) connection.Flush();
    }

    void IMatchHost.Send(ReadOnlySpan<int> userIds, PacketOwnerType ownerType, int ownerId, IPacketData packet)
    {
        var bytes = writer.Write(ownerType, ownerId, packet, cipher);
        foreach (var member in members)
            if (userIds.Contains(member.Id)) member.Line?.Write(bytes);
    }

    void IMatchHost.Settle(proto.IngameResult result, PlayerResultInfo player)
    {
        var member = members.Find(member => member.Id == player.userid);
        player.log_fps_avg = member?.FrameRate ?? 0;
        server.OnSettled?.Invoke(this, result, player);
        if (member?.Line is { } line) line.Saved = server.Written();
    }

    /// <summary>
    /// Handles one packet. A player speaks only for himself: it must name him as its owner, or something that is nobody's.
    /// </summary>
    internal void Receive(RoomConnection connection, PacketOwnerType ownerType, int ownerId, IPacketData packet)
    {
        var user = connection.User;
        if (packet is CommonMsgPackGen.Ping ping)
        {
            if (user != null) user.FrameRate = ping.fps_avg;
            var pong = CommonMsgPackGen.Pong.Get();
            pong.time = Now;
            Send(connection, PacketOwnerType.Server, 0, pong);
            return;
        }
        bool isNews = packet.Index is >= ActionsvUserMsgPackGen.Join.INDEX and <= PlayerMsgPackGen.ReadyCancel.INDEX;
        if (isNews && !connection.News.Take(Now)) return;
        if (packet is ActionsvUserMsgPackGen.Join join)
        {
            Join(connection, join);
            return;
        }
        if (user == null || ownerType is PacketOwnerType.User or PacketOwnerType.IngamePlayer && ownerId != user.Id) return;
        switch (packet)
        {
            case ActionsvUserMsgPackGen.Leave: Leave(user); break;
            case ActionsvUserMsgPackGen.JoinBot bots when Match == null: JoinBots(bots); break;
            case PlayerMsgPackGen.Ready ready when Match == null: SetReady(user, ready.psychopath_hope_flag == 1); break;
            case PlayerMsgPackGen.ReadyCancel when Match == null: CancelReady(user); break;
            case PlayerMsgPackGen.StartOwner: StartByOwner(user); break;
            default: Match?.Receive(user.Id, ownerId, packet); break;
        }
    }

    /// <summary>Called when a player's program answers again after a long silence. The time that it was told meanwhile came late.</summary>
    internal void OnHeardAgain(RoomConnection connection)
    {
        if (connection.User is { } user) Match?.TellTime(user.Id);
    }

    private void TickMatch()
    {
        bool wasOver = Match!.IsOver;
        foreach (var connection in connections)
            if (connection is { User: { } user, Silence: > LongestPause }) Match.Await(user.Id);
        Match.Tick();
        if (Match.IsOver && !wasOver && Match.IsRunning) server.OnMatchOver?.Invoke(this);
    }
}
