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
            if (match == 1) GameWorld.OpenRoom();
            else EnterCrewsRoom();
            GameWorld.Until(static () => Guest is not null, "the guest");
            if (match == 2)
            {
                GameWorld.Until(static () => Guest is { titleid: Servers.Rooms.Member.AwayTitle }, "the loss of the guest");
                tell("The guest's seat waits for him.");
                GameWorld.Until(static () => Guest is { titleid: not Servers.Rooms.Member.AwayTitle }, "the guest's return");
            }
            GameWorld.StartMatch();
            AwaitResult(tell, match);
        }
    }

    public static void Join(Action<string> tell)
    {
        GameWorld.BeginAtHome(GuestName);
        for (int match = 1; match <= Matches; match++)
        {
            if (match == 1) GameWorld.EnterRoom(static room => room is { ownerName: HostName, ingame_state: IngameRoomState.Lobby });
            else EnterCrewsRoom();
            tell($"He is in the room at {RoomManager.instance.roomInfo.host}.");
            if (match == 2)
            {
                GameWorld.Until(static () => RoomManager.instance.GetRoomMemberInfo((int)RoomManager.instance.joinRoomOwnerID) is { readyFlag: true }, "the host");
                GameWorld.LoseConnection();
                EnterCrewsRoom();
                tell("He is back in the room.");
            }
            GameWorld.Take(MultRoom.ReadinessEvent);
            GameWorld.Until(static () => InGameManager.instance?.isGameStart == true, "the battle");
            if (match == 1)
            {
                GameWorld.Reach("InGameTop");
                GameWorld.LoseConnection();
                GameWorld.Take(HomeTop.RankMatchEvent);
                GameWorld.Until(() => InGameTop.current is { isReady: true }, "the same battle");
                tell("He is back in the match.");
            }
            AwaitResult(tell, match);
        }
    }

    private static RoomManager.RoomMember Guest => RoomManager.instance.roomMemeber.FirstOrDefault(static member => member.name == GuestName);

    /// <summary>The list begins with it.</summary>
    private static void EnterCrewsRoom() => GameWorld.EnterRoom(static _ => true);

    private static void AwaitResult(Action<string> tell, int match)
    {
        GameWorld.Until(static () => InGameManager.instance?.recvResultNotice is not null, "the result");
        tell($"Match {match} is over: {InGameManager.instance.questProgress}.");
        GameWorld.ReachHome();
    }
}
