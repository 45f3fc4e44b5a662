/*
 * Loads the stage scene on top of the running one and draws it with a camera of its own into a
 * texture, which a picture on the gallery shows. Open makes the picture and the view and starts
 * Load, which waits for OpenContent, loads the stage with the wanted templates, then sets up
 * camera and walkable surface and calls onReady. Root, Camera, Template and Add are of use only
 * from that call on. The opened content is shared by all views.
 */
using Engine;
using Quoll;
using Servers;

namespace Desktop;

/// <summary>The first area out of the packed content, shown in a picture on the gallery's area and gone with it.</summary>
internal sealed class IslandView : Component
{
    /// <summary>
    /// Doubles as the mark that content is open: once it is set, later views make neither managers
    /// nor server again.
    /// </summary>
    private static FileServer? files;

    private readonly List<AssetPath> wanted = [];
    private RenderTexture target = null!;
    private AssetLoader loader = null!;
    private Action<IslandView> onReady = null!;

    public SceneObject? Root { get; private set; }
    public Camera Camera { get; private set; } = null!;

    /// <param name="templates">What else is to be loaded, for <c>Add</c>.</param>
    public static void Open(GalleryArea area, string[] templates, Action<IslandView> onReady)
    {
        var picture = area.Add<RawImageEx>(0, 0, 1070, 480);
        picture.shaderType = UIMaterials.Type.Opaque; // signs in the world leave holes in its alpha
        var view = picture.Add<IslandView>();
        picture.Texture = view.target = new RenderTexture(1070, 480, samples: 4);
        view.onReady = onReady;
        // Load reads this list and calls onReady, so both are filled in before it is run.
        foreach (string template in templates) view.wanted.Add(new AssetPath(template));
        view.Run(view.Load());
    }

    /// <summary>The catalogue of all content, from a file server as the game has one.</summary>
    public static IEnumerator OpenContent()
    {
        if (files is not null) yield break;
        var main = new SceneObject("Main") { SurvivesLoads = true };
        var assets = main.Add<AssetLoadManager>();
        main.Add<InstantiateManager>();
        files = new FileServer(Files.ServedFolder);
        assets.SetDownloadURL(files.Address + AssetBundleUtility.GetActivePlatformName());
        string version = files.Version.ToString();
        assets.LoadMainManifest(version, version, addCacheAvoidQuery: true, useDirect: true);
        while (assets.isLoading) yield return null;
    }

    /// <summary>
    /// Only asks the loader for what it holds, so the address has to be one of those given to Open.
    /// </summary>
    public SceneObject Template(string address) => loader.Get<SceneObject>(new AssetPath(address)).GetAsset<SceneObject>();

    /// <summary>Puts a copy of a loaded template on the island.</summary>
    public SceneObject Add(string template, Vector3 place, float turn = 0, Transform? parent = null) => Add(Template(template), place, turn, parent);

    public SceneObject Add(SceneObject template, Vector3 place, float turn = 0, Transform? parent = null)
    {
        var copy = Copy(template);
        copy.Transform.SetParent(parent ?? Root!.Transform, keepWorld: false);
        copy.Transform.LocalPosition = place;
        // The turn is added to the template's own angles: one that stands at 90 and is given 30
        // ends at 120.
        copy.Transform.LocalEuler += new Vector3(0, turn, 0);
        Show(copy);
        return copy;
    }

    protected override void OnRemove()
    {
        // The stage comes from a loaded scene and is no child of this component, so it has to be
        // destroyed by hand. Camera and surface hang under it and go along.
        Destroy(Root);
        Destroy(target);
    }

    private IEnumerator Load()
    {
        yield return Run(OpenContent());
        loader = Add<AssetLoader>();
        loader.LoadScene(new AssetPath("off/one/stage/stg_01"), additive: true);
        foreach (var path in wanted) loader.Load<SceneObject>(path);
        yield return loader.Wait();
        Root = SceneObject.Find("stg_01");
        // After a failed load onReady is not called, and Camera stays null.
        if (Root == null || loader.hasFailed) yield break;

        Show(Root);
        Camera = new SceneObject("Camera").Add<Camera>();
        Camera.Transform.SetParent(Root.Transform, keepWorld: false);
        Camera.Target = target;
        Camera.CullingMask = 1 << WorldView.Layer;
        Camera.Depth = -1;
        Camera.FieldOfView = 38;
        Camera.Far = 1200;
        Camera.Transform.Position = new Vector3(0, 5.6f, 0.6f);
        Camera.Transform.LookAt(new Vector3(0, 0.3f, 9.6f));

        Navigation.AgentTypes.Clear();
        Navigation.AgentTypes.Add(new AgentType(0, "Walker", 0.3f));
        var surface = new SceneObject("Surface").Add<NavigationSurface>();
        surface.Transform.SetParent(Root.Transform, keepWorld: false);
        (surface.Size, surface.Center) = (new Vector3(20, 4, 14), new Vector3(0, 0, 10));
        // Comes before Build, so that what the callback adds at once is already standing when the
        // surface is built.
        onReady(this);
        surface.Build();
    }

    /// <summary>Shows it only to this view's camera. Colliders keep their layer.</summary>
    private static void Show(SceneObject thing)
    {
        // An object that keeps its layer still has its children visited.
        if (thing.Get<Collider>() == null) thing.Layer = WorldView.Layer;
        for (int i = 0; i < thing.Transform.ChildCount; i++) Show(thing.Transform.Child(i).Owner);
    }
}
