/*
 * Lets a bot help up somebody who is down, bring its items to the raft, and finish there. Each
 * task is a test and an action. The two raft tests call InitializeFacilityPos when a position is
 * missing and say no, so that a later call can say yes. ReturnHome and FinishOperation read those
 * positions without a check, so they must run only after their test has passed. Both walk to a
 * spot from GetShipPosition, shifted by GoToShipAvoidOtherPlayer.
 */
using BotState = Game.BotController.BotState;

namespace Game;

// Helping others up, and the way to the raft: first to repair it, then to leave.
public abstract partial class PlayerTaskBase
{
    public static bool IsBeginRescue(BotPlayerObject bot)
    {
        // A psychopath helps nobody up, except the one of the first battles.
        if (!IsBeginWalk(bot) || bot.botBehavior.isPsychopathSelf && !isTutorialPsycopathBot(bot)) return false;
        int id = GetNearRescueUser(bot).Id;
        return id != 0 && (isTutorial_1 || isTutorial_2 || !bot.botController.isDontRescue(id));
    }

    public static bool Rescue(BotPlayerObject bot)
    {
        bot.botController.SetStateName(BotState.Rescue);
        BehaviorAction(bot);
        var (place, id) = GetNearRescueUser(bot);
        if (id == 0) return false;
        float reach = bot.botBehavior.attackRange;
        ComeUpTo(bot, place, reach / 2); // near enough to follow somebody who crawls on
        bool isNear = Distance(bot, place) < reach;
        // Remembered only within reach. GetNearRescueUser reads this id in the next call and
        // prefers him; 0 lets it choose the nearest again.
        bot.botBehavior.SetRescueUserID(isNear ? id : 0);
        if (isNear && !PlayerManager.instance.GetPlayer(bot.id).data.Has(PlayerStateMask.AccessWeakness)) bot.botController.BotStartRecover(id); // and says so
        return true;
    }

    /// <summary>
    /// The nearest who is down and may be trusted; id 0 for nobody. A bot that helps somebody stays with him: two who crawl to it take turns at
    /// being the nearest, and it would help neither.
    /// </summary>
    private static (Vector3 Position, int Id) GetNearRescueUser(BotPlayerObject bot)
    {
        var (mind, settings) = (bot.botBehavior, bot.botBehavior.botSettings);
        bool isFirstBattles = isTutorial_1 || isTutorial_2;
        (Vector3 Position, int Id) found = default;
        float nearest = float.MaxValue;
        for (int i = 0; i < PlayerManager.mostPlayers; i++)
        {
            if (PlayerManager.instance.GetPlayerForIndex(i) is not { isDead: false, chara: var chara } player || chara == bot || !chara.isWeakness) continue;
            // Hate and name stamps don't count in the first two battles, so there distrust can't
            // keep the bot from helping.
            if (!isFirstBattles && (mind.GetPsychopathHate(player.id) > settings.rescueTargetHateLimitValue || IsNamed(player.id))) continue;
            if (chara.deadGauge == null || chara.deadGauge.GetRemainValue() >= settings.canRescueRemainGaugeRate) continue;
            float distance = Distance(bot, chara._position);
            // Ends the search even if somebody else is nearer. The checks above still hold for
            // him, so outside the first two battles a stamp with his name makes the bot let go.
            if (player.id == mind.rescueUserID && distance < mind.attackRange) return (chara._position, player.id);
            float range = (isFirstBattles || isTutorial_3) && player == PlayerManager.instance.selfPlayer ? settings.tutorialRescueRange : mind.playerSearchRange;
            if (distance < range && distance < nearest) (found, nearest) = ((chara._position, player.id), distance);
        }
        return found;
    }

    /// <summary>Somebody shows the stamp with this player's name.</summary>
    private static bool IsNamed(int userId) => StampScreenManager.instance?.stampManager is { } stamps && stamps.IsShowNameStamp(userId);

