namespace Game;

/// <summary>The kinds of enemies.</summary>
[Table]
public partial class EnemyContainer : IntKeyColumnContainerBase
{
    public record Row(
        int container_key,
        string name,
        int modelID,                        // template "xor/one/enm_model/enemy_{modelID:D8}"
        bool isDanger,                      // nothing asks for it
        float walkSpeed,
        float runSpeed,
        int viewID = 0,                     // how widely it sees if its watched area goes with it; 0: all round
        int activateViewID = 0,             // and while it has somebody in sight
        bool isValidAttack = false,
        float attackInterval = 0,
        bool isTargetLock = false);
}
