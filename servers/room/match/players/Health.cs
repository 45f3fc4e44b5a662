using static Game.ScoreAddPattern;

namespace Servers.Matches;

/// <summary>Health: what takes it, what gives it, who lies on the ground, who is helped up and who dies.</summary>
internal sealed class Health(Match match)
{
    // How far a rescuer may stand from the victim. Clients offer the rescue from a little nearer.
    private const float RescueReach = 3.5f;

    /// <summary>Seconds after which a fallen player reads again what becomes of him, but not just before he gets up or dies.</summary>
    private const float ReminderInterval = 11;

    public void SetUp(MatchPlayer player)
    {
        var rules = match.Rules;
        player.HandsOnPlayers = match.Handicap.HandsOf(player, rules);
        player.MostHealth = match.Handicap.MoreHealthOf(player) + (player.IsPsychopath
            ? rules.PsychopathHealth + (int)(rules.PsychopathHealthPerPerson * Math.Max(match.Handicap.Experienced - 1, 0))
            : rules.DrifterHealth);
        player.Health = player.MostHealth;
    }

    /// <summary>Takes health from a player. False when nothing has got through to him.</summary>
    /// <param name="stopAt">The health that the player keeps in any case.</param>
    public bool Hurt(MatchPlayer victim, int damage, Cause cause, int stopAt = 0)
    {
        if (!victim.IsUp || damage <= 0 || victim.Health <= stopAt || match.Now < victim.SafeUntil) return false;
        bool isShielded = match.Buffs.End(victim, BuffParamType.StatusInvincibleDamage);
        if (!isShielded) victim.Health = Math.Max(victim.Health - damage, stopAt);
        match.Briefing.SendDamage(victim, damage, cause);
        victim.LastHarm = ToLast(cause);
        match.Gimmicks.WakeUp(victim);
        if (victim.LastAttacker is { } attacker)
        {
            match.Scores.Add(attacker, victim.IsPsychopath ? PsychopathDamage : DriftersDamage);
            if (victim.IsPsychopath) match.Hints.OnStrikeBack(victim);
        }
        if (victim.Health == 0) Fall(victim);
        return !isShielded;
    }

    public void Heal(MatchPlayer player, int health) => player.Health = Math.Min(player.Health + health, player.MostHealth);

    /// <summary>The text that tells a fallen player what becomes of him.</summary>
    public int FateOf(MatchPlayer fallen) => GetsUpAlone(fallen) ? MessageIds.GetsUpSoon
        : !fallen.IsPsychopath ? MessageIds.NeedsHelp
        : HasLastBreath(fallen) ? MessageIds.HasLastBreath : MessageIds.StaysDown;

    public void GetUp(MatchPlayer player, float share)
    {
        player.DownSince = double.NaN;
        player.UpSince = match.Now;
        player.Health = Math.Max((int)(player.MostHealth * share), 1);
        EndRescuesOf(player);

        // Clients need the new state before the notice: it decides which motion they play.
        match.Briefing.SendPlayers();
        var notice = PlayerMsgPackGen.NoticePlayerState.Get();
        notice.state = PlayerState.RecoveredWeakness;
        notice.userid = player.Id;
        match.Clients.SendAbout(player, notice);
    }

    /// <summary>
    /// A player dies for good. Clients learn it with the next state packet, after the damage: a client makes a dead body that
    /// is damaged stand up again.
    /// </summary>
    public void Die(MatchPlayer player, MatchPlayer? killer)
    {
        player.Health = 0;
        player.DiedAt = match.Now;
        if (player.IsPsychopath)
        {
            // In a fight of several nobody sees whose blow was the last.
            foreach (var fighter in match.Players)
                if (match.Scores.Count(fighter, PsychopathDamage) > 0) match.Scores.Add(fighter, PsychopathDeath);
        }
        else if (killer != null) match.Scores.Add(killer, DriftersDeath);
        LeaveField(player);
        match.Buffs.Clear(player);
        if (!player.IsPsychopath) match.TellCrew(MessageIds.SomebodyHasDied, player);
        else if (match.Progress != QuestProgress.Raft) match.TellCrew(MessageIds.PsychopathIsDead);
        else
        {
            match.GoOnUntil(match.Length + match.Rules.VictoryTime);
            match.TellAll(MessageIds.PsychopathIsDeadInTime);
        }
    }

    /// <summary>The skill Reaper kills somebody, whatever his health.</summary>
    public void Reap(MatchPlayer victim, MatchPlayer reaper)
    {
        if (!victim.IsHere) return;
        var notice = PlayerMsgPackGen.NoticePlayerState.Get();
        notice.state = PlayerState.DeathSkill;
        notice.userid = victim.Id;
        match.Clients.SendAbout(victim, notice);
        int health = victim.Health;
        victim.Health = 0;
        victim.LastHarm = new(DamageCauseType.Player, reaper.Id);
        match.Briefing.SendDamage(victim, health, victim.LastHarm);
        Die(victim, reaper);
    }

    /// <summary>Takes a dead or departed player out of the game. The things he carried stay behind.</summary>
    public void LeaveField(MatchPlayer player)
    {
        EndRescue(player);
        EndRescuesOf(player);
        player.DownSince = double.NaN;
        match.Gimmicks.Free(player);
        match.Inventories.DropAll(player);
    }

    // ---- Rescue: several can help at once, each for as long as his own client shows him. When the first is done, all of them have helped.

