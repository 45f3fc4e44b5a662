using Engine;
using Quoll;

namespace Desktop;

/// <summary>The controls of the game itself, out of its packed content: one sheet with all of them, to be tried out.</summary>
internal sealed class KitScene : Component, PageEvent.IReceiver
{
    private GalleryArea area = null!;

    public static void Open(GalleryArea area)
    {
        var scene = area.Add<KitScene>(0, 0, 1334, 750);
        scene.area = area;
        scene.Run(scene.Load());
    }

    public void OnReceive(PageEvent ev) => area.Tell($"The page is told \"{ev.name}\" with the id {ev.id}.");

    private IEnumerator Load()
    {
        // All that is made here goes with the scene.
        Add<AssetLoadManager>().LoadInternalManifest(withSaved: false, ignoreLoadError: false);
        while (AssetLoadManager.instance.isLoading) yield return null;
        var loader = Add<AssetLoader>();
        loader.LoadAndInstantiate<SceneObject>(new AssetPath("xor/one/ui_prefab/uitweenmanager"), Transform);
        loader.LoadAndInstantiate<SceneObject>(new AssetPath("xor/one/ui_prefab/kitsheet"), Transform);
        yield return loader.Wait();
        // The sheet is as large as the screen.
        Transform.LocalScale = new Vector3(area.Transform.Width / 1334);
        Transform.FindDeep("Focused").Get<InputFieldEx>()!.Activate();
        Transform.FindDeep("Open").Get<DropdownEx>()!.Show();
    }
}
