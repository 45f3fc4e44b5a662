/*
 * Carries out a bot's decisions by steering its path agent, pressing its inputs and sending
 * requests through InGameManager. Repairing, boarding, picking up and using skills each start a
 * countdown and are refused until it has run out, so CountDown must be called regularly with the
 * seconds that have passed. BotMove can be called again and again for the same place, since it
 * remembers its last aim and plans anew only when that has shifted or aged. KeepDistance and
 * SetDontRescuePlayer remember other players for a while by the same countdown.
 */
using HateLevel = Game.InGameSettingsManager.BotPlayerSettings.HateLevel;

namespace Game;

// What the tasks of the tree can have the bot do. A bot that is down, dead or run by another client does nothing.
public partial class BotController
{
    // Seconds between two requests of a kind
    private const float SEND_INTERVAL = 0.5f, SEND_SKILL_INTERVAL = 0.5f, SEND_ITEM_GET_INTERVAL = 0.5f;

    private const float KEEP_DISTANCE_INTERVAL = 15, DONT_RESCUE_INTERVAL = 5;

    // The bot looks for a new path when its aim has moved this far, or after these seconds.
    private const float sameAim = 0.25f, pathLife = 0.5f;

    private readonly float[] dontRescueTimers = new float[5]; // by place in the list of players

    /// <summary>
    /// Both share it, so a repair request also holds back boarding for half a second, and the other
    /// way round.
    /// </summary>
    private float timer; // for repairing and boarding
    private float skillTimer, itemGetTimer, keepDistanceTimer;
    private Vector3 lastAim;
    private float lastAimTime = float.NegativeInfinity;

    /// <summary>The player from whom the bot keeps its distance; 0 for nobody.</summary>
    public int keepDistanceUserID { get; private set; }

    /// <summary>Sends the bot to a place. False if no path leads there.</summary>
    /// <param name="isExplore">The place becomes what the bot is exploring towards.</param>
    public bool BotMove(Vector3 position, bool isExplore = false)
    {
        if (!isBotManager) return false;
        var origin = playerObject._position;
        var direction = Vectors.Normalize(position - origin);
        if (playerObject.isStuned)
        {
            // Its own place as destination keeps a stunned bot where it is. Forgetting the time of
            // the last aim makes the first call after the stun plan a new path.
            agent.SetDestination(origin);
            agent.AutoBraking = true;
            lastAimTime = float.NegativeInfinity;
            return false;
        }
        var aim = position - direction * botSetting.aimPositionAdjustLength;
        // lastAim changes only with a new plan, so small drifts add up: an aim 0.2 away keeps the
        // path (0.04 < 0.0625), one 0.3 away replaces it (0.09).
        bool isOnTheWay = agent.HasPath && Time.Now - lastAimTime < pathLife && Vector3.DistanceSquared(aim, lastAim) < sameAim * sameAim;
        if (!isOnTheWay)
        {
            // If the agent refuses the aim, it is sent itemSearchRange far in the same direction.
            // lastAim still holds the aim that was wanted, because the next call compares with
            // that.
            if (!agent.SetDestination(aim)) agent.SetDestination(origin + direction * botSetting.itemSearchRange);
            (lastAim, lastAimTime) = (aim, Time.Now);
            if (!agent.HasPath || LeadsNowhere())
            {
                // Otherwise the next call could take the useless path for a good one. The failure
                // is counted even when isExplore is false.
                lastAimTime = float.NegativeInfinity;
                behavior.FailedCountExplore();
                return false;
            }
        }
        // The agent's own destination, since it may be the substitute point and not the place
        // asked for.
        if (isExplore) behavior.UpdateExplorePos(agent.Destination);
        return true;
    }

    public void BotRotate(Vector3 position)
    {
        // Without the height the bot turns but doesn't tilt. A place straight above or below gives
        // no direction and is ignored.
        var way = (position - playerObject._position) with { Y = 0 };
        if (isBotManager && way != Vector3.Zero) playerObject.SetRotationSmooth(Rotation3.Look(way));
    }

    public void BotActStart()
    {
        if (isBotManager && !playerObject.isDead) OnInputActStart();
    }

    public void BotActEnd()
    {
        if (isBotManager && !playerObject.isDead) OnInputActEnd();
    }

    public void BotDead()
    {
        if (isBotManager) playerObject.ActDead();
    }

    public void BotStartRecover(int targetUserId)
    {
        if (isAllowed) InGameManager.instance.SendStartRecover(playerUniqID, isBot, targetUserId);
    }

    public void BotEndRecover(int targetUserId)
    {
        if (!isAllowed) return;
        InGameManager.instance.SendEndRecover(playerUniqID, isBot, targetUserId);
        if (PlayerManager.instance.IsBot(targetUserId)) PlayerManager.instance.BotKeepDistance(targetUserId, playerUniqID);
    }

