namespace Game;

/// <summary>
/// What an enemy's behaviour tree can do: each task asks whether an action may begin, then does one step of it.
/// Steps answer whether they were done.
/// </summary>
public class EnemyBehaviorActionBase(EnemyModelBase self)
{
    public enum GlobalState { Free, Damage, Dead }

    public enum DamageState { Start, Wait }

    protected readonly EnemyModelBase self = self;

    public virtual bool IsBeginWalk() => default;
    public virtual bool IsWalkEndDestination() => default;
    public virtual bool Walk() => default;
    public virtual bool IsBeginRun() => default;
    public virtual bool Run() => default;
    public virtual bool IsBeginAttack() => default;
    public virtual bool Attack() => default;
    public virtual bool IsAttackRange() => default;
    public virtual float GetColliderDistance() => default;
    public virtual bool DamageStart() => default;
    public virtual bool DamageWait() => default;
    public virtual bool IsDamageWait() => default;
    public virtual bool IsBeginDead() => default;
    public virtual bool Dead() => default;
}
