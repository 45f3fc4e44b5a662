/*
 * Keeps the list of buffs on each player and works out what they add up to. Attach, End, Clear and
 * Tick change player.Buffs and then call Recount, which computes the values from nothing instead
 * of undoing single buffs, so a new way of changing the list must call it as well. Tick also fires
 * the pulses of cyclic buffs and drops those that have run out. End tells clients of the removal
 * itself, whereas Attach only returns the buff and Tick drops buffs without a removal packet.
 */
using static Game.BuffParamType;

namespace Servers.Matches;

/// <summary>States that last for a while, and their effect on a player's speed, strength, pockets and repairs.</summary>
internal sealed class Buffs(Match match)
{
    private const int Params = 2;

    /// <summary>Gives a player the buff of an efficacy's step, or renews it. Without a time it stays.</summary>
    public MatchPlayer.Buff Attach(MatchPlayer player, EfficacyContainer.Access step, int efficacy)
    {
        var (id, seconds) = (step.value1, step.value2);
        // A renewed buff replaces the old one, so its time starts afresh and its effect isn't
        // counted twice. Buffs with other ids add up.
        player.Buffs.RemoveAll(buff => buff.Id == id);
        var row = BuffContainer.instance.Get(id);
        // Infinity keeps Tick's comparisons false for a buff that has no end or no pulse. A first
        // pulse comes one trigger_value after now, not at once.
        var buff = new MatchPlayer.Buff
        {
            Id = id,
            UniqId = match.NewId(),
            Efficacy = efficacy,
            Step = step.key,
            EndsAt = seconds > 0 ? match.Now + seconds : double.PositiveInfinity,
            NextPulse = row.trigger_type == BuffTriggerType.Cycle ? match.Now + row.trigger_value : double.PositiveInfinity,
        };
        player.Buffs.Add(buff);
        Recount(player);
        return buff;
    }

    public bool Has(MatchPlayer player, BuffParamType what) => Find(player, what) != null;

    /// <summary>Ends the buffs that give a player this state. False when he has none.</summary>
    public bool End(MatchPlayer player, BuffParamType what)
    {
        if (Find(player, what) is not { } buff) return false;
        player.Buffs.Remove(buff);
        Recount(player);

        var removal = new FieldMsgPackGen.BuffRemoveReport { buffid = buff.Id };
        removal.uniqids.Add(buff.UniqId);
        var step = new FieldMsgPackGen.EfficacyInfo();
        step.buff_rm.Add(removal);
        // The removal of a secret buff would give the psychopath away as well, so it goes out with
        // knowsRoles set.
        match.Clients.SendToAll(PacketOwner.Field, Notice(player, step), knowsRoles: IsSecret(buff) ? true : null);
        return true;
    }

    /// <summary>True for a buff that gives the psychopath away, because only he can have it.</summary>
    public static bool IsSecret(MatchPlayer.Buff buff) => BuffContainer.instance.Get(buff.Id).param1_type(0) is StatusSecondSight or StatusDisguise;

    /// <summary>Makes the packet that tells clients of one effect on a player, such as healing or poison.</summary>
    public static FieldMsgPackGen.EfficacyNotice Notice(MatchPlayer target, FieldMsgPackGen.EfficacyInfo step)
    {
        var notice = FieldMsgPackGen.EfficacyNotice.Get();
        notice.actor_type = EfficacyTargetType.Player;
        notice.actor_id = target.Id;
        notice.reports.Add(ReportOn(target, step));
        return notice;
    }

    public static FieldMsgPackGen.EfficacyReport ReportOn(MatchPlayer target, FieldMsgPackGen.EfficacyInfo step)
    {
        var report = new FieldMsgPackGen.EfficacyReport { type = EfficacyTargetType.Player, id = target.Id };
        report.efficacy.Add(step);
        return report;
    }

    /// <summary>Removes all buffs of a player who has died. Clients do the same by themselves.</summary>
    public void Clear(MatchPlayer player)
    {
        // Recount then finds no disguise state and sets player.Disguise to null, too.
        player.Buffs.Clear();
        Recount(player);
    }

    public void Tick()
    {
        foreach (var player in match.Players)
        {
            // Backwards, so that RemoveAt doesn't shift a buff that is still to be visited.
            for (int i = player.Buffs.Count - 1; i >= 0; i--)
            {
                var buff = player.Buffs[i];
                // Pulses come before the end, so one that falls due in the buff's last tick still
                // counts.
                if (match.Now >= buff.NextPulse) Pulse(player, buff);
                if (match.Now >= buff.EndsAt) player.Buffs.RemoveAt(i);
            }
            Recount(player); // the weather and the raft's bonus count, too
        }
    }

