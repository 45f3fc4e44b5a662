/*
 * Measures page changes frame by frame with its own stopwatch, beside the time that
 * BenchmarkDotNet takes. Setup packs the content into a temporary folder, starts the managers and
 * pumps frames until each load is done, since the page container can only be fetched and handed to
 * the page manager then. Go drives one change to its end and keeps its longest piece of work in
 * the list, which Tell sorts and prints. BenchmarkPages defines the two pages that Go names.
 */
using System.Diagnostics;
using System.IO;
using BenchmarkDotNet.Attributes;
using Game.Content;

namespace Benchmarks;

/// <summary>
/// Opens a full page without a fade and returns from it, headless, its content in the cache. Aims: no frame of it takes
/// 4 ms, and there are no more frames than the steps of the change ask for. Both are printed at the end.
/// </summary>
public class PageChanges
{
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("pages-");
    private readonly Stopwatch clock = new();
    /// <summary>
    /// One entry for each change, in milliseconds; the last one belongs to the change that is
    /// running.
    /// </summary>
    private readonly System.Collections.Generic.List<double> longest = [];
    private int frames;

    [GlobalSetup]
    public void Setup()
    {
        Packer.Run([new ArtBundle(), new SharedTweens(), new BenchmarkPages()], folder.FullName, static _ => true);
        Runtime.Reset();
        Files.ShippedFolder = Path.Combine(folder.FullName, "shipped");
        Files.PrivateFolder = Path.Combine(folder.FullName, "private");
        UIUtility.screenSize = Area.ScreenSize;
        var main = new SceneObject("Main");
        var assets = main.Add<AssetLoadManager>();
        main.Add<InstantiateManager>();
        main.Add<UISystemManager>();
        var pages = main.Add<PageManager>();
        assets.LoadInternalManifest(withSaved: false, ignoreLoadError: false);
        while (assets.isLoading) Runtime.Frame();
        var container = pages.loader.Load<PageSceneContainer>(new AssetPath("xor/all/resident/pagescene"));
        while (pages.loader.isLoading) Runtime.Frame();
        pages.Initialize(container.GetAsset<PageSceneContainer>());
        // OpenAndReturn counts on First being open, as its second step goes back there from
        // Second.
        Go("First");
        for (int i = 0; i < 20; i++) OpenAndReturn();
        // The list and the frame count are cleared together, because Tell divides one by the
        // other; the 20 changes before this are left out of both.
        longest.Clear();
        frames = 0;
    }

    [GlobalCleanup]
    public void Tell()
    {
        longest.Sort();
        // Needs the list sorted and not empty. With 40 entries, At(0.5) takes index (int)(0.5 *
        // 39) = 19, and At(1) takes index 39, the longest.
        double At(double part) => longest[(int)(part * (longest.Count - 1))];
        Console.WriteLine($"// {(double)frames / longest.Count:0.0} frames a change. The longest of each: {At(0.5):0.00} ms as a rule, "
            + $"{At(0.999):0.00} ms in one of 1000, {At(1):0.00} ms once in {longest.Count}");
        Runtime.Reset();
        folder.Delete(recursive: true);
    }

    [Benchmark]
    public void OpenAndReturn()
    {
        Go("Second");
        Go("[BACK]");
    }

    private void Go(string page)
    {
        // Opens the entry that Count then raises, so it has to come before the first Count.
        longest.Add(0);
        clock.Restart();
        PageManager.instance.normalContext.Change(page);
        // The change's first part runs within the frame that asks for it.
        Count();
        // A change that is complete when Change returns adds no frame here, but its time has been
        // counted already.
        while (PageManager.instance.isChanging)
        {
            clock.Restart();
            Runtime.Frame();
            Count();
            frames++;
        }
    }

    private void Count() => longest[^1] = double.Max(longest[^1], clock.Elapsed.TotalMilliseconds);
}

/// <summary>Two pages with as much on them as one of the game's.</summary>
public sealed class BenchmarkPages : Screens
{
    protected override void Define()
    {
        Scene("Benchmark");
        foreach (string name in (string[])["First", "Second"]) Page<Game.Page>(name, Draw).With(static page => page.fadeOut = false);
    }

    private static void Draw(Area page, Game.Page _)
    {
        page.Dim();
        page.Header("A full page");
        var list = page.Panel("Members", 48, 120, 792, 582);
        // Cards are 76 high at a step of 84, so 8 units lie between them, and the sixth ends at 72
        // + 5 * 84 + 76 = 568, inside the panel's 582.
        for (int i = 0; i < 6; i++)
        {
            var row = list.Card(16, 72 + i * 84, 760, 76);
            row.Rank(i, 18, 14);
            row.Text("A name", Styles.Name, 80, 22);
            row.TitlePlate("Storm runner", 224, 24, Color.Hex("#7C5436"));
            row.Gauge(400, 28, 120, 12, 0.4f);
            row.Button("Greet", "Greet", 600, 14, size: ButtonSize.Small, icon: "check");
        }
        var side = page.Panel("Settings", 864, 120, 422, 582);
        for (int i = 0; i < 6; i++)
        {
            side.Icon("clock", 24, 80 + i * 60, 32);
            side.Text("Match length", Styles.Small, 72, 76 + i * 60);
            side.Text("5 minutes", Styles.Label, 72, 92 + i * 60);
        }
        side.Button("Start", "Start", 16, 486, 390, size: ButtonSize.Large, icon: "raft");
    }
}
