/*
 * Runs the page system on scenes and pages that a test describes as data. The world puts a
 * UISystemManager and a TestPages on one object and hands the scenes over; Go then asks the normal
 * context for a page and runs frames until Settle finds the system at rest. On the way the hooks
 * of TestScene and TestPage write their lines into Told, and those of TestPage also run what the
 * test has put into Acts. Both collections are static and shared by all worlds, so a test fills
 * Acts after it has made its world.
 */
using System.Collections;

namespace Harness;

/// <summary>
/// The page system with pages made in the test. Everything that their hooks are told ends up in <see cref="Told"/>.
/// </summary>
public sealed class PageWorld : TestWorld
{
    /// <summary>"page hook", in order.</summary>
    public static readonly List<string> Told = [];

    /// <summary>What a page does in a hook, by "page hook".</summary>
    public static readonly Dictionary<string, Func<PageBase, PageEvent, IEnumerator>> Acts = [];

    public readonly TestPages Pages;

    public PageWorld(params PageSceneData[] scenes)
    {
        Told.Clear();
        Acts.Clear();
        UIUtility.screenSize = new(1334, 750);
        var owner = new SceneObject("UI");
        owner.Add<UISystemManager>();
        Pages = owner.Add<TestPages>();
        // The order counts: Normal reads the context at index 0. The names count too, as Scene
        // refers to "Normal" and "System" by them.
        Pages.Initialize(new PageSceneContainer
        {
            contexts = [Context("Normal", SortID.Normal), Context("Overlay", SortID.Overlay), Context("System", SortID.System)],
            scenes = scenes,
        });
    }

    public TestContext Normal => (TestContext)Pages.contexts.datas[0];
    public TestContext System => (TestContext)Pages.systemContext;

    /// <summary>The names of the open pages of the main context, bottom first.</summary>
    public string Stack => string.Join(" ", Enumerable.Range(0, Normal.hierarchy.count).Select(i => Normal.hierarchy.Get(i).name));

    public string History => string.Join(" ", Enumerable.Range(0, Normal.history.count).Select(Normal.history.Get));

    /// <summary>
    /// Only a scene called "System" goes to the system context; any other name lands in the normal
    /// one, and none in "Overlay".
    /// </summary>
    public static PageSceneData Scene(string name, params PageData[] pages) =>
        new() { Name = name, contextName = name == "System" ? "System" : "Normal", className = nameof(TestScene), pages = pages };

    /// <summary>A page; transitions are written "event page" or "event [BACK]".</summary>
    public static PageData Page(string name, params string[] transitions) => new()
    {
        guid = Guid(name),
        name = name,
        className = nameof(TestPage),
        transitions = Array.ConvertAll(transitions, text =>
        {
            // "tap Home" gives the event "tap" and the page "Home". A text without a space has no
            // second part and throws.
            string[] parts = text.Split(' ');
            // A special name becomes its index with three zeros. Page ids carry a 1 in second
            // place, so the two kinds can't be mixed up.
            int special = Array.IndexOf(PageSystemManager.specialNames, parts[1]);
            return new PageData.TransitionData { eventName = parts[0], nextPage = special >= 0 ? new Int4(special, 0, 0, 0) : Guid(parts[1]) };
        }),
    };

    /// <summary>Changes the page and lets the change end.</summary>
    public void Go(string page, PageEvent ev = null)
    {
        Normal.Change(page, ev);
        Settle();
    }

    /// <summary>Runs frames until nothing changes any more, and returns how many.</summary>
    public int Settle()
    {
        // Zero when all is at rest already. A change that never ends throws after 201 frames, with
        // the last five entries of Told to show where it hangs.
        int frames = 0;
        for (; Pages.isChanging || !Pages.isQuiet; frames++)
        {
            if (frames > 200) throw new TimeoutException("The pages don't come to rest: " + string.Join(", ", Told.TakeLast(5)));
            Runtime.Frame();
        }
        return frames;
    }

    private static PageSceneContainer.ContextData Context(string name, int sortID) => new() { name = name, uiSortID = sortID };

    /// <summary>
    /// The same name gives the same id, so transitions find their page without a table: "Home" is 4
    /// * 1000 + 72 = 4072. "Help" would be 4072 as well, so pages of one test must differ in length
    /// or first letter. An empty name throws.
    /// </summary>
    private static Int4 Guid(string name) => new(name.Length * 1000 + name[0], 1, 0, 0);
}

