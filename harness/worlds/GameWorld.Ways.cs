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
        Until(static () => Offers(MultRoom.JoinBotEvent), "the button that sets sail");
    }

    /// <summary>From the home screen into a room of the list, as soon as it is there.</summary>
    public static void EnterRoom(Predicate<RoomManager.RoomInfo> isWanted)
    {
        Take(HomeTop.ToMultEvent);
        Reach("MultTop");
        int row;
        while ((row = FindRoom()) < 0)
        {
            Take(MultTop.UpdateListEvent);
            for (int i = 0; i < Runtime.FramesPerSecond; i++) Frame();
        }
        Take(MultTop.JoinEvent, row);
        Reach("MultRoom");
        Until(() => RoomManager.instance.roomMemeber.count > 0, "the crew");

        int FindRoom()
        {
            for (int i = 0; RoomManager.instance.GetRoomInfo(i) is { } room; i++)
                if (isWanted(room)) return i;
            return -1;
        }
    }

    /// <summary>Breaks the player's connection to his room.</summary>
    public static void CutOff() => RoomLine.Shutdown(SocketShutdown.Both);

    /// <summary>The player's end of that connection.</summary>
    internal static Socket RoomLine
    {
        get => (Socket)lineField.GetValue(NetworkManager.iact);
        set => lineField.SetValue(NetworkManager.iact, value);
    }

    private static readonly FieldInfo lineField = typeof(TcpByteStreamClient).GetField("client", BindingFlags.NonPublic | BindingFlags.Instance);

    /// <summary>The same, and the player reads it and comes home. Returns the pages that he has seen on the way.</summary>
    public static HashSet<string> LoseConnection()
    {
        CutOff();
        Answer("SystemMessage", PageEvent.Ok);
        return ReachHome();
    }

    /// <summary>In a room: the player would like to be the psychopath.</summary>
    public static void WishPsychopath() => Tap((UITransform)PageManager.instance.normalContext.FindPage<MultRoom>().userDataList
        .First(static row => row.tgl_psychopathHope.Owner.Active).tgl_psychopathHope.Transform);

    /// <summary>From his room into a match, as soon as everybody is ready.</summary>
    public static void StartMatch()
    {
        Until(static () => Offers(MultRoom.JoinBotEvent), "a ready crew");
        Take(MultRoom.JoinBotEvent);
    }

    /// <summary>From his room into a match with bots, up to its opening scene.</summary>
    public static void Sail(bool isPsychopath = false)
    {
        if (isPsychopath) WishPsychopath();
        StartMatch();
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
            if (!PageSystemManager.isStable) return true;
            Input.Press(Key.Escape); // a new player has no button for it
            Frame();
            Input.Release(Key.Escape);
            Frame();
            return true;
        }
        string closes = TopPage switch
        {
            "TutorialTips" or "HomeLoginBonus" or "RecvRankingReward" or "Help" or "InGameResultBeginnerSupport" or "UserLevelUp" => Page.ToBackEvent,
            "InGameResult" => InGameResult.ToNextEvent,
            "InGameResultReward" => InGameResultReward.ToHomeEvent,
            "TitleTop" => TitleTop.AutoLoginEvent,
            "SystemYesNo" => PageEvent.Yes,
            "NoticeWebView" or "SystemEffectMessage" or "SystemMessage" or "TutorialMessage" or "PresentRewardConfirm" => PageEvent.Ok,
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
        GoHome(name);
    }

    /// <summary>
    /// The same with a player whom the servers know otherwise. They tell his program with their next answer. Returns the pages that he has seen on the
    /// way.
    /// </summary>
    public HashSet<string> BeginAtHome(Action<Player> change)
    {
        Begin();
        Reach("CreateUser");
        lock (Program.Work) change(World.Players[UserManager.instance.userId]);
        return GoHome("Marisol");
    }

    private static HashSet<string> GoHome(string name)
    {
        PageManager.instance.normalContext.FindPage<CreateUser>().input.Text = name;
        Take(CreateUser.CreateEvent);
        return ReachHome();
    }
}
