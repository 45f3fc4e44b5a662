/*
 * Watches the bots of a running match and puts what it finds into the Oddities and Habits of the
 * given PlayedMatch. In each frame Look compares a bot's step with the one before, to catch
 * trembling. On the first frame of a second it also samples place, state and bag, and Describe
 * searches the latest samples for standing, idle hunting and running to and fro. Such findings
 * become a line of text with the bot's wishes, while Count only tallies habits, second by second.
 * Frames must come in order and without gaps, since steps and healths are compared with those of
 * the previous look.
 */
using BotState = Game.BotController.BotState;

namespace Harness;

/// <summary>
/// Sees what looks strange to a person who plays beside bots: that they tremble, stand about without a reason, run to and fro between two
/// wishes, crowd at one gimmick, or work on while somebody beside them fights or lies on the ground; and a psychopath who hunts nobody.
/// </summary>
public sealed class BotWatch(PlayedMatch match)
{
    // In seconds, and in steps of about a metre
    private const int LongestStand = 20, LongestDither = 15, LongestLull = 10;
    /// <summary>
    /// Still, Near and Narrow are compared with Width, the diagonal of the box around a bot's
    /// places; LongWay with the length of its path; AtRaft and Beside with plain distances.
    /// </summary>
    private const float Still = 0.5f, Near = 2.5f, Narrow = 5, LongWay = 18, AtRaft = 4, Beside = 6;
    /// <summary>
    /// In seconds after a blow that was noticed.
    /// </summary>
    private const int Recent = 2;

    // A bot that turns back in more frames than this, one after the other, trembles. Nobody sees shorter steps.
    private const int MostTurns = 5;
    /// <summary>
    /// Per frame, and both steps of a turn must be longer.
    /// </summary>
    private const float ShortestStep = 0.02f;

    /// <summary>
    /// One moment a second for each bot, oldest first. A list is emptied when the bot has a reason
    /// to stand, is dead or escaping, or has just been noted, so its last entries are consecutive
    /// seconds.
    /// </summary>
    private readonly Dictionary<int, List<Moment>> memories = [];
    /// <summary>
    /// Renewed in every frame, unlike the memories.
    /// </summary>
    private readonly Dictionary<int, Gait> gaits = [];

    // Everybody's health, and when the psychopath has struck him last
    private readonly Dictionary<int, int> healths = [], struckAt = [];

    /// <summary>
    /// IsStriking holds for the sampled instant only; a blow between two samples leaves no trace
    /// here.
    /// </summary>
    private readonly record struct Moment(Vector3 Place, BotState State, int Pieces, bool IsStriking);

    /// <param name="Step">Since the frame before.</param>
    /// <param name="Turns">Frames in a row in which the bot has turned back.</param>
    private readonly record struct Gait(Vector3 Place, Vector3 Step, int Turns);

    /// <summary>To be called in every frame.</summary>
    public void Look(int frame)
    {
        int second = frame / Runtime.FramesPerSecond;
        // Steps need every frame, because a tremble would vanish between samples a second apart.
        LookAtSteps(second);
        if (frame % Runtime.FramesPerSecond == 0) LookAtMinds(second);
    }

    private void LookAtSteps(int second)
    {
        foreach (var one in PlayerManager.instance.botControllerList.list)
        {
            var (id, bot) = (one.key, one.value);
            var (place, last) = (bot.playerObject._position, gaits.GetValueOrDefault(id));
            // A bot seen for the first time has an empty gait, so this step is its whole distance
            // from the origin. That does no harm: the step before is zero, the dot product is 0
            // and no turn is counted.
            var step = place - last.Place;
            // A negative dot product means that the direction has changed by more than a right
            // angle.
            bool isBack = Vector3.Dot(step, last.Step) < 0 && float.Min(step.Length(), last.Step.Length()) > ShortestStep;
            gaits[id] = new(place, step, isBack ? last.Turns + 1 : 0);
            // Compares the count before this frame, so the note comes with the sixth turn in a
            // row. At the seventh last.Turns is 6, so one streak is noted once, however long it
            // lasts.
            if (isBack && last.Turns == MostTurns) Note(second, id, bot, $"trembles at {place.X:0.0}, {place.Z:0.0}: {bot.botState}");
        }
    }

    private void LookAtMinds(int second)
    {
        // Must come before the loop: LookAtNeighbours reads the blows of this very second from
        // struckAt.
        LookAtFights(second);
        LookAtHunters();
        var bots = PlayerManager.instance.botControllerList.list;
        for (int i = 0; i < bots.count; i++)
        {
            var (id, bot) = (bots.datas[i].key, bots.datas[i].value);
            if (!memories.TryGetValue(id, out var memory)) memories[id] = memory = [];
            var player = PlayerManager.instance.GetPlayer(id);
            if (player.isDead || player.data.escape_state != PlayerEscapeState.None || IsReason(bot))
            {
                // Without this, seconds from before and after a rescue, say, would join into one
                // long stand.
                memory.Clear();
                continue;
            }
            if (bot.playerType == PlayerType.Drifters) LookAtNeighbours(player, bot, second);
            memory.Add(new(player.chara._position, bot.botState, bot.behavior.itemCount, IsStriking(player.chara)));
            if (Describe(memory) is not { } oddity) continue;
            Note(second, id, bot, oddity);
            // Starts afresh, so a bot that goes on standing is noted again only after another 20
            // samples, not in every second.
            memory.Clear();
        }
    }

