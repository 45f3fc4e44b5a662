namespace Game;

/// <summary>A snake comes right up to its victim, and stands still only to bite.</summary>
public class BehaviorActionSnake(EnemyModelBase self) : EnemyBehaviorActionBase(self)
{
    public override bool IsBeginRun() => hasVictim && !isAttacking;
}
