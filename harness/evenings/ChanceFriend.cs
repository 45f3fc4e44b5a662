/*
 * Plays a simulated person against the social server and the room servers, to find faults in what
 * they tell him. Play runs in every frame, moves his program on and, every one to three seconds,
 * lets Step choose one act by his state: coming back, entering a room, waiting in it, sailing or
 * reading a result. Requests to the social server go through Call, those to a room through the
 * program's client. Join sets room and program, GoHome clears both, and a broken line keeps them
 * until ComeBack.
 */
using proto;
using Servers.Rooms;
using Servers.Social;

namespace Harness;

/// <summary>A friend by packets alone, with an account on the real servers. What he does next is chance.</summary>
public sealed class ChanceFriend : IDisposable
{
    public readonly int Id;

    private static readonly int[] titles = [TitleIds.Newcomer, TitleIds.RaftBuilder];

    private readonly GameWorld game;
    /// <summary>
    /// Seeded for him alone, so that the choices of others don't shift his. An added or removed
    /// draw changes all that he does afterwards.
    /// </summary>
    private readonly Random random;
    private readonly Action<string> tell;
    private readonly List<string> faults;

    /// <summary>One of so many steps goes wrong.</summary>
    private readonly int calm;
    /// <summary>
    /// backAt is 0 while he is there. It stays above 0 after its time has come, until ComeBack has
    /// run.
    /// </summary>
    private double nextStep, backAt;

    // The room he is in, or was in when his line broke, and his program there
    private Room room;
    /// <summary>
    /// Null while he is in no room.
    /// </summary>
    private Visitor program;
    /// <summary>
    /// What differed at the last step in a room. Only the same difference at two steps in a row is
    /// a fault, because a single one may be news that hasn't arrived.
    /// </summary>
    private string lastDifference;

    public ChanceFriend(GameWorld game, string name, int seed, int calm, Action<string> tell, List<string> faults)
    {
        (this.game, random, this.calm, this.tell, this.faults) = (game, new Random(seed), calm, text => tell($"{name} {text}"), faults);
        lock (Servers.Program.Work)
        {
            var player = game.World.Players.Add();
            (player.User.name, player.User.level, player.User.modelid, Id) = (name, (short)(1 + random.Next(8)), CharModelIds.Perry, player.User.userid);
            // He owns every title that ChooseTitle can pick.
            foreach (int title in titles) player.Titles.Add(new() { titleid = title });
            game.World.Players.Commit();
        }
    }

    private double Now => game.Rooms.Now;

    /// <summary>In every frame.</summary>
    public void Play()
    {
        if (Now < backAt) return; // his line is broken, or he has ended his program
        if (program is { Client.IsConnected: true }) program.Play(Time.UnscaledDelta);
        if (Now < nextStep) return;
        nextStep = Now + 1 + random.Next(3);
        // Step and all it calls, Call included, touch the servers' data without locking, so the
        // lock has to be held here.
        lock (Servers.Program.Work) Step();
    }

    public void Dispose() => program?.Dispose();

    private void Step()
    {
        // This must come before the tests of the program: after a broken line the old program is
        // still there, and its closed client would read as being put out of the room.
        if (backAt > 0) ComeBack();
        else if (program == null) Enter();
        else if (!program.Client.IsConnected) GoHome("is put out of the room");
        else if (program.Client.Joined is not { } joined) { } // the room hasn't answered yet
        else if (joined.res.code < 0) GoHome($"isn't let in: {(SvErr)joined.res.code}");
        else if (program.IsOver)
        {
            Call(new FinishActionsvRoomSendData(), static (methods, request) => methods.Answer(request));
            Leave("has read his result");
        }
        else if (program.Client.View.Start != null) Sail();
        else Wait();
    }

    /// <summary>The host has closed the game, and with it all rooms. The friend is back some time after him.</summary>
    public void GoAway(int seconds)
    {
        // With room cleared, ComeBack only brings him home and doesn't look for a room that no
        // longer exists.
        program?.Dispose();
        (program, room, backAt) = (null, null, Now + seconds + random.Next(20));
    }

