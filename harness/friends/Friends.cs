namespace Harness;

/// <summary>
/// Two friends who play together, each by tapping as a person would: one hosts, the other has joined his game. They play
/// two matches, the second one as the same crew. The guest is cut off in each, once at sea and once before the start, and comes back.
/// </summary>
public static class Friends
{
    /// <summary>The names of the players. The guest looks for the host's room by his name.</summary>
    private const string HostName = "Ada", GuestName = "Ben";

    private const int Matches = 2;

    public static void Host(Action<string> tell)
    {
        GameWorld.BeginAtHome(HostName);
        for (int match = 1; match <= Matches; match++)
        {
            GameWorld.OpenRoom(); // after a match his friend may be there already
            GameWorld.Until(static () => Guest is not null, "the guest");
            if (match == 2)
            {
                GameWorld.Until(static () => Guest is { titleid: Servers.Rooms.Member.AwayTitle }, "the loss of the guest");
                tell("The guest's seat waits for him.");
                GameWorld.Until(static () => Guest is { titleid: not Servers.Rooms.Member.AwayTitle }, "the guest's return");
            }
            SetSail();
            AwaitResult(tell, match);
        }
    }

    public static void Join(Action<string> tell)
    {
        GameWorld.BeginAtHome(GuestName);
        for (int match = 1; match <= Matches; match++)
        {
            if (match == 1) EnterHostsRoom();
            else EnterCrewsRoom();
            tell($"He is in the room at {RoomManager.instance.roomInfo.host}.");
            if (match == 2)
            {
                GameWorld.Until(static () => RoomManager.instance.GetRoomMemberInfo((int)RoomManager.instance.joinRoomOwnerID) is { readyFlag: true }, "the host");
                Cut();
                EnterCrewsRoom();
                tell("He is back in the room.");
            }
            SetSail();
            GameWorld.Until(static () => InGameManager.instance?.isGameStart == true, "the battle");
            if (match == 1)
            {
                GameWorld.Reach("InGameTop");
                Cut();
                GameWorld.Take(HomeTop.RankMatchEvent);
                GameWorld.Until(() => InGameTop.current is { isReady: true }, "the same battle");
                tell("He is back in the match.");
            }
            AwaitResult(tell, match);
        }
    }

    private static RoomManager.RoomMember Guest => RoomManager.instance.roomMemeber.FirstOrDefault(static member => member.name == GuestName);

    private static void EnterHostsRoom()
    {
        GameWorld.Take(HomeTop.ToMultEvent);
        GameWorld.Reach("MultTop");
        int row;
        while ((row = FindRoom()) < 0)
        {
            GameWorld.Take(MultTop.UpdateListEvent);
            for (int i = 0; i < Runtime.FramesPerSecond; i++) GameWorld.Frame();
        }
        GameWorld.Take(MultTop.JoinEvent, row);
        GameWorld.Reach("MultRoom");
    }

    private static int FindRoom()
    {
        for (int i = 0; RoomManager.instance.GetRoomInfo(i) is { } room; i++)
            if (room.ownerName == HostName && room.ingame_state == IngameRoomState.Lobby) return i;
        return -1;
    }

    /// <summary>The list begins with it.</summary>
    private static void EnterCrewsRoom()
    {
        GameWorld.Take(HomeTop.ToMultEvent);
        GameWorld.Reach("MultTop");
        GameWorld.Take(MultTop.JoinEvent, 0);
        GameWorld.Reach("MultRoom");
    }

    /// <summary>The host owns the room, and starts the match once all are ready.</summary>
    private static void SetSail()
    {
        GameWorld.Until(static () => RoomManager.instance.roomMemeber.count > 0, "the crew");
        RoomManager.instance.Readiness(0);
        if (RoomManager.instance.joinRoomOwnerID != UserManager.instance.userId) return;
        GameWorld.Until(static () => RoomManager.instance.isReadyOkAllMember, "a ready crew");
        GameWorld.Take(MultRoom.JoinBotEvent);
    }

    /// <summary>Cuts the guest's connection. He is told, and comes home.</summary>
    private static void Cut()
    {
        GameWorld.CutOff();
        GameWorld.Answer("SystemMessage", PageEvent.Ok);
        GameWorld.ReachHome();
    }

    private static void AwaitResult(Action<string> tell, int match)
    {
        GameWorld.Until(static () => InGameManager.instance?.recvResultNotice is not null, "the result");
        tell($"Match {match} is over: {InGameManager.instance.questProgress}.");
        GameWorld.ReachHome();
    }
}
