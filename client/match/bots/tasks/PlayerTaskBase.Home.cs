using BotState = Game.BotController.BotState;

namespace Game;

// Helping others up, and the way to the raft: first to repair it, then to leave.
public abstract partial class PlayerTaskBase
{
    // A bot aboard gets off for a mate who lies within this distance, in metres, if it has so many seconds to help him up and to board again.
    private const float besideRaft = 4, timeToHelp = 5;

    // In seconds: how long bots wait for people beside the finished raft, and how much time they need on the clock.
    private const int patienceAtRaft = 45, timeToBoard = 15;

    public static bool IsBeginRescue(BotPlayerObject bot)
    {
        if (!IsBeginWalk(bot) || bot.botBehavior.isPsychopathSelf && !isTutorialPsycopathBot(bot)) return false;
        // A bot that doesn't fight the danger beside it runs away. In the first battles of a new player bots help in spite of danger.
        if (!isTutorial_1 && !isTutorial_2 && !isTutorial_3 && IsBeginEscape(bot)) return false;
        int id = GetNearRescueUser(bot).Id;
        return id != 0 && (isTutorial_1 || isTutorial_2 || !bot.botController.isDontRescue(id));
    }

    public static bool Rescue(BotPlayerObject bot)
    {
        bot.botController.SetStateName(BotState.Rescue);
        BehaviorAction(bot);
        var (place, id) = GetNearRescueUser(bot);
        if (id == 0) return false;
        float distance = Distance(bot, place);
        bool isNear = distance < bot.botBehavior.attackRange;
        bot.botBehavior.SetRescueUserID(isNear ? id : 0);
        if (isNear) bot.botController.BotStartRecover(id);
        if (distance <= armsLength) StandBeside(bot, place);
        else MoveTo(bot, place);
        return true;
    }

    /// <summary>
    /// Whether a bot aboard gets off for a fallen mate: he lies beside the raft, nobody of the crew stands there, and both can be aboard in time.
    /// </summary>
    /// <param name="left">Seconds until the raft sails.</param>
    public static bool IsBeginGetOff(BotPlayerObject bot, float left)
    {
        if (left < timeToHelp || !IsBeginRescue(bot)) return false;
        var place = GetNearRescueUser(bot).Position;
        if (Distance(bot, place) > besideRaft) return false;
        for (int i = 0; i < mostPlayers; i++)
            if (GetStanding(i, bot, 0) is { data.type: PlayerType.Drifters } mate && Vector3.Distance(mate.chara._position, place) < besideRaft) return false;
        return true;
    }

    /// <summary>The nearest who is down and may be trusted; id 0 for nobody.</summary>
    private static (Vector3 Position, int Id) GetNearRescueUser(BotPlayerObject bot)
    {
        var (mind, settings) = (bot.botBehavior, bot.botBehavior.botSettings);
        bool isFirstBattles = isTutorial_1 || isTutorial_2;
        (Vector3 Position, int Id) found = default;
        float nearest = float.MaxValue;
        for (int i = 0; i < mostPlayers; i++)
        {
            if (PlayerManager.instance.GetPlayerForIndex(i) is not { isDead: false } player || player.chara == bot) continue;
            if (!player.chara.isWeakness)
            {
                if (mind.callerUserID == player.id) mind.callerUserID = 0;
                continue;
            }
            if (mind.IsPsychopathRegard(player.id)) continue;
            // In the third battle bots still spare a new player, but not as the psychopath.
            bool isSpared = isFirstBattles || isTutorial_3 && player.data.type == PlayerType.Drifters;
            if (!isSpared && (mind.GetPsychopathHate(player.id) > settings.rescueTargetHateLimitValue || IsNamed(player.id) || player.isHunted || bot.botController.IsAccused(player.id))) continue;
            bool isCalled = NoticeCall(bot, player);
            if (player.chara.deadGauge == null || player.chara.deadGauge.GetRemainValue() >= settings.canRescueRemainGaugeRate) continue;
            float distance = Distance(bot, player.chara._position);
            float range = isSpared && player == PlayerManager.instance.selfPlayer ? settings.tutorialRescueRange : isCalled ? settings.coopBoxSearchExpandRange : mind.playerSearchRange;
            if (distance < range && distance < nearest) (found, nearest) = ((player.chara._position, player.id), distance);
        }
        return found;
    }

