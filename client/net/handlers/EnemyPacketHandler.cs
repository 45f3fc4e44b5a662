/*
 * Reports one enemy's pose, state, target and hits, and hands the notices about that enemy to the
 * match. A send method gets a request, fills its nested records through the two Fill helpers and
 * passes it to SendPacket. A receive method calls InGameManager with OwnerId, the enemy id from
 * the constructor, so the match knows which enemy is meant. All of them return true even when no
 * match stands: the packet then leaves the queue unused instead of waiting.
 */
using Packets = Game.EnemyMsgPackGen;

namespace Game;

/// <summary>One enemy's packets: reports it when this client runs it, else receives the other client's reports.</summary>
public class EnemyPacketHandler(ActionsvClient act, int enemyId)
    : EnemyMsgPackHandlerGen(act.Hub, PacketOwnerType.Enemy, enemyId)
{
    public void SendMove(Vector3 pos, Vector3 eulerAngle, Vector3 aimPos, int state, int targetId, bool isTargetPlayer)
    {
        var request = Packets.EnemyMove.Get();
        Fill(request.position_info, pos, eulerAngle, aimPos);
        request.state = state;
        Fill(request.target_info, targetId, isTargetPlayer);
        SendPacket(ref request);
    }

    /// <summary>Puts the enemy there for everybody, as when another client takes it over.</summary>
    public void SendWarp(Vector3 pos, Vector3 eulerAngle, Vector3 aimPos, int state, int targetId, bool isTargetPlayer)
    {
        var request = Packets.Warp.Get();
        Fill(request.position_info, pos, eulerAngle, aimPos);
        request.state = state;
        Fill(request.target_info, targetId, isTargetPlayer);
        SendPacket(ref request);
    }

    /// <summary>
    /// Carries no target, unlike a move or a warp; whom the enemy has hit goes out separately
    /// through SendHitAttack.
    /// </summary>
    public void SendAttack(Vector3 pos, Vector3 eulerAngle, Vector3 aimPos, int state, bool isMoveable)
    {
        var request = Packets.EnemyAttack.Get();
        Fill(request.position_info, pos, eulerAngle, aimPos);
        request.state = state;
        request.is_moveable = isMoveable;
        SendPacket(ref request);
    }

    /// <summary>
    /// The id alone doesn't say what was hit, so targetId and isPlayer have to describe the same
    /// target.
    /// </summary>
    public void SendHitAttack(int targetId, bool isPlayer)
    {
        var request = Packets.EnemyHitAttack.Get();
        request.target_id = targetId;
        request.is_player = isPlayer;
        SendPacket(ref request);
    }

    protected override bool OnRecvEnemyMoveNotice(Packets.EnemyMoveNotice data, bool hurry)
    {
        InGameManager.instance?.RecvEnemyMove(OwnerId, data);
        return true;
    }

    protected override bool OnRecvWarpNotice(Packets.WarpNotice data, bool hurry)
    {
        InGameManager.instance?.RecvEnemyWarp(OwnerId, data);
        return true;
    }

    protected override bool OnRecvEnemyAttackNotice(Packets.EnemyAttackNotice data, bool hurry)
    {
        InGameManager.instance?.RecvEnemyAttackNotice(OwnerId, data);
        return true;
    }

    protected override bool OnRecvEnemyRecvDamage(Packets.EnemyRecvDamage data, bool hurry)
    {
        InGameManager.instance?.RecvEnemyDamage(OwnerId, data);
        return true;
    }

    /// <summary>
    /// Writes into the record that the request already holds. This relies on the record being a
    /// class, because a struct would be filled as a copy and the request would go out without the
    /// pose.
    /// </summary>
    private static void Fill(Packets.EnemyPositionInfo info, Vector3 pos, Vector3 eulerAngle, Vector3 aimPos)
    {
        info.pos = pos;
        info.euler_angle = eulerAngle;
        info.aim_pos = aimPos;
    }

    private static void Fill(Packets.EnemyTargetInfo info, int targetId, bool isPlayer) =>
        (info.target_id, info.is_target_player) = (targetId, isPlayer);
}