    // Friends like to be together.
    private void Enter()
    {
        var order = RoomsOfPeople(game).FirstOrDefault()?.Order;
        // Of 20 choices, 0 sails by matching, 1 takes a title and 2 asks for friendship. With no
        // room open, 3 to 18 open one and 19 asks for the list. With one open, 3 opens another, 4
        // to 11 enter the fullest by its number, and 12 to 19 take the first in the list that
        // isn't his.
        int choice = random.Next(20);
        if (choice == 0) Join("sets sail", new MatchingActionsvRoomSendData(), static (methods, request) => methods.Answer(request).res);
        else if (choice == 1) ChooseTitle();
        else if (choice == 2) AskForFriendship();
        else if (order == null && choice < 19 || choice == 3)
        {
            // Even choices give a friends' room and odd ones a free room, so choice 3 gives a free
            // one.
            var entrance = choice % 2 == 0 ? RoomEntranceType.Friend : RoomEntranceType.Free;
            Join("opens a room", new CreateActionsvRoomSendData { room_name = "Room", room_comment = "", entrance_type = entrance },
                static (methods, request) => methods.Answer(request).res);
        }
        else if (order != null && choice < 12)
            Join($"enters {order.user_name}'s room by its number", new ReserveActionsvRoomOfferIdSendData { offerid = order.offerid },
                static (methods, request) => methods.Answer(request).res);
        else if (Call(new GetActionsvRoomListSendData(), static (methods, request) => methods.Answer(request))?.rooms.FirstOrDefault(info => info.owner_userid != Id) is { } first)
            Join($"enters {first.owner_name}'s room, the first in the list", new ReserveActionsvRoomSendData { roomid = first.roomid },
                static (methods, request) => methods.Answer(request).res);
    }

    /// <summary>The rooms in which people gather, the fullest first.</summary>
    internal static IEnumerable<Room> RoomsOfPeople(GameWorld game) => game.Rooms.Rooms
        .Where(static room => room is { State: IngameRoomState.Lobby, IsClosed: false, Order.worker_type: WorkerType.FreePlay, HasHost: false })
        .OrderByDescending(static room => room.PeopleCount);

    private void ChooseTitle()
    {
        int title = titles[random.Next(titles.Length)];
        tell($"is called \"{TitleContainer.instance.Get(title).name}\"");
        Do(new SetTitleSendData { titleid = title }, static (methods, request) => methods.Answer(request));
    }

    private void AskForFriendship()
    {
        // There must be at least one other account, since picking from an empty list throws.
        var others = game.World.Players.All.Where(other => other.Id != Id).ToList();
        var other = others[random.Next(others.Count)].User;
        tell($"asks {other.name} for friendship");
        Do(new RequestFriendSendData { userid = other.userid }, static (methods, request) => methods.Answer(request));
    }

    private void Wait()
    {
        var client = program.Client;
        string difference = PageTruth.Compare(room, client);
        if (difference != null && difference == lastDifference) faults.Add($"{room.Order.user_name}'s room, as a friend sees it: {difference}");
        lastDifference = difference; // what he is told may be under way
        // Only in free play does the room's owner start the match. When all accounts are in the
        // room and ready, he does so at one step in 3, otherwise at one in 30, which leaves time
        // for more to come.
        bool isFree = room.Order.worker_type == WorkerType.FreePlay, isOwner = isFree && room.Order.userid == Id;
        if (isFree && !room.HasHost && !client.Members.ContainsKey(room.Order.userid)) Leave("reads that the room is closed");
        else if (isOwner && client.Members.Values.All(static isReady => isReady) && random.Next(room.PeopleCount == game.World.Players.All.Count() ? 3 : 30) == 0)
        {
            tell("starts the match");
            // One act a step, and the order of the branches decides which. Someone alone in a free
            // room leaves for the fullest one; of two rooms with one person each, the sort keeps
            // the first in front, so only the other person moves.
            client.Ask<PlayerMsgPackGen.StartOwner>();
        }
        else if (random.Next(2 * calm) == 0 || isFree && room.PeopleCount == 1 && RoomsOfPeople(game).FirstOrDefault() is { } other && other != room) Leave("goes back");
        else if (random.Next(2 * calm) == 0) BreakOff();
        else if (!client.Members[Id])
        {
            tell("is ready");
            client.Ask<PlayerMsgPackGen.Ready>();
        }
        else if (random.Next(calm) == 0)
        {
            tell("isn't ready any more");
            client.Ask<PlayerMsgPackGen.ReadyCancel>();
        }
    }

