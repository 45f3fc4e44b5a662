using System.Diagnostics;
using System.IO;
using System.Threading;
using Game.Content;
using Servers;

namespace Benchmarks;

/// <summary>The whole game without a window, its servers, and a player who is known there.</summary>
internal sealed class HomeGame : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("brackwater-").FullName;
    private readonly ServerProcess servers;
    private readonly FrameWatch watch;

    /// <param name="watch">Sees each frame from the title on, which then run at the pace of the game.</param>
    public HomeGame(FrameWatch watch = null)
    {
        this.watch = watch;
        Runtime.Reset();
        Packer.Run(AllContent.Parts(), folder, AllContent.IsShipped);
        Files.PrivateFolder = Path.Combine(folder, "client");
        Files.MakeFolder(Files.PrivateFolder);
        Settings.Load([]);
        servers = new ServerProcess("--content=" + Path.Combine(folder, FileServer.FolderName));
        ReachTitle();
        GoHome(inRealTime: watch is not null);
    }

    // After the first download the game restarts, and has no pages for a moment.
    private static bool HasPages => PageManager.instance != null && PageManager.instance.systemContext is not null;

    private static string TopPage => HasPages && PageManager.instance.normalContext.hierarchy is { count: > 0 } pages ? pages.last.name : "";

    /// <summary>A fresh start of the program, up to a title that takes input.</summary>
    public void ReachTitle()
    {
        Preferences.Save();
        Runtime.Reset();
        UserManager.autoLogin = false;
        Files.ShippedFolder = Path.Combine(folder, "shipped");
        Files.PrivateFolder = Path.Combine(folder, "client");
        Settings.Load([]);
        Settings.LoginAddress = servers.Found.GetProperty("login").GetString();
        ProjectConfing.Launch();
        PlayerPrefsWrapper.RegisterTosVersion(new Version(99, 0, 0));
        PlayerPrefsWrapper.RegisterPrivacyPolicyVersion(new Version(99, 0, 0));
        while (!PageSystemManager.isStable) Runtime.Frame();
    }

    /// <summary>From the press of the start button until the home screen takes input.</summary>
    /// <param name="inRealTime">At 30 frames a second, as players have it.</param>
    public void GoHome(bool inRealTime)
    {
        var clock = Stopwatch.StartNew();
        Send("AutoLogin");
        for (int frame = 1; TopPage != "HomeTop" || PageManager.instance.isChanging; frame++)
        {
            Frame();
            Answer();
            while (inRealTime && clock.Elapsed.TotalSeconds * Runtime.FramesPerSecond < frame) Thread.Sleep(1);
        }
    }

    /// <summary>Closes what the home screen tells, until nothing moves but the characters.</summary>
    public void Rest()
    {
        for (int quiet = 0; quiet < 300; quiet++)
        {
            Frame();
            if (Answer() || TopPage != "HomeTop" || NetworkManager.isoc is { isBusy: true }) quiet = 0;
        }
    }

    /// <summary>From home to a page, and back after a second.</summary>
    public void Visit(string way)
    {
        Send(way);
        Wait(1);
        for (int quiet = 0; quiet < 10; quiet++)
        {
            Frame();
            if (Answer() || !PageSystemManager.isStable || NetworkManager.isoc is { isBusy: true }) quiet = 0;
            else if (TopPage != "HomeTop") Send("ToBack");
        }
    }

    /// <summary>From home into a match with bots, up to its opening scene.</summary>
    public void Sail()
    {
        var rooms = RoomManager.instance;
        rooms.recvInGameStartCallback = static () => PageManager.instance.mainContext.Change("InGameTop");
        bool isIn = false;
        rooms.CreateRoom(RoomEntranceType.Free, "Room", "", () => isIn = true, null);
        WaitFor(() => isIn && rooms.roomMemeber.count > 0);
        rooms.Readiness(0);
        WaitFor(() => rooms.isReadyOkAllMember);
        rooms.StartOwner();
        WaitFor(static () => EventSceneManager.isValid);
    }

    /// <summary>Runs frames at the pace of the game.</summary>
    public void WaitFor(Func<bool> condition)
    {
        var clock = Stopwatch.StartNew();
        for (int frame = 1; !condition(); frame++)
        {
            Frame();
            while (clock.Elapsed.TotalSeconds * Runtime.FramesPerSecond < frame) Thread.Sleep(1);
        }
    }

    public void Wait(double seconds)
    {
        var clock = Stopwatch.StartNew();
        WaitFor(() => clock.Elapsed.TotalSeconds > seconds);
    }

    public void Dispose()
    {
        Runtime.Reset();
        servers.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    private void Frame()
    {
        if (watch is null) Runtime.Frame();
        else watch.Frame();
    }

    private static bool Answer()
    {
        if (!HasPages) return false;
        var dialogs = PageManager.instance.systemContext;
        if (dialogs.hierarchy is { count: > 0 })
        {
            if (!dialogs.isBusyTotal) dialogs.SendEvent(dialogs.hierarchy.last.name == "SystemYesNo" ? "[YES]" : "[OK]");
            return true;
        }
        string answer = TopPage switch
        {
            "CreateUser" => "Create",
            "TutorialTop" => "Retire",
            "TutorialTips" or "HomeLoginBonus" or "Help" or "UserLevelUp" or "InGameResultBeginnerSupport" => "ToBack",
            "InGameResult" => "ToNext",
            "InGameResultReward" => "ToHome",
            _ => "",
        };
        if (answer != "" && PageSystemManager.isStable) Send(answer);
        return answer != "";
    }

    private static void Send(string name) => PageManager.instance.normalContext.SendEvent(name);
}
