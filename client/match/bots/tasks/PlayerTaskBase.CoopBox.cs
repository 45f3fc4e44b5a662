using BotState = Game.BotController.BotState;

namespace Game;

// Boxes that open to several players at once.
public abstract partial class PlayerTaskBase
{
    // A person runs to a plate that lies within this angle before him, as its cosine.
    private const float comingFacing = 0.8f;

    // In seconds. A bot waits for so long after somebody has last come nearer. People stop, take wrong turns and clear their way. Close to
    // the chest they look for the plate.
    private const float patienceWithBots = 8, patienceWithPeople = 15, patienceWithNearPeople = 30;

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

        // A bot that crosses a plate on its way home must not count itself as somebody who waits.
        int waiting = box.gimmickObject.GetAccessedCount() - (FindOwnPoint(bot, box.gimmickObject) >= 0 ? 1 : 0);
        bool isCalled = false;
        if (waiting == 0 && !isJoining)
        {
            bool isOnTheWay = mind.accessCoopBoxInfo.GetAimedPoint(box.id) >= 0;
            if (!isOnTheWay && GetNearUser(bot, range: settings.coopBoxSearchRange).Id == 0) return false;
            // Nobody would come to help any more.
            if (bot.botController.remainTime < settings.treasureNoTargetRemainTime) return false;
        }
        else if (waiting != 1 || FindPlate(bot, box) < 0) return false;
        else isCalled = box.callerUserID != 0 || IsCalledTo(bot, box.gimmickObject);