    private void Sail()
    {
        // With calm at 50 his line breaks at about one step in 100, and he gives up at about one
        // in 200.
        if (random.Next(2 * calm) == 0) BreakOff();
        else if (random.Next(4 * calm) == 0)
        {
            tell("gives up");
            program.Client.Ask<PlayerMsgPackGen.IngameLeave>();
        }
    }

    // The room hears of it at once, or not before he has been silent for long.
    private void BreakOff()
    {
        // Unheard, the client stays open, but Play returns early until backAt and no longer moves
        // the program, so he just falls silent.
        bool isHeard = random.Next(2) == 0;
        if (isHeard) program.Client.Close();
        backAt = Now + Evening.OutageOf(random);
        tell($"loses his line for {backAt - Now:0} s{(isHeard ? "" : ", unheard")}");
    }

    private void ComeBack()
    {
        backAt = 0;
        // Kept here because GoHome clears room.
        var last = room;
        GoHome("is back");
        if (last == null || random.Next(3) == 0) return;
        // While the match still counts him in, matching leads him back to it. Otherwise he asks
        // for a seat in the same room, which may be refused.
        if (last.IsPlaying(Id)) Join("sails back", new MatchingActionsvRoomSendData(), static (methods, request) => methods.Answer(request).res);
        else Join("looks for his room", new ReserveActionsvRoomSendData { roomid = last.Id }, static (methods, request) => methods.Answer(request).res);
    }

    private void Leave(string why)
    {
        // The request has to go out before GoHome disposes of the program.
        program.Client.Ask<ActionsvUserMsgPackGen.Leave>(owner: PacketOwnerType.User);
        GoHome(why);
    }

    private void GoHome(string why)
    {
        tell(why);
        program?.Dispose();
        (program, room) = (null, null);
    }

    private void Join<T>(string how, T request, Func<SocialMethods, T, RoomSvForkResponse> reserve)
    {
        tell(how);
        // When refused he stays without a room, and a later step chooses anew.
        if (Call(request, reserve) is not { } seat) return;
        // The seat was given under the lock that Play still holds, so the room is expected in the
        // list; First throws if it isn't.
        room = game.Rooms.Rooms.First(room => room.Id == seat.roomid);
        program = new Visitor(Id, game.Rooms.Stages[room.Order.content_id]);
        program.Client.Join(room, seat);
    }

    /// <summary>
    /// Call tells a refusal by null and so needs an answer that is an object. Here the methods
    /// themselves serve as one.
    /// </summary>
    private void Do<T>(T request, Action<SocialMethods, T> answer) => Call(request, (methods, request) =>
    {
        answer(methods, request);
        return methods;
    });

    /// <summary>Calls the social server; null when it refuses.</summary>
    private TAnswer Call<T, TAnswer>(T request, Func<SocialMethods, T, TAnswer> answer) where TAnswer : class
    {
        game.World.See(Id);
        try
        {
            var methods = new SocialMethods(game.World, game.World.Players[Id], Servers.Caller.Own);
            methods.CatchUp();
            return answer(methods, request);
        }
        catch (Refusal refusal)
        {
            // Takes back what the refused request had begun, before the commit in the finally
            // block.
            game.World.Players.Rollback();
            tell($"reads \"{refusal.Message}\"");
            return null;
        }
        finally
        {
            game.World.Players.Commit();
        }
    }
}
