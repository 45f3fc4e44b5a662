using System.Diagnostics;
using System.IO;
using Servers;

namespace Benchmarks;

/// <summary>
/// A <see cref="GameWorld"/> as players have it: in real time, its servers in a process of their own. The player is known
/// there and has come home.
/// </summary>
internal sealed class HomeGame : IDisposable
{
    private readonly DirectoryInfo serverFolder = Directory.CreateTempSubdirectory("brackwater-servers-");
    private readonly ServerProcess servers;
    private readonly GameWorld game;

    /// <param name="watch">Sees each frame from the title on.</param>
    public HomeGame(FrameWatch watch = null)
    {
        Files.PrivateFolder = serverFolder.FullName;
        Settings.Load([]);
        servers = new ServerProcess("--content=" + Path.Combine(GameWorld.Content, FileServer.FolderName));
        string login = "--login-address=" + servers.Found.GetProperty("login").GetString();
        game = new GameWorld([login, .. Settings.ForGuests.Select(static setting => $"--{setting.Key}={setting.Value}")], awaitTurn: null);
        // As the program does when it starts.
        Physics.WarmUp();
        proto.Json.WarmUp();
        game.RunFrame = static () =>
        {
            Runtime.Frame();
            if (Window.IsOpen) Window.Show();
        };
        GameWorld.Reach("TitleTop");
        if (watch is not null) game.RunFrame = watch.Frame;
        game.BeforeFrame = new FramePace().Await;
        GameWorld.BeginAtHome();
    }

    /// <summary>A fresh start of the program, up to a title that takes input.</summary>
    public void ReachTitle()
    {
        var pace = game.BeforeFrame;
        game.BeforeFrame = null;
        game.Start();
        GameWorld.Reach("TitleTop");
        game.BeforeFrame = pace;
    }

    /// <summary>From the press of the start button until the home screen takes input.</summary>
    public void GoHome()
    {
        Send(TitleTop.AutoLoginEvent);
        WaitFor(static () => GameWorld.TopPage == "HomeTop" && !PageManager.instance.isChanging);
    }

    /// <summary>Closes what the home screen tells, until nothing moves but the characters.</summary>
    public void Rest()
    {
        for (int quiet = 0; quiet < 300; quiet++)
        {
            GameWorld.Frame();
            if (GameWorld.CloseTopPage() || GameWorld.TopPage != "HomeTop" || NetworkManager.isoc is { isBusy: true }) quiet = 0;
        }
    }

    /// <summary>From home to a page, and back after a second.</summary>
    public void Visit(string way)
    {
        Send(way);
        Wait(1);
        for (int quiet = 0; quiet < 10; quiet++)
        {
            GameWorld.Frame();
            if (GameWorld.CloseTopPage() || !PageSystemManager.isStable || NetworkManager.isoc is { isBusy: true }) quiet = 0;
            else if (GameWorld.TopPage != "HomeTop") Send(Page.ToBackEvent);
        }
    }

    /// <summary>However long it takes, a whole match for example.</summary>
    public void WaitFor(Func<bool> condition)
    {
        while (!condition()) GameWorld.Frame();
    }

    public void Wait(double seconds)
    {
        var clock = Stopwatch.StartNew();
        WaitFor(() => clock.Elapsed.TotalSeconds > seconds);
    }

    public void Dispose()
    {
        game.Dispose();
        servers.Dispose();
        serverFolder.Delete(recursive: true);
    }

    private static void Send(string name) => PageManager.instance.normalContext.SendEvent(name);
}
