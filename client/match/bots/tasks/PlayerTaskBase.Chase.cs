/*
 * Decides whether a bot goes after the player whom GetPsychopathInfo gives, and runs that chase.
 * IsBeginPsychopathAttack asks CountChasers for the limit at the target's place, then lets
 * IsChaseAttach claim one under it in the dictionary that the bots share. PsychopathAttack looks
 * the target up again and charges. The test has effects: it can write the bot's claim, remove a
 * rival's and send a name stamp.
 */
using BotState = Game.BotController.BotState;
using PsychopathChaseInfo = Game.PlayerBehaviorBase.PsychopathChaseInfo;

namespace Game;

// Drifters chase the player whom they take for the psychopath, but never all of them at once.
public abstract partial class PlayerTaskBase
{
    /// <summary>
    /// The key is the id of the chasing bot and the value holds its target, so a bot has one claim
    /// at a time.
    /// </summary>
    private static IntKeyDictionary<PsychopathChaseInfo> chases => PlayerBehaviorBase.chasePlayerDictionaly;

    public static bool IsBeginPsychopathAttack(BotPlayerObject bot)
    {
        // A missing own player counts as alive here, so the bot holds back until he is there and
        // dead.
        if ((isTutorial_1 || isTutorial_2) && PlayerManager.instance.selfPlayer is not { isDead: true }) return false;
        if (!IsBeginWalk(bot) || bot.botBehavior.attackRange <= 0) return false;
        var (place, id) = GetPsychopathInfo(bot);
        if (id == 0) return false;
        int most = CountChasers(bot, place);
        if (most == 0 || !IsChaseAttach(bot, id, place, most)) return false;
        // A bot that is alone with him names him.
        if (GetNearUser(bot, id).Id == 0) bot.botController.RandomDelaySendNameStamp(PlayerManager.instance.GetPlayer(id).data.apparentUserId, isShort: true);
        return true;
    }

    public static bool PsychopathAttack(BotPlayerObject bot)
    {
        bot.botController.SetStateName(BotState.PsychopathAttack);
        BehaviorAction(bot);
        var (place, id) = GetPsychopathInfo(bot);
        if (id == 0) return false;
        Charge(bot, place);
        return true;
    }

    /// <summary>How many may go after somebody who is here: one far from the raft, two near it. 0 when it isn't worth it.</summary>
    private static int CountChasers(BotPlayerObject bot, Vector3 place)
    {
        var (mind, settings) = (bot.botBehavior, bot.botBehavior.botSettings);
        int remainTime = bot.botController.remainTime;
        if (mind.baseCampPos is not { } camp)
        {
            mind.InitializeFacilityPos();
            return 0;
        }
        if (remainTime < 0) return 0;
        if (Vector3.Distance(place, camp) is var away && away <= settings.psychopathChaseRangeFromShip)
        {
            bool isOver = game.questProgress is QuestProgress.Escape or QuestProgress.Failure;
            // Until Escape or Failure two may go. After that they go only while he is within
            // arrivalDistance of the camp and enough time is left.
            return isOver && (away > settings.arrivalDistance || remainTime < settings.dontChasePsychopathRemainTime) ? 0 : 2;
        }
        bool isLate = remainTime < settings.chasePsychopathFarFromShipRemainTime
            && game.repairGaugeProgress < settings.chasePsychopathFarFromShipGaugeProgress;
        return isLate ? 0 : 1;
    }

    /// <summary>Claims a place in a chase. A nearer bot with a weapon as good takes that of another.</summary>
    public static bool IsChaseAttach(BotPlayerObject bot, int targetId, Vector3 target, int most)
    {
        int chasers = chases.list.Count(static (one, targetId) => one.value.target_chara_id == targetId, targetId);
        if (chases.TryGetValue(bot.id, out var own) && own.target_chara_id == targetId)
        {
            // The count includes the bot's own claim. If the limit falls from 2 to 1 while two
            // chase, both go on, but neither claim is written anew.
            if (chasers <= most) Claim();
            return true;
        }
        if (most >= 2 && chasers >= most) return false;

        int better = 0;
        foreach (var one in chases.list)
        {
            var (id, claim) = (one.key, one.value);
            if (claim.target_chara_id != targetId) continue;
            // With a limit of 2 a place is free by now, so the first claim ends the loop. With 1,
            // a rival at distance 8 with equal attack loses his place to a bot at 5, but keeps it
            // if his attack is higher.
            if (better + 1 < most) break;
            var rival = PlayerManager.instance.GetPlayer(id);
            bool isGone = rival is null || rival.chara == null;
            if (!isGone && (Vector3.Distance(rival.chara._position, target) <= Distance(bot, target) || GetAttack(rival.chara) > GetAttack(bot)))
            {
                better++;
                continue;
            }
            chases.Remove(id);
            break;
        }
        if (better >= most) return false;
        Claim();
        return true;

        void Claim() => chases[bot.id] = new PsychopathChaseInfo(targetId);
    }

    /// <summary>
    /// No valid weapon counts as 0, so between two unarmed bots distance alone decides.
    /// </summary>
    private static int GetAttack(PlayerObject player) =>
        player.equipmentId > 0 && EquipmentContainer.instance.Get(player.equipmentId) is { isValid: true } weapon ? weapon.atk : 0;
}
