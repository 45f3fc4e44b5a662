namespace Quoll;

/// <summary>All screens of the game: which stacks of pages there are, which scenes, and every page.</summary>
[Saved]
public partial class PageSceneContainer : DataAsset
{
    /// <summary>The index is the context's id. The first is the main context, the last that of the system's dialogs.</summary>
    public ContextData[] contexts = [];

    public PageSceneData[] scenes = [];

    public PageSceneData FindScene(string sceneName) =>
        scenes is null ? null : Array.Find(scenes, scene => scene != null && scene.Name == sceneName);

    public PageData FindPage(string pageName) => FindPage(pageName, out _);

    public PageData FindPage(string pageName, out PageSceneData sceneData) =>
        Find(pageName, static (page, name) => page.name == name, out sceneData);

    public PageData FindPage(Int4 guid) => FindPage(guid, out _);

    public PageData FindPage(Int4 guid, out PageSceneData sceneData) =>
        Find(guid, static (page, guid) => page.guid == guid, out sceneData);

    private PageData Find<T>(T wanted, Func<PageData, T, bool> test, out PageSceneData sceneData)
    {
        foreach (var scene in scenes ?? [])
        {
            if (scene == null) continue;
            foreach (var page in scene.pages)
            {
                if (!test(page, wanted)) continue;
                sceneData = scene;
                return page;
            }
        }
        sceneData = null;
        return null;
    }

    [Saved]
    public partial class ContextData
    {
        public string name;

        /// <summary>Block of the canvases of its pages, unless the program sets one.</summary>
        public int uiSortID;
    }
}
