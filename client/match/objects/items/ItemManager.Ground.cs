namespace Game;

// The items on the ground. Their objects are hidden and used again, as items come and go all the time.
public partial class ItemManager
{
    // Copies of each item that are made before the match starts
    private const int preparedItems = 2;

    private readonly IntKeyDictionary<SceneObject> originalItemModels = new(32);
    private readonly IntKeyDictionary<FieldItemObject> fieldItems = new(64);
    private SpareObjects<int> spareItems;

    // Placed by the server and not yet taken away. The objects of some are still being made.
    private readonly IntKeyDictionary<bool> fieldItemUniqIdMap = new(64);

    /// <summary>Loads the models of all items and makes the first ones for the ground.</summary>
    public IEnumerator Initialize()
    {
        var loader = Owner.GetOrAdd<AssetLoader>();
        var handles = new IntKeyDictionary<AssetLoadObject>(32);
        for (var item = ItemContainer.instance.GetTop(); item.isValid; item.Next())
            if (item.is_model)
                handles.Add(item.container_key, loader.Load<SceneObject>(new AssetPath($"xor/one/item_model/item_{item.container_key:D8}")));
        while (loader.isLoading) yield return null;
        StepFunction lastOne = null;
        foreach (var loaded in handles.list)
        {
            var model = loaded.value.GetAsset<SceneObject>();
            if (model == null) continue;
            originalItemModels.Add(loaded.key, model);
            lastOne = Run(Prepare(loaded.key, model));
        }
        // Copies are made in the order in which they were asked for.
        yield return lastOne;
    }

    /// <summary>The template that lies on the ground and hangs in the hand; null for an item without a model.</summary>
    public SceneObject GetOriginalItemModel(int itemId) => originalItemModels[itemId];

    public void PopFieldItem(FieldMsgPackGen.GroundItem item)
    {
        int uniqid = item.uniqid;
        int itemid = item.itemid;
        float x = item.pos.X;
        float z = item.pos.Z;
        if (!fieldItemUniqIdMap.Add(uniqid, true)) return;
        if (spareItems.Take(itemid) is var kept && kept != null)
        {
            Show(kept.Get<FieldItemObject>(), uniqid, itemid, x, z);
            return;
        }
        MakeFieldItem(uniqid, itemid, x, z);
    }

    public void DeleteFieldItem(int uniqid)
    {
        fieldItemUniqIdMap.Remove(uniqid);
        if (fieldItems.TryGetValue(uniqid, out var item, withRemove: true)) spareItems.Keep(item.itemID, item.Owner);
    }

    /// <summary>The type of an item on the ground.</summary>
    public ItemType GetItemType(int uniqid)
    {
        var item = GetFieldItem(uniqid);
        var row = item == null ? default : ItemContainer.instance.Get(item.itemID);
        return row.isValid ? row.type : ItemType.None;
    }

    public FieldItemObject GetFieldItem(int uniqid) => fieldItems[uniqid];
    public IntKeyDictionary<FieldItemObject> GetFieldItems() => fieldItems;

    public void AccessFieldItemAll(Action<FieldItemObject> action)
    {
        foreach (var one in fieldItems.list) action(one.value);
    }

    private void MakeFieldItem(int uniqid, int itemid, float x, float z) => InstantiateManager.Request(this, GetOriginalItemModel(itemid), () =>
    {
        var made = InstantiateManager.current.instantiatedSceneObject;
        if (fieldItemUniqIdMap.ContainsKey(uniqid)) Show(made.Add<FieldItemObject>(), uniqid, itemid, x, z);
        else Destroy(made);
    }, _transform);

    private IEnumerator Prepare(int itemid, SceneObject model)
    {
        int made = 0;
        for (int i = 0; i < preparedItems; i++)
            InstantiateManager.Request(this, model, () =>
            {
                var item = InstantiateManager.current.instantiatedSceneObject.Add<FieldItemObject>();
                item.SetUp(0, itemid);
                spareItems.Keep(itemid, item.Owner);
                made++;
            }, _transform, weight: 0.1f);
        while (made < preparedItems) yield return null;
    }

    private void Show(FieldItemObject item, int uniqid, int itemid, float x, float z)
    {
        item.Owner.ActiveSelf = true;
        item.Transform.Position = new Vector3(x, InGameSettingsManager.instance.fieldItemPutPositionY, z);
        item.SetUp(uniqid, itemid);
        fieldItems.Add(uniqid, item, overwrite: true);
    }
}
