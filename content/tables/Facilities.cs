using static Game.FacilityType;

namespace Game.Content;

internal static class Facilities
{
    public const int Bonfire = 1, Distiller = 2, Raft = 3, Stores = 4, Camp = 5, Landing = 6;

    public static readonly FacilityContainer.Row[] rows =
    [
        new(Bonfire, "Campfire", 1, FacilityType.Bonfire, 40, Items.Coconut, 1, 30, Items.Log, 3, Items.Stone, 2),
        new(Distiller, "Distiller", 2, WaterDistillation, 60, Items.Water, 1, 30, Items.Gear, 2, Items.Cloth, 1),
        new(Raft, "Raft", 3, FacilityType.Raft, 900, needItemId_0: Items.Log, needItemNum_0: 40, needItemId_1: Items.Stone, needItemNum_1: 25, needItemId_2: Items.Gear, needItemNum_2: 10),
        new(Stores, "Stores", 4, BasecampInventory, 1),
        new(Camp, "Base camp", 5, Basecamp, 1),
        new(Landing, "Landing place", 6, StartPos, 1),
    ];
}
