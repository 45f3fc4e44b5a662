using Quoll.BehaviorTree;

namespace Game;

/// <summary>An enemy's behaviour tree.</summary>
public partial class EnemyBehaviorBase : Behavior
{
    [Saved] public EnemyModelBase enemyBase;
}
