using Servers;
using Servers.Players;

namespace ClientTests.Match;

// What tests of whole matches have in common: getting into a match, walking and waiting
public sealed partial class WholeMatchTests
{
    private static PlayerObject Watched => Hud.cameraController.target;

    private static InGameTop Hud => InGameTop.current;
    private static string RaftPieces => string.Join(' ', InGameManager.instance.boatObject.GetInChildren<RaftLook>().pieces
        .Where(static piece => piece.model.Owner.Active).Select(static piece => piece.model.Name));

    /// <summary>Where the compass shows the raft, while that is out of sight.</summary>
    private static Compass RaftMark => Enumerable.Range(0, Hud.rt_CompassRoot.ChildCount).Select(static i => Hud.rt_CompassRoot.Child(i).Get<Compass>())
        .Single(static mark => mark.Owner.Active && mark.img_CompassIcons[(int)CompassChecker.CompassType.BaseCamp].Enabled);

    private static PlayerManager.PlayerInfo Self => PlayerManager.instance.selfPlayer;

    /// <summary>The words over the player's head.</summary>
    private static string Said => ((IStampDictionary)StampScreenManager.instance.stampManager).GetStamp(Self.id)?.displayText;

    private static string Time => new(Hud.cmp_RemainTime.txt_Time.GetVariousCodeReader().ToString());

    /// <summary>Does what the handler of the room's cancellation does.</summary>
    private static void CallOff()
    {
        RoomManager.instance.SetNotContest();
        RoomManager.instance.recvInGameNoContestCallback?.Invoke();
    }

    /// <summary>The match is about to be built.</summary>
    private void Board(Action inRoom = null, bool isPsychopath = false, Action<Player> change = null)
    {
        game.BeginAtHome(player =>
        {
            if (isPsychopath) player.User.level = (short)World.Constants.user_level_unlock_psychopath_select;
            change?.Invoke(player);
        });
        GameWorld.OpenRoom();
        if (isPsychopath) GameWorld.WishPsychopath();
        inRoom?.Invoke();
        GameWorld.StartMatch();
    }

    private void Begin(Action inRoom = null, Action atStart = null, bool isPsychopath = false, Action<Player> change = null)
    {
        Board(inRoom, isPsychopath, change);
        GameWorld.Reach("EventScene");
        atStart?.Invoke();
        Until(() => InGameManager.instance.isGameStart, "the battle");
        PlayerManager.instance.StopAllBot(); // the tests tell what happens
        // Out of the player's way: nobody can be pushed aside.
        var bots = PlayerManager.instance.botControllerList.list;
        for (int i = 0; i < bots.count; i++) bots.datas[i].value.playerObject._position = new Vector3(-25 + i, 0, -4);
    }

    /// <summary>Another player comes into the room of this one, or back into his match.</summary>
    private void Join(ScriptedClient client, string name = "Wren")
    {
        lock (global::Servers.Program.Work)
        {
            var room = game.World.Lobby.Find(client.Id, RoomManager.instance.roomInfo.roomid).Room;
            client.Join(room, room.Reserve(new proto.UserRoomSvInfo { userid = client.Id, name = name, modelid = CharModelIds.Perry, level = 9 }));
        }
    }

    /// <summary>Another player waits in his room until this one is there and ready.</summary>
    private Servers.Rooms.Room EnterRoomOf(ScriptedClient mate)
    {
        game.BeforeFrame = () =>
        {
            mate.Poll();
            mate.Ask<CommonMsgPackGen.Ping>(owner: PacketOwnerType.Server); // or the room gives him up
        };
        Servers.Rooms.Room room;
        lock (global::Servers.Program.Work)
        {
            room = game.World.Lobby.Open(new proto.RoomSvForkRequest
            {
                userid = 2, user_name = "Wren", room_name = "Wren", room_comment = "", worker_type = WorkerType.FreePlay, content_id = StageIds.MangroveCove,
            });
            mate.Join(room, room.Reserve(new proto.UserRoomSvInfo { userid = 2, name = "Wren", modelid = CharModelIds.Perry, level = 9 }));
        }
        GameWorld.EnterRoom(info => info.id == room.Id);
        GameWorld.Take(MultRoom.ReadinessEvent);
        Until(() => RoomManager.instance.isReadyOkAllMember, "a ready crew");
        return room;
    }

    /// <summary>The opening scene and the count-down are over.</summary>
    private void AwaitControls()
    {
        Until(() => !InGameManager.instance.isDirectionStartCountDown, "the end of the count-down");
        Until(() => GameWorld.TopPage == "InGameTop" && !PageManager.instance.mainContext.isBusyTotal, "the end of the opening scene");
    }

    /// <summary>Goes there by the keys.</summary>
    private void Walk(Vector3 to)
    {
        foreach (var (axis, less, more) in new[] { (0, Key.A, Key.D), (2, Key.S, Key.W) })
        {
            float way = to[axis] - Self.chara._position[axis];
            if (MathF.Abs(way) < 0.2f) continue;
            var key = way < 0 ? less : more;
            Input.Press(key);
            Until(() => (to[axis] - Self.chara._position[axis]) * way <= 0, $"the way to {to}, from {Self.chara._position}");
            Input.Release(key);
            Wait(0.2f);
        }
    }

    /// <summary>The log for the raft lies in the place before it, so he need not come again with it.</summary>
    private void WalkAboard()
    {
        Walk(new Vector3(0, 0, 10));
        Input.Press(Key.W);
        Until(() => Hud.go_DeadPlayerButtonRoot.Active, "the controls of those aboard");
        Input.Release(Key.W);
    }

    private void Until(Func<bool> condition, string what)
    {
        var limit = new WaitLimit(what);
        while (!condition())
        {
            limit.Check($"\"{GameWorld.TopPage}\" is open.");
            GameWorld.Frame();
            everyFrame?.Invoke();
        }
    }

    private void Wait(float seconds)
    {
        for (int i = 0; i < seconds * Runtime.FramesPerSecond; i++)
        {
            GameWorld.Frame();
            everyFrame?.Invoke();
        }
    }

    private static void Tap(Key key)
    {
        Input.Press(key);
        Input.Release(key);
    }

    private void Press(Key key)
    {
        Input.Press(key);
        Wait(0.1f);
        Input.Release(key);
        Wait(0.1f);
    }
}
