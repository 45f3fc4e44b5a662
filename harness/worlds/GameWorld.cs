using System.Reflection;
using Servers;
using Servers.Matches;
using Servers.Players;
using Servers.Rooms;

namespace Harness;

/// <summary>
/// The whole game without a window: its packed content, its servers, and a player who taps. Its files survive
/// <see cref="Start"/>.
/// </summary>
public sealed partial class GameWorld : TestWorld
{
    /// <summary>The packed content, which lies beside the program.</summary>
    public static readonly string Content = typeof(GameWorld).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().First(static one => one.Key == "Program").Value;

    public readonly FileServer Files;
    public WebServer Servers { get; private set; }

    /// <summary>Faults of the file server, by path, and of the other servers, by method.</summary>
    public readonly Faults FileFaults = new(), Faults = new(Path.GetFileNameWithoutExtension);

    public World World { get; private set; }

    /// <summary>The room server, on the game's clock.</summary>
    public RoomServer Rooms { get; private set; }

    /// <summary>
    /// Each frame waits for the servers' answers that are under way. Then the same seed and the same taps give the same match.
    /// </summary>
    public bool WaitsForAnswers;

    /// <summary>Called before each frame.</summary>
    public Action BeforeFrame;

    /// <summary>Runs the frame. Benchmarks replace it to measure the time.</summary>
    public Action RunFrame = static () => Runtime.Frame();

    private static GameWorld current;
    private static double now;
    private static System.Numerics.Vector2 tapped;

    /// <summary>The tables as the servers have read them.</summary>
    private static ServerTables serverTables;
    private static ISingletonAsset[] tables = [];
    private static System.Collections.Generic.Dictionary<int, Stage> stages;

    private readonly int seed;
    private readonly bool downloads;
    private readonly string[] settings;

    /// <param name="seed">The seed of everything random.</param>
    /// <param name="isHosted">Its servers can be called from other machines, too.</param>
    /// <param name="downloads">The player's program lacks the content that the servers have.</param>
    public GameWorld(int seed = 1, bool isHosted = false, bool downloads = false)
    {
        current = this;
        now = 1_700_000_000;
        Engine.Files.PrivateFolder = Path.Combine(Folder, "client");
        if (serverTables is null) ReadTables();
        Files = new FileServer(Path.Combine(Content, FileServer.FolderName), isHosted: isHosted, inFront: FileFaults.Serve);
        this.seed = seed;
        OpenServers(isHosted);
        (this.downloads, settings) = (downloads, ["--login-address=" + Servers.Address]);
        if (isHosted) settings = [.. settings, "--login-certificate=" + HostCertificate.Hash];
        Start();
    }

    /// <summary>
    /// The game of a player whose servers run elsewhere: beside another game, as in <see cref="SecondGame"/>, or in another
    /// process.
    /// </summary>
    /// <param name="settings">As on the command line, with the servers.</param>
    /// <param name="awaitTurn">See <see cref="BeforeFrame"/>.</param>
    public GameWorld(string[] settings, Action awaitTurn)
    {
        this.settings = settings;
        BeforeFrame = awaitTurn;
        current = this;
        Start();
    }

    /// <summary>Also opens the game again after <see cref="CloseServers"/>, at another address.</summary>
    public void OpenServers(bool isHosted = false)
    {
        Rooms = new RoomServer(static () => now, seed) { Stages = stages, IsHosted = isHosted };
        World = new World(new PlayerStore(Path.Combine(Folder, "players"), seed), Rooms) { ResourceUrl = Files.Address, PatchVersion = Files.Version };
        Servers = new WebServer(World, isHosted: isHosted, inFront: Faults.Serve);
    }

    /// <summary>The host closes his game.</summary>
    public void CloseServers()
    {
        lock (Program.Work)
        {
            Rooms.CloseDown();
            World.Players.Commit();
        }
        for (int i = 0; i < Runtime.FramesPerSecond / 2; i++) Frame(); // programs read that the game is closed
        Servers.Dispose();
        Rooms.Dispose();
    }