        if (mind.gimmickRandParam == 0) mind.GimmickCalcRandParam(1, 100);
        float rate = self.data.type == PlayerType.Psychopath && !isTutorial_1 && !isTutorial_2 && !isTutorial_3 ? settings.coopBoxApproachRate_Psychopath
            : isJoining ? settings.coopBoxApproachRate_DriftersAtReturnHome : settings.coopBoxApproachRate_Drifters;
        if (isCalled) rate += settings.coopBoxHelpStampAddRate;
        if (mind.gimmickRandParam >= 100 - rate) return true;
        mind.GimmickCalcRandParam(0, 0);
        mind.accessCoopBoxInfo.SetFailed(box.id, settings.coopBoxFailedInterval);
        return false;
    }

    /// <summary>The plate that the bot stands on; -1 for none.</summary>
    private static int FindOwnPoint(BotPlayerObject bot, GimmickObject box)
    {
        var points = box.GetAccessPoints();
        for (int i = 0; i < points.Length; i++)
            if (points[i].assigned && points[i].assignUser == bot.id) return i;
        return -1;
    }

    /// <summary>The plate on which the bot stands, or to which it is on its way, or else a free one; -1 for none.</summary>
    private static int FindPlate(BotPlayerObject bot, Gimmick box)
    {
        var points = box.gimmickObject.GetAccessPoints();
        int own = FindOwnPoint(bot, box.gimmickObject), aimed = bot.botBehavior.accessCoopBoxInfo.GetAimedPoint(box.id);
        if (own >= 0) return own;
        if (aimed >= 0 && IsOpen(aimed)) return aimed;
        int first = box.gimmickObject.GetAccessedCount() == 0 ? RandomNumbers.Range(0, points.Length) : 0;
        for (int i = 0; i < points.Length; i++)
            if ((first + i) % points.Length is var index && IsOpen(index)) return index;
        return -1;

        bool IsOpen(int index) => !points[index].assigned && !IsLeftToPerson(bot, box, index);
    }

    /// <summary>A person who is nearer runs to this plate.</summary>
    private static bool IsLeftToPerson(BotPlayerObject bot, Gimmick box, int plate)
    {
        var place = box.gimmickObject.GetAccessPoints()[plate].transform.Position;
        for (int i = 0; i < mostPlayers; i++)
            if (GetStanding(i, bot, 0) is { } player && player.botCtrl == null && FindGoal(player, box) == plate
                && Vector3.Distance(player.chara._position, place) < Distance(bot, place)) return true;
        return false;
    }

    /// <summary>
    /// For how many seconds the bot still waits for players who are on their way; 0 if nobody is. People show it by coming nearer, whatever
    /// way they take.
    /// </summary>
    private static float GetPatience(BotPlayerObject bot, Gimmick box)
    {
        float near = bot.botBehavior.botSettings.coopBoxSearchRange, patience = 0;
        for (int i = 0; i < mostPlayers; i++)
        {
            if (GetStanding(i, bot, 0) is not { } player) continue;
            if (player.botCtrl != null)
            {
                if (FindGoal(player, box) >= 0) patience = float.Max(patience, patienceWithBots);
            }
            else if (bot.agent.MeasureWay(player.chara._position) is { } way && bot.botBehavior.accessCoopBoxInfo.IsNearer(i, way))
                patience = float.Max(patience, Distance(bot, player.chara._position) < near ? patienceWithNearPeople : patienceWithPeople);
        }
        return patience;
    }

    /// <summary>The free plate to which a player is plainly on his way; -1 for none.</summary>
    private static int FindGoal(PlayerManager.PlayerInfo player, Gimmick box)
    {
        var points = box.gimmickObject.GetAccessPoints();
        var (person, bot) = (player.chara, player.botCtrl);
        if (bot != null)
        {
            int aimed = bot.botState == BotState.CoopBoxApproach ? bot.behavior.accessCoopBoxInfo.GetAimedPoint(box.id) : -1;
            return aimed >= 0 && !points[aimed].assigned ? aimed : -1;
        }
        if (person.actionID != CharacterObject.ActionID.move) return -1;
        float best = comingFacing, reach = InGameSettingsManager.instance.botPlayerSettings.coopBoxSearchExpandRange;
        int found = -1;
        for (int i = 0; i < points.Length; i++)
        {
            var way = (points[i].transform.Position - person._position) with { Y = 0 };
            float facing = Vector3.Dot(person._forward, Vectors.Normalize(way));
            if (!points[i].assigned && way.Length() < reach && facing > best) (found, best) = (i, facing);
        }
        return found;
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
        int index = FindPlate(bot, box), aimed = mind.accessCoopBoxInfo.GetAimedPoint(box.id);
        if (index < 0) return false;
        mind.accessCoopBoxInfo.Set(box.id, index, settings.coopBoxStayTime);
        var place = points[index].transform.Position;
        bool isThere = Distance(bot, place) < mind.arrivalRange;
        bot.agent.AutoBraking = isThere;
        if (isThere)
        {
            if (index != aimed) MoveTo(bot, place); // it has met this plate on its way to the other one
            mind.accessCoopBoxInfo.Stay(settings.coopBoxStayTime);
        }
        else if (MoveWithin(bot, place, mind.arrivalRange)) BehaviorAction(bot);
        else mind.SetIgnoreGimmick(box.id);
        return true;
    }

    /// <summary>
    /// Gives up a box that has kept the bot waiting too long, or when a person calls at another one. A bot that doesn't wait no
    /// longer slows down before its goals.
    /// </summary>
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
            if (!access.isSomebodyComing && mind.IsCalledAwayFrom(access.gimmickID))
            {
                access.Reset();
                mind.SearchMaterial(); // finds the other box
                return false;
            }
            if (mind.coopBoxPosList.count > 0 && GetGimmick(access.gimmickID) is { } gimmick)
            {
                var points = gimmick.gimmickObject.GetAccessPoints();
                if (points.Length < 2) return false;
                // In the last half minute everybody brings home what he has.
                if (bot.botController.remainTime is >= 0 and var left && left < mind.botSettings.returnEvenOneRemainTime) return false;
                foreach (var point in points)
                    if (point.assigned && point.assignUser == bot.id) return true;
            }
        }
        access.Reset();
        return false;
    }

    public static bool CoopBoxStay(BotPlayerObject bot)
    {
        var mind = bot.botBehavior;
        var settings = bot.botBehavior.botSettings;
        var access = bot.botBehavior.accessCoopBoxInfo;
        if (mind.coopBoxPosList.count == 0 || GetGimmick(access.gimmickID) is not { } box)
        {
            access.Reset();
            return false;
        }
        if (!access.GetAccessPointPos(out _)) return false;
        bot.botController.SetStateName(BotState.CoopBoxStay);
        BehaviorAction(bot);
        bot.agent.AutoBraking = true;
        if (access.IsLookDue() && GetPatience(bot, box) is > 0 and var patience) access.StayFor(patience);
        // A call while somebody is coming would let others run in vain.
        if (access.isSomebodyComing || !access.CheckSendStamp(settings.coopBoxStayTime - settings.coopBoxStaySendStampTime)) return true;
        access.SendStamp();
        bot.botController.SendStamp(StampContainer.instance.GetStampBaseId(StampType.Relief));
        return true;
    }
}