    /// <summary>Computes a player's values again, and sends them if they have changed.</summary>
    public void Recount(MatchPlayer player)
    {
        var rules = match.Rules;
        var model = CharModelContainer.instance.Get(player.User.modelid);
        // A model's speed of 2 is the norm and gives a factor of 1.
        float speed = 1 + rules.SpeedPerLevel * (model.speed - 2), attack = 1;
        int slots = model.inventory_slot + rules.ExtraPockets, repair = match.Raft.RepairRate;
        player.BuffStates = 0;
        // Attack buffs add up and speed buffs multiply: two of half Match.One each make attack 1 +
        // 0.5 + 0.5 = 2, but speed 1.5 * 1.5 = 2.25 times as high.
        foreach (var buff in player.Buffs)
        {
            var row = BuffContainer.instance.Get(buff.Id);
            for (int i = 0; i < Params; i++)
            {
                int value = row.param1_value(i);
                switch (row.param1_type(i))
                {
                    case Atk: attack += (float)value / Match.One; break;
                    case RateMoveSpeed: speed *= 1 + (float)value / Match.One; break;
                    case InventorySlot: slots += value; break;
                    case RateRepair: repair += value; break;
                    case var other: player.BuffStates |= StateOf(other); break;
                }
            }
        }
        player.Attack = attack;
        if (!player.BuffStates.HasFlag(PlayerStateMask.Disguise)) player.Disguise = null;

        var status = player.Status;
        var now = ((int)(speed * match.Weather.WalkingSpeed * Match.One), Math.Min(slots, MatchPlayer.InventorySlots), repair);
        // Tick comes here for each player every time, and this check spares clients a packet when
        // nothing has changed. Attack isn't compared, so a change in it alone sends nothing.
        if (now == (status.move_speed, status.inventory_slot, status.repair)) return;
        (status.move_speed, status.inventory_slot, status.repair) = now;
        match.Briefing.SendStatus(player);
    }

    /// <summary>
    /// An end_time of 0 stands for a buff that stays.
    /// </summary>
    public FieldMsgPackGen.EfficacyInfo ToPacket(MatchPlayer.Buff buff)
    {
        var step = new FieldMsgPackGen.EfficacyInfo { efficacyid = buff.Efficacy, sortid = buff.Step };
        var report = new FieldMsgPackGen.BuffReport();
        report.buff.buffid = buff.Id;
        report.buff.uniqid = buff.UniqId;
        report.buff.end_time = double.IsInfinity(buff.EndsAt) ? 0 : match.OnClientsClock(buff.EndsAt);
        step.buff.Add(report);
        return step;
    }

    /// <summary>
    /// Gives the first match in list order. It reads the rows and not BuffStates, so it also finds
    /// types without a state bit, such as StatusCantUseCapsule.
    /// </summary>
    private static MatchPlayer.Buff? Find(MatchPlayer player, BuffParamType what)
    {
        foreach (var buff in player.Buffs)
        {
            var row = BuffContainer.instance.Get(buff.Id);
            for (int i = 0; i < Params; i++)
                if (row.param1_type(i) == what) return buff;
        }
        return null;
    }

    // Poison never brings anybody down.
    private void Pulse(MatchPlayer player, MatchPlayer.Buff buff)
    {
        var row = BuffContainer.instance.Get(buff.Id);
        // Counted from the time the pulse was due, so a late tick doesn't push later pulses back.
        buff.NextPulse += row.trigger_value;
        // With EnemiesStopAt at 10 and poison of 5, a health of 12 falls to 10 and stays there.
        // The check also keeps Math.Max from lifting a health of 7 up to 10.
        if (player.IsUp && row.param1_type(0) == StatusPoison && player.Health > match.Rules.EnemiesStopAt)
            player.Health = Math.Max(player.Health - row.param1_value(0), match.Rules.EnemiesStopAt);
    }

    private static PlayerStateMask StateOf(BuffParamType type) => type switch
    {
        StatusStun => PlayerStateMask.Stun,
        StatusPoison => PlayerStateMask.Poison,
        StatusStealth => PlayerStateMask.Stealth,
        StatusSecondSight => PlayerStateMask.SecondSight,
        StatusDisguise => PlayerStateMask.Disguise,
        StatusAnger => PlayerStateMask.Anger,
        _ => 0,
    };
}
