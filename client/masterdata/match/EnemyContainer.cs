namespace Game;

/// <summary>The kinds of enemies.</summary>
[Table]
public partial class EnemyContainer : IntKeyColumnContainerBase
{
    public record Row(
        int container_key,
        string name,
        int modelID,                        // template "xor/one/enm_model/enemy_{modelID:D8}"
        bool isDanger,                      // bots keep away from it
        float walkSpeed,
        float runSpeed,
        int viewID = 0,                     // how it sees; 0 for both: not at all
        int activateViewID = 0,             // and once it has been roused
        bool isValidAttack = false,
        float attackInterval = 0,
        bool isTargetLock = false);
}
