namespace Game;

/// <summary>Recipes: what can be crafted or taken apart, and out of what.</summary>
[Table]
public partial class CraftContainer : IntKeyColumnContainerBase
{
    public record Row(
        int container_key,
        bool only_psychopass,
        int craftTargetId,                  // the item that results
        bool is_disassembly,
        [Repeat(4)] (int materialItemId, int requiredNum)[] materials);
}
