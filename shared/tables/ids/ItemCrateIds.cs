namespace Game;

/// <summary>Keys of the table of item crates: what broken and opened things hold.</summary>
public static class ItemCrateIds
{
    public const int Wood = 1, Stone = 2, Machine = 3, Crate = 4, SeaChest = 5;
}
