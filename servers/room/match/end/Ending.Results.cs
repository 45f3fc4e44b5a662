/*
 * Turns a match's end into scores, a result notice for clients and a report for the host to
 * settle. End runs AddFinalScores first, then ResultNotice goes out, and Close builds one Report
 * and passes it to Settle with each player. Retire makes both for a single leaver, without final
 * scores, and BreakOff goes straight to Close. Both outputs depend on isBrokenOff and areSettled,
 * so the moment of the call matters: a leaver's points show only until Settle has marked him.
 */
using proto;
using static Game.ScoreAddPattern;
using Result = Game.IngameResult;

namespace Servers.Matches;

// The last scores, and the results: for the screens of the clients, and for the social server, which pays the players
internal sealed partial class Ending
{
    /// <summary>
    /// Sail must have marked who escapes before this runs, as the points follow from player.Escape.
    /// Scores.Add accumulates, so a second call would add them all again.
    /// </summary>
    private void AddFinalScores()
    {
        // Crew members who left or never came count here too, though they get nothing below. With
        // a crew of 4 and 1 escape, the psychopath gets ResultEscapeFailOther 3 times, and the one
        // who escaped gets 1 - 1 = 0 for others, which Scores.Add ignores.
        int crew = 0, escaped = 0;
        foreach (var player in match.Players)
        {
            if (player.IsPsychopath) continue;
            crew++;
            if (player.Escape == PlayerEscapeState.Escape) escaped++;
        }
        foreach (var player in match.Players)
        {
            if (player.HasLeft || NeverCame(player)) continue;
            if (player.IsPsychopath)
            {
                // WonAsGhost is also the mark by which Scores.PaidPoints finds a dead winner and
                // pays him like a living one.
                if (escaped == 0) match.Scores.Add(player, player.IsDead ? Scores.WonAsGhost : ResultEscapeFail);
                match.Scores.Add(player, ResultEscapeFailOther, crew - escaped);
            }
            else if (player.Escape == PlayerEscapeState.Escape)
            {
                match.Scores.Add(player, ResultEscapeSuccess);
                match.Scores.Add(player, ResultEscapeSuccessOther, escaped - 1);
            }
        }
        AddMost(MaterialStoneMvp, static tally => tally.Stone);
        AddMost(MaterialWoodMvp, static tally => tally.Wood);
        AddMost(MaterialMachineMvp, static tally => tally.Machine);
        AddMost(ObjectBreakMvp, static tally => tally.Broken);
    }

    private void AddMost(ScoreAddPattern what, Func<Tally, int> count)
    {
        // A leaver's higher tally doesn't keep the title from those who stayed.
        var crew = Array.FindAll(match.Players, static player => !player.IsPsychopath && !player.HasLeft);
        // Starting at 1 gives nobody the title for a tally of 0. Ties share it: tallies of 0, 3
        // and 3 make most 3, and both players with 3 get the points.
        int most = 1;
        foreach (var player in crew) most = Math.Max(most, count(player.Tally));
        foreach (var player in crew)
            if (count(player.Tally) == most) match.Scores.Add(player, what);
    }

    /// <summary>
    /// The order of the checks decides: one who never came gets Cancel even if he has left, and one
    /// who left gets Retire even if the match is broken off later.
    /// </summary>
    private Result ResultOf(MatchPlayer player)
    {
        if (NeverCame(player)) return Result.Cancel; // nobody loses such a match
        if (player.HasLeft) return Result.Retire;
        if (isBrokenOff) return Result.Cancel;
        // The psychopath wins, dead or alive, if nobody escaped; a crew member wins only by his
        // own escape.
        bool hasWon = player.IsPsychopath
            ? !Array.Exists(match.Players, static other => other.Escape == PlayerEscapeState.Escape)
            : player.Escape == PlayerEscapeState.Escape;
        return hasWon ? Result.Win : Result.Lose;
    }

    /// <param name="leaver">Gives up while the others play on: their roles and scores stay a secret, so he alone is in his result.</param>
    private IngameMsgPackGen.ResultNotice ResultNotice(MatchPlayer? leaver = null)
    {
        var notice = IngameMsgPackGen.ResultNotice.Get();
        foreach (var player in match.Players)
        {
            if (leaver != null && player != leaver) continue;
            var data = new IngameMsgPackGen.ResultPlayerData
            {
                userid = player.Id,
                type = player.Role,
                rank = player.User.rank,
                state = (uint)player.State,
                result = ResultOf(player),
            };
            // Hits on the psychopath that stayed hidden during play show here. For a settled
            // leaver nothing is written.
            if (HasPoints(player)) match.Scores.Write(player, data.score_list, withSecrets: true);
            notice.player_list.Add(data);
        }
        return notice;
    }

