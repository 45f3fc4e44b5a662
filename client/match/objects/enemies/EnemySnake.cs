/*
 * Runs as its base does, but with BehaviorActionSnake and useNavMeshSurface on.
 */
namespace Game;

/// <summary>A snake.</summary>
public class EnemySnake : EnemyModelBase
{
    public override bool useNavMeshSurface => true;

    protected override void CreateBehaviorAction() => behaviorAction = new BehaviorActionSnake(this);
}
