namespace Harness;

/// <summary>Plays whole matches in the game without a window: one person among bots.</summary>
public static class MatchRunner
{
    /// <summary>In seconds. A match gets more time when the raft is ready late, and when the psychopath dies, but never so much.</summary>
    private const int LongestMatch = 600;

    /// <param name="level">Of the person. Up to level 3 the battles follow a script.</param>
    /// <param name="isPsychopath">
    /// The person is the psychopath, and the game's own bot plays him. As a drifter he is scripted. Null: seeds take turns.
    /// </param>
    /// <param name="diary">Is told every few seconds how things stand.</param>
    /// <param name="stage">0: seeds take turns on the islands.</param>
    /// <param name="windowAt">At this second a <see cref="MatchWindow"/> opens, in which the match goes on.</param>
    public static PlayedMatch Play(int seed, int stage, int level, bool? isPsychopath, Action<string> diary = null, int? windowAt = null)
    {
        var match = new PlayedMatch { Seed = seed };
        Log.Written += OnLog;
        try
        {
            using var game = new GameWorld(seed) { WaitsForAnswers = true };
            int islands = game.Rooms.Stages.Count;
            if (stage == 0) stage = (seed - 1) % islands + 1;
            match.IsPsychopath = isPsychopath ?? (seed - 1) / islands % 2 == 1;
            if (!game.Rooms.Stages.TryGetValue(stage, out var island))
            {
                match.Errors.Add($"There is no island {stage}.");
                return match;
            }
            game.Rooms.Stages = new System.Collections.Generic.Dictionary<int, Servers.Matches.Stage> { [stage] = island };
            match.Stage = stage;
            game.Rooms.OnSettled += (_, report, _) => Take(match, report);
            Enter(game, level, match.IsPsychopath);
            Play(game, match, diary, windowAt);
        }
        catch (Exception exception)
        {
            match.Errors.Add(exception.ToString());
        }
        finally
        {
            Log.Written -= OnLog;
        }
        return match;

        void OnLog(LogLevel level, string text)
        {
            if (level == LogLevel.Error) match.Errors.Add(text);
        }
    }

    /// <summary>A new player of a level, from the first start to the beginning of a battle.</summary>
    public static void Enter(GameWorld game, int level, bool isPsychopath = false)
    {
        game.BeginAtHome(player => player.User.level = (short)level);
        EnterBattle(isPsychopath);
    }

    /// <summary>From home into a match with bots, up to the beginning of its battle.</summary>
    public static void EnterBattle(bool isPsychopath = false)
    {
        GameWorld.OpenRoom();
        GameWorld.Sail(isPsychopath);
        GameWorld.Reach("InGameTop");
        GameWorld.Until(static () => !InGameManager.instance.isDirectionStartCountDown, "the battle");
    }

    private static void Play(GameWorld game, PlayedMatch match, Action<string> diary, int? windowAt)
    {
        RenderManager.instance.GetMainCamera().Enabled = false; // nobody looks
        var bot = PlayerManager.instance.selfPlayer.data.type == PlayerType.Psychopath ? new BotInSeat() : null;
        Action play = bot is null ? new ScriptedPerson().Play : bot.Play;
        var watch = new BotWatch(match);
        var usage = new UsageWatch(match);
        var story = diary is null ? null : new MatchDiary(diary);
        for (int frame = 0; match.End is null && frame < LongestMatch * Runtime.FramesPerSecond; frame++)
        {
            if (frame == windowAt * Runtime.FramesPerSecond)
            {
                bot?.Leave();
                MatchWindow.Play(game);
                return;
            }
            play();
            GameWorld.Frame();
            if (match.End is not null) break;
            story?.Look(frame);
            usage.Look(frame);
            watch.Look(frame);
        }
        if (windowAt is not null) match.Errors.Add($"The match was over before second {windowAt}.");
    }

    private static void Take(PlayedMatch match, proto.IngameResult report)
    {
        (match.End, match.Raft) = (report.progress, report.raft_complete_rate);
        match.Length = MatchLength - report.remaining_time;
        foreach (var player in report.drifter)
        {
            match.Wood += player.log_raft_wood_value;
            match.Stone += player.log_raft_stone_value;
            match.Machine += player.log_raft_machine_value;
        }
        match.Players = [.. report.drifter.Append(report.psychopath).Select(player => new PlayedMatch.Part(
            PlayedMatch.NameOf(player.userid), player == report.psychopath, player.is_escape != 0, player.dead_time,
            player.log_raft_repair_value, player.log_drif_weakness_count + player.log_psycho_weakness_count,
            player.log_drif_attack_count + player.log_psycho_attack_count, player.log_raft_attack_value, player.log_drif_resurrect_count, player.score))];
    }

    private static int MatchLength => Servers.Matches.MatchRules.Default.Length;
}
