namespace Game;

/// <summary>What capsules, skills, food and traps do, step by step; the item key is a step's place in the order.</summary>
[Table]
public partial class EfficacyContainer : IntKeyColumnContainerBase
{
    public record Row(
        int container_key,
        int key,
        EfficacyTargetSide side,
        EfficacyFuncType type,
        int value1 = 0,                     // AttachBuff: the buff; DamageHp: the damage
        int value2 = 0,                     // AttachBuff: how many seconds
        int value3 = 0);
}
