namespace Game;

/// <summary>What the enemy tells the server, and what the server says of it.</summary>
public partial class EnemyModelBase
{
    public void SendMove(bool isWarp, Vector3 position, Vector3 eulerAngles, Vector3 aimPosition) { }
    public void SendAttackStart() { }
    public void SendHitAttack(int targetId, bool isPlayer) { }

    public void RecvEnemyMove(int state, int targetId, bool isTargetPlayer, bool isWarp, Vector3 position, Vector3 eulerAngles, Vector3 aimPosition) { }
    public void RecvAttackStart(int state, bool isMovable, Vector3 aimPosition) { }
    public void RecvDamage(int restHp, int damage, DamageCauseType causeType, int causeId) { }
}
