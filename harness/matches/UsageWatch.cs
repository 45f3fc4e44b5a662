/*
 * Fills the usages and falls of a PlayedMatch by comparing each player with what he was like at
 * the last look. Look goes through the players, and LookAtBody and LookAtInventory count the
 * differences, then store the new state in the player's Memory. Nothing is reported by the game
 * itself, so a change that is undone between two looks goes unseen. Counting has to come before
 * storing throughout.
 */
namespace Harness;

/// <summary>Counts what becomes of things in a match: who picks up, eats or wields what, and where people fall.</summary>
public sealed class UsageWatch(PlayedMatch match)
{
    private const float RaftReach = 6;

    private readonly Dictionary<int, Memory> memories = [];

    private sealed class Memory
    {
        /// <summary>
        /// An id of zero stands for an empty slot.
        /// </summary>
        public readonly int[] Items = new int[Inventory.itemSlotMax], Capsules = new int[Inventory.capsuleSlotMax];
        public int Health;
        public bool IsDown, IsDead;
    }

    /// <summary>To be called in every frame.</summary>
    public void Look(int frame)
    {
        var players = PlayerManager.instance.playerList.list;
        for (int i = 0; i < players.count; i++)
        {
            var player = players.datas[i].value;
            if (player.chara == null) continue;
            // A new memory is empty: its health of zero keeps the first look from counting a blow,
            // while things already in the slots count as taken.
            if (!memories.TryGetValue(player.id, out var memory)) memories[player.id] = memory = new();
            LookAtBody(player, memory, frame / Runtime.FramesPerSecond);
            // The player without a bot is the client's own, whose inventory the ItemManager holds.
            LookAtInventory(player, player.botCtrl == null ? ItemManager.instance.inventory : player.botCtrl.behavior.botUserData, memory);
            // Looks once in a second of frames, so each count is one second of holding.
            if (frame % Runtime.FramesPerSecond == 0 && !player.isDead && player.chara.equipmentId > 0) match.Count(player.chara.equipmentId, player).Held++;
        }
    }

    private void LookAtBody(PlayerManager.PlayerInfo player, Memory memory, int second)
    {
        // The blow goes to what the attacker holds now. Several blows on one player between two
        // looks count as one.
        if (player.data.hp < memory.Health && player.lastAttackerType == DamageCauseType.Player
            && PlayerManager.instance.GetPlayer(player.lastAttackerId) is { chara.equipmentId: > 0 } attacker) match.Count(attacker.chara.equipmentId, attacker).Hits++;
        memory.Health = player.data.hp;
        var place = player.chara._position;
        // Counts only the moment of change. CauseOf still needs the old IsDown, so the memory is
        // renewed afterwards.
        if (player.chara.isWeakness && !memory.IsDown || player.isDead && !memory.IsDead)
            match.Falls.Add(new(second, place.X, place.Z, player.data.type == PlayerType.Psychopath, player.isDead, CauseOf(player, memory)));
        (memory.IsDown, memory.IsDead) = (player.chara.isWeakness, player.isDead);
    }

    private static string CauseOf(PlayerManager.PlayerInfo player, Memory memory)
    {
        // Whoever was already down at the last look has died of lying there; death without that
        // step is put down to the reaper.
        if (player.isDead) return memory.IsDown ? "left on the ground" : "the reaper";
        if (player.lastAttackerType != DamageCauseType.Player) return player.lastAttackerType.ToString();
        return player.lastAttackerId == PlayerManager.instance.GetPsychopathPlayer()?.id ? "the psychopath" : "drifters";
    }

    private void LookAtInventory(PlayerManager.PlayerInfo player, Inventory inventory, Memory memory)
    {
        // A slot that empties near the raft is taken as a piece handed over, not as something used
        // up.
        bool isAtRaft = Vector3.Distance(player.chara._position, FacilityManager.instance.GetFacilityObject(FacilityType.Raft).iconPos) < RaftReach;
        for (int slot = 0; slot < Inventory.itemSlotMax; slot++)
        {
            int item = inventory.GetItem(slot) is { empty: false } held ? held.id : 0;
            if (item == memory.Items[slot]) continue;
            if (item != 0) match.Count(item, player).Taken++;
            else if (!isAtRaft && !player.isDead && !player.chara.isWeakness) match.Count(memory.Items[slot], player).Eaten++;
            memory.Items[slot] = item;
        }
        for (int slot = 0; slot < Inventory.capsuleSlotMax; slot++)
        {
            int capsule = inventory.GetCapsule(slot) is { empty: false } held ? held.id : 0;
            // Capsules have no use as pieces, so the raft does not matter here. One that is
            // replaced directly by another counts neither as used nor as taken.
            if (capsule == 0 && memory.Capsules[slot] != 0 && !player.isDead) match.CountCapsule(memory.Capsules[slot], player).Eaten++;
            if (capsule != 0 && memory.Capsules[slot] == 0) match.CountCapsule(capsule, player).Taken++;
            memory.Capsules[slot] = capsule;
        }
    }
}
