using BotState = Game.BotController.BotState;

namespace Game;

// What a bot does when it is down, dead or cornered.
public abstract partial class PlayerTaskBase
{
    /// <summary>Bots stand this far from whom they strike or help.</summary>
    private const float armsLength = 1;

    // In degrees, the smallest first
    private static readonly float[] standTurns = [30, -30, 60, -60, 90, -90, 120, -120, 150, -150];

    public static bool IsBeginWeakness(BotPlayerObject bot) => IsBeginWalk(bot) && bot.isWeakness;

    /// <summary>A fallen bot crawls to a player who may help, or else home.</summary>
    public static bool Weakness(BotPlayerObject bot)
    {
        bot.botController.SetStateName(BotState.Weakness);
        BehaviorAction(bot);
        var mind = bot.botBehavior;
        if (mind.baseCampPos is not { } goal) return false;
        float nearest = mind.playerSearchRange;
        for (int i = 0; i < mostPlayers; i++)
        {
            if (GetStanding(i, bot, 0) is not { } player || mind.IsPsychopathRegard(player.id)) continue;
            float distance = Distance(bot, player.chara._position);
            if (distance < nearest) (goal, nearest) = (player.chara._position, distance);
        }
        // Close enough to be helped. A bot that crawled on would push the players who fight beside it.
        if (nearest < mind.arrivalRange) bot.agent.ResetPath();
        else MoveTo(bot, goal);
        return true;
    }

    public static bool IsBeginBattle(BotPlayerObject bot)
    {
        if (!IsBeginEscape(bot) || bot.botBehavior.attackRange <= 0 || IsBoarding(bot)) return false;
        var (place, id) = GetPsychopathInfo(bot);
        return id != 0 && GetNearUser(bot, id).Id != 0 && IsChaseAttach(bot, id, place, MOST_FIGHTERS);
    }

    /// <summary>Fights back if the bot is not alone.</summary>
    public static bool Battle(BotPlayerObject bot)
    {
        if (bot.botBehavior.dangerPosList.count == 0 || FindNearestSuspect(bot) is not { } suspect) return false;
        bot.botController.SetStateName(BotState.Battle);
        BehaviorAction(bot);
        CloseIn(bot, suspect.chara._position);
        return true;
    }

    /// <summary>Not from the list of dangers: those are places where somebody was up to two seconds ago.</summary>
    private static PlayerManager.PlayerInfo FindNearestSuspect(BotPlayerObject bot)
    {
        PlayerManager.PlayerInfo found = null;
        for (int i = 0; i < mostPlayers; i++)
            if (GetStanding(i, bot, 0) is { } player && !player.chara.isSafe && bot.botBehavior.IsPsychopathRegard(player.id)
                && (found is null || Distance(bot, player.chara._position) < Distance(bot, found.chara._position))) found = player;
        return found;
    }

    /// <summary>Goes for somebody, and strikes as soon as a fist reaches him.</summary>
    private static void CloseIn(BotPlayerObject bot, Vector3 place)
    {
        const float reach = 1.2f, behind = 1.5f;
        float distance = Distance(bot, place);
        // A bot that ran on would pass him and strike the air behind him.
        if (distance <= armsLength) StandBeside(bot, place);
        // Somebody who leans against a thing between them is reached from his other side.
        else if (!MoveWithin(bot, place, reach)) MoveTo(bot, place + Vectors.Normalize(place - bot._position) * behind);
        if (distance < reach && bot.botController.TryBlow()) Attack(bot, place);
    }

    /// <summary>Looks at somebody at arm's length. If the bot crowds or hides others there, it goes round him to the nearest better place.</summary>
    private static void StandBeside(BotPlayerObject bot, Vector3 place)
    {
        // Bots stop a little before the place that they are sent to. Past a longer step the way would lead through the other.
        const float elbowRoom = 0.85f, moreRoom = 0.95f, wide = 1.25f, longestStep = 50;
        for (int i = 0; i < standTurns.Length && !HasRoom(bot, place, bot._position, elbowRoom); i++)
            if (HasRoom(bot, place, GetStand(standTurns[i], armsLength), moreRoom) && MoveTo(bot, GetStand(float.Clamp(standTurns[i], -longestStep, longestStep), wide))) return;
        bot.agent.ResetPath();
        bot.botController.BotRotate(place);

        Vector3 GetStand(float turn, float distance) =>
            place + Vector3.Transform(Vectors.Normalize((bot._position - place) with { Y = 0 }), Rotation3.AngleAxis(turn, Vector3.UnitY)) * distance;
    }

    /// <summary>True if nobody else is so near to where the bot wants to stand, and players still see whom it strikes or helps there.</summary>
    private static bool HasRoom(BotPlayerObject bot, Vector3 place, Vector3 stand, float room)
    {
        // Cameras look along the z axis. A bot that stands nearer to them than this hides the other.
        const float before = 1.3f;
        if (place.Z - stand.Z > before - room) return false;
        for (int i = 0; i < mostPlayers; i++)
            if (PlayerManager.instance.GetPlayerForIndex(i) is { isDead: false } other && other.chara != bot && other.chara._position != place
                && Vector3.Distance(other.chara._position, stand) < room) return false;
        return true;
    }

    public static bool IsDamage(BotPlayerObject bot) => bot != null && bot.actionID == CharacterObject.ActionID.damage;
    public static bool IsBeginDead(BotPlayerObject bot) => bot != null && (IsDamage(bot) || bot.isDead);

    public static bool Dead(BotPlayerObject bot)
    {
        bot.botController.SetStateName(BotState.Dead);
        BehaviorAction(bot);
        // A bot on a plate waits for nobody any more once a player strikes it. It bears lightning and stings, as at work.
        bool isStruck = PlayerManager.instance.GetPlayer(bot.id) is { lastAttackerType: DamageCauseType.Player };
        if (isStruck && bot.botBehavior.accessCoopBoxInfo is { isStay: true } box) box.SetFailed(box.gimmickID, bot.botBehavior.botSettings.coopBoxFailedInterval);
        if (!IsDamage(bot) && bot.actionID != CharacterObject.ActionID.dead) bot.botController.BotDead();
        return true;
    }
}