    /// <summary>
    /// True when a fallen player has called for help and no other bot was nearer. The bot remembers the call until he is up
    /// again.
    /// </summary>
    private static bool NoticeCall(BotPlayerObject bot, PlayerManager.PlayerInfo fallen)
    {
        var mind = bot.botBehavior;
        if (mind.callerUserID == fallen.id) return true;
        if (!IsCallingForHelp(fallen.id) || !IsNearest(bot, fallen.chara._position)) return false;
        mind.callerUserID = fallen.id;
        return true;
    }

    /// <summary>No other bot of the crew that stands is nearer.</summary>
    public static bool IsNearest(BotPlayerObject bot, Vector3 place)
    {
        for (int i = 0; i < mostPlayers; i++)
            if (GetStanding(i, bot, 0) is { botCtrl: var other } && other != null && other.playerType == PlayerType.Drifters
                && Vector3.Distance(other.playerObject._position, place) < Distance(bot, place)) return false;
        return true;
    }

    /// <summary>Somebody shows the stamp with this player's name.</summary>
    public static bool IsNamed(int userId) => StampScreenManager.isValid && StampScreenManager.instance.stampManager is { } stamps && stamps.IsShowNameStamp(userId);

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
        if (IsNearFence(bot) || remainTime < 0) return false;
        if (mind.isReturnHome && remainTime > mind.botSettings.chasePsychopathFarFromShipRemainTime) return true;
        // A bot on its way to a box that is still empty doesn't turn round either.
        if (_IsBeginCoopBoxApproach(bot, isJoining: !mind.accessCoopBoxInfo.isApproach)) return false;
        if (mind.isFullSlot) return true;
        mind.SearchFieldItem();
        if (mind.fieldItemList.count > 0 || mind.fieldWeaponItem != null || mind.attackableMaterialPosList.count > 0) return false;
        return mind.pieceCount > (remainTime < mind.botSettings.returnEvenOneRemainTime ? 0 : 1);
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
        mind.SearchMaterial();
        if (IsNearFence(bot) || IsNearBreakableObj(bot)) Attack(bot);
        var goal = GetShipPosition(bot, mind.escapePointPos.Value);
        if (!IsAtRaft(bot)) MoveTo(bot, GoToShipAvoidOtherPlayer(bot, goal));
        else if (!IsWaitingForPeople(bot)) controller.BotFinishOperation();
        WarningNearPlayer(bot);
        return true;
    }

    private static bool IsAtRaft(BotPlayerObject bot) =>
        bot.botBehavior.escapePointPos is { } raft && Distance(bot, GetShipPosition(bot, raft)) <= bot.botBehavior.homeArrivalRange;

    /// <summary>The bot stands at the raft and may board it. That is safer than to go on fighting.</summary>
    private static bool IsBoarding(BotPlayerObject bot) => IsFinishOperation(bot) && IsAtRaft(bot) && !IsWaitingForPeople(bot);

    /// <summary>
    /// The raft sails soon after the first has boarded. So bots stay beside it until a person is aboard, as long as one of the crew may still
    /// come, the clock allows it and they are well.
    /// </summary>
    public static bool IsWaitingForPeople(BotPlayerObject bot)
    {
        var mind = bot.botBehavior;
        if (float.IsInfinity(mind.boardsAt)) mind.boardsAt = Time.Now + patienceAtRaft;
        if (Time.Now > mind.boardsAt || bot.botController.remainTime is >= 0 and < timeToBoard || IsBadlyHurt(bot)) return false;
        bool isAnybodyAwaited = false;
        var players = PlayerManager.instance.playerList.list;
        for (int i = 0; i < players.count; i++)
        {
            if (players.datas[i].value is not { isDead: false, isAway: false } person || person.botCtrl != null) continue;
            if (person.isAboard) return false;
            isAnybodyAwaited |= person.isCalledAboard && !mind.IsPsychopathRegard(person.id);
        }
        return isAnybodyAwaited;
    }

    /// <summary>The bot's place beside the raft, on the side from which it comes.</summary>
    private static Vector3 GetShipPosition(BotPlayerObject bot, Vector3 raft)
    {
        float aside = bot._position.X - raft.X, offset = bot.botBehavior.shipPosRandParam;
        return raft + new Vector3(aside > 1 ? offset : aside < -1 ? -offset : 0, 0, 0);
    }

    /// <summary>Up to a step further from other players.</summary>
    private static Vector3 GoToShipAvoidOtherPlayer(BotPlayerObject bot, Vector3 goal)
    {
        var (place, id) = GetNearUser(bot);
        return id == 0 ? goal : goal + new Vector3(Vectors.Normalize((bot._position - place) with { Y = 0 }).X, 0, 0);
    }
}
