using Kyv;
using Servers.Matches;

namespace Harness;

/// <summary>One client's knowledge of a match, from its packets alone.</summary>
public sealed class MatchView(Stage stage)
{
    public IngameMsgPackGen.Start Start { get; private set; }
    public readonly SortedDictionary<int, (int Kind, Vector3 Position)> Gimmicks = [];
    public readonly SortedDictionary<int, (int Item, Vector3 Position)> Items = [];
    public readonly SortedDictionary<int, IngameMsgPackGen.PlayerData> Players = [];
    public readonly SortedDictionary<int, IngameMsgPackGen.PlayerStatus> Statuses = [];
    public readonly Dictionary<int, PlayerMsgPackGen.InventoryUpdateNotice> Inventories = [];
    public readonly Dictionary<int, int> Enemies = [];  // health by id
    public readonly Dictionary<int, int> Arrows = [];   // the latest of each archer
    public int[] Moves = [];                            // the enemies that it has to move
    public QuestProgress Progress;
    public int RaftPoints, RaftPercent;
    public int RemainingTime = -1;
    public bool RunsBots;
    public IngameMsgPackGen.ResultNotice Result;

    public void Hear(int ownerId, IPacketData packet)
    {
        switch (packet)
        {
            case IngameMsgPackGen.Start start: Build(start); break;
            case IngameMsgPackGen.StatusNotice status:
                foreach (var player in status.player_list) Players[player.userid] = player;
                break;
            case IngameMsgPackGen.QuestProgressNotice notice: Progress = notice.quest_state; break;
            case IngameMsgPackGen.ChangeBotContorllerNotice: RunsBots = true; break;
            case IngameMsgPackGen.ResultNotice result: Result = result; break;
            case PlayerMsgPackGen.ChangeSceneNotice notice: RemainingTime = notice.remaining_time; break;
            case PlayerMsgPackGen.StatusNotice notice: Statuses[notice.userid] = notice.status; break;
            case PlayerMsgPackGen.RecvDamage damage: Players[damage.bot_userid != 0 ? damage.bot_userid : ownerId].hp = damage.remain_hp; break;
            case PlayerMsgPackGen.InventoryUpdateNotice inventory: Inventories[inventory.bot_userid != 0 ? inventory.bot_userid : ownerId] = inventory; break;
            case PlayerMsgPackGen.ControllEnemyNotice control: Moves = [.. control.controll_uniqid]; break;
            case PlayerMsgPackGen.ActivateEnemyLocation den:
                foreach (var enemy in den.enemy_info) Enemies.Add(enemy.uniqid, enemy.status.hp);
                break;
            case EnemyMsgPackGen.EnemyRecvDamage damage: Enemies[ownerId] = damage.remain_hp; break;
            case FieldMsgPackGen.GenerateBulletNotice arrow: Arrows[arrow.info.userid] = arrow.info.uniqid; break;
            case FieldMsgPackGen.GenerateGimmickNotice gimmick: Gimmicks.Add(gimmick.uniqid, (gimmick.gimmickkey, gimmick.pos)); break;
            case FieldMsgPackGen.GenerateGimmickLocationNotice gimmick:
                Gimmicks.Add(gimmick.uniqid, (gimmick.gimmickkey, stage.FindGimmick(gimmick.gimmickkey, gimmick.locationkey).Position));
                break;
            case FieldMsgPackGen.DestroyGimmickNotice gimmick: Remove(Gimmicks, gimmick.uniqid); break;
            case FieldMsgPackGen.ItemUpdateNotice { update_type: ItemUpdateType.Add } items:
                foreach (var item in items.ground_item_list) Items.Add(item.uniqid, (item.itemid, item.pos));
                break;
            case FieldMsgPackGen.ItemUpdateNotice items:
                foreach (var item in items.ground_item_list) Items.Remove(item.uniqid);
                break;
            case FacilityMsgPackGen.InfomationNotice raft: (RaftPoints, RaftPercent) = (raft.stack_point, raft.complete_rate); break;
        }
    }

    /// <summary>All that two clients must agree on, in one text.</summary>
    public override string ToString() => string.Join("\n",
        [Progress, RaftPoints, .. Gimmicks.Cast<object>(), .. Items.Cast<object>(), .. Players.Values.Select(Describe), .. Enemies.OrderBy(enemy => enemy.Key).Cast<object>()]);

    /// <summary>A player as clients see him that don't know the roles.</summary>
    private static string Describe(IngameMsgPackGen.PlayerData player)
    {
        var seen = new IngameMsgPackGen.PlayerData();
        player.CopyTo(seen);
        int most = MatchRules.Default.DrifterHealth;
        seen.type = PlayerType.Drifters;
        seen.hp = (player.hp * most + player.hpMax - 1) / player.hpMax;
        seen.hpMax = most;
        return seen.ToString();
    }

    private void Build(IngameMsgPackGen.Start start)
    {
        Start = start;
        (Progress, RunsBots) = (start.quest_state, start.is_bot_controller);
        Gimmicks.Clear();
        Items.Clear();
        Enemies.Clear();
        foreach (var player in start.player_list) Players[player.userid] = player;
        foreach (var gimmick in start.gimmick_location) Gimmicks.Add(gimmick.uniqid, (gimmick.gimmickkey, stage.FindGimmick(gimmick.gimmickkey, gimmick.locationkey).Position));
        foreach (var item in start.ground_item_list) Items.Add(item.uniqid, (item.itemid, item.pos));
    }

    private static void Remove<T>(SortedDictionary<int, T> from, int id)
    {
        if (!from.Remove(id)) throw new InvalidOperationException($"{id} has never been there.");
    }
}
