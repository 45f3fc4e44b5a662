namespace Game;

public partial class EnemyModelBase
{
    public void AgentMove(Vector3 destination, AgentMoveState state) { }
    public void Move(Vector3 step) { }
    public void Warp(Vector3 position) { }
}
