using proto;
using Servers.Players;

namespace Servers.Social;

public sealed partial class SocialMethods
{
    private const int ExpForPlaying = 150, MoneyForPlaying = 100;

    private bool MayChooseRole => player.User.level >= World.Constants.user_level_unlock_psychopath_select;

    /// <summary>
    /// Above 0 when the player will be the psychopath of his next match, whatever others wish. It grows with each match in which somebody
    /// else with the same right was chosen. The one who has waited longest comes first.
    /// </summary>
    private int PsychopathClaim
    {
        get => player.Stats.Find(static stat => stat.statid == World.Constants.user_stat_confirm_psychopath)?.value ?? 0;
        set => player.SetStat(World.Constants.user_stat_confirm_psychopath, value, World.Text(world.Now));
    }

    /// <summary>
    /// The player's part in a match that has ended. He is paid for the time he was there, and his client gets the rewards with its
    /// next call.
    /// </summary>
    /// <param name="length">Of a whole match, in seconds.</param>
    public void TakeMatchResult(proto.IngameResult match, PlayerResultInfo mine, int length)
    {
        CatchUp();
        PutMatchAmongPresents(); // an earlier one, if he has not seen its result
        player.LastStage = match.stage_id;
        bool isFirst = (player.User.tutorial_flg & (uint)UserTutorialTypeMask.FirstBattleRun) == 0;
        EndStep((uint)UserTutorialTypeMask.FirstBattleRun);
        PutOff(Tips);
        bool isPsychopath = mine == match.psychopath;
        int drifters = match.drifter.Length;
        int escaped = Count(static drifter => drifter.is_escape != 0), dead = Count(static drifter => drifter.dead_time > 0);
        bool hasLeft = mine.result == Game.IngameResult.Retire, isBrokenOff = mine.result == Game.IngameResult.Cancel;
        bool isPlayed = !hasLeft && !isBrokenOff, isWon = isPlayed && (isPsychopath ? escaped == 0 : mine.is_escape != 0);
        float share = isPlayed && mine.leave_time == 0 ? 1 : mine.leave_time / (float)length;

        int exp = (int)(ExpForPlaying * share) + mine.score / 4;
        player.MatchExp += exp;
        player.MatchRewards.Add(new() { type = RewardType.Money, num = (int)(MoneyForPlaying * share) + mine.money });
        string end = isBrokenOff ? "Your match ended early." : hasLeft ? "You left your match." : $"Match {(isWon ? "won" : "lost")}: {escaped} of {drifters} escaped.";
        player.MatchEnd = $"{end} +{exp} experience";
        // After the first match the game goes straight to the first draw, so nothing else is offered.
        OfferMore(isPlayed && !isFirst ? exp : 0, isWon);
        player.IsTipDue = !IsLevelUpDue && !player.IsHelpOffered;
        if (mine.have_capsuleid != 0 && mine.capsuleid == 0) UseCapsule(mine.have_capsuleid, isCounted: !isBrokenOff);
        if (mine.have_help_capsuleid != 0 && mine.help_capsuleid == 0) UseCapsule(mine.have_help_capsuleid, isCounted: !isBrokenOff);
        // What a film has brought for one match stays for the next if this one was called off. For the dead it was over: they leave as they like.
        // It never began for a player who died only after he was gone.
        if (!isBrokenOff || mine.dead_time > 0 && mine.dead_time <= mine.leave_time)
        {
            player.GiveBackLentModel();
            if (PsychopathClaim > 0) PsychopathClaim = isPsychopath ? 0 : int.Min(PsychopathClaim + 1, byte.MaxValue);
        }
        if (isBrokenOff) return;
        player.WeekPoints += mine.score;
        UpdateRank(isWon);
        if (hasLeft) return; // a match that the player gave up doesn't count

        // Of all players, as the result shows it
        bool isMvp = mine.score > 0 && mine.score >= match.psychopath.score && Array.TrueForAll(match.drifter, drifter => drifter.score <= mine.score);
        if (isMvp) CountRenovations(RenovationMissionType.MvpAcquired);
        CountMission(MissionCountType.GamePlay);
        CountRenovations(RenovationMissionType.IngamePlay);
        ReachRenovations(RenovationMissionType.ScoreOrMore, mine.score);
        if (isPsychopath) CountAsPsychopath();
        else CountAsDrifter();

        int Count(Predicate<PlayerResultInfo> isCounted) => Array.FindAll(match.drifter, isCounted).Length;

        void CountAsDrifter()
        {
            bool isPsychopathBeaten = Count(static drifter => drifter.is_kill_psychopath != 0) > 0;
            if (mine.dead_time > 0) CountMission(MissionCountType.Dead);
            if (isWon) CountMission(MissionCountType.Escape);
            if (isWon && isPsychopathBeaten) CountMission(MissionCountType.EscapeAndDefeatPsychopass);
            if (isWon && mine.is_kill_psychopath != 0) CountMission(MissionCountType.EscapeAndDefeatPsychopassMyself);

            int wood = mine.log_raft_wood_value, stone = mine.log_raft_stone_value, machine = mine.log_raft_machine_value;
            CountRenovations(RenovationMissionType.FreeMaterialCollection, wood + stone + machine);
            CountRenovations(RenovationMissionType.WoodMaterialCollection, wood);
            CountRenovations(RenovationMissionType.StoneMaterialCollection, stone);
            CountRenovations(RenovationMissionType.MachineMaterialCollection, machine);
            if (isWon) CountRenovations(RenovationMissionType.SelfEscape);
            if (escaped == drifters) CountRenovations(RenovationMissionType.AllMemberEscape);
            if (escaped == drifters && isPsychopathBeaten) CountRenovations(RenovationMissionType.PerfectEscape);
        }

        void CountAsPsychopath()
        {
            CountMission(MissionCountType.StopDrifters, drifters - escaped);
            if (escaped == 0) CountMission(MissionCountType.StopAllDrifters);
            CountRenovations(RenovationMissionType.StopDrifters, drifters - escaped);
            CountRenovations(RenovationMissionType.DeadDrifters, dead);
            CountRenovations(RenovationMissionType.RepairGaugeDecrease, mine.log_raft_attack_value);
            if (escaped == 0) CountRenovations(RenovationMissionType.StopAllDrifters);
            if (dead == drifters) CountRenovations(RenovationMissionType.DeadAllDrifters);
        }
    }

