using static Game.AvatarJobType;
using static Game.EquipmentType;

namespace Game.Content;

/// <summary>The jobs of characters, with their favourite weapons. The number says how much faster a medic gets others up.</summary>
internal static class AvatarJobs
{
    public static readonly AvatarJobContainer.Row[] Rows =
    [
        new(Normal, "All-rounder", "Does a little of everything", equipType1: Knife),
        new(Medic, "Medic", "Helps others up faster", 1.5f, Knife),
        new(Adventure, "Adventurer", "Sees who left which footprints", equipType1: Axe, equipType2: Knife),
        new(Fighter, "Fighter", "Reaches further with bare fists", equipType1: Hammer, equipType2: Axe),
        new(Sniper, "Archer", "Sees everybody's health", equipType1: Bow),
        new(Animal, "Wild one", "Runs faster than most", equipType1: Knife, equipType2: Hammer),
    ];
}
