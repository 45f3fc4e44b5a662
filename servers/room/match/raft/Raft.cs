namespace Servers.Matches;

/// <summary>The raft: points for every piece brought to it, blows that undo them, and the parts that are lashed for good.</summary>
internal sealed class Raft
{
    /// <summary>
    /// How far from the raft's middle people can still repair and board it: up to the far end of the ring, and more than a step beyond. A player
    /// who runs into it asks once, and his place here is a moment old.
    /// </summary>
    public const float Reach = Limits.RaftRing + Limits.RaftRingReach + 1.3f;

    private const float Size = 2.5f;

    private readonly Match match;
    private readonly int goal;
    private int best;
    private bool hasBonusCome;

    public Raft(Match match)
    {
        this.match = match;
        goal = Math.Max((int)(FacilityContainer.instance.Get(match.Stage.Raft.Kind).needFacilityPoint * match.Rules.RaftShare), 1);
    }

    public int Points { get; private set; }

    /// <summary>Only a ready one has 100, and the first piece shows at once.</summary>
    public int Percent => Points == 0 ? 0 : int.Max(1, (int)((long)Points * 100 / goal));

    public bool IsReady => Points >= goal;

    /// <summary>More points are missing than a crew of bots can bring in the time that is left.</summary>
    public bool IsLost => goal - Points > match.Rules.MostCarried + match.Rules.MostRepairedPerSecond * (match.Length - match.Elapsed);

    public FacilityState State => IsReady ? FacilityState.Complete : FacilityState.Break;
    public double BonusEndsAt { get; private set; } = double.NegativeInfinity;

    /// <summary>
    /// The worth of a repair, in ten-thousandths. People repair faster than bots, so the more of them are in a crew, the less it is.
    /// </summary>
    public int RepairRate => (int)MathF.Round(Match.One * match.Stage.Plan.RepairWorth * match.Luck * match.Handicap.Repairs
        * (1 - match.Rules.RepairLostPerPerson * (match.Handicap.Experienced - 1)) * (HasBonus ? 1 + match.Rules.RaftBonus.Share : 1));

    public bool HasBonus => match.Now < BonusEndsAt;

    /// <summary>
    /// Takes all materials out of a player's inventory and adds their points. The psychopath's materials add nothing.
    /// </summary>
    public void OnRepair(MatchPlayer player)
    {
        if (!player.CanAct || match.Progress != QuestProgress.Raft || player.DistanceTo(match.Stage.Raft.Position) > Reach) return;
        int points = 0, pieces = 0;
        for (int slot = 0; slot < MatchPlayer.InventorySlots; slot++)
        {
            var item = ItemContainer.instance.Get(player.Inventory[slot]);
            if (!item.isValid || item.IsFood()) continue;
            player.Inventory[slot] = 0;
            int worth = item.GetItemPoint(player.Role, player.User.modelid, player.Status.repair);
            if (worth > 0)
            {
                player.Tally.Bring(item.materialType, worth);
                match.Scores.Add(player, ScoreAddPattern.FacilitySetMaterial, worth);
            }
            points += worth;
            pieces++;
        }
        if (pieces == 0) return;
        Points = Math.Clamp(Points + points, 0, goal);
        best = Math.Max(best, Points);

        // The inventory goes first: the client lets icons fly from the emptied slots, and then adds the points.
        match.Inventories.Send(player);
        SendGain(player, points);
        SendState();
        if (IsReady) Finish();
    }