    /// <summary>Gives the player the rewards and the experience of the match whose result he sees.</summary>
    public FinishActionsvRoomReceiveData Answer(FinishActionsvRoomSendData request)
    {
        var answer = new FinishActionsvRoomReceiveData { rewards = [.. player.MatchRewards], exp = player.MatchExp };
        (player.MatchExp, player.MatchRewards) = (0, []);
        player.Give(answer.rewards, world.UnixNow);
        player.Give(answer.lvup_rewards = player.GiveExp(answer.exp), world.UnixNow);
        return answer;
    }

    /// <summary>
    /// A player who hasn't seen the result of his match reads among his presents how it has ended, and that he has reached a new level.
    /// Experience can't lie there.
    /// </summary>
    private void PutMatchAmongPresents()
    {
        foreach (var reward in player.MatchRewards)
            if (reward.num > 0) player.AddPresent(player.MatchEnd, reward, world.UnixNow);
        foreach (var reward in player.GiveExp(player.MatchExp)) player.AddPresent($"You have reached level {player.User.level}.", reward, world.UnixNow);
        (player.MatchExp, player.MatchRewards) = (0, []);
    }

    private void UseCapsule(int id, bool isCounted)
    {
        for (int slot = 0; slot <= Rewards.CapsuleSlots; slot++)
        {
            if (player.Capsule(slot) != id) continue;
            player.Capsule(slot) = 0;
            if (isCounted) CountMission(MissionCountType.CapsuleUse);
            return;
        }
    }

    // The rank depends on how many of the latest matches were won. A new player's missing matches count as lost.
    private void UpdateRank(bool isWon)
    {
        var rules = World.Constants;
        player.Wins.Add(isWon);
        if (player.Wins.Count > rules.user_rank_aggregate_count) player.Wins.RemoveAt(0);
        float share = player.Wins.FindAll(static won => won).Count / (float)rules.user_rank_aggregate_count;
        float[] borders =
        [
            rules.user_rank_a_win_border, rules.user_rank_b_win_border, rules.user_rank_c_win_border,
            rules.user_rank_d_win_border, rules.user_rank_e_win_border, rules.user_rank_f_win_border,
        ];
        int below = Array.FindIndex(borders, border => share >= border);
        player.User.rank = below >= 0 ? RankColorType.A - below : share > 0 ? RankColorType.G : RankColorType.H;
    }
}
