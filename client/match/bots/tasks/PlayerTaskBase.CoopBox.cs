using BotState = Game.BotController.BotState;

namespace Game;

// Boxes that open to several players at once.
public abstract partial class PlayerTaskBase
{
    public static bool IsBeginCoopBoxApproach(BotPlayerObject bot) => _IsBeginCoopBoxApproach(bot, isJoining: false);

    /// <summary>
    /// Whether the bot goes to a box. Chance decides once for each box. If it says no, the bot ignores the box for a while.
    /// </summary>
    /// <param name="isJoining">Only considers boxes at which somebody waits already.</param>
    private static bool _IsBeginCoopBoxApproach(BotPlayerObject bot, bool isJoining)
    {
        if (!IsBeginWalk(bot) || IsHuntDue(bot) || PlayerManager.instance.GetPlayer(bot.id) is not { } self || game.questProgress != QuestProgress.Raft) return false;
        var (mind, settings) = (bot.botBehavior, bot.botBehavior.botSettings);
        if (mind.coopBoxPosList.count == 0 || GetGimmick(mind.coopBoxPosList.datas[0].id) is not { } box || mind.accessCoopBoxInfo.IsFailed(box.id)) return false;

        // A bot that crosses a plate on its way must not count itself as somebody who waits.
        int waiting = box.gimmickObject.GetAccessedCount() - (FindOwnPlate(bot, box.gimmickObject) >= 0 ? 1 : 0);
        // Once on its way there, a bot may leave the others behind. If it turned back to them, it would set out again, and so on.
        bool isOnItsWay = mind.accessCoopBoxInfo.GetAimedPoint(box.id) >= 0;
        bool isWorthIt = waiting switch
        {
            0 => !isJoining && (isOnItsWay || GetNearUser(bot, range: settings.coopBoxSearchRange).Id != 0), // somebody near may follow
            1 => true,
            _ => false,
        };
        if (!isWorthIt) return false;

        if (mind.gimmickRandParam == 0) mind.GimmickCalcRandParam(1, 100);
        float rate = self.data.type == PlayerType.Psychopath && !isTutorial_1 && !isTutorial_2 && !isTutorial_3 ? settings.coopBoxApproachRate_Psychopath
            : isJoining ? settings.coopBoxApproachRate_DriftersAtReturnHome : settings.coopBoxApproachRate_Drifters;
        if (IsCalledTo(bot, box.gimmickObject)) rate += settings.coopBoxHelpStampAddRate;
        if (mind.gimmickRandParam >= 100 - rate) return true;
        mind.GimmickCalcRandParam(0, 0);
        mind.accessCoopBoxInfo.SetFailed(box.id, settings.coopBoxFailedInterval);
        return false;
    }

    /// <summary>The plate that the bot stands on; -1 for none.</summary>
    private static int FindOwnPlate(BotPlayerObject bot, GimmickObject box)
    {
        var points = box.GetAccessPoints();
        for (int i = 0; i < points.Length; i++)
            if (points[i].assigned && points[i].assignUser == bot.id) return i;
        return -1;
    }

    /// <summary>The plate to which the bot is on its way, or on which it stands, or else a free one; -1 for none.</summary>
    private static int FindPlate(BotPlayerObject bot, Gimmick box)
    {
        var points = box.gimmickObject.GetAccessPoints();
        int own = FindOwnPlate(bot, box.gimmickObject), aimed = bot.botBehavior.accessCoopBoxInfo.GetAimedPoint(box.id);
        if (aimed >= 0 && (aimed == own || !points[aimed].assigned)) return aimed;
        if (own >= 0) return own;
        return box.gimmickObject.GetAccessedCount() switch
        {
            0 => RandomNumbers.Range(0, points.Length),
            1 => Array.FindIndex(points, static point => !point.assigned),
            _ => -1,
        };
    }

    /// <summary>True if the player who waits at the box shows the stamp that asks for help.</summary>
    private static bool IsCalledTo(BotPlayerObject bot, GimmickObject box)
    {
        foreach (var point in box.GetAccessPoints())
            if (point.assigned && point.assignUser != 0 && point.assignUser != bot.id) return IsCallingForHelp(point.assignUser);
        return false;
    }

    public static bool CoopBoxApproach(BotPlayerObject bot)
    {
        bot.botController.SetStateName(BotState.CoopBoxApproach);
        var (mind, settings) = (bot.botBehavior, bot.botBehavior.botSettings);
        if (mind.coopBoxPosList.count == 0 || GetGimmick(mind.coopBoxPosList.datas[0].id) is not { } box) return false;
        var points = box.gimmickObject.GetAccessPoints();
        if (points.Length < 2) return false;
        int index = FindPlate(bot, box);
        if (index < 0) return false;
        mind.accessCoopBoxInfo.Set(box.id, index, settings.coopBoxStayTime);
        var place = points[index].transform.Position;
        bool isThere = Distance(bot, place) < mind.arrivalRange;
        bot.agent.AutoBraking = isThere;
        if (isThere) mind.accessCoopBoxInfo.Stay(settings.coopBoxStayTime);
        else if (MoveWithin(bot, place, mind.arrivalRange)) BehaviorAction(bot);
        else mind.SetIgnoreGimmick(box.id);
        return true;
    }

    /// <summary>Gives up a box that has kept the bot waiting too long. A bot that doesn't wait no longer slows down before its goals.</summary>
    public static bool IsBeginCoopBoxStay(BotPlayerObject bot)
    {
        bool isBegin = KeepWaiting(bot);
        if (!isBegin && bot != null) bot.agent.AutoBraking = false;
        return isBegin;
    }

    private static bool KeepWaiting(BotPlayerObject bot)
    {
        if (!IsBeginWalk(bot) || IsHuntDue(bot) || PlayerManager.instance.GetPlayer(bot.id) is null) return false;
        var (mind, access) = (bot.botBehavior, bot.botBehavior.accessCoopBoxInfo);
        if (game.questProgress == QuestProgress.Raft)
        {
            if (access.isStayFailed)
            {
                int box = access.gimmickID;
                access.Reset();
                access.SetFailed(box, mind.botSettings.coopBoxFailedInterval);
                return false;
            }
            if (access.isApproach || !access.isStay || access.IsFailed(access.gimmickID)) return false;
            if (mind.coopBoxPosList.count > 0 && GetGimmick(access.gimmickID) is { } gimmick)
            {
                if (gimmick.gimmickObject.GetAccessPoints().Length < 2) return false;
                if (FindOwnPlate(bot, gimmick.gimmickObject) >= 0) return true;
            }
        }
        access.Reset();
        return false;
    }

    public static bool CoopBoxStay(BotPlayerObject bot)
    {
        var (mind, settings, access) = (bot.botBehavior, bot.botBehavior.botSettings, bot.botBehavior.accessCoopBoxInfo);
        if (mind.coopBoxPosList.count == 0 || GetGimmick(access.gimmickID) is null)
        {
            access.Reset();
            return false;
        }
        if (!access.GetAccessPointPos(out _)) return false;
        bot.botController.SetStateName(BotState.CoopBoxStay);
        BehaviorAction(bot);
        bot.agent.AutoBraking = true;
        // A call that had to wait might come when the box is open, and sound as if the bot lay on the ground.
        if (!access.CheckSendStamp(settings.coopBoxStayTime - settings.coopBoxStaySendStampTime) || !bot.botController.isFreeToSpeak) return true;
        access.SendStamp();
        bot.botController.SendStamp(StampContainer.instance.GetStampBaseId(StampType.Relief));
        return true;
    }
}
