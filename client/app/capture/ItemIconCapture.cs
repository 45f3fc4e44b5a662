/*
 * Loads the item table, then shows the model of the row that itemIndex selects, placed by the
 * setting with the same item id. GetDataLists provides the names and, through their count, the
 * range that OnFrame accepts, so it has to run before a selection can succeed. Each accepted
 * change goes through Change, so a new model is loaded only after the previous load has ended.
 */
namespace Game;

/// <summary>Takes the pictures of items for their icons.</summary>
public partial class ItemIconCapture : ModelCapture
{
    /// <summary>The row of the item table to show.</summary>
    public int itemIndex = -1;

    /// <summary>Items without a setting stand at the origin.</summary>
    [Saved] public CaptureSetting[] captureSetting = [];

    public SceneObject itemObject { get; private set; }

    private int oldItemIndex = -1;

    protected override int selected => itemIndex;
    protected override bool hasModel => itemObject != null;

    public override void GetDataLists()
    {
        if (!isLoaded || dataList is not null) return;
        var names = new string[ItemContainer.instance.length];
        var row = ItemContainer.instance.GetTop();
        for (int i = 0; i < names.Length; i++, row.Next()) names[i] = row.name;
        dataList = names;
    }

    protected override void OnStart() => Run(LoadTable<ItemContainer>("item"));

    protected override void OnFrame()
    {
        if (itemIndex == oldItemIndex) return;
        // Remembered before the check, so that an index out of range is logged once and not in
        // every frame.
        oldItemIndex = itemIndex;
        int count = dataList?.Length ?? 0;
        if ((uint)itemIndex < (uint)count) Change(LoadModel(itemIndex));
        else Log.Error($"index out of range. len={count}, index={itemIndex}", this);
    }

    private IEnumerator LoadModel(int index)
    {
        DestroyNow(itemObject);
        // The selection is a position in the table, while asset paths and settings go by the
        // item's id. An id of 42 leads to item_00000042.
        int id = ItemContainer.instance.keys[index];
        var model = loader.LoadAndInstantiate<SceneObject>(new AssetPath($"xor/one/item_model/item_{id:D8}"), charaRoot);
        yield return loader.Wait();
        // Can be read only after the wait above. If it is null, hasModel stays false and no
        // picture counts as valid.
        itemObject = model.instantiatedObject;
        if (itemObject == null) yield break;
        var setting = Array.Find(captureSetting, setting => setting.id == id);
        (itemObject.Transform.LocalPosition, itemObject.Transform.LocalEuler) = (setting?.position ?? default, setting?.angle ?? default);
    }

    [Saved]
    public partial class CaptureSetting
    {
        /// <summary>The id of the item.</summary>
        public int id;

        public Vector3 position, angle;
    }
}
