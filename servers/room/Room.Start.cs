using System.Linq;
using Servers.Matches;
using Packets = Game.PlayerMsgPackGen;

namespace Servers.Rooms;

// From the first player to the start of the match.
public sealed partial class Room
{
    // In seconds
    private const double MatchingTime = 15; // how long a rank match waits for players
    private const double ReadingTime = 8; // how long the player may read the page when nobody else can come
    private const double FullMatchingTime = 3; // from the last player's arrival to the start
    private const double BotsBeforeStart = 1; // from the bots' arrival to the start
    private const double HostsPause = 2; // how long a bot that owns the room waits once all are ready

    private double startsAt = double.PositiveInfinity;

    /// <summary>The player can still come to this rank match.</summary>
    public bool IsMatching(int userId) => TakesStrangers && !IsClosed && Match == null && startsAt - Now > 2 * BotsBeforeStart && HasSeatFor(userId);

    private bool TakesStrangers => Order is { worker_type: WorkerType.RankMatch, entrance_type: RoomEntranceType.Free };

    // A seat that is kept for another player is taken, too.
    private bool HasSeatFor(int userId) => expected.Values.Count(seat => seat.Id != userId && (Has(seat.Id) || Now < seat.ExpectedUntil)) < MostMembers;

    // The end of the search for players, as clients are told. 0 if there is no search.
    private double MatchingEnd => Order.worker_type == WorkerType.RankMatch && double.IsFinite(startsAt) ? startsAt : 0;

    private bool AreAllReady => members.TrueForAll(static member => member.IsReady || member.IsAway);

    private void WaitForPlayers() => startsAt = Math.Min(startsAt, Now + (IsFull ? FullMatchingTime : TakesStrangers ? MatchingTime : ReadingTime));

    private void PrepareStart()
    {
        // After a match he may read his result for long, and then look round at home.
        if (meetsAgain && owner is { IsAway: true, Address: null } && server.IsHere(owner.Id)) AwaitOwner();
        while (members.Find(member => Now >= member.KeptUntil) is { } lost) Leave(lost);
        if (PeopleCount == 0) return;
        if (Order.worker_type == WorkerType.RankMatch)
        {
            if (AreAllReady) startsAt = Math.Min(startsAt, Now + BotsBeforeStart);
            if (Now >= startsAt - BotsBeforeStart) FillUp();
        }
        else if (HasHost) startsAt = AreAllReady ? Math.Min(startsAt, Now + HostsPause) : double.PositiveInfinity;
        if (Now >= startsAt) Start();
    }

    // A client may send the request again to change the player's wish.
    private void SetReady(Member member, bool wishesPsychopath)
    {
        member.IsReady = true;
        member.WishesPsychopath = wishesPsychopath && server.Latest(member.User).level >= World.Constants.user_level_unlock_psychopath_select;
        SendOwn(member, Packets.ReadyRes.Get());
        TellReady(member);
    }

    // The owner stays ready as long as he is here: he starts the match.
    private void CancelReady(Member member)
    {
        member.IsReady = member == owner;
        var answer = Packets.ReadyCancelRes.Get();
        answer.res.code = (int)(member.IsReady ? SvErr.Generic : SvErr.None);
        SendOwn(member, answer);
        TellReady(member);
    }

    private void TellReady(Member member)
    {
        if (member.IsReady)
        {
            var notice = Packets.ReadyNotice.Get();
            notice.userid = member.Id;
            SendToAll(PacketOwnerType.IngamePlayer, notice, except: member);
        }
        else
        {
            var notice = Packets.ReadyCancelNotice.Get();
            notice.userid = member.Id;
            SendToAll(PacketOwnerType.IngamePlayer, notice, except: member);
        }
    }

    private void StartByOwner(Member member)
    {
        bool mayStart = Match == null && member == owner && members.Count > 1 && AreAllReady;
        var answer = Packets.StartOwnerRes.Get();
        answer.res.code = (int)(mayStart ? SvErr.None : SvErr.RoomFailStartIngame);
        SendOwn(member, answer);
        if (mayStart) Start();
    }

    private void Start()
    {
        startsAt = double.PositiveInfinity;
        if (!server.Stages.TryGetValue(Order.content_id, out var stage))
        {
            CallOff(SvErr.RoomFailStartIngame);
            Close();
            return;
        }
        // If somebody has the right to be the psychopath, wishes don't count. Of several, who has waited longest comes first.
        var users = members.ConvertAll(member => server.Latest(member.User));
        int claim = members.Zip(users, static (member, user) => member.IsAway ? 0 : user.psychopath_filter).Max();
        var seats = members.Zip(users, (member, user) => new MatchSeat(user,
            claim > 0 ? user.psychopath_filter == claim : member.WishesPsychopath, server.LossesInARow(member.Id), member.IsAway)).ToList();
        Match = new Match(server.Rules, stage, seats, server.Random.Next(), this);
        Match.Start();
        // Players without a connection may join while the match goes on.
        foreach (var member in members)
            if (member.IsAway) Match.Leave(member.Id);
    }

    // All read why no match begins here, and go home.
    private void CallOff(SvErr reason)
    {
        var notice = IngameMsgPackGen.FailStart.Get();
        notice.res.code = (int)reason;
        SendNotice(notice);
    }

    private void SendOwn(Member member, IPacketData packet) => Send(member.Line!, PacketOwnerType.IngamePlayer, member.Id, packet);
}
