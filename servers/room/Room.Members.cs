using proto;
using Packets = Game.ActionsvUserMsgPackGen;

namespace Servers.Rooms;

// The members of the room. Bots take the empty seats and make room for players.
public sealed partial class Room
{
    // Everybody who has a key to the room, by his id
    private readonly Dictionary<int, Member> expected = [];
    private readonly List<Member> members = [];
    internal IReadOnlyList<Member> Members => members;

    // A player, who is here or on his way, or a bot; nobody in a rank match. The room ends when he leaves.
    private readonly Member? owner;

    // The crew has played together.
    private bool meetsAgain;

    /// <summary>The owner is on his way. Without him no match starts.</summary>
    public bool AwaitsOwner => owner is { IsAway: true };

    /// <summary>How many seats nobody else can have. Some may be kept for people who are away.</summary>
    public int TakenSeats => members.FindAll(member => member == owner || !member.IsBot).Count;
    public bool IsFull => TakenSeats == MostMembers;

    /// <summary>The user has a seat here.</summary>
    public bool Has(int userId) => members.Exists(member => member.Id == userId);
    public bool IsConnected(int userId) => !IsOver && members.Exists(member => member.Id == userId && member.Line != null);

    /// <summary>
    /// Keeps a place for a player, or for a bot, whose id is negative. To take it, a client shows the key in the answer.
    /// </summary>
    /// <param name="host">The name by which the client reaches this machine.</param>
    public RoomSvForkResponse Reserve(UserRoomSvInfo user, string host = "127.0.0.1")
    {
        var seat = expected[user.userid] = new Member(user) { ExpectedUntil = user.userid > 0 ? Now + SeatKept : 0 };
        if (owner?.Id == user.userid && PeopleCount == 0) owner.User = user;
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

    /// <summary>Opens the room for people who have just played together. The first of them owns it.</summary>
    public void Invite(List<Member> people)
    {
        meetsAgain = true;
        owner!.KeptUntil = Now + WayHome;
        foreach (var member in people) Reserve(server.Latest(member.User)); // the match may have changed their ranks
    }

    /// <summary>The owner is about to come, and gives the room other texts.</summary>
    public void Renew(RoomSvForkRequest order)
    {
        (Order.user_name, Order.room_name, Order.room_comment, Order.entrance_type) = (order.user_name, order.room_name, order.room_comment, order.entrance_type);
        AwaitOwner();
    }

    private void AwaitOwner()
    {
        if (AwaitsOwner) owner!.KeptUntil = Math.Max(owner.KeptUntil, Now + LongestWait);
    }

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
        var refusal = seat is null or { IsBot: true } || connection.User != null || request.roomid != Id ? SvErr.RoomJoinFailed : TakeSeat(seat, connection);
        var answer = refusal == SvErr.None ? ListMembers() : Packets.JoinRes.Get();
        answer.res.code = (int)refusal;
        Send(connection, PacketOwnerType.User, request.userid, answer);
        if (refusal == SvErr.None) Match?.Return(request.userid);
    }

    /// <summary>What somebody is told who comes in.</summary>
    internal Packets.JoinRes ListMembers()
    {
        var list = Packets.JoinRes.Get();
        list.ingame_state = State;
        list.offerid = Order.offerid;
        foreach (var member in members) list.user_list.Add(member.ToPacket(isNeeded: member == owner));
        list.matching_end_time = MatchingEnd;
        return list;
    }

    private SvErr TakeSeat(Member seat, RoomConnection connection)
    {
        if (server.HasEnough(connection.Address, except: this)) return SvErr.RoomFull;
        var known = members.Find(member => member.Id == seat.Id);
        if (known?.Line != null) Lose(known); // he comes by a new connection before the room has missed the old one
        if (Match != null && (known == null || !Match.CanReturn(known.Id))) return SvErr.RoomJoinFailed;
        if (Match == null && IsClosed) return SvErr.RoomNotFound;
        if (known == null)
        {
            if (IsFull) return SvErr.RoomMemberFull;
            if (members.Count == MostMembers) Remove(members.FindLast(member => member.IsBot && member != owner)!);
            Add(known = seat);
        }
        else if (known.IsAway)
        {
            known.KeptUntil = double.PositiveInfinity;
            known.IsReady = known == owner; // he need not say it: he starts the match
            TellAgain(known);
        }
        if (Match == null && Order.worker_type == WorkerType.FreePlay) FillUp();
        known.Line = connection;
        known.Address = connection.Address;
        connection.User = known;
        seat.ExpectedUntil = 0;
        server.LeaveOthers(known.Id, this);
        closesAt = double.PositiveInfinity;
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
        Cut(member);
        (member.IsReady, member.WishesPsychopath, member.KeptUntil) = (false, false, Now + (member == owner ? LongestWait : SeatKept));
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
        if (Match != null)
        {
            Match.Leave(member.Id);
            return;
        }
        Remove(member);
        if (IsClosed) return;
        if (member == owner) Close(); // programs leave a room when they hear that its owner has left
        else if (Order.worker_type == WorkerType.FreePlay) FillUp();
        else if (members.TrueForAll(static member => member.IsBot)) WaitForExpected();
    }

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

    private void Tell(Member member)
    {
        var notice = Packets.JoinNotice.Get();
        notice.user = member.ToPacket(isNeeded: member == owner);
        notice.matching_end_time = MatchingEnd;
        SendToAll(PacketOwnerType.User, notice);
    }

    // Programs show something new about a member only when he joins, so he leaves and joins again. If the owner left, they would leave the room.
    // So they hear whether he is ready, and when he is back he joins a second time, which only makes a sound.
    private void TellAgain(Member member)
    {
        if (member == owner) TellReady(member);
        else TellLeave(member);
        if (member != owner || member.IsReady) Tell(member);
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
