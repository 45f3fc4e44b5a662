using static Game.AreaItem;

namespace Game.Content;

/// <summary>
/// The buildings of the player's island. A key is a building's number plus its level. Before the first level, trees cover the
/// place.
/// </summary>
internal static class IslandModels
{
    public static readonly IslandModelContainer.Row[] Rows =
    [
        new((int)CampFire, "Thicket", "trees_1", 0),
        new((int)CampFire + 1, "Campfire", "campfire_1", 0),
        new((int)Well, "Thicket", "trees_2", 1),
        new((int)Well + 1, "Well", "well_1", 1),
        new((int)Tent, "Thicket", "trees_3", 2),
        new((int)Tent + 1, "Tent", "tent_1", 2),
        new((int)Treasure, "Thicket", "trees_1", 3),
        new((int)Treasure + 1, "Treasure", "treasure_1", 3),
        new((int)Grave, "Thicket", "trees_2", 4),
        new((int)Grave + 1, "Grave", "grave_1", 4),
        new((int)Ship, "Thicket", "trees_3", 5),
        new((int)Ship + 1, "Ship", "ship_1", 5),
    ];
}
