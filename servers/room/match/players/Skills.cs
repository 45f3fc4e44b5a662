namespace Servers.Matches;

/// <summary>The psychopath's skills.</summary>
internal sealed class Skills(Match match)
{
    private const int Unlimited = -1;

    /// <summary>Gives the psychopath a pair of skills. A bot always gets the pair that it can use.</summary>
    public void Deal(MatchPlayer player)
    {
        if (!player.IsPsychopath) return;
        var (first, second) = player.IsBot ? match.Handicap.SkillsOfBot(match.Rules) : match.Random.Pick(match.Rules.Skills);
        foreach (int id in (ReadOnlySpan<int>)[first, second])
        {
            bool isReaper = id == match.Rules.Reaper;
            float wait = isReaper ? match.Rules.ReaperReady + match.Rules.ReaperLater * match.Random.NextSingle() : SkillContainer.instance.Get(id).cool_time;
            player.Skills.Add(new() { Id = id, UniqId = match.NewId(), UsesLeft = isReaper ? 1 : Unlimited, Wait = wait });
        }
    }

    /// <summary>All skills start to cool when the match begins.</summary>
    public void Begin()
    {
        foreach (var player in match.Players)
            foreach (var skill in player.Skills) skill.ReadyAt = match.Now + skill.Wait;
    }

    public void OnUse(MatchPlayer player, int id)
    {
        var skill = player.Skills.Find(skill => skill.UniqId == id);
        if (skill == null || skill.UsesLeft == 0 || match.Now < skill.ReadyAt) return;
        var row = SkillContainer.instance.Get(skill.Id);
        if (row.use_condition == SkillUseCondition.Weakness ? !player.IsDown : !player.CanAct) return;

        var target = FindTarget(player, row.efficacyid, out bool needsTarget);
        if (needsTarget && target == null)
        {
            Answer(player, skill, SvErr.SkillUseOutRange);
            // In place of the line that nobody is near
            if (Array.Exists(match.Players, other => other.IsHere && other.Role != player.Role && other.DistanceTo(player.Position) <= match.Rules.ReaperReach))
                match.Tell(player, MessageIds.SafeForNow);
            return;
        }
        if (skill.UsesLeft > 0) skill.UsesLeft--;
        skill.ReadyAt = match.Now + row.cool_time;
        player.Tally.SkillUses++;
        Answer(player, skill, SvErr.None);

        var notice = PlayerMsgPackGen.UseSkillNotice.Get();
        notice.userid = player.Id;
        notice.skillid = skill.Id;
        match.Clients.SendAbout(player, notice, knowsRoles: true);
        match.Effects.Apply(row.efficacyid, player, target ?? player, isSecret: true);
        if (match.Buffs.Has(player, BuffParamType.StatusDisguise)) player.Disguise ??= target;
    }

    public void Write(MatchPlayer player, Quoll.Collections.List<IngameMsgPackGen.SkillData> into)
    {
        foreach (var skill in player.Skills)
        {
            float wait = match.IsRunning ? (float)(skill.ReadyAt - match.Now) : skill.Wait;
            into.Add(new() { skill_uniqid = skill.UniqId, skillid = skill.Id, cool_time = Math.Max((int)MathF.Ceiling(wait), 0), rest_use_count = skill.UsesLeft });
        }
    }

    // Finds the player that a skill needs: the victim of the reaper, or the one whose looks a disguise takes.
    private MatchPlayer? FindTarget(MatchPlayer player, int efficacy, out bool needsTarget)
    {
        var step = EfficacyContainer.instance.Get(efficacy).GetTop();
        bool isDisguise = step.type == EfficacyFuncType.AttachBuff && BuffContainer.instance.Get(step.value1).param1_type(0) == BuffParamType.StatusDisguise;
        needsTarget = step.side == EfficacyTargetSide.Target || isDisguise;
        if (!needsTarget) return null;

        float reach = isDisguise ? float.PositiveInfinity : match.Rules.ReaperReach;
        MatchPlayer? nearest = null;
        foreach (var other in match.Players)
        {
            if (!other.IsHere || other.Role == player.Role || !isDisguise && IsSpared(other, player)) continue;
            float distance = other.DistanceTo(player.Position);
            if (distance <= reach) (nearest, reach) = (other, distance);
        }
        return nearest;
    }

    /// <summary>
    /// Nobody reaps a player whom nothing can hurt now. A bot reaps no person who hasn't been on the ground yet: he would be out of the
    /// match without a warning.
    /// </summary>
    private bool IsSpared(MatchPlayer victim, MatchPlayer killer) => match.Now < victim.SafeUntil || killer.IsBot && !victim.IsBot && !victim.HasGotUpAlone;

    private void Answer(MatchPlayer player, MatchPlayer.Skill skill, SvErr code)
    {
        var answer = PlayerMsgPackGen.UseSkillRes.Get();
        answer.res.code = (int)code;
        answer.skill_uniqid = skill.UniqId;
        answer.cool_time = Math.Max((int)Math.Ceiling(skill.ReadyAt - match.Now), 0);
        answer.rest_use_count = skill.UsesLeft;
        match.Clients.SendOwn(player, answer);
    }
}
