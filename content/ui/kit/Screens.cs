namespace Game.Content;

/// <summary>
/// Pages of the game, each with how it opens and what follows from its events. Derive a class from this, name the scene in
/// <see cref="Define"/> and then its pages.
/// </summary>
public abstract class Screens : ContentPart
{
    public const string Normal = "Normal", Global = "Global", Overlay = "Overlay", System = "System";

    private readonly List<(PageData Page, string Event, string Target)> transitions = [];
    private PageSceneContainer container;
    private PageSceneData scene;
    private Pack pack;

    protected abstract void Define();

    public sealed override void Build(Pack pack)
    {
        this.pack = pack;
        container = pack.Shared<PageSceneContainer>("xor/all/resident/pagescene");
        // The order matters: the main context must be the first, that of dialogs the last, and that of modal windows the last
        // but one.
        container.contexts = [Context(Normal, SortID.Normal), Context(Global, SortID.Global), Context(Overlay, SortID.Overlay), Context(System, SortID.System)];
        Define();
    }

    public sealed override void Finish(Pack pack)
    {
        foreach (var (page, ev, target) in transitions)
            if (container.FindPage(target) is null) throw Pack.Error(page.name, $"\"{ev}\" leads to \"{target}\", which is no page");
    }

    /// <summary>
    /// The pages that follow share a scene: from one to another of them the pages before stay open below. A page of another
    /// scene closes them all. Named again by another class, a scene goes on with its pages.
    /// </summary>
    protected PageSceneData Scene(string name, string context = Normal, string background = null)
    {
        scene = container.FindScene(name);
        if (scene == null)
        {
            scene = new PageSceneData { Name = name, contextName = context };
            container.scenes = [.. container.scenes, scene];
        }
        if (background is not null) scene.commands = [new CommandData("Background", background)];
        return scene;
    }

    /// <summary>A full page, which is seen after the screen has been dark for a moment.</summary>
    protected PageDefinition Page<T>(string name, Action<Area, T> draw) where T : PageBase, new()
    {
        var page = Add(name, draw, UIOnScreen.TweenType.None, UIOnScreen.BlockerType.None);
        page.Data.fadeOut = true;
        return page;
    }

    /// <summary>
    /// A full page over the same view as the page before. It comes and goes without a dark moment. The page before stays open below, and
    /// is seen until this one has come in, and again as soon as it goes.
    /// </summary>
    protected PageDefinition Sheet<T>(string name, Action<Area, T> draw) where T : PageBase, new()
    {
        var page = Add<T>(name, DrawAll, UIOnScreen.TweenType.Type2, UIOnScreen.BlockerType.Clear, coversAll: true);
        page.Data.popup = page.Data.modalOrModeless = true;
        return page;

        void DrawAll(Area area, T sheet)
        {
            Backdrop.Draw(area, beyond: 8).Add<GraphicRaycastHitbox>(); // no click goes through, as if it were beside the page
            draw(area, sheet);
        }
    }

    /// <summary>An overlay above the pages of another context, such as a menu. The pages beside it stay usable.</summary>
    protected PageDefinition Layer<T>(string name, Action<Area, T> draw) where T : PageBase, new() =>
        Add(name, draw, UIOnScreen.TweenType.None, UIOnScreen.BlockerType.None);

    /// <summary>
    /// A window above the page before. It opens by a tween. The pages behind are darkened and can't be pressed. Windows of
    /// the normal context lie above all that screens share.
    /// </summary>
    protected PageDefinition Window<T>(string name, Action<Area, T> draw) where T : PageBase, new()
    {
        var page = Add(name, draw, UIOnScreen.TweenType.Type1, UIOnScreen.BlockerType.Color);
        page.Data.popup = true;
        // Dialogs of the system must stay in their own block: below it they could not be pressed.
        page.Data.modalOrModeless = scene.contextName == System;
        return page;
    }

    /// <summary>Adds a further template to pages. They find it by GetTemplate.</summary>
    protected void Template(Area piece, params PageDefinition[] pages) => Template(piece.Object, pages);

