/*
 * Loads a page's templates through an AssetLoader on that page's canvas and keeps them in the page
 * data as pooled LoadObjects, which go back to the pool in OnReleaseHierarchyData. Commands
 * attached to pages and scenes run in two groups: DoBeforeCommands handles the background and the
 * shared menu, DoAfterCommands loads effects ahead. Scene commands run on a scene change, page
 * commands for each new page. Background loading marks the context busy, and loading effects keep
 * it waiting through isWait.
 */
namespace Game;

/// <summary>A context that loads its pages from bundles. Its pages may ask for a stage behind them.</summary>
public sealed class PageContext : PageContextBase
{
    public override void LoadPageTemplates(PageHierarchy.Data hierarchyData)
    {
        // Without templates no loader is added and loadObjects stays as it was.
        if (hierarchyData.pageData.templates.IsNullOrEmpty()) return;
        // The loader is destroyed with the canvas and then releases the page's assets.
        var loader = hierarchyData.canvasItem.sceneObject.Add<AssetLoader>();
        foreach (var template in hierarchyData.pageData.templates)
        {
            // Bundle names are lower case: a template "SystemMessage" is looked up as
            // "systemmessage", while the LoadObject keeps the name as written.
            var path = new AssetPath(AssetPacking.one, AssetEncrypt.xor, "ui_prefab", template.name.ToLowerInvariant());
            var loadObject = LoadObject.Get();
            loadObject.name = template.name;
            loadObject.loader = loader;
            // The count is 0 just for the first template, so that one is instantiated and becomes
            // the main object. The others are loaded as templates to be copied later. The order of
            // the templates therefore matters.
            loadObject.obj = hierarchyData.loadObjects.count == 0
                ? loader.LoadAndInstantiate<SceneObject>(path, null)
                : loader.Load<SceneObject>(path);
            hierarchyData.loadObjects.Add(loadObject);
        }
    }

    /// <summary>
    /// A page's templates share one loader, so asking the first is enough. Loads running elsewhere
    /// in AssetLoadManager hold the page back too.
    /// </summary>
    public override bool IsLoadingPageTemplates(PageHierarchy.Data hierarchyData) =>
        hierarchyData.loadObjects.Front() is LoadObject first && (first.loader.isLoading || AssetLoadManager.instance.isLoading);

    public override SceneObject GetMainObject(PageHierarchy.Data hierarchyData) =>
        hierarchyData.loadObjects.Front() is LoadObject first ? first.obj.instantiatedObject : null;

    public override bool IsNetworkBusy() => false;

    /// <summary>
    /// Without an EffectManager the comparison is false, and the base alone decides.
    /// </summary>
    public override bool isWait => EffectManager.instance?.isLoading == true || base.isWait;

    /// <summary>
    /// Effects are shared by the contexts, so a scene change in another context, such as the
    /// menu's, must not clear them; only the main context does.
    /// </summary>
    public override void OnAfterFadeOut(bool isSceneChange, bool isFadeOutNow)
    {
        if (!isSceneChange) return;
        if (currentSceneData != null) DoBeforeCommands(currentSceneData.commands);
        if (PageManager.instance.mainContext == this) EffectManager.instance?.Clear();
    }

    public override void OnPageInitialize(PageHierarchy.Data page) => DoBeforeCommands(page.pageData.commands);

    /// <summary>Also clears the asset cache.</summary>
    public override IEnumerator DoClearMemory()
    {
        var cache = AssetLoadManager.instance.cache;
        // Requested before the base clears, and awaited at the end: the coroutine finishes once
        // both are done.
        cache.RequestClearCache();
        yield return base.DoClearMemory();
        while (cache.isRequestingClearCache) yield return null;
    }

    public override void OnAfterClearMemory(bool isMemoryCleared, bool isSceneChange, bool isFadeOutNow, PageHierarchy.Data newPage)
    {
        if (isSceneChange && currentSceneData != null) DoAfterCommands(currentSceneData.commands);
        if (newPage is not null) DoAfterCommands(newPage.pageData.commands);
    }

    /// <summary>Tells the player. If no other page is open, the game then restarts.</summary>
    public override void OnPageMissing(PageData page)
    {
        // The message would be a page of the same context.
        if (PageManager.instance.systemContext == this) return;
        PageManager.instance.OpenErrorMessage(Main.instance.GetErrMessage(ErrorTextIds.NoPage), hierarchy.count > 0 ? null : Main.instance.Reset);
    }

    public override void OnReleaseHierarchyData(PageHierarchy.Data data)
    {
        foreach (var one in data.loadObjects)
        {
            var loadObject = one as LoadObject;
            LoadObject.Release(ref loadObject);
        }
        // Released objects may soon serve another page, so no reference to them may stay in this
        // list.
        data.loadObjects.Clear();
    }

    /// <summary>
    /// "Background" takes any argument, the other commands count only with "Menu". "Create" does
    /// nothing while the menu is already active. Null commands mean none.
    /// </summary>
    private void DoBeforeCommands(CommandData[] commands)
    {
        foreach (var command in commands ?? [])
        {
            string argument = command.GetString(0);
            if (command.name == "Background") PageManager.instance.Run(DoBackgroundCommand(argument));
            else if (argument != "Menu") continue;
            else if (command.name == "Create" && !PageManager.instance.globalContext.isActive) PageManager.instance.globalContext.Change("GlobalMenu");
            else if (command.name == "Delete") PageManager.instance.globalContext.Change("[BACK_ALL]");
        }
    }

    private static void DoAfterCommands(CommandData[] commands)
    {
        foreach (var command in commands ?? [])
            if (command.name == "Load" && command.GetString(0).StartsWith("ef_", StringComparison.Ordinal))
                EffectManager.instance?.LoadAhead(command.GetString(0));
    }

    /// <summary>Loads another scene behind the pages. The page change that asked for it waits.</summary>
    private IEnumerator DoBackgroundCommand(string sceneName)
    {
        // Both branches below must reach Unbusy, or the page change would wait forever.
        Busy();
        if (sceneName.StartsWith("stg_", StringComparison.Ordinal))
        {
            // The manager's loader is used, not the page's, because that one is destroyed with its
            // canvas. "stg_title" gives "off/one/stage/stg_title"; names without the prefix are
            // loaded as plain scenes.
            var loader = PageManager.instance.loader;
            loader.LoadScene(new AssetPath(AssetPacking.one, AssetEncrypt.off, "stage", sceneName), additive: false);
            while (loader.isLoading) yield return null;
        }
        else yield return Scenes.Load(sceneName == "" ? "Empty" : sceneName);
        Unbusy();
    }

    /// <summary>A template of a page.</summary>
    public sealed class LoadObject : PoolableObject<LoadObject>, PageHierarchy.ILoadObject
    {
        public string name;
        public AssetLoadObject obj;

        /// <summary>Holds the loaded assets.</summary>
        public AssetLoader loader;

        public string GetName() => name;

        public SceneObject GetTemplate() => obj?.asset?.obj as SceneObject;

        /// <summary>
        /// Drops the references, so that a pooled object keeps no loader or assets of its last
        /// page.
        /// </summary>
        protected override void OnPool()
        {
            name = null;
            obj = null;
            loader = null;
        }
    }
}