    /// <summary>
    /// The time is in minutes and seconds: second 125 gives 2:05.
    /// </summary>
    private void Note(int second, int id, BotController bot, string oddity) =>
        match.Oddities.Add($"{second / 60}:{second % 60:00} {PlayedMatch.NameOf(id)} {oddity}, {bot.playerObject.actionID}, {Wishes(bot)}");

    /// <summary>Describes what the bot wants at the moment, and its path.</summary>
    private static string Wishes(BotController bot)
    {
        var mind = bot.behavior;
        // Only the first count entries of datas belong to the list. An entry can be null, which is
        // shown as gone.
        var items = mind.fieldItemList.datas.Take(mind.fieldItemList.count).Select(static item => item == null ? "gone" : $"{item.itemID}");
        var dangers = mind.dangerPosList.datas.Take(mind.dangerPosList.count).Select(Show);
        return $"bag {mind.itemCount}{(mind.isFullSlot ? " full" : "")}, items [{string.Join(' ', items)}], "
            + $"weapon {(mind.fieldWeaponItem == null ? 0 : mind.fieldWeaponItem.itemID)}, "
            + $"materials {mind.attackableMaterialPosList.count} of {mind.materialPosList.count}, dangers [{string.Join(' ', dangers)}], "
            + $"way [{string.Join(' ', bot.agent.Corners.Select(Show))}] to {Show(bot.agent.Destination)}";

        static string Show(Vector3 place) => $"{place.X:0.0},{place.Z:0.0}";
    }

    private void LookAtFights(int second)
    {
        var players = PlayerManager.instance.playerList.list;
        for (int i = 0; i < players.count; i++)
        {
            var player = players.datas[i].value;
            // Compares with the health of a second ago. A player without an entry counts as 0, so
            // the first look finds no blow. If there is no psychopath, his id is null and equals
            // no attacker.
            bool isStruck = player.data.hp < healths.GetValueOrDefault(player.id) && player.lastAttackerType == DamageCauseType.Player
                && player.lastAttackerId == PlayerManager.instance.GetPsychopathPlayer()?.id;
            if (isStruck) struckAt[player.id] = second;
            // Stored for everybody after the comparison, so that healing raises the mark from
            // which the next loss is measured.
            healths[player.id] = player.data.hp;
        }
    }

    /// <summary>More than two against one leave him no chance.</summary>
    private void LookAtHunters()
    {
        var bots = PlayerManager.instance.botControllerList.list;
        // Living bots other than the psychopath that are fighting in this second; a person in the
        // fight is not counted.
        int hunters = 0;
        for (int i = 0; i < bots.count; i++)
        {
            var bot = bots.datas[i].value;
            if (bot.playerType == PlayerType.Psychopath || bot.playerObject.isDead) continue;
            // These habits are tallied per bot and second: two bots that fight for three seconds
            // add 6 to "fighting".
            if (SuspectsMate(bot)) Count("suspecting a mate");
            if (HelpsPsychopath(bot)) Count("helping the psychopath up");
            if (bot.botState is not (BotState.Battle or BotState.PsychopathAttack)) continue;
            hunters++;
            Count("fighting");
        }
        // Once a second, however many hunters there are beyond two.
        if (hunters > 2) Count("three or four against one");
    }

    /// <summary>
    /// A rescueUserID of 0 is no match, nor is any id while there is no psychopath.
    /// </summary>
    private static bool HelpsPsychopath(BotController bot) =>
        bot.botState == BotState.Rescue && bot.behavior.rescueUserID is var id && id != 0 && id == PlayerManager.instance.GetPsychopathPlayer()?.id;

    /// <summary>
    /// One living drifter whom the bot regards as the psychopath is enough.
    /// </summary>
    private static bool SuspectsMate(BotController bot)
    {
        foreach (var one in PlayerManager.instance.playerList.list)
            if (one.value is { isDead: false, data.type: PlayerType.Drifters } mate && bot.behavior.IsPsychopathRegard(mate.id)) return true;
        return false;
    }

