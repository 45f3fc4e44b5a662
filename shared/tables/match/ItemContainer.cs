namespace Game;

/// <summary>Everything a player can pick up, carry, craft or receive.</summary>
[Table]
public partial class ItemContainer : IntKeyColumnContainerBase
{
    public record Row(
        int container_key,
        string name,
        string nameForPsychopass = "",      // what a psychopath sees instead; empty when the same
        string description = "",            // shown in the craft menu
        ItemType type = ItemType.None,
        ItemMaterialType materialType = ItemMaterialType.None, // stone, wood and machine call for a character's specialty
        int iconID = 0,
        bool is_model = false,              // has a model "xor/one/item_model/item_{key:D8}"
        float useTime = 0,
        ItemEffectType effectType1 = ItemEffectType.None, // the colour of its slot
        int effectParameter1 = 0,           // food: the efficacy of eating it
        int facility_point_1 = 0,           // repair points a drifter gets for it
        int facility_point_2 = 0,           // and a psychopath
        QuestProgress showGuide = QuestProgress.Raft); // from when on its icon on the ground shows the support guide
}