    public void BotPutAllItem()
    {
        if (!isAllowed) return;
        // From the last slot down, so that the indexes still to come stay right even if later
        // items move up.
        for (int i = behavior.itemCount - 1; i >= 0; i--) InGameManager.instance.SendPutItem(playerUniqID, isBot, i);
    }

    public void BotPutWeapon()
    {
        if (isAllowed) InGameManager.instance.SendPutEquip(playerUniqID, isBot);
    }

    public void BotRepairFacility()
    {
        if (!isAllowed || timer > 0) return;
        timer = SEND_INTERVAL;
        InGameManager.instance.SendRepairFacility(playerUniqID, isBot);
        behavior.ResetReturnHome();
    }

    public void BotFinishOperation()
    {
        if (!isAllowed || timer > 0) return;
        timer = SEND_INTERVAL;
        InGameManager.instance.SendOperationEscapeGimick(playerUniqID, isBot, true);
    }

    public void BotSendGetItem(FieldItemObject item)
    {
        if (item == null || itemGetTimer > 0) return;
        itemGetTimer = SEND_ITEM_GET_INTERVAL;
        var row = ItemContainer.instance.Get(item.itemID);
        // The weapon in hand has to go first, so its request is sent before the one for the new
        // weapon.
        if (playerObject.equipmentId > 0 && row.isValid && row.type == ItemType.Equip) BotPutWeapon();
        SendGetItem(item, playerUniqID);
    }

    public bool UseSkill(int skillId)
    {
        if (!isBotManager || skillTimer > 0 || !isUsableSkill(skillId)) return false;
        if (PlayerTaskBase.isWeakBot && !(botSetting.isWeakBotPsychopathUseSkill && isUsableWeakBotSkill(skillId))) return false;
        // Started only once all checks have passed, so a refused skill doesn't delay another one.
        skillTimer = SEND_SKILL_INTERVAL;
        InGameManager.instance.SendUseSkill(playerUniqID, isBot, playerObject.GetSkillIndex(playerObject.GetSkillInfoByID(skillId).uniqID));
        return true;
    }

    /// <summary>The bot has the skill, and it has cooled down.</summary>
    public bool isUsableSkill(int skillId) => playerObject.GetSkillInfoByID(skillId) is { remainCoolTime: <= 0 };

    public bool isUsableWeakBotSkill(int skillId) =>
        SkillContainer.instance.Get(skillId) is { isValid: true, is_useable_weakbot: true } && isUsableSkill(skillId);

    public void KeepDistance(int userId)
    {
        behavior.ResetExplorePos();
        // Takes hate away from the player. Its result doesn't matter: the distance is kept even if
        // the hate stays as it was.
        AddBotHate(HateLevel.Reset, userId, Vector3.Zero, isStampDelay: false);
        (keepDistanceUserID, keepDistanceTimer) = (userId, KEEP_DISTANCE_INTERVAL);
    }

    public void SetDontRescuePlayer(int userId)
    {
        int index = PlayerManager.instance.GetPlayerIndex(userId);
        // As uint, an index of -1 becomes 4294967295, so one comparison rules out both ends.
        if ((uint)index < (uint)dontRescueTimers.Length) dontRescueTimers[index] = DONT_RESCUE_INTERVAL;
    }

    public bool isDontRescue(int userId)
    {
        int index = PlayerManager.instance.GetPlayerIndex(userId);
        return (uint)index < (uint)dontRescueTimers.Length && dontRescueTimers[index] > 0;
    }

    private void CountDown(float seconds)
    {
        // Timers stop at 0, which means free: 0.5 seconds counted down in steps of 0.2 go 0.3,
        // 0.1, 0, and the third call allows the next request.
        timer = float.Max(timer - seconds, 0);
        skillTimer = float.Max(skillTimer - seconds, 0);
        itemGetTimer = float.Max(itemGetTimer - seconds, 0);
        keepDistanceTimer = float.Max(keepDistanceTimer - seconds, 0);
        if (keepDistanceTimer == 0) keepDistanceUserID = 0;
        for (int i = 0; i < dontRescueTimers.Length; i++) dontRescueTimers[i] = float.Max(dontRescueTimers[i] - seconds, 0);
    }

    /// <summary>An unreachable place gives a path that has the same corner twice.</summary>
    private bool LeadsNowhere()
    {
        // Corners count as the same when less than 0.00001 apart. A path with fewer than two
        // corners passes.
        var corners = agent.Corners;
        for (int i = 1; i < corners.Count; i++)
            if (Vector3.DistanceSquared(corners[i - 1], corners[i]) < 1e-10f) return true;
        return false;
    }
}