    /// <summary>Only the psychopath damages the raft. Drifters who fight beside it strike it by accident.</summary>
    public void OnAttack(MatchPlayer attacker, int arrowId)
    {
        if (!attacker.IsPsychopath) return;
        if (match.Progress != QuestProgress.Raft)
        {
            match.Hints.OnVainBlow(attacker);
            return;
        }
        if (match.Fights.Judge(attacker, arrowId, match.Stage.Raft.Position, Size, isRaft: true) is not { } blow) return;
        if (!match.Fights.TryStartMercy(attacker, victim: null)) return;
        int parts = match.Rules.RaftLocks, finished = best * parts / goal, lashed = finished * goal / parts;
        int lost = Math.Clamp(match.Fights.DamageBy(attacker, blow.OnRaft(match.Rules)), 0, Points - lashed);
        Points -= lost;
        attacker.Tally.RaftDamage += lost;
        if (lost > 0)
        {
            match.Scores.Add(attacker, ScoreAddPattern.FacilityDamage);
            match.Hints.OnRaftDamage();
        }
        else if (lashed > 0) match.Hints.OnVainBlow(attacker);

        var notice = FacilityMsgPackGen.DamageFacilityNotice.Get();
        notice.remain_hp = Points;
        notice.damage = lost;
        notice.cause_type = blow.Cause.Type;
        notice.cause_id = blow.Cause.Id;
        match.Clients.SendToAll(PacketOwner.Raft, notice);
        if (lost > 0) SendGain(attacker, -lost);
        match.Buffs.End(attacker, BuffParamType.StatusDisguise);
        SendState();
    }

    public void Tick()
    {
        // Nobody has to ask: also who picks something up in the ring, or fights there, brings it.
        foreach (var player in match.Players)
            if (player is { IsPsychopath: false, CanAct: true } && IsInRing(player)) OnRepair(player);
        TryStartBonus();
    }

    /// <summary>In the ring before the raft, on his feet or not.</summary>
    public bool IsInRing(MatchPlayer player)
    {
        var spot = match.Stage.Raft;
        return player.DistanceTo(Stage.Before(spot.Position, spot.Turn.Y, Limits.RaftRing)) < Limits.RaftRingReach;
    }

    /// <summary>For a while, a crew that is far behind gets more points for everything.</summary>
    private void TryStartBonus()
    {
        var bonus = match.Rules.RaftBonus;
        if (hasBonusCome || match.Elapsed < bonus.At) return;
        hasBonusCome = true;
        if (Points >= goal * bonus.IfBelow) return;
        BonusEndsAt = match.Now + bonus.Length;
        match.Clients.SendToAll(PacketOwner.Raft, BonusNotice());
    }

    public FacilityMsgPackGen.FacilityBonusNotice BonusNotice()
    {
        var notice = FacilityMsgPackGen.FacilityBonusNotice.Get();
        WriteBonus(notice.item);
        notice.rest_time = (int)(BonusEndsAt - match.Now);
        return notice;
    }

    public FacilityMsgPackGen.InfomationNotice StateNotice()
    {
        var notice = FacilityMsgPackGen.InfomationNotice.Get();
        notice.facility_state = State;
        notice.complete_rate = Percent;
        notice.stack_point = Points;
        return notice;
    }

    public static FacilityMsgPackGen.ChangeStateNotice FinishNotice()
    {
        var notice = FacilityMsgPackGen.ChangeStateNotice.Get();
        notice.facility_state = FacilityState.Complete;
        return notice;
    }

    public void Write(IngameMsgPackGen.FacilityData into)
    {
        into.state = State;
        into.complete_rate = Percent;
        if (!HasBonus) return;
        WriteBonus(into.bonus_item);
        into.bonus_rest_time = (int)(BonusEndsAt - match.Now);
    }

    // An item of 0 stands for all materials.
    private void WriteBonus(Quoll.Collections.List<IngameMsgPackGen.FacilityBonusItem> into) =>
        into.Add(new() { bonus_rate = (int)(match.Rules.RaftBonus.Share * Match.One) });

    private void SendState() => match.Clients.SendToAll(PacketOwner.Raft, StateNotice());

    private void SendGain(MatchPlayer player, int points)
    {
        var notice = FacilityMsgPackGen.RepairFacilityNotice.Get();
        notice.get_point = points;
        notice.bot_userid = Clients.BotId(player);
        match.Clients.Send(match.Clients.Of(player), PacketOwner.Raft, notice);
    }

    private void Finish()
    {
        match.Clients.SendToAll(PacketOwner.Raft, FinishNotice());
        match.Progress = QuestProgress.StandbyEscape;
        match.Clients.SendToAll(PacketOwner.Match, Match.ProgressNotice(match.Progress));
        match.Boarding.Open();
    }
}