    protected void Template(SceneObject piece, params PageDefinition[] pages)
    {
        foreach (var page in pages) page.Data.templates = [.. page.Data.templates, new PageData.TemplateData { name = piece.Name }];
        pack.Add(Address(piece.Name), piece);
    }

    private PageDefinition Add<T>(
        string name, Action<Area, T> draw, UIOnScreen.TweenType tween, UIOnScreen.BlockerType blocker, bool coversAll = false) where T : PageBase, new()
    {
        var root = Area.Screen(name);
        var settings = root.Add<UIOnScreen>();
        (settings.openCloseTweenType, settings.blockerType, settings.backCanvasesNoRendering) = (tween, blocker, coversAll);
        draw(root, root.Add<T>());
        pack.Add(Address(name), root.Object);

        var data = new PageData
        {
            name = name, guid = Id(name), className = typeof(T).Name, templates = [new PageData.TemplateData { name = name }],
        };
        scene.pages = [.. scene.pages, data];
        return new PageDefinition(data, transitions);
    }

    /// <summary>A name always gives the same id, so that pages can lead to pages of other classes.</summary>
    internal static Int4 Id(string name) => new(Hash.GetHashCode(name, 0), Hash.GetHashCode(name, 1), Hash.GetHashCode(name, 2), 1);

    private static string Address(string name) => "xor/one/ui_prefab/" + name.ToLowerInvariant();

    private static PageSceneContainer.ContextData Context(string name, int sortID) => new() { name = name, uiSortID = sortID };
}

/// <summary>How a page opens, and what follows from its events.</summary>
public sealed class PageDefinition(PageData data, List<(PageData, string, string)> transitions)
{
    public PageData Data => data;

    /// <summary>An event leads to a page, or back by a name in brackets.</summary>
    public PageDefinition To(string ev, string page)
    {
        int special = Array.IndexOf(PageSystemManager.specialNames, page);
        if (special < 0) transitions.Add((data, ev, page));
        data.transitions = [.. data.transitions, new PageData.TransitionData
        {
            eventName = ev, nextPage = special >= 0 ? new Int4(special, 0, 0, 0) : Screens.Id(page),
        }];
        return this;
    }

    /// <summary>An event leads to a window that takes the place of this one until it is closed.</summary>
    public PageDefinition ToInstead(string ev, string page)
    {
        To(ev, page);
        data.transitions[^1].commands = [Always(PageEvent.ChangeControlType.CloseUI)];
        return this;
    }

    /// <summary>An event leads to a page that replaces all others, with nothing below it or to go back to.</summary>
    public PageDefinition Restart(string ev, string page)
    {
        To(ev, page);
        data.transitions[^1].commands = [Always(PageEvent.ChangeControlType.DestroyAllPage), Always(PageEvent.ChangeControlType.ClearHistory)];
        return this;
    }

    /// <summary>For pages with buttons for short films. A layout can send the event of a page that takes their place.</summary>
    public PageDefinition Films() => To(AdCallPage.ShowAdsStandaloneEvent, "WinAdsSample");

    /// <summary>The back key and the back button lead to the page before.</summary>
    public PageDefinition Back() => To(Page.ToBackEvent, PageEvent.Back);

    /// <summary>The same for a page that came without a dark moment: the page before is seen only after one.</summary>
    public PageDefinition BackThroughDark()
    {
        Back();
        data.transitions[^1].commands = [Always(PageEvent.ChangeControlType.FadeOut)];
        return this;
    }

    /// <summary>A text by its key. Keys that begin with "STR_" are written into the text objects of that name.</summary>
    public PageDefinition Text(string key, string text)
    {
        data.strings = [.. data.strings, new PageData.StringData { key = key, text = text }];
        return this;
    }

    /// <summary>Any other setting of the definition.</summary>
    public PageDefinition With(Action<PageData> set)
    {
        set(data);
        return this;
    }

    private static CommandData Always(PageEvent.ChangeControlType control) => new(PageEvent.ChangeCtrlCommandName, ((int)control).ToString(), "1");
}
