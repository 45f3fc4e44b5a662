using static Game.AreaItem;
using static Game.RenovationMissionType;

namespace Game.Content;

/// <summary>The steps in which the player's island is built up, one after the other.</summary>
internal static class RenovationMissions
{
    // The first is done at once. Players wait for the next ones while they play a match or a few.
    private const int Minute = 60;

    public static readonly RenovationMissionContainer.Row[] Rows =
    [
        new(1, "Light a campfire", 0, RewardFixIds.IslandCampfire, 0, FreeMaterialCollection, 10, default, 0, default, 0, CampFire, 1),
        new(2, "Dig a well", 5 * Minute, RewardFixIds.IslandWell, 1, StoneMaterialCollection, 8, IngamePlay, 3, default, 0, Well, 1),
        new(3, "Pitch a tent", 10 * Minute, RewardFixIds.IslandTent, 2, WoodMaterialCollection, 20, SelfEscape, 2, default, 0, Tent, 1),
        new(4, "Find the treasure", 15 * Minute, RewardFixIds.IslandTreasure, 3, ScoreOrMore, 1200, MvpAcquired, 1, default, 0, Treasure, 1),
        new(5, "Clear the old grave", 20 * Minute, RewardFixIds.IslandGrave, 4, StopDrifters, 5, IngamePlay, 10, default, 0, Grave, 1),
        new(6, "Build a ship", 30 * Minute, RewardFixIds.IslandShip, 5, MachineMaterialCollection, 30, WoodMaterialCollection, 60, AllMemberEscape, 3, Ship, 1),
    ];
}
