namespace Game;

/// <summary>Hit points of an enemy, and how soon it may attack again.</summary>
public class EnemyStatus
{
    public EnemyContainer.Access table { get; private set; }
    public int hp { get; private set; }
    public AttackIntervalInfo attackIntervalInfo { get; } = new();

    public bool isDead => hp <= 0;
    public bool isAttackInterval => attackIntervalInfo.isInterval;
    public float walkSpeed => table.walkSpeed;
    public float runSpeed => table.runSpeed;
    public float attackInterval => table.attackInterval;
    public bool isTargetLock => table.isTargetLock;
    public bool isValidAttack => table.isValidAttack;

    public void Setup(EnemyContainer.Access row, InGameManager.RecvEnemyData data)
    {
        (table, hp) = (row, data.status.hp);
        (attackIntervalInfo.now, attackIntervalInfo.max) = (0, row.attackInterval);
    }

    /// <summary>Hit points never rise.</summary>
    public void SyncUP(int hp) => this.hp = int.Min(this.hp, hp);
    public void UpdateAttackInterval() => attackIntervalInfo.Update();
    public void NextAttackInterval() => attackIntervalInfo.Next();

    /// <summary>Seconds since the last attack, and how many there must be.</summary>
    public class AttackIntervalInfo
    {
        public float now, max;

        public bool isInterval => now < max;
        public void Next() => now = 0;

        public void Update()
        {
            if (isInterval) now += Time.Delta;
        }
    }
}
