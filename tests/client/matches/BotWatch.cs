/*
 * Samples the bots once a second and adds an oddity to the match when the recent seconds of one
 * look wrong. Look stores a Moment for a bot, or empties its memory when its state or the player's
 * situation explains the behaviour. Describe then measures the newest moments by the way covered
 * and the width of the area. Moments carry no time of their own: one entry stands for one second,
 * so Look has to be called once for each second.
 */
using BotState = Game.BotController.BotState;

namespace ClientTests.Matches;

/// <summary>Sees bots that stand about without a reason, and those that run to and fro between two wishes.</summary>
public sealed class BotWatch(PlayedMatch match)
{
    // Seconds and steps of about a metre
    private const int LongestStand = 20, LongestDither = 15;
    private const float Still = 0.5f, Narrow = 5, LongWay = 18, AtRaft = 4;

    /// <summary>
    /// Keyed by player id. A reason or a report empties a list, so what it holds is an unbroken run
    /// of looks.
    /// </summary>
    private readonly Dictionary<int, List<Moment>> memories = [];

    private readonly record struct Moment(Vector3 Place, BotState State, int Pieces);

    /// <summary>Once a second.</summary>
    public void Look(int second)
    {
        var bots = PlayerManager.instance.botControllerList.list;
        for (int i = 0; i < bots.count; i++)
        {
            var (id, bot) = (bots.datas[i].key, bots.datas[i].value);
            if (!memories.TryGetValue(id, out var memory)) memories[id] = memory = [];
            var player = PlayerManager.instance.GetPlayer(id);
            if (player.isDead || player.data.escape_state != PlayerEscapeState.None || IsReason(bot))
            {
                // Seconds before and after a reason must not be joined: 12 still seconds, a rescue
                // and 8 more are no stand of 20.
                memory.Clear();
                continue;
            }
            memory.Add(new(player.chara._position, bot.botState, bot.behavior.itemCount));
            if (Describe(memory) is not { } oddity) continue;
            match.Oddities.Add($"{second / 60}:{second % 60:00} {PlayedMatch.NameOf(id)} {oddity}, {player.chara.actionID}, {(bot.agent.HasPath ? "on the way" : "without a way")} to {bot.agent.Destination.X:0.0}, {bot.agent.Destination.Z:0.0}");
            // Without this the same stand would be reported again a second later. Now it takes 20
            // further seconds.
            memory.Clear();
        }
    }

    /// <summary>The state tells why the bot stays where it is.</summary>
    private static bool IsReason(BotController bot) => bot.botState switch
    {
        BotState.CoopBoxStay or BotState.Rescue or BotState.Weakness or BotState.Dead => true,
        // He guards the raft, or takes it apart.
        BotState.PsychopathMode or BotState.PsychopathSuperMode =>
            bot.behavior.baseCampPos is { } camp && Vector3.Distance(bot.playerObject._position, camp) < AtRaft,
        _ => false,
    };

    private static string Describe(List<Moment> memory)
    {
        if (memory.Count >= LongestStand && Width(memory[^LongestStand..]) < Still) return $"stands still {Where(memory[^LongestStand..])}";
        if (memory.Count < LongestDither) return null;
        var last = memory[^LongestDither..];
        float way = 0;
        for (int i = 1; i < last.Count; i++) way += Vector3.Distance(last[i - 1].Place, last[i].Place);
        // Fifteen moments make 14 steps. A bot that runs 2 m a second between points 4 m apart
        // covers 28 m in a width of 4 and is reported. A changed piece count or a single busy
        // second excuses it.
        return way < LongWay || Width(last) > Narrow || last.Exists(moment => moment.Pieces != last[0].Pieces || IsBusy(moment.State)) ? null : $"runs to and fro {Where(last)}";
    }

    private static bool IsBusy(BotState state) =>
        state is BotState.Battle or BotState.PsychopathAttack or BotState.PsychopathMode or BotState.PsychopathSuperMode or BotState.Escape or BotState.MaterialAttack;

    private static string Where(List<Moment> moments) => $"at {moments[^1].Place.X:0.0}, {moments[^1].Place.Z:0.0}: "
        + string.Join(" and ", moments.CountBy(static moment => moment.State).OrderByDescending(static state => state.Value).Select(static state => state.Key));

    /// <summary>
    /// Diagonal of the box around the places, so a bot that is back at its start still shows how
    /// far it went. Needs at least one moment.
    /// </summary>
    private static float Width(List<Moment> moments)
    {
        Vector3 least = moments[0].Place, most = least;
        foreach (var moment in moments) (least, most) = (Vector3.Min(least, moment.Place), Vector3.Max(most, moment.Place));
        return Vector3.Distance(least, most);
    }
}
