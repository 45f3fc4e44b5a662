using static Game.PlayerMsgPackGen;

namespace Servers.Matches;

// Requests of clients. Each goes to the class that decides it, which refuses what can't be true.
public sealed partial class Match
{
    /// <summary>
    /// A packet from the connection of a user; it stays the caller's. The owner's id is that of its header: requests about
    /// enemies name them only there.
    /// </summary>
    public void Receive(int userId, int ownerId, IPacketData packet)
    {
        if (Clients.Find(userId) is not { } sender || sender.State == Clients.State.Away) return;
        if (IsOver)
        {
            // The match has ended while the client was building it.
            if (sender.State == Clients.State.Returning && packet is Move) Ending.Tell(sender);
            return;
        }
        if (!sender.Requests.Take(Now)) return;
        if (packet is ChangeScene)
        {
            OnLoaded(sender);
            return;
        }
        if (!IsRunning || sender.State == Clients.State.Returning && !TryWelcomeBack(sender, packet) || sender.State != Clients.State.Playing) return;
        if (packet is IngameLeave) Ending.Retire(sender);
        else if (Progress <= QuestProgress.StandbyEscape) Decide(sender, ownerId, packet);
    }

    private void Decide(Clients.Client sender, int ownerId, IPacketData packet)
    {
        switch (packet)
        {
            case Move move when Actor(move.bot_userid) is { } player: Movement.OnMove(player, move.target.transform, move.state); break;
            case UpdateAttackState attack when Actor(attack.bot_userid) is { } player: Fights.OnAttackState(player, attack.state, attack.bullet_transform); break;
            case AttackCharacter { is_player: true } hit when Actor(hit.bot_userid) is { } player: Fights.OnHitPlayer(player, hit.target_id, hit.bullet_uniqid); break;
            case AttackCharacter hit when Actor(hit.bot_userid) is { } player: Enemies.OnHit(player, hit.target_id, hit.bullet_uniqid); break;
            case AttackGimmick hit when Actor(hit.bot_userid) is { } player: Gimmicks.OnAttack(player, hit.uniqid, hit.bullet_uniqid); break;
            case RecoverPlayerWeakness rescue when Actor(rescue.bot_userid) is { } player: Health.OnRescue(player, rescue.state, rescue.userid); break;

            case GetItem get when Actor(get.bot_userid) is { } player: Inventories.OnGet(player, get.uniqid); break;
            case GetEquip get when Actor(get.bot_userid) is { } player: Inventories.OnGet(player, get.uniqid); break;
            case PutItem put when Actor(put.bot_userid) is { } player: Inventories.OnPut(player, put.slot_no, put.pos); break;
            case PutEquip put when Actor(put.bot_userid) is { } player: Inventories.OnPutWeapon(player, put.pos); break;
            case CraftItem craft: Crafting.OnCraft(sender.Player, craft.craftid); break;

            case AccessGimmick { access_type: GimmickAccessType.AccessGimmick } access when Actor(access.bot_userid) is { } player:
                Gimmicks.OnUse(player, access.uniqid, access.access_index);
                break;
            case AccessGimmick { access_type: GimmickAccessType.None } rise when Actor(rise.bot_userid) is { } player: Gimmicks.WakeUp(player); break; // he gets up

            case UseSkill use when Actor(use.bot_userid) is { } player: Skills.OnUse(player, use.skill_uniqid); break;
            case UseCapsule use when Actor(use.bot_userid) is { } player: Capsules.OnUse(player, use.slot_no, use.rot); break;
            case UseStamp use when Actor(use.bot_userid) is { } player: Stamps.OnUse(player, use.stampid, use.stamp_userid); break;
            case OperationEscapeGimmick board when Actor(board.bot_userid) is { } player: Boarding.OnBoard(player, board.escape_state); break;

            // A client also reports bolts that strike players of other clients. Only the reports about its own count.
            case FieldDamage { cause_type: DamageCauseType.ThunderBolt } hit when Actor(hit.bot_userid) is { } player && player.Id == hit.target_id:
                Weather.OnStruck(player);
                break;

            case FacilityMsgPackGen.RepairFacility repair when Actor(repair.bot_userid) is { } player: Raft.OnRepair(player); break;
            case FacilityMsgPackGen.AttackFacility attack when Actor(attack.bot_userid) is { } player: Raft.OnAttack(player, attack.bullet_uniqid); break;

            case EnemyMsgPackGen.EnemyMove move: Enemies.OnMove(sender, ownerId, move); break;
            case EnemyMsgPackGen.Warp warp: Enemies.OnWarp(sender, ownerId, warp); break;
            case EnemyMsgPackGen.EnemyAttack attack: Enemies.OnAttack(sender, ownerId, attack); break;
            case EnemyMsgPackGen.EnemyHitAttack bite: Enemies.OnBite(sender, ownerId, bite.target_id, bite.is_player); break;
        }

        // The player that a request is about: the client's own, or a bot if the client runs the bots.
        MatchPlayer? Actor(int botId) =>
            botId == 0 ? sender.Player : sender == Clients.Manager && Find(botId) is { IsBot: true } bot ? bot : null;
    }
}
