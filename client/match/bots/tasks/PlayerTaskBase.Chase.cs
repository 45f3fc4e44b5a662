using BotState = Game.BotController.BotState;
using PsychopathChaseInfo = Game.PlayerBehaviorBase.PsychopathChaseInfo;

namespace Game;

// Drifters chase the player whom they take for the psychopath, but never all of them at once.
public abstract partial class PlayerTaskBase
{
    /// <summary>The others flee. Nobody could get away from four.</summary>
    private const int MOST_FIGHTERS = 2;

    /// <summary>Bots turn back to their work when he has struck nobody, and not the raft, for so many seconds.</summary>
    private const float LONGEST_ANGER = 4;

    private static IntKeyDictionary<PsychopathChaseInfo> chases => PlayerBehaviorBase.chasePlayerDictionaly;

    public static bool IsBeginPsychopathAttack(BotPlayerObject bot)
    {
        if ((isTutorial_1 || isTutorial_2) && PlayerManager.instance.selfPlayer is not { isDead: true }) return false;
        if (!IsBeginWalk(bot) || bot.botBehavior.attackRange <= 0 || IsBoarding(bot)) return false;
        var (place, id) = GetPsychopathInfo(bot);
        if (id == 0) return false;
        bool isAlone = GetNearUser(bot, id).Id == 0;
        if (isAlone && IsBadlyHurt(bot)) return false;
        int most = CountChasers(bot, place);
        if (most == 0 || !IsChaseAttach(bot, id, place, most)) return false;
        // The bot names the player it chases.
        if (isAlone) bot.botController.RandomDelaySendNameStamp(PlayerManager.instance.GetPlayer(id).data.apparentUserId, isShort: true);
        return true;
    }

    public static bool PsychopathAttack(BotPlayerObject bot)
    {
        bot.botController.SetStateName(BotState.PsychopathAttack);
        BehaviorAction(bot);
        var (place, id) = GetPsychopathInfo(bot);
        if (id == 0) return false;
        CloseIn(bot, place);
        return true;
    }

    /// <summary>True if two more blows would bring the bot down.</summary>
    private static bool IsBadlyHurt(BotPlayerObject bot) => PlayerManager.instance.GetPlayer(bot.id) is { } self && self.data.hp < self.data.hpMax * 0.3f;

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
        if (Vector3.Distance(place, camp) <= settings.psychopathChaseRangeFromShip) return MOST_FIGHTERS;
        bool isLate = remainTime < settings.chasePsychopathFarFromShipRemainTime
            && game.repairGaugeProgress < settings.chasePsychopathFarFromShipGaugeProgress;
        return isLate ? 0 : 1;
    }

    /// <summary>Claims a place in a chase. A nearer bot with a weapon as good takes that of another.</summary>
    public static bool IsChaseAttach(BotPlayerObject bot, int targetId, Vector3 target, int most)
    {
        if (!IsThreat(bot, targetId, target)) return false;
        int chasers = 0;
        for (int i = 0; i < chases.list.count; i++)
            if (chases.list.datas[i].value.target_chara_id == targetId) chasers++;
        if (chases.TryGetValue(bot.id, out var own) && own.target_chara_id == targetId)
        {
            if (chasers <= most) Claim();
            return true;
        }
        if (most >= 2 && chasers >= most) return false;

        int better = 0;
        for (int i = 0; i < chases.list.count; i++)
        {
            var (id, claim) = (chases.list.datas[i].key, chases.list.datas[i].value);
            if (claim.target_chara_id != targetId) continue;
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
    /// The player has just struck, or stands at the raft. Otherwise bots only keep away from him. So a psychopath whom everybody knows
    /// can still run, rest and come back.
    /// </summary>
    private static bool IsThreat(BotPlayerObject bot, int userId, Vector3 place) => Time.Now - PlayerManager.instance.GetPlayer(userId).struckAt < LONGEST_ANGER
        || bot.botBehavior.baseCampPos is { } camp && Vector3.Distance(place, camp) < bot.botBehavior.botSettings.shipAttackNearRange;

    private static int GetAttack(PlayerObject player) =>
        player.equipmentId > 0 && EquipmentContainer.instance.Get(player.equipmentId) is { isValid: true } weapon ? weapon.atk : 0;
}