    /// <summary>Lets friends join, and returns PORT/CODE.</summary>
    public string Invite()
    {
        World.Invitation = Invitation.Seal(Settings.ForGuests, Settings.JoinCode);
        return $"{new Uri(Servers.Address).Port}/{Settings.JoinCode}";
    }

    /// <summary>A stage with a changed plan.</summary>
    public static Stage PlanStage(Func<StagePlan, StagePlan> change, int stage = StageIds.MangroveCove) => new(serverTables, change(stages[stage].Plan));

    /// <summary>All matches take place on one island, whose plan is changed like this.</summary>
    public void PlanIsland(Func<StagePlan, StagePlan> change, int stage = StageIds.MangroveCove) =>
        Rooms.Stages = new Dictionary<int, Stage> { [stage] = PlanStage(change, stage) };

    /// <summary>Name of the page on top of all, or "".</summary>
    public static string TopPage => TopContext is { } context ? context.hierarchy.Get(context.hierarchy.count - 1).name : "";

    /// <summary>The context of the page on top of all; null when none is open.</summary>
    public static PageContextBase TopContext
    {
        get
        {
            if (PageManager.instance == null) return null;
            var contexts = PageManager.instance.contexts;
            for (int i = contexts.count - 1; i >= 0; i--)
                if (contexts.datas[i].hierarchy is { count: > 0 }) return contexts.datas[i];
            return null;
        }
    }

    /// <summary>As a fresh process: only the files are left.</summary>
    public void Start(bool isKilled = false)
    {
        if (!isKilled) Preferences.Save();
        using var rest = Program.Work.EnterScope();
        Reset();
        RandomNumbers.Seed(seed);
        Engine.Files.ShippedFolder = Path.Combine(Content, "shipped");
        Engine.Files.ServedFolder = downloads ? Path.Combine(Folder, "nothing") : Path.Combine(Content, FileServer.FolderName);
        Engine.Files.PrivateFolder = Path.Combine(Folder, "client");
        Engine.Files.MakeFolder(Engine.Files.PrivateFolder);
        Settings.Load(settings);
        if (!ProjectConfing.Launch()) throw new InvalidOperationException("The game does not start.");
        KeepTables();
    }

    /// <summary>Runs frames until a page is open, has been seen and takes input.</summary>
    public static void Reach(string page) => Until(() =>
        TopPage == page && !TopContext.isBusyTotal && !UISystemManager.instance.isSystemBlocking && !IsWaiting, "the page " + page);

    public static new void Until(Func<bool> condition, string what)
    {
        var limit = new WaitLimit(what);
        while (!condition())
        {
            limit.Check($"\"{TopPage}\" is open.");
            Frame();
        }
    }

    /// <summary>
    /// One frame, while the servers rest: here they share a process with the game, and its tables, which come and go.
    /// </summary>
    public static void Frame()
    {
        current.BeforeFrame?.Invoke();
        lock (Program.Work)
        {
            // The game's clock may run a minute ahead of the network.
            if (!current.WaitsForAnswers) (Kyv.CommonPacketHandler.mostMissedPongs, Kyv.CommonPacketHandler.longestAnswer) = (int.MaxValue, float.PositiveInfinity);
            current.RunFrame();
            KeepTables();
            now += Time.UnscaledDelta;
            current.Rooms?.Tick();
        }
        if (current.WaitsForAnswers)
            while (WebRequest.IsAnyRunning || Kyv.HttpClient.instance?.isWaiting == true) System.Threading.Thread.Sleep(0);
        // While an answer is on its way, the game's clock must not run far ahead of it.
        else if (NetworkManager.isoc is { isBusy: true }) System.Threading.Thread.Sleep(1);
        else System.Threading.Thread.Yield();
    }

    /// <summary>Taps the button that sends an event. If several do, the id tells which one.</summary>
    public static void Tap(string sends, int? id = null) => Tap(Find(sends, id).Last());

    /// <summary>Taps what sends no event of its own.</summary>
    public static void Tap(UITransform target) => Tap(MiddleOf(target));

