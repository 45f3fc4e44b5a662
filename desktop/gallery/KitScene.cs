/*
 * Loads a sheet of the game's own controls or windows into the gallery and brings it to life.
 * Controls and Windows both go through Open, which runs Load and hands over a callback; that
 * callback runs once the sheet is there, as it looks up the sheet's objects by name. Page events
 * that reach the scene are told to the gallery.
 */
using Engine;
using Game;
using Quoll;

namespace Desktop;

/// <summary>The controls and windows of the game itself, out of its packed content, to be tried out.</summary>
internal sealed class KitScene : Component, PageEvent.IReceiver
{
    private GalleryArea area = null!;

    public static void Controls(GalleryArea area) => Open(area, "kitsheet", static scene =>
    {
        scene.Find("Focused").Get<InputFieldEx>()!.Activate();
        scene.Find("Open").Get<DropdownEx>()!.Show();
    });

    public static void Windows(GalleryArea area) => Open(area, "kitwindows", static scene => scene.FillLists());

    public void OnReceive(PageEvent ev)
    {
        area.Tell($"The page is told \"{ev.name}\" with the id {ev.id}.");
        // The one event shows the document and the other hides it; any other name is only told.
        if (ev.name is TitleTop.ShowTosEvent or Page.CloseTextListEvent) Find("Document").ActiveSelf = ev.name == TitleTop.ShowTosEvent;
    }

    private static void Open(GalleryArea area, string sheet, Action<KitScene> begin)
    {
        // Load scales this size to the area: one 667 wide gives a scale of 0.5.
        var scene = area.Add<KitScene>(0, 0, 1334, 750);
        scene.area = area;
        scene.Run(scene.Load(sheet, begin));
    }

    private SceneObject Find(string name) => Transform.FindDeep(name).Owner;

    private void FillLists()
    {
        var lists = new List<DynamicList>();
        Owner.GetAllInChildren(lists);
        foreach (var list in lists)
        {
            // The count is set first, as Initialize takes no argument to give it.
            list.settings.itemCount = 20;
            list.Initialize();
        }
        var elements = Owner.GetInChildren<DynamicElements>()!;
        Vector2 size = default, place = default;
        elements.InactivateElementModels();
        elements.ClearElements(20);
        // Size and place go by reference through all 20 calls, each going on from what the last
        // one left. The size after the last call is what ApplyElements gets.
        for (int i = 0; i < 20; i++) elements.AddElementPositionMove(0, ref size, ref place);
        elements.ApplyElements(size);
        Find("Writing").Get<RichText>()!.Content = "This text writes itself.";
    }

    private IEnumerator Load(string sheet, Action<KitScene> begin)
    {
        // All that is made here goes with the scene.
        Add<AssetLoadManager>().LoadInternalManifest(withSaved: false, ignoreLoadError: false);
        while (AssetLoadManager.instance.isLoading) yield return null;
        var loader = Add<AssetLoader>();
        loader.LoadAndInstantiate<SceneObject>(new AssetPath("xor/one/ui_prefab/uitweenmanager"), Transform);
        loader.LoadAndInstantiate<SceneObject>(new AssetPath("xor/one/ui_prefab/" + sheet), Transform);
        yield return loader.Wait();
        // The sheet is as large as the screen.
        Transform.LocalScale = new Vector3(area.Transform.Width / 1334);
        begin(this);
    }
}
