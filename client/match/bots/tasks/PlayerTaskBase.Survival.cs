using BotState = Game.BotController.BotState;

namespace Game;

// What a bot does when it is down, dead or cornered.
public abstract partial class PlayerTaskBase
{
    public static bool IsBeginWeakness(BotPlayerObject bot) => IsBeginWalk(bot) && bot.isWeakness;

    /// <summary>
    /// A fallen bot crawls to a player who may help, or else home. While a player helps it, it lies still. If it crawled out of his reach, the
    /// help would break off.
    /// </summary>
    public static bool Weakness(BotPlayerObject bot)
    {
        bot.botController.SetStateName(BotState.Weakness);
        BehaviorAction(bot);
        if (PlayerManager.instance.GetPlayer(bot.id).data.Has(PlayerStateMask.RecoverWeakness))
        {
            bot.agent.ResetPath();
            return true;
        }
        if (bot.botBehavior.baseCampPos is not { } camp) return false;
        var (place, id) = GetNearUser(bot, isSkipped: static (mind, id) => mind.IsPsychopathRegard(id));
        ComeUpTo(bot, id == 0 ? camp : place, bot.botBehavior.attackRange);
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
        foreach (var danger in dangers)
            if (Distance(bot, danger) < Distance(bot, nearest)) nearest = danger;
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