    private proto.IngameResult Report()
    {
        var report = new proto.IngameResult
        {
            stage_id = match.Stage.Id,
            progress = match.Progress,
            remaining_time = Math.Max((int)(match.Rules.Length - match.Elapsed), 0),
            raft_complete_rate = match.Raft.Percent,
            psychopath_skillid = [],
            drifter = [],
        };
        foreach (var player in match.Players)
        {
            report.gimmick_break_num += player.Tally.Broken;
            report.gimmick_cooperate_num += player.Tally.ChestsOpened;
            if (!player.IsPsychopath)
            {
                // Settle looks up a crew member's entry in this array by userid, so each needs
                // one.
                report.drifter = [.. report.drifter, Report(player)];
                continue;
            }
            report.psychopath = Report(player);
            report.psychopath_skillid = [.. player.Skills.ConvertAll(static skill => skill.Id)];
        }
        return report;
    }

    private PlayerResultInfo Report(MatchPlayer player)
    {
        var (scores, tally) = (match.Scores, player.Tally);
        // Retire builds its report before Settle marks the leaver, so his own report has his
        // points, and one built afterwards shows 0.
        int score = HasPoints(player) ? scores.Total(player) : 0;
        // leave_time is 1 for one who never came, as SecondsUntil raises the 0 seconds at
        // match.BeganAt to 1. capsuleid and help_capsuleid are read from the slots, which
        // Capsules.OnUse sets to 0, so beside the have_ fields they show what was not used.
        return new()
        {
            userid = player.Id,
            modelid = player.User.modelid,
            // If no other person plays on, leaving counts as cancelling the match.
            result = player.HasLeft && !match.IsNeeded(player.Id) ? Result.Cancel : ResultOf(player),
            dead_time = SecondsUntil(player.DiedAt),
            leave_time = NeverCame(player) ? SecondsUntil(match.BeganAt) : isBrokenOff && !player.HasLeft ? (int)match.Elapsed : SecondsUntil(LeftAt(player)),
            escape_time = player.Escape == PlayerEscapeState.Escape ? (int)match.Elapsed : 0,
            is_escape = (sbyte)(player.Escape == PlayerEscapeState.Escape ? 1 : 0),
            is_kill_psychopath = (sbyte)(scores.Count(player, PsychopathDeath) > 0 ? 1 : 0),
            score = score,
            money = (int)(scores.PaidPoints(player) * match.Rules.MoneyPerPoint),
            have_capsuleid = player.User.capsuleid,
            have_help_capsuleid = player.User.help_capsuleid,
            capsuleid = player.Capsules[0],
            help_capsuleid = player.Capsules[1],
            log_raft_repair_value = tally.Repaired,
            log_raft_wood_value = tally.Wood,
            log_raft_stone_value = tally.Stone,
            log_raft_machine_value = tally.Machine,
            log_raft_attack_value = tally.RaftDamage,
            log_drif_resurrect_count = scores.Count(player, PlayerResurrect),
            log_drif_attack_count = scores.Count(player, DriftersDamage),
            log_psycho_attack_count = scores.Count(player, PsychopathDamage),
            log_drif_weakness_count = scores.Count(player, DriftersWeakness),
            log_psycho_weakness_count = scores.Count(player, PsychopathWeakness),
            log_drif_death_count = scores.Count(player, DriftersDeath),
            log_psycho_death_count = scores.Count(player, PsychopathDeath),
            log_psycho_skill_use_count = [tally.SkillUses],
        };
    }

    private bool NeverCame(MatchPlayer player) => player.AwaySince <= match.BeganAt;

    // Who gives up is paid at once. The others' result shows him without points, so that the best of the match is one of those who stayed.
    private bool HasPoints(MatchPlayer player) => !player.HasLeft || !areSettled[player.Index];

    // A player who is cut off at the end and not aboard has left, too.
    private double LeftAt(MatchPlayer player) =>
        !player.HasLeft && player.Escape == PlayerEscapeState.None && match.Clients.Find(player.Id) is { State: Clients.State.Away }
            ? player.AwaySince : player.LeftAt;

    // Seconds of the match, 0 for what hasn't happened
    private int SecondsUntil(double time) => double.IsNaN(time) ? 0 : Math.Max((int)(time - match.BeganAt), 1);
}
