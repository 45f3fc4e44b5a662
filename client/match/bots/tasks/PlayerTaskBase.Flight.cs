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

    /// <summary>
    /// Runs from all danger at once; the nearest counts most. The bot keeps to the place that it has chosen until it looks round again. If it chose
    /// in each frame, it would tremble between two dangers.
    /// </summary>
    private static void RunFromDangers(BotPlayerObject bot)
    {
        var (mind, dangers) = (bot.botBehavior, bot.botBehavior.dangerPosList);
        if (dangers.count == 0 || mind.refuge is { } chosen && IsWayTo(bot, chosen)) return;
        var push = Vector3.Zero;
        foreach (var danger in dangers) push += PushOf(bot, danger, mind.botSettings.dangerSeachRange);
        // Out of reach of all, the bot ends its run.
        if (push != Vector3.Zero) RunFrom(bot, push / dangers.count);
    }

    /// <summary>At the shore or a cliff the bot turns aside, or it would stand there until the danger has come.</summary>
    private static void RunFrom(BotPlayerObject bot, Vector3 push)
    {
        const float shortest = 2, turn = 80;
        var way = push.Length() < shortest ? Vectors.Normalize(push) * shortest : push;
        var mind = bot.botBehavior;
        var refuge = bot._position - Vector3.Transform(way, Rotation3.AngleAxis(mind.flightTurn, Vector3.UnitY));
        mind.refuge = refuge;
        if (!IsWayTo(bot, refuge)) mind.flightTurn = mind.flightTurn == 0 ? RandomNumbers.Range(0, 2) * 2 * turn - turn : 0;
    }

    /// <summary>Runs to a place. False if it is there, or if no way leads further.</summary>
    private static bool IsWayTo(BotPlayerObject bot, Vector3 place)
    {
        const float nowhere = 0.5f;
        return MoveTo(bot, place) && Distance(bot, bot.agent.Destination) >= nowhere;
    }

    /// <summary>Points towards a place within the range. The nearer the place, the longer the vector.</summary>
    private static Vector3 PushOf(BotPlayerObject bot, Vector3 place, float range)
    {
        var way = place - bot._position;
        return Vectors.Normalize(way) * float.Max(range - way.Length(), 0);
    }
}
