using Quoll.BehaviorTree;
using Quoll.BehaviorTree.Task;

namespace Game;

/// <summary>
/// The tasks of bots. Each task has a test whether it is its turn, and one step that it takes then. The tree asks again in every
/// frame. Steps act through the bot's controller. Tests don't only read: many first look round and change what the bot remembers.
/// </summary>
public abstract partial class PlayerTaskBase : TaskBase
{
    /// <summary>Anywhere on the stage.</summary>
    private const float ALL_RANGE = 200;

    // The first battles of a new player are played by a script, and by bots that spare him.
    public static bool isTutorial_1 => UserLevel == 1;
    public static bool isTutorial_2 => UserLevel == 2;
    public static bool isTutorial_3 => UserLevel == 3;

    public static bool isWeakBot => PlayerManager.instance?.isBotManager == true && InGameSettingsManager.isValid
        && UserLevel is > 0 and var level && level <= InGameSettingsManager.instance.botPlayerSettings.isWeakBotUserLevel;

    private static int UserLevel => UserManager.instance == null ? 0 : UserManager.instance.userInfo?.level ?? 0;

    private static InGameManager game => InGameManager.instance;

    public static BotPlayerObject GetPlayer(Behavior behavior) => behavior is PlayerBehaviorBase own ? own.player : null;

    public static bool isTutorialPsycopathBot(BotPlayerObject bot) =>
        bot.botController.playerType == PlayerType.Psychopath && (isTutorial_1 || isTutorial_2);

    /// <summary>Most steps begin with this. The bot gives up everything else that it was doing.</summary>
    public static void BehaviorAction(BotPlayerObject bot)
    {
        bot.botBehavior.ResetExplorePos();
        bot.agent.AutoBraking = false;
        bot.botBehavior.InitializeFacilityPos();
        if (isTutorialPsycopathBot(bot) && bot.equipmentId > 0) bot.botController.BotPutWeapon();
    }

    /// <summary>The bot can act, and there is still something to do.</summary>
    public static bool IsBeginWalk(BotPlayerObject bot) =>
        bot != null && !bot.isDead && !bot.isStuned && InGameManager.isValid && game.isGameStart && game.questProgress < QuestProgress.Escape;

    public static void ChangeAgentType(BotPlayerObject bot, bool isReturnHome)
    {
        if (bot.surfaceReturnHomeMode == isReturnHome) return;
        bot.SetSurfaceMode(isReturnHome);
        GimmickManager.instance.UpdateSurfaceMode(bot.agent.AgentType, isReturnHome);
    }

    /// <summary>Strikes once with what the bot holds, after turning to a place if one is given.</summary>
    public static void Attack(BotPlayerObject bot, Vector3? target = null)
    {
        if (isTutorialPsycopathBot(bot) && bot.equipmentId > 0)
        {
            bot.botController.BotPutWeapon();
            return;
        }
        if (target is { } place) bot.botController.BotRotate(place);
        bot.botController.BotActStart();
        bot.botController.BotActEnd();
    }

    public static void UseSkillSmokeAndMine(BotPlayerObject bot, bool isSkipSmoke = false, bool isSkipMine = false)
    {
        var (mind, controller) = (bot.botBehavior, bot.botController);
        if (!isSkipSmoke && !mind.isWaitSmoke) controller.UseSkill(mind.botSettings.skillID_Smoke);
        if (!isSkipMine && !mind.isWaitMine) controller.UseSkill(mind.botSettings.skillID_Mine);
    }

    /// <summary>The player shows the stamp that asks for help.</summary>
    public static bool IsCallingForHelp(int userId) => StampScreenManager.instance?.stampManager is IStampDictionary stamps
        && stamps.GetStamp(userId) is { stampId: StampIds.Help or StampIds.HelpAtChest };

    // ---- Searching for players

    /// <summary>The player whom the bot takes for the psychopath and hates most; id 0 for nobody.</summary>
    public static (Vector3 Position, int Id) GetPsychopathInfo(BotPlayerObject bot)
    {
        (Vector3 Position, int Id) found = default;
        int most = 0;
        for (int i = 0; i < PlayerManager.mostPlayers; i++)
        {
            if (bot.botBehavior.GetStanding(i) is not { } player) continue;
            int hate = bot.botBehavior.GetPsychopathHate(player.data.apparentUserId);
            if (hate > most && bot.botBehavior.IsPsychopathRegardHateCheck(hate)) (found, most) = ((player.chara._position, player.id), hate);
        }
        return found;
    }

    /// <summary>The nearest player who stands; id 0 for nobody. Without a range, as far as the bot sees.</summary>
    /// <param name="isSkipped">Tells by his id whether the search leaves a player out.</param>
    public static (Vector3 Position, int Id) GetNearUser(BotPlayerObject bot, int ignoredId = 0, float range = 0, Func<PlayerBehaviorBase, int, bool> isSkipped = null)
    {
        (Vector3 Position, int Id) found = default;
        var mind = bot.botBehavior;
        float nearest = range == 0 ? mind.playerSearchRange : range;
        for (int i = 0; i < PlayerManager.mostPlayers; i++)
        {
            if (mind.GetStanding(i) is not { } player || player.id == ignoredId || isSkipped is not null && isSkipped(mind, player.id)) continue;
            float distance = Distance(bot, player.chara._position);
            if (distance < nearest) (found, nearest) = ((player.chara._position, player.id), distance);
        }
        return found;
    }

    private static float Distance(BotPlayerObject bot, Vector3 place) => Vector3.Distance(bot._position, place);

    private static bool MoveTo(BotPlayerObject bot, Vector3 place) => bot.botController.BotMove(place);

    /// <summary>
    /// Moves towards a place until it is within reach, and then stays. If it went on to the very place, it would run in circles round the player who
    /// is there already.
    /// </summary>
    private static void ComeUpTo(BotPlayerObject bot, Vector3 place, float reach)
    {
        if (Distance(bot, place) < reach) bot.agent.ResetPath();
        else MoveTo(bot, place);
    }

    /// <summary>Moves towards a place. False if no path leads near enough to reach it.</summary>
    private static bool MoveWithin(BotPlayerObject bot, Vector3 place, float reach) =>
        MoveTo(bot, place) && Vector3.Distance(bot.agent.Corners[^1] with { Y = 0 }, place with { Y = 0 }) <= reach - bot.agent.StoppingDistance;
}
