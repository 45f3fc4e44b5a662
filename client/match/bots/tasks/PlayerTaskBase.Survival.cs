using BotState = Game.BotController.BotState;

namespace Game;

// What a bot does when it is down, dead or cornered.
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
        MoveTo(bot, goal);
        return true;
    }

    public static bool IsBeginBattle(BotPlayerObject bot) =>
        IsBeginEscape(bot) && bot.botBehavior.attackRange > 0 && GetNearUser(bot, GetPsychopathInfo(bot).Id).Id != 0;

    /// <summary>Fights back, since the bot is not alone.</summary>
    public static bool Battle(BotPlayerObject bot)
    {
        var dangers = bot.botBehavior.dangerPosList;
        if (dangers.count == 0) return false;
        bot.botController.SetStateName(BotState.Battle);
        BehaviorAction(bot);
        var nearest = dangers.datas[0];
        for (int i = 1; i < dangers.count; i++)
            if (Distance(bot, dangers.datas[i]) < Distance(bot, nearest)) nearest = dangers.datas[i];
        Charge(bot, nearest);
        return true;
    }

    /// <summary>
    /// Strikes at somebody within reach, and otherwise runs to him. Two who stood back to back would strike the air for ever if they didn't turn.
    /// </summary>
    private static void Charge(BotPlayerObject bot, Vector3 place)
    {
        if (Distance(bot, place) < bot.botBehavior.attackRange) Attack(bot, place);
        else MoveTo(bot, place);
    }

    public static bool IsDamage(BotPlayerObject bot) => bot != null && bot.actionID == CharacterObject.ActionID.damage;
    public static bool IsBeginDead(BotPlayerObject bot) => bot != null && (IsDamage(bot) || bot.isDead);

    public static bool Dead(BotPlayerObject bot)
    {
        bot.botController.SetStateName(BotState.Dead);
        BehaviorAction(bot);
        if (!IsDamage(bot) && bot.actionID != CharacterObject.ActionID.dead) bot.botController.BotDead();
        return true;
    }
}
