/*
 * Combines BehaviorActionBee with a navigation surface that is rebuilt around the enemy.
 */
namespace Game;

/// <summary>A bee.</summary>
public class EnemyBee : EnemyModelBase
{
    public override bool useNavMeshSurface => true;

    protected override void CreateBehaviorAction() => behaviorAction = new BehaviorActionBee(this);
}
