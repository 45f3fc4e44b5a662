using BotState = Game.BotController.BotState;

namespace Game;

// When a bot flees, and where to
public abstract partial class PlayerTaskBase
{
    /// <summary>A bot flees while somebody is near whom it takes for the psychopath: see PlayerBehaviorBase.Danger.cs.</summary>
    public static bool IsBeginEscape(BotPlayerObject bot)
    {
        if (!IsBeginWalk(bot)) return false;
        bot.botBehavior.SearchDanger();
        return bot.botBehavior.dangerPosList.count > 0;
    }

    public static bool IsBeginLeave(BotPlayerObject bot) => IsBeginEscape(bot);
    public static bool Escape(BotPlayerObject bot) => Escape(bot, isLeaving: false);
    public static bool Leave(BotPlayerObject bot) => Escape(bot, isLeaving: true);

    private static bool Escape(BotPlayerObject bot, bool isLeaving)
    {
        bot.botController.SetStateName(isLeaving ? BotState.Leave : BotState.Escape);
        BehaviorAction(bot);
        RunFromDangers(bot);
        return true;
    }

    /// <summary>Runs from all danger at once; the nearest counts most.</summary>
    private static void RunFromDangers(BotPlayerObject bot)
    {
        var dangers = bot.botBehavior.dangerPosList;
        if (dangers.count == 0) return;
        var push = Vector3.Zero;
        foreach (var danger in dangers) push += PushOf(bot, danger, bot.botBehavior.botSettings.dangerSeachRange);
        // Out of reach of all, the bot ends its run.
        if (push != Vector3.Zero) RunFrom(bot, push / dangers.count);
    }

    /// <summary>At the shore or a cliff the bot turns aside, or it would stand there until the danger has come.</summary>
    private static void RunFrom(BotPlayerObject bot, Vector3 push)
    {
        const float shortest = 2, turn = 80, nowhere = 0.5f;
        var way = push.Length() < shortest ? Vectors.Normalize(push) * shortest : push;
        var mind = bot.botBehavior;
        if (!MoveTo(bot, bot._position - Vector3.Transform(way, Rotation3.AngleAxis(mind.flightTurn, Vector3.UnitY))) || Distance(bot, bot.agent.Destination) < nowhere)
            mind.flightTurn = mind.flightTurn == 0 ? RandomNumbers.Range(0, 2) * 2 * turn - turn : 0;
    }

    /// <summary>Points towards a place within the range. The nearer the place, the longer the vector.</summary>
    private static Vector3 PushOf(BotPlayerObject bot, Vector3 place, float range)
    {
        var way = place - bot._position;
        return Vectors.Normalize(way) * float.Max(range - way.Length(), 0);
    }
}
