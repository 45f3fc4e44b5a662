namespace Game;

/// <summary>Territories: which enemy appears in one, and how far it watches and chases.</summary>
[Table]
public partial class EnemyFieldContainer : IntKeyColumnContainerBase
{
    public record Row(
        int container_key,
        int fieldModelID,                   // template "xor/one/field_enemy/fenm_{fieldModelID:D8}"
        int enemyID,
        float generateAreaScale,
        int areaCharaNum,
        float aroundAreaScale,
        float observeAreaScale,
        bool isMoveObserve,                 // the watched area goes with the enemy
        float chaseAreaScale);
}
