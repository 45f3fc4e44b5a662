using proto;
using Packets = Game.ActionsvUserMsgPackGen;

namespace Servers.Rooms;

// The members of the room. Bots take the empty seats and make room for players.
public sealed partial class Room
{
    private readonly Dictionary<int, Member> expected = [];
    private readonly List<Member> members = [];

    private readonly Member? host;

    private int PlayerCount => Count(static member => !member.IsBot);

    /// <summary>Seats that are taken for good: those of players and of a host. Other bots give theirs up to players.</summary>
    public int CrewCount => PlayerCount + (host == null ? 0 : 1);

    /// <summary>How many of them are here.</summary>
    public int HereCount => PeopleCount + (host == null ? 0 : 1);

    public bool IsFull => Count(member => member == host || !member.IsBot && !member.StaysAtHome) >= MostMembers;

    /// <summary>
    /// Keeps a place for a player, or for a bot, whose id is negative. To take it, a client shows the key in the answer.
    /// </summary>
    /// <param name="host">The name by which the client reaches this machine.</param>
    public RoomSvForkResponse Reserve(UserRoomSvInfo user, string host = "127.0.0.1")
    {
        var seat = expected[user.userid] = new Member(user) { ExpectedUntil = user.userid > 0 ? Now + SeatKept : 0 };
        return new()
        {
            host = host,
            port = (ushort)Port,
            roomid = Id,
            auth_token = seat.Token,
            signature = seat.Signature,
            crypto_type = cipher == null ? CryptoType.None : CryptoType.Aes,
            crypto_key = cipher == null ? "" : key,
        };
    }

    /// <summary>The people who are here or were cut off from the match a moment ago, the owner first.</summary>
    public List<Member> People => members.FindAll(member => member.Line != null || Match?.IsExpected(member.Id) == true);

    /// <summary>A room that is called like its owner gets the name of the next one.</summary>
    public static void SetOwner(RoomSvForkRequest order, UserRoomSvInfo owner)
    {
        if (order.room_name == order.user_name) order.room_name = owner.name;
        (order.userid, order.user_name) = (owner.userid, owner.name);
    }

    /// <summary>Keeps places for people who have just played together, until they are home. The first who comes owns the room.</summary>
    public void Invite(List<Member> crew)
    {
        closesAt = double.PositiveInfinity;
        foreach (var member in crew) members.Add(new Member(member.User) { KeptUntil = Now + WayHome, IsInvited = true, StaysAtHome = true });
        FillUp();
    }

    // Before the match players go out for a while, for example to the shop. Their places wait as long as others belong to the crew.
    private void StepOut(Member member)
    {
        if (Match != null || IsClosed || host != null || Order.worker_type != WorkerType.FreePlay || PlayerCount == 1)
        {
            Leave(member);
            return;
        }
        member.IsInvited = member.StaysAtHome = true;
        Vacate(member, StayAtHome);
        ReplaceAbsentOwner();
    }

    /// <summary>Gives the place of a user who doesn't come to a bot.</summary>
    public void Decline(int userId)
    {
        if (Match == null && members.Find(member => member.Id == userId && member.Line == null) is { } absent) Leave(absent);
    }

    /// <summary>The user belongs to this crew and may come back to it, or stay at home.</summary>
    public bool IsInvited(int userId) => Match == null && members.Exists(member => member.Id == userId && member.IsInvited);

    /// <summary>Bots for the seats that are free, to be brought in by a player.</summary>
    public BotReserveMemberInfo[] ReserveBots()
    {
        var bots = new List<BotReserveMemberInfo>();
        for (int id = -1; members.Count + bots.Count < MostMembers; id--)
        {
            if (members.Exists(member => member.Id == id)) continue;
            var seat = Reserve(Bots.Make(id, null, members, server.Random));
            bots.Add(new() { userid = id, auth_token = seat.auth_token, signature = seat.signature });
        }
        return [.. bots];
    }

    /// <summary>The user has taken a seat in another room.</summary>
    internal void GiveUp(int userId)
    {
        Match?.GiveUp(userId);
        if (members.Find(member => member.Id == userId) is { } member) Leave(member);
    }

    private void Join(RoomConnection connection, Packets.Join request)
    {
        var seat = FindSeat(request.userid, request.auth_token, request.signature);
        var refusal = seat == null || connection.User != null || request.roomid != Id ? SvErr.RoomJoinFailed : TakeSeat(seat, connection);
        var answer = refusal == SvErr.None ? ListMembers() : Packets.JoinRes.Get();
        answer.res.code = (int)refusal;
        Send(connection, PacketOwnerType.User, request.userid, answer);
        if (refusal == SvErr.None) ReplaceAbsentOwner();
    }

    private Packets.JoinRes ListMembers()
    {
        var list = Packets.JoinRes.Get();
        list.ingame_state = State;
        list.offerid = Order.offerid;
        foreach (var member in members) list.user_list.Add(member.ToPacket());
        list.matching_end_time = MatchingEnd;
        return list;
    }

