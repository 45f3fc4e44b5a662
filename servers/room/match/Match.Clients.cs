using static Game.PlayerMsgPackGen;

namespace Servers.Matches;

// How clients come into a match: all together at the start, later one by one
public sealed partial class Match
{
    private double startedAt;

    /// <summary>Tells every client to build the match. It begins when all have.</summary>
    public void Start()
    {
        startedAt = Now;
        foreach (var client in Clients.All)
        {
            client.State = Clients.State.Loading;
            Clients.SendAnyway(client, PacketOwner.Match, Briefing.Start(client));
        }
    }

    /// <summary>Called when a user has lost his connection. He may return as long as the match goes on.</summary>
    public void Leave(int userId)
    {
        if (IsOver || Clients.Find(userId) is not { } client || client.State == Clients.State.Away) return;
        Clients.Leave(client);
        if (!IsRunning) return;
        Enemies.ShareOut();
        if (client.Player.IsHere) TellAll(MessageIds.SomebodyIsCutOff, client.Player);
    }

    /// <summary>Called while a user's line is silent. If his client runs the bots, they stand still, and the others read why.</summary>
    public void Await(int userId)
    {
        if (!IsRunning || IsOver || Clients.Manager?.Player is not { } player || player.Id != userId || !Array.Exists(Players, static one => one.IsBot)) return;
        foreach (var other in Players)
            if (other != player) TryTell(other, MessageIds.WaitsForSomebody, player);
    }

    /// <summary>Sets the clock of a user whose line has hung: an earlier notice may have come late.</summary>
    public void TellTime(int userId)
    {
        if (IsRunning && !IsOver && Clients.Find(userId) is { } client) SetClock(client);
    }

    /// <summary>
    /// Whether the user belongs to this match. His old connection doesn't matter: it may look alive although it is dead.
    /// </summary>
    public bool CanReturn(int userId) => !IsOver && Clients.Find(userId) is { Player.HasLeft: false };

    /// <summary>Whether the user is in the match, or may soon be back.</summary>
    public bool IsExpected(int userId) => Clients.Find(userId) is { } client && Clients.IsExpected(client);

    /// <summary>Whether people play on who could use the user's hands. Bots don't mind when somebody leaves.</summary>
    public bool IsNeeded(int userId) => IsRunning && !IsOver && Clients.Find(userId) is { Player: { IsDead: false, Escape: PlayerEscapeState.None } } client
        && Clients.All.Exists(other => other != client && other.State != Clients.State.Away);

    /// <summary>Lets a user who has joined the room again back into the match.</summary>
    public void Return(int userId)
    {
        if (!CanReturn(userId) || Clients.Find(userId) is not { State: Clients.State.Away } client) return;
        client.State = IsRunning ? Clients.State.Returning : Clients.State.Loading;
        Clients.TakeBots(client);
        Clients.SendAnyway(client, PacketOwner.Match, Briefing.Start(client));
        if (IsRunning) Clients.SendAnyway(client, PacketOwner.Player(userId), BeginNotice(isReturn: true));
    }

    /// <summary>Called when the user plays elsewhere. He can't return to this match.</summary>
    public void GiveUp(int userId)
    {
        if (!CanReturn(userId) || Clients.Find(userId) is not { } client) return;
        if (IsRunning) Ending.Retire(client);
        else client.Player.LeftAt = Now;
    }

    /// <summary>Ends the match early. Everybody is paid for the time that was played.</summary>
    public void BreakOff()
    {
        if (IsOver || !IsRunning) return;
        Ending.BreakOff();
    }

    /// <summary>Ends the match without a result.</summary>
    public void Cancel(SvErr reason)
    {
        if (IsOver) return;
        foreach (var client in Clients.All) Cancel(client, reason);
        IsOver = true;
    }

    private void Cancel(Clients.Client client, SvErr reason)
    {
        var notice = IngameMsgPackGen.CancelNotice.Get();
        notice.res.code = (int)reason;
        Clients.SendAnyway(client, PacketOwner.Match, notice);
    }

    private void OnLoaded(Clients.Client client)
    {
        if (client.State != Clients.State.Loading) return;
        client.State = Clients.State.Waiting;
        Clients.SendAnyway(client, PacketOwner.Player(client.Player.Id), ChangeSceneRes.Get());
    }

    private void WaitForClients()
    {
        if (startedAt == 0) return;
        bool isLate = Now - startedAt >= Rules.LongestLoading;
        if (Clients.IsAnybody(Clients.State.Loading) && !isLate) return;
        if (!Clients.IsAnybody(Clients.State.Waiting))
        {
            Cancel(SvErr.RoomFailStartIngame);
            return;
        }
        foreach (var client in Clients.All)
        {
            // Clients that load too long may join later, like those that have lost their connection.
            if (client.State != Clients.State.Loading) continue;
            Cancel(client, SvErr.RoomFailStartIngame);
            Clients.Leave(client);
        }
        Begin();
    }

    private void Begin()
    {
        IsRunning = true;
        BeganAt = Now;
        Skills.Begin();
        Gimmicks.Begin();
        foreach (var client in Clients.All)
        {
            if (client.State != Clients.State.Waiting) continue;
            client.State = Clients.State.Playing;
            client.Player.AwaySince = double.NaN; // he may have been cut off while he was loading
            SetClock(client);
        }
        if (Clients.Manager == null) Clients.HandOver();
        Clients.SendToAll(PacketOwner.Raft, Raft.StateNotice());
        Enemies.Begin();
        foreach (var player in Players)
        {
            Briefing.SendStatus(player);
            Inventories.Send(player);
        }
    }

    // The first move shows that a client has built the match.
    private bool TryWelcomeBack(Clients.Client client, IPacketData packet)
    {
        if (packet is not Move) return false;
        client.State = Clients.State.Playing;
        // Only now, and for no longer than he was away: nobody escapes a hunter by cutting his own connection.
        client.Player.SafeUntil = Now + Math.Min(Rules.SafeAtFirst, Now - client.Player.AwaySince);
        client.Player.AwaySince = double.NaN;
        client.Player.BoardsLater = double.IsInfinity(client.Player.GotOffAt); // his client asked while he was away, and asks only once
        if (Clients.Manager == null) Clients.HandOver();
        Briefing.Welcome(client);
        SetClock(client); // the crew may have got more time while he was loading
        if (client.Player.IsHere) TellAll(MessageIds.SomebodyIsBack, client.Player);
        return true;
    }

    /// <summary>The match ends at that second after its beginning, unless it goes on for longer already.</summary>
    internal void GoOnUntil(double length)
    {
        if (length <= Length) return;
        Length = length;
        foreach (var client in Clients.All) SetClock(client);
    }

    // A client's match begins as its clock is first set.
    private void SetClock(Clients.Client client) => Clients.Send(client, PacketOwner.Player(client.Player.Id), BeginNotice(isReturn: false));

    private ChangeSceneNotice BeginNotice(bool isReturn)
    {
        var notice = ChangeSceneNotice.Get();
        // A client that hears of 0 seconds shows no clock.
        notice.remaining_time = Math.Max((int)Math.Round(Length - Elapsed), 1);
        notice.reconnect = isReturn;
        return notice;
    }
}
