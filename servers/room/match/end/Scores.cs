using static Game.ScoreAddPattern;

namespace Servers.Matches;

/// <summary>Counts what everybody does that the score table gives points for.</summary>
internal sealed class Scores
{
    /// <summary>
    /// What a psychopath who has died gets when nobody sails. It is less than for another win, because the best of the match should be one of
    /// those who have struck him down.
    /// </summary>
    public const ScoreAddPattern WonAsGhost = ResultEscapeSuccess;

    private readonly Match match;
    private readonly int[][] counts;

    // The table's rows by role and pattern
    private readonly (int Id, int Points)[,] rows = new (int, int)[2, (int)ScoreAddPattern.ObjectBreakMvp + 1];

    public Scores(Match match)
    {
        this.match = match;
        counts = Array.ConvertAll(match.Players, _ => new int[rows.GetLength(1)]);
        for (var row = ScoreContainer.instance.GetTop(); row.isValid; row.Next())
            rows[(int)row.player_type, (int)row.score_pattern] = (row.container_key, row.score);
    }

    /// <summary>Counts something that a player has done. The first time, his list of tasks in the match ticks it off.</summary>
    public void Add(MatchPlayer player, ScoreAddPattern what, int times = 1)
    {
        if (times == 0) return;
        ref int count = ref counts[player.Index][(int)what];
        bool isFirst = count == 0;
        count += times;
        int id = rows[(int)player.Role, (int)what].Id;
        if (!isFirst || id == 0 || player.IsBot || IsSecret(player, what)) return;
        var notice = IngameMsgPackGen.GetScoreNotice.Get();
        if (what == PsychopathWeakness && Count(player, PsychopathDamage) > 0) notice.scoreids.Add(rows[(int)player.Role, (int)PsychopathDamage].Id);
        notice.scoreids.Add(id);
        match.Clients.Send(match.Clients.Of(player), PacketOwner.Match, notice);
    }

    /// <summary>Ticks off again all that a player has done. While his client was building the match, it heard of nothing.</summary>
    public void Send(MatchPlayer player)
    {
        var done = new Quoll.Collections.List<IngameMsgPackGen.ResultScore>();
        Write(player, done, withSecrets: false);
        var notice = IngameMsgPackGen.GetScoreNotice.Get();
        foreach (var score in done) notice.scoreids.Add(score.scoreid);
        match.Clients.Send(match.Clients.Of(player), PacketOwner.Match, notice);
    }

    public int Count(MatchPlayer player, ScoreAddPattern what) => counts[player.Index][(int)what];

    public int Total(MatchPlayer player)
    {
        int total = 0;
        for (int what = 0; what < counts[player.Index].Length; what++) total += counts[player.Index][what] * rows[(int)player.Role, what].Points;
        return total;
    }

    /// <summary>The points that a player is paid for: a win as a ghost brings as much money as any other.</summary>
    public int PaidPoints(MatchPlayer player)
    {
        int total = Total(player), role = (int)player.Role;
        return player.IsPsychopath && Count(player, WonAsGhost) > 0 ? total + rows[role, (int)ResultEscapeFail].Points - rows[role, (int)WonAsGhost].Points : total;
    }

    /// <summary>Writes what a player has earned: all of it for his result, and otherwise only what he may know.</summary>
    public void Write(MatchPlayer player, Quoll.Collections.List<IngameMsgPackGen.ResultScore> into, bool withSecrets)
    {
        for (int what = 0; what < counts[player.Index].Length; what++)
        {
            if (!withSecrets && IsSecret(player, (ScoreAddPattern)what)) continue;
            var (id, points) = rows[(int)player.Role, what];
            int count = counts[player.Index][what];
            if (id != 0 && count != 0) into.Add(new() { scoreid = id, score = count * points });
        }
    }

    /// <summary>A hit on the psychopath stays hidden from the player until he has brought him down: it would tell who the psychopath is.</summary>
    private bool IsSecret(MatchPlayer player, ScoreAddPattern what) => what == PsychopathDamage && Count(player, PsychopathWeakness) == 0;
}