    private SvErr TakeSeat(Member seat, RoomConnection connection)
    {
        var known = members.Find(member => member.Id == seat.Id);
        if (known?.Line is { } old)
        {
            // A user with a new connection keeps his place. The old connection no longer counts.
            old.User = null;
            known.Line = null;
            Match?.Leave(known.Id);
        }
        if (Match != null && (known == null || !Match.CanReturn(known.Id))) return SvErr.RoomJoinFailed;
        if (Match == null && IsClosed) return SvErr.RoomNotFound;
        // The owner need not say that he is ready: he starts the match. A player who comes back to his crew has just said it.
        if (Order.worker_type == WorkerType.FreePlay && seat.Id == Order.userid || known is { IsInvited: true }) (known ?? seat).IsReady = true;
        if (known is { IsLost: true })
        {
            known.User = seat.User;
            known.KeptUntil = double.PositiveInfinity;
            known.IsInvited = known.StaysAtHome = false;
            Tell(known);
        }
        if (known == null)
        {
            if (IsFull) return SvErr.RoomMemberFull;
            if (members.Count == MostMembers) Remove(members.FindLast(member => member.IsBot && member != host) ?? members.FindLast(static member => member.StaysAtHome)!);
            Add(known = seat);
            if (Order.worker_type == WorkerType.FreePlay) FillUp(); // only now, because the owner must be the first in the list
        }
        known.Line = connection;
        known.Address = connection.Address;
        connection.User = known;
        seat.ExpectedUntil = 0;
        server.LeaveOthers(known.Id, this);
        closesAt = double.PositiveInfinity;
        if (Match != null) known.ReturnsAt = Now + PauseBeforeReturn;
        return SvErr.None;
    }

    private void JoinBots(Packets.JoinBot request)
    {
        foreach (var bot in request.bot_list)
            if (bot.userid < 0 && members.Count < MostMembers && FindSeat(bot.userid, bot.auth_token, bot.signature) is { } seat
                && !members.Exists(member => member.Id == bot.userid)) Add(seat);
    }

    // The connection has broken. Before the match the seat waits for a while, and the others see that.
    private void Lose(Member member)
    {
        if (Match != null || IsClosed)
        {
            Leave(member);
            return;
        }
        Vacate(member, SeatKept);
    }

    private void Vacate(Member member, double keptFor)
    {
        member.Line!.User = null;
        member.Line = null;
        (member.IsReady, member.WishesPsychopath) = (false, false);
        member.KeptUntil = Now + keptFor;
        Tell(member);
    }

    // During a match nobody is taken off the list of members, because the clients of those who play on need it.
    private void Leave(Member member)
    {
        if (member.Line != null) member.Line.User = null;
        member.Line = null;
        member.ReturnsAt = double.PositiveInfinity;
        if (Match != null)
        {
            Match.Leave(member.Id);
            return;
        }
        if (!IsClosed && member.Id == Order.userid && FindNextOwner(member) is { } next) HandOver(member, next);
        else Remove(member);
        if (IsClosed || member.Id == Order.userid) Close();
        else if (PlayerCount == 0 && host == null) WaitForExpected();
        else if (Order.worker_type == WorkerType.FreePlay) FillUp();
    }

    private Member? FindNextOwner(Member owner) =>
        members.Find(static member => member.Line != null) ?? members.Find(member => !member.IsBot && member != owner);

    // Clients leave a room when they hear that its owner has left. So they get a new list of members instead, with the next owner first.
    private void HandOver(Member owner, Member next)
    {
        members.Remove(owner);
        members.Remove(next);
        members.Insert(0, next);
        next.IsReady = true;
        SetOwner(Order, next.User);
        SendToAll(PacketOwnerType.User, ListMembers());
    }

    // The last one has left while others may be on their way.
    private void WaitForExpected()
    {
        (closesAt, startsAt) = (Now, double.PositiveInfinity);
        foreach (var seat in expected.Values) closesAt = Math.Max(closesAt, seat.ExpectedUntil);
    }

    // An owner who stays at home for now is no longer the first, but his place waits.
    private void ReplaceAbsentOwner()
    {
        if (Match != null || members.Find(member => member.Id == Order.userid) is not { StaysAtHome: true } owner) return;
        if (members.Find(static member => member.Line != null) is not { } next) return;
        HandOver(owner, next);
        Add(owner);
    }

    private void FillUp()
    {
        for (int id = -1; members.Count < MostMembers; id--)
            if (!members.Exists(member => member.Id == id)) Add(new Member(Bots.Make(id, null, members, server.Random)));
    }

    private void Add(Member member)
    {
        members.Add(member);
        if (Order.worker_type == WorkerType.RankMatch) WaitForPlayers();
        Tell(member);
    }

    private int Count(Predicate<Member> isMeant)
    {
        int count = 0;
        foreach (var member in members)
            if (isMeant(member)) count++;
        return count;
    }

    private void Tell(Member member)
    {
        var notice = Packets.JoinNotice.Get();
        notice.user = member.ToPacket();
        notice.matching_end_time = MatchingEnd;
        SendToAll(PacketOwnerType.User, notice);
    }

    private void Remove(Member member)
    {
        members.Remove(member);
        var notice = Packets.LeaveNotice.Get();
        notice.userid = member.Id;
        notice.matching_end_time = MatchingEnd;
        SendToAll(PacketOwnerType.User, notice);
    }

    private Member? FindSeat(int userId, string token, string signature) =>
        expected.TryGetValue(userId, out var seat) && seat.Token == token && seat.Signature == signature ? seat : null;
}