    public void OnRescue(MatchPlayer rescuer, PlayerRecoverWeaknessState state, int victimId)
    {
        if (state == PlayerRecoverWeaknessState.End)
        {
            // The client of a bot also reports the end of rescues that have never begun.
            if (rescuer.Rescues is not { } rescued || rescued.Id != victimId) return;
            // The ring on the screen may look full a little too early. A player who lets go then has helped all the same.
            if (match.Now - rescuer.HelpsSince >= RescueTime(rescuer) - match.Rules.RescueGrace) GetUpAfterFall(rescued);
            else EndRescue(rescuer);
            return;
        }
        if (state != PlayerRecoverWeaknessState.Begin || !rescuer.CanAct || rescuer.Rescues?.Id == victimId) return;
        if (match.Find(victimId) is not { IsDown: true } victim || rescuer.DistanceTo(victim.Position) > RescueReach) return;
        EndRescue(rescuer);
        match.Gimmicks.Free(rescuer);
        rescuer.Rescues = victim;
        rescuer.HelpsSince = match.Now;
        victim.RescuedBy.Add(rescuer);
    }

    public static void EndRescue(MatchPlayer rescuer)
    {
        rescuer.Rescues?.RescuedBy.Remove(rescuer);
        rescuer.Rescues = null;
    }

    public void Tick()
    {
        foreach (var player in match.Players)
        {
            if (player.Rescues is { } victim) CarryOnRescue(player, victim);
            if (!player.IsDown) continue;
            double down = match.Now - player.DownSince;
            if (!player.HasGotUpAlone && down >= match.Rules.AloneUpTime)
            {
                player.HasGotUpAlone = true;
                player.SafeUntil = match.Now + match.Rules.SafeAtFirst;
                GetUpAfterFall(player);
            }
            else if (down >= match.Rules.DownTime && player.RescuedBy.Count == 0) Die(player, player.LastAttacker);
            else if (match.TryRepeat(ref player.NextReminder, ReminderInterval)) match.TryTell(player, FateOf(player));
        }
    }

    private void CarryOnRescue(MatchPlayer rescuer, MatchPlayer victim)
    {
        if (!rescuer.CanAct || rescuer.DistanceTo(victim.Position) > RescueReach) EndRescue(rescuer);
        else if (match.Now - rescuer.HelpsSince >= RescueTime(rescuer)) GetUpAfterFall(victim);
    }

    /// <summary>
    /// All who are helping the player in this moment have rescued him, also when he would get up alone now. Nobody earns points by striking
    /// a mate down first.
    /// </summary>
    private void GetUpAfterFall(MatchPlayer player)
    {
        foreach (var helper in player.RescuedBy)
            if (helper.Role == player.Role && !HasStruckDown(helper, player)) match.Scores.Add(helper, PlayerResurrect);
        match.Fights.OnWork(player);
        GetUp(player, player is { IsPsychopath: true, IsBot: true } ? match.Rules.HealthAfterDefeat : match.Rules.HealthAfterFall);
    }

    private static bool HasStruckDown(MatchPlayer striker, MatchPlayer victim) => victim.LastHarm.Type == DamageCauseType.Player && victim.LastHarm.Id == striker.Id;

    private static void EndRescuesOf(MatchPlayer victim)
    {
        foreach (var rescuer in victim.RescuedBy) rescuer.Rescues = null;
        victim.RescuedBy.Clear();
    }

    private float RescueTime(MatchPlayer rescuer) => AvatarJobContainer.instance.Get(rescuer.Job).RescueTime(match.Rules.RescueTime);

    // A client that comes back later doesn't know the arrow or the trap any more. So the archer and the kind of trap are kept.
    private Cause ToLast(Cause cause) => cause.Type switch
    {
        DamageCauseType.Arrow when cause.Player is { } archer => new(DamageCauseType.Player, archer.Id, archer),
        DamageCauseType.Gimmick when match.Gimmicks.Find(cause.Id) is { } trap => new(DamageCauseType.Gimmick, trap.Kind, cause.Player),
        _ => cause,
    };

    /// <summary>He hasn't done so yet, and the match lasts long enough.</summary>
    private bool GetsUpAlone(MatchPlayer fallen) => !fallen.HasGotUpAlone && fallen.DownSince + match.Rules.AloneUpTime < match.EndsAt;

    /// <summary>The skill is ready, or will be before he dies.</summary>
    private bool HasLastBreath(MatchPlayer fallen) =>
        fallen.Skills.Exists(skill => skill.Id == SkillIds.LastBreath && skill.ReadyAt < fallen.DownSince + match.Rules.DownTime);

    private void Fall(MatchPlayer player)
    {
        player.DownSince = match.Now;
        player.NextReminder = match.Now + ReminderInterval;
        EndRescue(player);
        match.Gimmicks.Free(player);
        bool isTrapped = player.LastHarm.Type == DamageCauseType.Gimmick;
        if (GetsUpAlone(player)) match.Tell(player, isTrapped ? MessageIds.TrapGetsUpAlone : MessageIds.GetsUpAlone);
        else match.Tell(player, isTrapped && !player.IsPsychopath ? MessageIds.TrapNeedsHelp : FateOf(player));
        if (player.IsPsychopath) match.TellCrew(player.HasGotUpAlone ? MessageIds.PsychopathIsDownAgain : MessageIds.PsychopathIsDown);
        if (player.LastAttacker is { } attacker) match.Scores.Add(attacker, player.IsPsychopath ? PsychopathWeakness : DriftersWeakness);
    }
}
