using static Game.AvatarJobType;
using static Game.EquipmentType;

namespace Game.Content;

internal static class AvatarJobs
{
    public static readonly AvatarJobContainer.Row[] Rows =
    [
        new(AvatarJobType.None, "Castaway", "No trade, no habits"),
        new(Normal, "All-rounder", "Does a little of everything", 1, Knife),
        new(Medic, "Medic", "Gets others up faster", 1.5f, Knife),
        new(Adventure, "Adventurer", "Sees whose footprints those are", 1.25f, Axe, Knife),
        new(Fighter, "Fighter", "Reaches further with bare fists", 1.25f, Hammer, Axe),
        new(Sniper, "Archer", "Sees everybody's health", 1.5f, Bow),
        new(Animal, "Wild one", "Fast, and faster with a blade", 1.25f, Knife, Hammer),
    ];
}