    private void LookAtNeighbours(PlayerManager.PlayerInfo self, BotController bot, int second)
    {
        // Only states of work count; a bot that fights, flees or rescues is not blamed for
        // ignoring its neighbour.
        if (bot.botState is not (BotState.Explore or BotState.ItemGet or BotState.MaterialApproach or BotState.MaterialAttack or BotState.ReturnHome)) return;
        var players = PlayerManager.instance.playerList.list;
        for (int i = 0; i < players.count; i++)
        {
            var other = players.datas[i].value;
            if (other == self || other.isDead || other.data.type == PlayerType.Psychopath || Vector3.Distance(other.chara._position, self.chara._position) > Beside) continue;
            // Somebody who is already being helped up needs no second helper.
            bool isHelped = other.data.Has(PlayerStateMask.RecoverWeakness);
            if (other.chara.isWeakness && !isHelped) Count("at work beside somebody who lies on the ground");
            else if (struckAt.TryGetValue(other.id, out int at) && second - at <= Recent) Count("at work beside a fight");
            // Each of two bots looks from its own side, so a pair at one place can add 2 in a
            // second. A neighbour without a botCtrl never matches.
            if (bot.botState == BotState.MaterialAttack && other.botCtrl is { botState: BotState.MaterialAttack } rival
                && rival.behavior.attackPlacePos == bot.behavior.attackPlacePos) Count("at the same thing");
        }
    }

    /// <summary>
    /// A habit that is not in the table yet starts from 0.
    /// </summary>
    private void Count(string habit) => match.Habits[habit] = match.Habits.GetValueOrDefault(habit) + 1;

    /// <summary>True if the bot's state is a reason to stand still.</summary>
    private static bool IsReason(BotController bot) => bot.botState switch
    {
        BotState.CoopBoxStay or BotState.Rescue or BotState.Weakness or BotState.Dead => true,
        // The psychopath guards a raft that he can't damage any more.
        BotState.PsychopathMode or BotState.PsychopathSuperMode => InGameManager.instance.repairGaugeProgress >= 100
            && bot.behavior.baseCampPos is { } camp && Vector3.Distance(bot.playerObject._position, camp) < AtRaft,
        _ => false,
    };

    /// <summary>
    /// Returns null if nothing is odd. The checks go from standing to hunting to dithering, and the
    /// first that fits gives the text. Each needs its full span of samples, which also keeps the
    /// ranges from the end within the list.
    /// </summary>
    private static string Describe(List<Moment> memory)
    {
        if (memory.Count >= LongestStand && Width(memory[^LongestStand..]) < Still) return $"stands still {Where(memory[^LongestStand..])}";
        // The psychopath may shuffle about within Near, but all ten samples must show him hunting
        // and none of them striking.
        if (memory.Count >= LongestLull && memory[^LongestLull..] is var lull && Width(lull) < Near && lull.TrueForAll(static moment => IsHunt(moment.State) && !moment.IsStriking))
            return $"hunts nobody {Where(lull)}";
        if (memory.Count < LongestDither) return null;
        var last = memory[^LongestDither..];
        float way = 0;
        for (int i = 1; i < last.Count; i++) way += Vector3.Distance(last[i - 1].Place, last[i].Place);
        // Odd is a long way in a narrow space with nothing gained. A bot that changes each second
        // between two points 3 apart covers 14 times 3, so 42, within a width of 3, and is noted.
        // A changed bag or one busy second excuses it.
        return way < LongWay || Width(last) > Narrow || last.Exists(moment => moment.Pieces != last[0].Pieces || IsBusy(moment.State)) ? null : $"runs to and fro {Where(last)}";
    }

    /// <summary>
    /// For Describe, which excuses a hunter who strikes on the spot.
    /// </summary>
    private static bool IsStriking(PlayerObject player) =>
        player.actionID == CharacterObject.ActionID.attack || player.subAction == PlayerObject.SubAction.SlotAction; // hands strike while the legs go on

    private static bool IsHunt(BotState state) => state is BotState.PsychopathMode or BotState.PsychopathSuperMode;

    /// <summary>
    /// States in which moving back and forth is no sign of wavering.
    /// </summary>
    private static bool IsBusy(BotState state) =>
        IsHunt(state) || state is BotState.Battle or BotState.PsychopathAttack or BotState.Escape or BotState.MaterialAttack;

    /// <summary>
    /// Gives the latest place, then the states, the most frequent first.
    /// </summary>
    private static string Where(List<Moment> moments) => $"at {moments[^1].Place.X:0.0}, {moments[^1].Place.Z:0.0}: "
        + string.Join(" and ", moments.CountBy(static moment => moment.State).OrderByDescending(static state => state.Value).Select(static state => state.Key));

    /// <summary>
    /// The diagonal of the box along the axes, height included: places that spread 3 by 4 on level
    /// ground give 5. The list must not be empty.
    /// </summary>
    private static float Width(List<Moment> moments)
    {
        Vector3 least = moments[0].Place, most = least;
        foreach (var moment in moments) (least, most) = (Vector3.Min(least, moment.Place), Vector3.Max(most, moment.Place));
        return Vector3.Distance(least, most);
    }
}
