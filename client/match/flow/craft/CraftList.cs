using System.Collections.Generic;

namespace Game;

/// <summary>
/// The recipes that the player of this client may use, those first for which the inventory has everything. Lives as long as the
/// craft menu.
/// </summary>
public sealed class CraftList : Singleton<CraftList>
{
    private readonly IntKeyDictionary<int> tempDictionary = new(4);
    private Quoll.Collections.List<int> sortedCraftContainerKeys;

    /// <summary>The materials of a recipe that the inventory has. Materials that the recipe doesn't need count as there.</summary>
    [Flags]
    public enum Craftable { False = 0, Material1 = 1, Material2 = 2, Material3 = 4, Material4 = 8, True = 15 }

    /// <summary>-1 for none.</summary>
    public int selectContainerKey { get; private set; } = -1;

    public int Count => sortedCraftContainerKeys.count;
    public CraftContainer.Access this[int index] => CraftContainer.instance.Get(sortedCraftContainerKeys.datas[index]);

    public override void OnSCreate()
    {
        base.OnSCreate();
        sortedCraftContainerKeys = new(16);
        bool isPsychopath = InGameManager.instance?.selfPlayerType == PlayerType.Psychopath;
        for (var row = CraftContainer.instance.GetTop(); row.isValid; row.Next())
            if (isPsychopath || !row.only_psychopass) sortedCraftContainerKeys.Add(row.container_key);
    }

    public void Select(int containerKey) => selectContainerKey = containerKey;

    public void Sort() => sortedCraftContainerKeys.Sort(new Comparer());

    public Craftable IsCraftable(int containerKey) => IsCraftable(CraftContainer.instance.Get(containerKey));

    public Craftable IsCraftable(CraftContainer.Access row)
    {
        if (!row.isValid) return Craftable.False;
        tempDictionary.Clear();
        for (int i = 0; i < Inventory.itemSlotMax; i++)
            if (ItemManager.instance.GetItem(i) is { empty: false } item) tempDictionary.Add(item.id, tempDictionary[item.id] + item.num, overwrite: true);

        // Items that count for one material are not counted again for the next.
        var found = Craftable.True;
        for (int i = 0; i < CraftContainer.Access.materialItemIdCount; i++)
        {
            int id = row.materialItemId(i);
            if (id <= 0) continue;
            int rest = tempDictionary[id] - row.requiredNum(i);
            tempDictionary.Add(id, rest, overwrite: true);
            if (rest < 0) found &= ~(Craftable)(1 << i);
        }
        return found;
    }

    /// <summary>First the recipes that can be made now, then the others. In both groups taking things apart comes last.</summary>
    public readonly struct Comparer : IComparer<int>
    {
        public int Compare(int x, int y)
        {
            int order = IsReady(y).CompareTo(IsReady(x));
            if (order == 0) order = IsDisassembly(x).CompareTo(IsDisassembly(y));
            return order != 0 ? order : x.CompareTo(y);
        }

        private static bool IsReady(int key) => isValid && instance.IsCraftable(key) == Craftable.True;
        private static bool IsDisassembly(int key) => CraftContainer.instance.Get(key) is not { isValid: true, is_disassembly: false };
    }
}

public static class CraftListExtension
{
    public static bool HasFlag(this CraftList.Craftable craftable, int materialIndex) => ((int)craftable >> materialIndex & 1) != 0;
}
