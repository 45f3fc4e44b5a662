/*
 * Lists the facilities of a match; the campfire, distiller and raft in Gimmicks point to their
 * rows by id.
 */
using static Game.FacilityType;

namespace Game.Content;

internal static class Facilities
{
    /// <summary>The raft is ready with so many.</summary>
    public const int RaftPoints = 1000;

    /// <summary>
    /// The raft's row takes its goal from RaftPoints, so code that reads the constant agrees with
    /// the table.
    /// </summary>
    public static readonly FacilityContainer.Row[] Rows =
    [
        new(FacilityIds.Bonfire, "Campfire", 1, FacilityType.Bonfire, 0, ItemIds.Coconut, 1, 30),
        new(FacilityIds.Distiller, "Distiller", 2, WaterDistillation, 0, ItemIds.Water, 1, 30),
        new(FacilityIds.Raft, "Raft", 3, FacilityType.Raft, RaftPoints),
        new(FacilityIds.Stores, "Stores", 4, BasecampInventory, 0),
        new(FacilityIds.Camp, "Base camp", 5, Basecamp, 0),
        new(FacilityIds.Landing, "Landing place", 6, StartPos, 0),
    ];
}
