using BotState = Game.BotController.BotState;

namespace Game;

// What a bot does when it is down, dead, fleeing or cornered.
public abstract partial class PlayerTaskBase
{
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

    /// <summary>A bot flees while somebody is near whom it takes for the psychopath.</summary>
    public static bool IsBeginEscape(BotPlayerObject bot)
    {
        if (!IsBeginWalk(bot)) return false;
        bot.botBehavior.SearchDanger();
        return bot.botBehavior.dangerPosList.count > 0;
    }

    public static bool IsBeginLeave(BotPlayerObject bot) => IsBeginEscape(bot);
    public static bool Escape(BotPlayerObject bot) => Escape(bot, isLeaving: false);
    public static bool Leave(BotPlayerObject bot) => Escape(bot, isLeaving: true);

    /// <summary>Runs from all danger at once; the nearest counts most.</summary>
    private static bool Escape(BotPlayerObject bot, bool isLeaving)
    {
        bot.botController.SetStateName(isLeaving ? BotState.Leave : BotState.Escape);
        BehaviorAction(bot);
        var dangers = bot.botBehavior.dangerPosList;
        if (dangers.count == 0) return true;
        var push = Vector3.Zero;
        for (int i = 0; i < dangers.count; i++) push += PushOf(bot, dangers.datas[i], bot.botBehavior.botSettings.dangerSeachRange);
        RunFrom(bot, push / dangers.count);
        return true;
    }

    /// <summary>At the shore or a cliff the bot turns aside, or it would stand there until the danger has come.</summary>
    private static void RunFrom(BotPlayerObject bot, Vector3 push)
    {
        const float shortest = 2, turn = 80;
        var way = push.Length() < shortest ? Vectors.Normalize(push) * shortest : push;
        var mind = bot.botBehavior;
        if (!MoveTo(bot, bot._position - Vector3.Transform(way, Rotation3.AngleAxis(mind.flightTurn, Vector3.UnitY))))
            mind.flightTurn = mind.flightTurn == 0 ? RandomNumbers.Range(0, 2) * 2 * turn - turn : 0;
    }

    /// <summary>Points towards a place. The nearer the place, the longer the vector.</summary>
    private static Vector3 PushOf(BotPlayerObject bot, Vector3 place, float range)
    {
        var way = place - bot._position;
        return Vectors.Normalize(way) * (range - way.Length());
    }

    public static bool IsBeginBattle(BotPlayerObject bot) =>
        IsBeginEscape(bot) && bot.botBehavior.attackRange > 0 && GetNearUser(bot, GetPsychopathInfo(bot).Id).Id != 0;

    /// <summary>Fights back if the bot is not alone.</summary>
    public static bool Battle(BotPlayerObject bot)
    {
        var dangers = bot.botBehavior.dangerPosList;
        if (dangers.count == 0) return false;
        bot.botController.SetStateName(BotState.Battle);
        BehaviorAction(bot);
        var nearest = dangers.datas[0];
        for (int i = 1; i < dangers.count; i++)
            if (Distance(bot, dangers.datas[i]) < Distance(bot, nearest)) nearest = dangers.datas[i];
        CloseIn(bot, nearest);
        return true;
    }

    /// <summary>Goes for somebody and strikes on the way: fists reach less far than a bot looks.</summary>
    private static void CloseIn(BotPlayerObject bot, Vector3 place)
    {
        MoveTo(bot, place);
        if (Distance(bot, place) < bot.botBehavior.attackRange) Attack(bot, place);
    }

    public static bool IsDamage(BotPlayerObject bot) => bot != null && bot.actionID == CharacterObject.ActionID.damage;
    public static bool IsBeginDead(BotPlayerObject bot) => bot != null && (IsDamage(bot) || bot.isDead);

    public static bool Dead(BotPlayerObject bot)
    {
        bot.botController.SetStateName(BotState.Dead);
        BehaviorAction(bot);
        // A hurt bot on a plate waits for nobody any more.
        if (bot.botBehavior.accessCoopBoxInfo is { isStay: true } box) box.SetFailed(box.gimmickID, bot.botBehavior.botSettings.coopBoxFailedInterval);
        if (!IsDamage(bot) && bot.actionID != CharacterObject.ActionID.dead) bot.botController.BotDead();
        return true;
    }
}
