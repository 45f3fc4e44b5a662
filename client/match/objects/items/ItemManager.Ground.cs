namespace Game;

public partial class ItemManager
{
    /// <summary>Loads the models of all items.</summary>
    public IEnumerator Initialize() => null;

    public SceneObject GetOriginalItemModel(int itemId) => null;
    public void PopFieldItem(FieldMsgPackGen.GroundItem item) { }
    public void DeleteFieldItem(int uniqid) { }

    /// <summary>Of an item on the ground.</summary>
    public ItemType GetItemType(int uniqid) => default;

    public FieldItemObject GetFieldItem(int uniqid) => null;
    public IntKeyDictionary<FieldItemObject> GetFieldItems() => null;
    public void AccessFieldItemAll(Action<FieldItemObject> action) { }
}
