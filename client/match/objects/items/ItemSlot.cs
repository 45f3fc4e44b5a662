namespace Game;

/// <summary>A slot for one kind of item.</summary>
public class ItemSlot
{
    public int id;
    public int num;

    /// <summary>How often the item has been used. For a weapon, how worn it is.</summary>
    public int useCount;

    public ItemType type;

    public bool empty => id <= 0 || num <= 0;

    public void Update(int id, int num, int useCount)
    {
        if (this.id != id)
        {
            this.id = id;
            var item = ItemContainer.instance.Get(id);
            type = item.isValid ? item.type : ItemType.None;
        }
        this.num = int.Max(num, 0);
        this.useCount = num < 1 ? 0 : useCount;
    }
}
