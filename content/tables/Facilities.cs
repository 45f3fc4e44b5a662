using static Game.FacilityType;

namespace Game.Content;

internal static class Facilities
{
    public static readonly FacilityContainer.Row[] Rows =
    [
        new(FacilityIds.Bonfire, "Campfire", 1, FacilityType.Bonfire, 40, ItemIds.Coconut, 1, 30, ItemIds.Log, 3, ItemIds.Stone, 2),
        new(FacilityIds.Distiller, "Distiller", 2, WaterDistillation, 60, ItemIds.Water, 1, 30, ItemIds.Gear, 2, ItemIds.Cloth, 1),
        new(FacilityIds.Raft, "Raft", 3, FacilityType.Raft, 1000, needItemId_0: ItemIds.Log, needItemNum_0: 40, needItemId_1: ItemIds.Stone, needItemNum_1: 25, needItemId_2: ItemIds.Gear, needItemNum_2: 10),
        new(FacilityIds.Stores, "Stores", 4, BasecampInventory, 1),
        new(FacilityIds.Camp, "Base camp", 5, Basecamp, 1),
        new(FacilityIds.Landing, "Landing place", 6, StartPos, 1),
    ];
}
