namespace Game;

/// <summary>A rabbit runs away from all that it sees, most from what is nearest.</summary>
public class BehaviorActionRabbit(EnemyModelBase self) : EnemyBehaviorActionBase(self)
{
    public override bool IsBeginRun() => default;
    public override bool Run() => default;
}
