using proto;
using Packets = Game.ActionsvUserMsgPackGen;

namespace Servers.Rooms;

// The members of the room. Bots take the empty seats and make room for players.
public sealed partial class Room
{
    private const double Forever = double.MaxValue;

    private readonly Dictionary<int, Member> expected = [];
    private readonly List<Member> members = [];

    private readonly Member? host;

    /// <summary>Seats of players who are here or may come back, and that of a host. Bots give theirs up to players.</summary>
    public int CrewCount => Count(static member => member.Line != null || member.KeptUntil < Forever) + (host == null ? 0 : 1);

    /// <summary>How many of them are here.</summary>
    public int HereCount => PeopleCount + (host == null ? 0 : 1);

    public bool IsFull => Count(member => member == host || !member.IsBot && !IsReplaceable(member)) >= MostMembers;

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

    /// <summary>Keeps places for people who have just played together, until they are home.</summary>
    public void Invite(List<Member> crew)
    {
        closesAt = double.PositiveInfinity;
        foreach (var member in crew) members.Add(new Member(member.User) { KeptUntil = Now + WayHome, IsOut = true });
        FillUp();
    }

    // Before the match players go out for a while, for example to the shop. Their places wait as long as others belong to the crew.
    private void StepOut(Member member)
    {
        if (Match != null || IsClosed || host != null || Order.worker_type != WorkerType.FreePlay || CrewCount == 1) Leave(member);
        else Vacate(member, Now + StayAtHome, isOut: true);
    }

    /// <summary>The owner opens a room again, and gives it other texts.</summary>
    public void Renew(RoomSvForkRequest order)
    {
        (Order.room_name, Order.room_comment, Order.entrance_type) = (order.room_name, order.room_comment, order.entrance_type);
        closesAt = Math.Max(closesAt, Now + LongestWait);
    }

    /// <summary>The user belongs to this crew and may come back to it, or stay at home.</summary>
    public bool IsOut(int userId) => Match == null && members.Exists(member => member.Id == userId && member.IsOut);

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
    }

    private Packets.JoinRes ListMembers()
    {
        var list = Packets.JoinRes.Get();
        list.ingame_state = State;
        list.offerid = Order.offerid;
        foreach (var member in members)
            if (!IsOwnerOut(member)) list.user_list.Add(member.ToPacket());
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
        // The owner need not say that he is ready: he starts the match.
        if (IsOwner(seat)) (known ?? seat).IsReady = true;
        if (known is { IsAway: true })
        {
            (known.User, known.KeptUntil, known.IsOut) = (seat.User, double.PositiveInfinity, false);
            TellAgain(known);
        }
        if (known == null)
        {
            if (IsFull) return SvErr.RoomMemberFull;
            if (members.Count == MostMembers) Remove(members.FindLast(member => member.IsBot && member != host) ?? members.FindLast(IsReplaceable)!);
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
        if (Match != null || IsClosed) Leave(member);
        else Vacate(member, Now + SeatKept, isOut: false);
    }

    private void Vacate(Member member, double keptUntil, bool isOut)
    {
        Cut(member);
        (member.IsReady, member.WishesPsychopath) = (false, false);
        (member.KeptUntil, member.IsOut) = (keptUntil, isOut);
        TellAgain(member);
    }

    private static void Cut(Member member)
    {
        if (member.Line != null) member.Line.User = null;
        member.Line = null;
    }

    // During a match nobody is taken off the list of members, because the clients of those who play on need it.
    private void Leave(Member member)
    {
        Cut(member);
        member.ReturnsAt = double.PositiveInfinity;
        if (Match != null)
        {
            Match.Leave(member.Id);
            return;
        }
        member.KeptUntil = Forever;
        bool isEmpty = CrewCount == 0;
        // Clients leave a room when they hear that its owner has left. So he stays in the list until the match begins.
        if (IsOwner(member) && !isEmpty) Vacate(member, Forever, isOut: true);
        else Remove(member);
        if (isEmpty && !IsClosed) WaitForExpected();
        else if (Order.worker_type == WorkerType.FreePlay) FillUp();
    }

    private bool IsOwner(Member member) => Order.worker_type == WorkerType.FreePlay && member.Id == Order.userid;

    // Who comes meanwhile hears of him when he is back.
    private bool IsOwnerOut(Member member) => member.IsOut && IsOwner(member);

    // A newcomer may get his place.
    private bool IsReplaceable(Member member) => member.IsOut && !IsOwner(member);

    // The last one has left while others may be on their way.
    private void WaitForExpected()
    {
        (closesAt, startsAt) = (Now, double.PositiveInfinity);
        foreach (var seat in expected.Values) closesAt = Math.Max(closesAt, seat.ExpectedUntil);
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

    // Clients take news of a member only when he comes. That the owner leaves they don't hear: it would end the room for them.
    private void TellAgain(Member member)
    {
        if (!IsOwner(member)) TellLeave(member);
        if (!IsOwnerOut(member)) Tell(member);
    }

    private void Remove(Member member)
    {
        members.Remove(member);
        TellLeave(member);
    }

    private void TellLeave(Member member)
    {
        var notice = Packets.LeaveNotice.Get();
        notice.userid = member.Id;
        notice.matching_end_time = MatchingEnd;
        SendToAll(PacketOwnerType.User, notice);
    }

    private Member? FindSeat(int userId, string token, string signature) =>
        expected.TryGetValue(userId, out var seat) && seat.Token == token && seat.Signature == signature ? seat : null;
}
