/*
 * Shows character and item models in a small studio and saves pictures of them. Open puts the
 * component on a picture and starts Load, which fetches the settings, builds camera, lights and
 * two capture tools, and adds the buttons last. Use picks the tool that Step and Take then work
 * on. The camera normally draws into a texture shown in the gallery, and Take points it at the
 * screen for a moment while the tool captures.
 */
using Engine;
using Game;
using Quoll;

namespace Desktop;

/// <summary>The studio for portraits of characters and icons of items: one model after the other, and the picture that was taken last.</summary>
internal sealed class CaptureScene : Component
{
    private const string MatchSettings = "xor/one/setting/ingamesetting", Manager = "xor/one/setting/playermanager", Settings = "xor/one/setting/outgamesetting";

    /// <summary>
    /// Ids that get a capture setting of their own in Load; all of them share one position and
    /// angle there.
    /// </summary>
    private static readonly int[] weapons = [ItemIds.Knife, ItemIds.Hammer, ItemIds.Axe, ItemIds.Bow, ItemIds.Machete, ItemIds.Longbow, ItemIds.Sickle];

    private GalleryArea area = null!;
    private RenderTexture view = null!;
    private SceneObject studio = null!;
    private Camera camera = null!;
    private AssetLoader loader = null!;
    private CharModelCapture characters = null!;
    private ItemIconCapture items = null!;
    /// <summary>
    /// The tool in use, either characters or items. Use sets it, and it is null until Load has
    /// finished.
    /// </summary>
    private ModelCapture tool = null!;
    private Text name = null!;
    private RawImage last = null!;

    public static void Open(GalleryArea area)
    {
        area.Tell("Fetching the models …");
        var picture = area.Add<RawImage>(0, 0, 800, 450);
        var scene = picture.Add<CaptureScene>();
        (scene.area, picture.Texture) = (area, scene.view = new RenderTexture(1600, 900, samples: 4));
        // The view must be assigned before this, as Load gives it to the camera.
        scene.Run(scene.Load());
    }

    protected override void OnRemove()
    {
        // The studio has no parent and the texture is no scene object, so neither goes away with
        // the picture and both are destroyed by hand.
        Destroy(studio);
        Destroy(view);
    }

    private IEnumerator Load()
    {
        yield return IslandView.OpenContent();
        studio = new SceneObject("Studio");
        loader = studio.Add<AssetLoader>();
        // All three are requested first and waited for once; Template may only be called after
        // that wait.
        foreach (string setting in new[] { MatchSettings, Manager, Settings }) loader.Load<SceneObject>(new AssetPath(setting));
        yield return loader.Wait();
        ProceduralEventFormat.InitializeID();
        MatchLayers.Apply();

        camera = Add<Camera>("Camera", new Vector3(0, 0.75f, -4));
        camera.Target = view;
        camera.Depth = -1;
        camera.FieldOfView = 20;
        camera.Background = GalleryArt.Reef;
        camera.ClearMode = ClearMode.Color;
        // The scene of the tools holds the settings of matches switched off.
        var off = new SceneObject("Off") { ActiveSelf = false };
        off.Transform.SetParent(studio.Transform, keepWorld: false);
        // Copied under a parent that is switched off, so the copy is not active even for a moment.
        // It is switched off itself before it moves to the active studio; the other way round it
        // could wake up there.
        var settings = Copy(Template(MatchSettings), off.Transform);
        settings.ActiveSelf = false;
        settings.Transform.SetParent(studio.Transform, keepWorld: false);
        characters = AddTool<CharModelCapture>(settings, Vector3.Zero);
        (characters.lightObj_A, characters.lightObj_B, characters.lightObj_C) =
            (AddLight(new Color(1.05f, 0.9f, 0.7f), 40, 30), AddLight(new Color(0.7f, 0.85f, 1.1f), 30, -50), AddLight(new Color(1.35f, 0.95f, 0.5f), 25, 60));
        characters.motionsetting = [new() { motion_name = "idle", stop_time = 0.6f }];
        items = AddTool<ItemIconCapture>(settings, new Vector3(0, 0.62f, -2.1f));
        items.charaRoot.LocalEuler = new Vector3(-30, 0, 0);
        // Weapons are long, and stand in their own space.
        items.captureSetting = Array.ConvertAll(weapons, static id => new ItemIconCapture.CaptureSetting { id = id, position = new Vector3(-0.15f, -0.47f, 0.75f), angle = new Vector3(35, 90, 0) });
        // Unlike the match settings, these two go straight under the studio and are not held
        // switched off.
        foreach (string setting in new[] { Manager, Settings }) Copy(Template(setting), studio.Transform);
        while (!characters.isLoaded || !items.isLoaded) yield return null;
        // The lists are asked for only when both tools report that they are loaded. Step divides
        // by the length of dataList, so a list must not be empty when its tool is chosen.
        characters.GetDataLists();
        items.GetDataLists();

        // The buttons come after all the loading, so no click can reach a tool that is not ready.
        area.Button("Characters", 0, 480, onClick: () => Use(characters));
        area.Button("Items", 170, 480, onClick: () => Use(items));
        area.Button("<", 360, 480, 64, onClick: () => Step(-1));
        name = area.Write("", 430, 480, 240, 60, 18, 600, TextAnchor.MiddleCenter);
        area.Button(">", 676, 480, 64, onClick: () => Step(1));
        area.Button("Take the picture", 820, 480, 250, onClick: () => Run(Take()));
        area.Caption("The picture that was taken last", 820, 0);
        last = area.Add<RawImage>(820, 28, 250, 141);
        // Clear hides the empty frame until Take has a first picture and sets the colour to white.
        last.Color = Color.Clear;
        area.Tell("");
        // Comes last because it ends in Step, which writes to the name label and reads the lists.
        Use(characters);
    }