    /// <summary>There is a button that sends an event.</summary>
    public static bool Offers(string sends, int? id = null) => Find(sends, id).Any();

    /// <summary>Lists keep rows that they don't need beside the screen.</summary>
    public static bool IsOnScreen(UITransform target) => MiddleOf(target) is { X: >= 0, Y: >= 0 } place && place.X <= Screen.Width && place.Y <= Screen.Height;

    private static IEnumerable<System.Numerics.Vector2> Find(string sends, int? id)
    {
        var buttons = new System.Collections.Generic.List<ButtonEx>();
        UISystemManager.instance.Owner.GetAllInChildren(buttons);
        return buttons.Where(button => button.Enabled && button.clickEventName == sends && (id ?? button.clickEventID) == button.clickEventID && IsOnScreen(button.UITransform))
            .Select(static button => MiddleOf(button.UITransform));
    }

    private static System.Numerics.Vector2 MiddleOf(UITransform target)
    {
        var corners = new System.Numerics.Vector3[4];
        target.GetWorldCorners(corners);
        var middle = UISystemManager.instance.uiCamera.WorldToScreen((corners[0] + corners[2]) / 2);
        return new(middle.X, middle.Y);
    }

    private static void Tap(System.Numerics.Vector2 at)
    {
        // Waits at the place of the last tap. Otherwise this would be the second click of a double click.
        for (int i = 0; i < Runtime.FramesPerSecond / 2 && System.Numerics.Vector2.Distance(at, tapped) < 10; i++) Frame();
        Press(at);
    }

    private static void Press(System.Numerics.Vector2 at)
    {
        tapped = at;
        Input.Press(0, at);
        Frame();
        Input.Release(0, at);
        Frame();
    }

    /// <summary>A double click. The second click comes when the first one has had its effect.</summary>
    public static void DoubleTap(string sends, int? id = null)
    {
        Wait();
        var at = Find(sends, id).Last();
        Press(at);
        Wait();
        Press(at);

        static void Wait()
        {
            int quiet = 0;
            Until(() => (quiet = PageSystemManager.isStable && !IsWaiting ? quiet + 1 : 0) > 1, "a quiet moment");
        }
    }

    /// <summary>Taps a button once no page change and no answer is pending.</summary>
    public static void Take(string sends, int? id = null)
    {
        Until(() => PageSystemManager.isStable && !IsWaiting, "a quiet moment");
        Tap(sends, id);
    }

    /// <summary>Taps a button of a dialog, for which other pages may be waiting.</summary>
    public static void Answer(string dialog, string sends)
    {
        Until(() => TopPage == dialog && !PageManager.instance.systemContext.isBusyTotal && !UISystemManager.instance.isSystemBlocking, "the dialog " + dialog);
        Tap(sends);
    }

    /// <summary>For <see cref="Faults"/>: the server refuses the request.</summary>
    public static async System.Threading.Tasks.Task Refuse(Microsoft.AspNetCore.Http.HttpContext http, byte[] answer) =>
        await http.Response.Body.WriteAsync(System.Text.Encoding.UTF8.GetBytes(System.Text.Encoding.UTF8.GetString(answer).Replace("\"res_code\":0", "\"res_code\":-2200")));

    public override void Dispose()
    {
        Servers?.Dispose();
        Files?.Dispose();
        Rooms?.Dispose();
        World?.Players.Written.Wait(); // its folder is about to go
        base.Dispose();
    }

    // True while the game waits for the servers and blocks everything but dialogs.
    private static bool IsWaiting => PageManager.instance.isBlocking && !PageManager.instance.systemContext.isActive;

    private static void KeepTables()
    {
        foreach (var table in tables)
            if (table.GetType().GetProperty("instance").GetValue(null) is null) table._SetInstance();
    }

    private static void ReadTables()
    {
        serverTables = ServerTables.Load(Path.Combine(Content, FileServer.FolderName));
        tables = [.. serverTables.All.OfType<ISingletonAsset>()];
        stages = Stage.ReadAll(serverTables);
    }
}
