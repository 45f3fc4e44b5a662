namespace Game;

/// <summary>A bee goes on flying at its victim while it stings.</summary>
public class BehaviorActionBee(EnemyModelBase self) : EnemyBehaviorActionBase(self)
{
    public enum AttackState { None, Attack }

    public override bool IsBeginRun() => default;
    public override bool Run() => default;
    public override bool Attack() => default;
}