public sealed class TestPages : PageSystemManager
{
    /// <summary>
    /// The casts in Normal and System rely on this type.
    /// </summary>
    protected override PageContextBase CreateContext(int id, PageSceneContainer.ContextData data) => new TestContext();
}

public sealed class TestContext : PageContextBase
{
    /// <summary>
    /// Set by the test; the context reports it as a busy network.
    /// </summary>
    public bool IsNetworkWaiting { get; set; }

    /// <summary>What pages consist of, by their names; others are empty.</summary>
    public readonly Dictionary<string, Func<SceneObject>> Contents = [];

    /// <summary>Pages that could not be loaded.</summary>
    public readonly List<string> Missing = [];

    public override void OnPageMissing(PageData page) => Missing.Add(page.name);

    public override void LoadPageTemplates(PageHierarchy.Data hierarchyData) { }
    public override bool IsLoadingPageTemplates(PageHierarchy.Data hierarchyData) => false;
    /// <summary>
    /// Null for a page without an entry. The function runs anew at each call.
    /// </summary>
    public override SceneObject GetMainObject(PageHierarchy.Data hierarchyData) => Contents.GetValueOrDefault(hierarchyData.name)?.Invoke();
    public override bool IsNetworkBusy() => IsNetworkWaiting;
}

public sealed class TestScene : PageSceneBase
{
    public override void OnCreate() => Tell("create");
    public override void OnDelete() => Tell("delete");
    public override IEnumerator OnQueryFinal(PageEvent ev) => Tell("query");
    public override IEnumerator OnPretreat(PageEvent ev) => Tell("pretreat");
    public override IEnumerator OnInitialize(PageEvent ev) => Tell("initialize");
    public override IEnumerator OnStartScene(PageEvent ev) => Tell("start");
    public override IEnumerator OnPostProcess(PageEvent ev) => Tell("post");
    public override IEnumerator OnFinalize(PageEvent ev) => Tell("finalize");

    /// <summary>
    /// The brackets tell a scene's entries in Told from those of a page. Null means that there is
    /// no coroutine to run.
    /// </summary>
    private IEnumerator Tell(string hook)
    {
        PageWorld.Told.Add($"({pageSceneData.Name} {hook})");
        return null;
    }
}

public sealed class TestPage : PageBase
{
    /// <summary>
    /// What OnEvent returns; the event is told and its act runs either way.
    /// </summary>
    public bool IsHandling;

    public string PageName => hierarchyData.name;

    public override IEnumerator OnPretreat(PageEvent ev) => Tell("pretreat", ev);
    public override IEnumerator OnInitialize(PageEvent ev) => Tell("initialize", ev);
    public override void OnPageStart() => Tell("start", null);
    public override IEnumerator OnLeave(PageEvent ev) => Tell("leave", ev);
    public override IEnumerator OnReturn(PageEvent ev) => Tell("return", ev);
    public override IEnumerator OnQueryFinal(PageEvent ev) => Tell("query", ev);
    public override IEnumerator OnPostProcess(PageEvent ev) => Tell("post", ev);
    public override IEnumerator OnFinalize(PageEvent ev) => Tell("finalize", ev);
    /// <summary>
    /// The flags are part of the key as a decimal number: 4 gives "Home notify4".
    /// </summary>
    public override void OnNotify(ulong flags) => Tell("notify" + flags, null);

    public override bool OnEvent(PageEvent ev)
    {
        Tell("event:" + ev.name, ev);
        return IsHandling;
    }

    public override void OnQuery(PageEvent ev) => Tell("ask:" + ev.name, ev);

    /// <summary>
    /// Notes the hook before its act runs, so whatever the act causes comes later in Told. Hooks
    /// that return no IEnumerator drop the act's result: a plain function still has its effect
    /// there, but the body of an iterator would never run.
    /// </summary>
    private IEnumerator Tell(string hook, PageEvent ev)
    {
        string what = $"{PageName} {hook}";
        PageWorld.Told.Add(what);
        return PageWorld.Acts.GetValueOrDefault(what)?.Invoke(this, ev);
    }
}