    private SceneObject Template(string address) => loader.Get<SceneObject>(new AssetPath(address)).GetAsset<SceneObject>();

    private T Add<T>(string name, Vector3 place) where T : Component, new()
    {
        var thing = new SceneObject(name);
        thing.Transform.SetParent(studio.Transform, keepWorld: false);
        thing.Transform.LocalPosition = place;
        return thing.Add<T>();
    }

    /// <summary>
    /// Gives each tool its own loader and its own root, so that Use can hide one model without
    /// touching the other. The fields are filled after the component is added, so code that runs
    /// during the adding cannot count on them.
    /// </summary>
    private T AddTool<T>(SceneObject settings, Vector3 place) where T : ModelCapture, new()
    {
        var made = Add<T>(typeof(T).Name, place);
        var root = new SceneObject("Root").Transform;
        root.SetParent(made.Transform, keepWorld: false);
        made.loader = made.Add<AssetLoader>();
        made.charaRoot = root;
        made.settingMgr = settings;
        return made;
    }

    /// <summary>
    /// Turns the light by "down" around X and by "aside" around Y, and returns its scene object,
    /// since that is what the light fields of the tool hold.
    /// </summary>
    private SceneObject AddLight(Color color, float down, float aside)
    {
        var light = Add<Light>("Light", Vector3.Zero);
        (light.Color, light.Transform.Euler) = (color, new Vector3(down, aside, 0));
        return light.Owner;
    }

    private void Use(ModelCapture wanted)
    {
        tool = wanted;
        characters.charaRoot.Owner.ActiveSelf = tool == characters;
        items.charaRoot.Owner.ActiveSelf = tool == items;
        // A step of zero moves nothing, but lifts a negative index to 0 and shows the name for the
        // new tool.
        Step(0);
    }

    private void Step(int by)
    {
        // A reference into the tool itself, so each tool keeps its own place when the other is
        // chosen.
        ref int index = ref tool == items ? ref items.itemIndex : ref characters.modelIndex;
        // Wraps at both ends. With 5 entries, going back from 0 gives (0 - 1 + 5) % 5 = 4, and
        // going on from 4 gives 10 % 5 = 0. Adding the length keeps the left side of % from being
        // negative.
        index = (int.Max(index, 0) + by + tool.dataList.Length) % tool.dataList.Length;
        name.Content = tool.dataList[index];
    }

    private IEnumerator Take()
    {
        if (!tool.isValidCapture) yield break;
        // For one frame the studio fills the screen.
        (camera.Target, camera.Depth) = (null, 10);
        // Started without waiting, so that the camera can be set back at the end of this frame
        // while the capture goes on.
        var taking = Run(tool.CaptureScreen());
        yield return Wait.EndOfFrame;
        (camera.Target, camera.Depth) = (view, -1);
        // The file is read only after the capture has ended. If reading gives null, the former
        // picture and message stay.
        yield return taking;
        if (Files.Read(tool.capturePath) is not { } file) yield break;
        (last.Texture, last.Color) = (Texture2D.FromFile(file), Color.White);
        area.Tell("Saved as " + System.IO.Path.GetFullPath(tool.capturePath));
    }
}
