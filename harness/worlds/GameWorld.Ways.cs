using System.Net.Sockets;
using System.Reflection;
using Kyv;
using Servers;
using Servers.Players;

namespace Harness;

// What the player taps to get home from the first start, into a room and into a match.
public sealed partial class GameWorld
{
    /// <summary>From the first start until the content is there.</summary>
    public static void Begin()
    {
        Reach("TitleTop");
        Tap(TitleTop.AutoLoginEvent);
        Until(() => SceneObject.Find("Agreement") != null, "the agreement");
        Tap(TitleTop.AgreeYesEvent);
    }

    /// <summary>From the home screen into a room of the player's own.</summary>
    public static void OpenRoom()
    {
        Take(HomeTop.ToMultEvent);
        Reach("MultTop");
        Take(MultTop.ToCreateRoomEvent);
        Reach("MultCreateRoom");
        Take(MultCreateRoom.ToCreateEvent);
        Reach("MultRoom");
        Until(() => RoomManager.instance.roomMemeber.count > 0, "the player himself");
    }

    /// <summary>Into a room of the player's own, from wherever he is and without its pages.</summary>
    public static void EnterRoom()
    {
        bool isIn = false;
        RoomManager.instance.recvInGameStartCallback = static () => PageManager.instance.mainContext.Change("InGameTop");
        RoomManager.instance.CreateRoom(RoomEntranceType.Free, "Room", "", () => isIn = true, null);
        Until(() => isIn && RoomManager.instance.roomMemeber.count > 0, "the room");
    }

    /// <summary>Breaks the player's connection to his room.</summary>
    public static void CutOff() =>
        ((Socket)typeof(TcpByteStreamClient).GetField("client", BindingFlags.NonPublic | BindingFlags.Instance).GetValue(NetworkManager.iact)).Shutdown(SocketShutdown.Both);

    /// <summary>From his room into a match with bots, up to its opening scene.</summary>
    public static void Sail(bool isPsychopath = false)
    {
        RoomManager.instance.Readiness(psychopathHopeFlag: isPsychopath ? 1 : 0);
        Until(static () => RoomManager.instance.isReadyOkAllMember, "a ready crew");
        RoomManager.instance.StartOwner();
        Until(static () => EventSceneManager.isValid, "the opening scene");
    }

    /// <summary>
    /// From a name, the title or a match's result to the home screen: leaves the tutorial and closes all that is to be told
    /// first. Returns the pages that he has seen on the way.
    /// </summary>
    public static HashSet<string> ReachHome()
    {
        int quiet = 0;
        HashSet<string> seen = [];
        Until(() =>
        {
            seen.Add(TopPage);
            quiet = TopPage == "HomeTop" && PageSystemManager.isStable && NetworkManager.isoc is { isBusy: false } ? quiet + 1 : 0;
            CloseTopPage();
            return quiet > 5;
        }, "the home screen");
        return seen;
    }

    /// <summary>Leaves a page that stands between the player and his home, once it takes input. False when there is none.</summary>
    public static bool CloseTopPage()
    {
        if (TopPage == "TutorialTop")
        {
            if (PageSystemManager.isStable) TutorialTop.current.SendEvent(TutorialTop.RetireEvent);
            return true;
        }
        string closes = TopPage switch
        {
            "TutorialTips" or "HomeLoginBonus" or "RecvRankingReward" or "Help" or "InGameResultBeginnerSupport" or "UserLevelUp" => Page.ToBackEvent,
            "InGameResult" => InGameResult.ToNextEvent,
            "InGameResultReward" => InGameResultReward.ToHomeEvent,
            "TitleTop" => TitleTop.AutoLoginEvent,
            "SystemYesNo" => PageEvent.Yes,
            "NoticeWebView" or "SystemEffectMessage" or "SystemMessage" or "TutorialMessage" => PageEvent.Ok,
            _ => "",
        };
        if (closes != "" && TopContext is { isBusyTotal: false } && !UISystemManager.instance.isSystemBlocking) Tap(closes);
        return closes != "";
    }

    /// <summary>A new player, from the first start to his home.</summary>
    public static void BeginAtHome(string name = "Marisol")
    {
        Begin();
        Reach("CreateUser");
        PageManager.instance.normalContext.FindPage<CreateUser>().input.Text = name;
        Take(CreateUser.CreateEvent);
        ReachHome();
    }

    /// <summary>
    /// Brings a new player home, changes what the servers know about him, and brings him home again. Returns the pages that he has seen on
    /// the way back.
    /// </summary>
    public HashSet<string> BeginAtHome(Action<Player> change)
    {
        BeginAtHome();
        lock (Program.Work) change(World.Players[UserManager.instance.userId]);
        Start();
        Reach("TitleTop");
        Tap(TitleTop.AutoLoginEvent);
        return ReachHome();
    }
}
