/*
 * Sets up the camera, input and canvas of the gallery and shows one scene at a time beside a list
 * of all of them. IsWanted tells whether the arguments ask for the gallery, and Knows should pass
 * before Open, which doesn't check the name again. Open stores the canvas in root and calls Show,
 * and each click in the list calls Show anew, which clears root and builds the page from nothing.
 */
using Engine;

namespace Desktop;

/// <summary>
/// Shows parts of the game alone, to be looked at and tried out. Started by --gallery, or by --scene=NAME
/// with one of its scenes open.
/// </summary>
internal static class Gallery
{
    private const string Option = "--scene=";

    /// <summary>
    /// The order is that of the list on the page, and the first scene opens when none is named.
    /// Names are also what --scene= is compared with.
    /// </summary>
    private static readonly (string Name, Action<GalleryArea> Build)[] scenes =
    [
        ("Game kit", KitScene.Controls), ("Game windows", KitScene.Windows), ("Players", CharacterScenes.Players), ("Enemies", EnemyScene.Open),
        ("Breakage", GimmickScenes.Breakage), ("Weather", WeatherScene.Weather), ("Boat", BoatScene.Open), ("Fighter", FighterScene.Open),
    ];

    private static UITransform root = null!;

    public static bool IsWanted(string[] args) => Array.Exists(args, arg => arg == "--gallery" || arg.StartsWith(Option, StringComparison.Ordinal));

    /// <summary>False, with a list of the scenes, when the wanted one doesn't exist.</summary>
    public static bool Knows(string[] args)
    {
        // No named scene counts as known, since Open then falls back to the first.
        if (Wanted(args) is not { } name || IndexOf(name) >= 0) return true;
        Console.Error.WriteLine($"There is no scene \"{name}\". There are: {string.Join(", ", Array.ConvertAll(scenes, static scene => scene.Name))}.");
        return false;
    }

    public static void Open(string[] args)
    {
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.Orthographic = true;
        camera.Near = 0;
        camera.Far = 10;
        camera.ClearMode = ClearMode.Color;
        camera.Background = GalleryArt.Deep;
        camera.Transform.Position = new Vector3(0, -10000, 0); // out of sight of all that the scenes build
        new SceneObject("EventSystem").Add<EventSystem>().Add<InputModule>();

        var canvas = new SceneObject("Canvas").Add<Canvas>();
        canvas.Mode = CanvasMode.Camera;
        canvas.Camera = camera;
        canvas.PlaneDistance = 5;
        canvas.Add<CanvasScaler>().MatchMode = ScreenMatchMode.Expand;
        canvas.Add<GraphicRaycaster>();
        root = canvas.UITransform;

        Show(Wanted(args) is { } name ? IndexOf(name) : 0);
    }

    /// <summary>
    /// Takes the first argument with the option and cuts the option off, so --scene=boat gives
    /// "boat"; null when there is none.
    /// </summary>
    private static string? Wanted(string[] args) => Array.Find(args, static arg => arg.StartsWith(Option, StringComparison.Ordinal))?[Option.Length..];

    /// <summary>
    /// Ignores case, so "boat" finds "Boat" at index 6. An unknown name gives -1, which Show can't
    /// use as an index.
    /// </summary>
    private static int IndexOf(string name) => Array.FindIndex(scenes, scene => scene.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    private static void Show(int index)
    {
        // Goes backwards so that the indices still to come stay right even if a child leaves the
        // list at once.
        for (int i = root.ChildCount - 1; i >= 0; i--) EngineObject.Destroy(root.Child(i).Owner);

        // The reference size in the middle, whatever the shape of the screen.
        var page = (UITransform)new SceneObject("Page", new UITransform()).Transform;
        page.SetParent(root, keepWorld: false);
        page.Size = new Vector2(1334, 750);

        // The frame gets no log because the log text is itself written through the frame, so Tell
        // must not be called on it. Scenes get a second area that has the log.
        var frame = new GalleryArea(page, null!);
        var log = frame.Write("", 240, 712, 1070, color: GalleryArt.Sand);
        frame.Write(scenes[index].Name, 240, 16, 800, 48, 40, 700);
        const float step = 44, height = 40;
        for (int i = 0; i < scenes.Length; i++)
        {
            // The loop variable is shared by all the handlers, so each needs its own copy;
            // otherwise each entry would open the index after the last.
            int scene = i;
            var entry = frame.Add<Image>(16, 16 + i * step, 192, height, name: scenes[i].Name);
            entry.Color = i == index ? GalleryArt.ReefLight : GalleryArt.Lagoon;
            frame.Write(scenes[i].Name, 16, 0, 170, height, 14, 600, TextAnchor.MiddleLeft, parent: entry.Transform);
            entry.Add<Button>().Clicked.Add(() => Show(scene));
        }
        var area = frame.Add<LayoutElement>(240, 80, 1070, 620, name: "Area").UITransform;
        scenes[index].Build(new GalleryArea(area, log));
    }
}
