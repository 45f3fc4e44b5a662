namespace Game;

/// <summary>One enemy's end of the line: reports it when this client runs it, and receives what others report.</summary>
public class EnemyPacketHandler(ActionsvClient act, int enemyId)
    : EnemyMsgPackHandlerGen(act.Hub, PacketOwnerType.Enemy, enemyId)
{
    public void SendMove(Vector3 pos, Vector3 eulerAngle, Vector3 aimPos, int state, int targetId, bool isTargetPlayer) { }
    public void SendWarp(Vector3 pos, Vector3 eulerAngle, Vector3 aimPos, int state, int targetId, bool isTargetPlayer) { }
    public void SendAttack(Vector3 pos, Vector3 eulerAngle, Vector3 aimPos, int state, bool isMoveable) { }
    public void SendHitAttack(int targetId, bool isPlayer) { }
}
