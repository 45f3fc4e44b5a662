using static Game.MyIsland.AreaItem;
using static Game.RenovationMissionType;

namespace Game.Content;

/// <summary>The steps in which the player's island is built up, one after the other.</summary>
internal static class RenovationMissions
{
    private const int Hour = 3600;

    public static readonly RenovationMissionContainer.Row[] Rows =
    [
        new(1, "Light a campfire", Hour / 4, RewardFixIds.IslandCampfire, 0, FreeMaterialCollection, 10, default, 0, default, 0, CampFire, 1),
        new(2, "Dig a well", Hour / 2, RewardFixIds.IslandWell, 1, StoneMaterialCollection, 15, IngamePlay, 3, default, 0, Well, 1),
        new(3, "Pitch a tent", Hour, RewardFixIds.IslandTent, 2, WoodMaterialCollection, 20, SelfEscape, 2, default, 0, Tent, 1),
        new(4, "Find the treasure", 2 * Hour, RewardFixIds.IslandTreasure, 3, ScoreOrMore, 1500, MvpAcquired, 1, default, 0, Treasure, 1),
        new(5, "Clear the old grave", 4 * Hour, RewardFixIds.IslandGrave, 4, StopDrifters, 5, IngamePlay, 10, default, 0, Grave, 1),
        new(6, "Raise the ship", 8 * Hour, RewardFixIds.IslandShip, 5, MachineMaterialCollection, 30, WoodMaterialCollection, 60, AllMemberEscape, 3, Ship, 1),
    ];
}