    /// <summary>Looks for material, boxes and items first: some of them keep the bot from going.</summary>
    public static bool IsBeginReturnHome(BotPlayerObject bot)
    {
        if (!IsBeginWalk(bot)) return false;
        var (mind, controller) = (bot.botBehavior, bot.botController);
        if (mind.baseCampPos is null)
        {
            mind.InitializeFacilityPos();
            return false;
        }
        if (isTutorialPsycopathBot(bot) && game.questProgress > QuestProgress.Raft || mind.isForceMaterialSearchDirection) return false;
        mind.SearchMaterial();
        int remainTime = controller.remainTime;
        if (IsNearFence(bot) || IsHuntHeldUp(bot) || remainTime < 0) return false;
        // While isReturnHome is set and enough time is left, the checks below are skipped;
        // otherwise an item beside the way could turn the bot round.
        if (mind.isReturnHome && remainTime > mind.botSettings.chasePsychopathFarFromShipRemainTime) return true;
        // This call can draw the chance for a box and mark the box as failed, so its place in the
        // order matters.
        if (_IsBeginCoopBoxApproach(bot, isJoining: true)) return false;
        if (mind.isFullSlot) return true;
        mind.SearchFieldItem();
        if (mind.fieldItemList.count > 0 || mind.fieldWeaponItem != null || mind.attackableMaterialPosList.count > 0) return false;
        // Normally one item isn't worth the way: 1 > 1 is false. Below returnEvenOneRemainTime 1 >
        // 0 is true and the bot goes; with none it stays.
        return mind.itemCount > (remainTime < mind.botSettings.returnEvenOneRemainTime ? 0 : 1);
    }

    public static bool ReturnHome(BotPlayerObject bot)
    {
        var (mind, controller) = (bot.botBehavior, bot.botController);
        controller.SetStateName(BotState.ReturnHome);
        if (IsNearFence(bot) || IsNearBreakableObj(bot)) Attack(bot);
        var goal = GetShipPosition(bot, mind.baseCampPos.Value);
        bool isHome = Distance(bot, goal) <= mind.homeArrivalRange;
        if (isHome)
        {
            mind.SetAttackPlacePos(null);
            // Done only on arrival: a new offset on the way would move the goal while the bot
            // walks to it.
            mind.UpdateShipPosRandParam();
            if (game.questProgress == QuestProgress.Raft) controller.BotRepairFacility();
            else if (isTutorialPsycopathBot(bot)) controller.BotPutAllItem();
            UseSkillSmokeAndMine(bot);
            if (mind.materialPosList.count == 0) mind.ForceExtraSearchMaterial();
        }
        else MoveTo(bot, GoToShipAvoidOtherPlayer(bot, goal));
        WarningNearPlayer(bot);
        ChangeAgentType(bot, isReturnHome: !isHome);
        return true;
    }

    public static bool IsFinishOperation(BotPlayerObject bot)
    {
        if (!IsBeginWalk(bot)) return false;
        if (bot.botBehavior.escapePointPos is not null) return !bot.botBehavior.isPsychopathSelf && game.questProgress == QuestProgress.StandbyEscape;
        bot.botBehavior.InitializeFacilityPos();
        return false;
    }

    public static bool FinishOperation(BotPlayerObject bot)
    {
        var (mind, controller) = (bot.botBehavior, bot.botController);
        controller.SetStateName(BotState.FinishOperation);
        ChangeAgentType(bot, isReturnHome: true);
        // IsFinishOperation doesn't search, so the list that the fence and breakable tests read is
        // refreshed here.
        mind.SearchMaterial();
        if (IsNearFence(bot) || IsNearBreakableObj(bot)) Attack(bot);
        var goal = GetShipPosition(bot, mind.escapePointPos.Value);
        if (Distance(bot, goal) <= mind.homeArrivalRange) controller.BotFinishOperation();
        else MoveTo(bot, GoToShipAvoidOtherPlayer(bot, goal));
        WarningNearPlayer(bot);
        return true;
    }

    /// <summary>The bot's place beside the raft, on the side from which it comes.</summary>
    private static Vector3 GetShipPosition(BotPlayerObject bot, Vector3 raft)
    {
        float aside = bot._position.X - raft.X, offset = bot.botBehavior.shipPosRandParam;
        // With the raft at X 10 and an offset of 2, a bot at X 14 aims at 12, one at 7 aims at 8,
        // and one at 10.5 aims at the raft itself.
        return raft + new Vector3(aside > 1 ? offset : aside < -1 ? -offset : 0, 0, 0);
    }

    /// <summary>Up to a step further from other players.</summary>
    private static Vector3 GoToShipAvoidOtherPlayer(BotPlayerObject bot, Vector3 goal)
    {
        var (place, id) = GetNearUser(bot);
        // Only X shifts. With the bot at (0, 0, 0) and the other at (3, 0, 4), the unit vector
        // away is (-0.6, 0, -0.8), so the goal moves by -0.6. Somebody straight ahead along Z
        // moves it by 0.
        return id == 0 ? goal : goal + new Vector3(Vectors.Normalize((bot._position - place) with { Y = 0 }).X, 0, 0);
    }
}
