/*
 * Turns what happens around the bot into hate of a player, kept in behavior. AddBotHate is the way
 * in: it drops what the bot can't notice or may not hold against the target, gets the amount from
 * GetHate, splits it if the target is disguised, and calls his name once he is regarded as the
 * psychopath. OnDamageShip goes through the players after a hit on the raft and feeds AddBotHate
 * with a level for each suspicion. Settings supply the amounts and ranges.
 */
using HateLevel = Game.InGameSettingsManager.BotPlayerSettings.HateLevel;

namespace Game;

// The bot's suspicions. Everything it sees, hears and suffers adds to its hate of a player. Enough hate marks him as the psychopath.
public partial class BotController
{
    private SendStampManager sendStampManager;

    /// <summary>True when the bot has called, or is about to call, the target's name.</summary>
    public bool AddBotHate(HateLevel level, int targetUserId, Vector3 position, bool isStampDelay)
    {
        // A user id of 0 means nobody, and a player who can't be found is ignored as well.
        if (targetUserId == 0 || !isBotManager || PlayerManager.instance.GetPlayer(targetUserId) is not { } target) return false;
        if (PlayerTaskBase.isWeakBot && !botSetting.isWeakBotAddHate || !IsEnableCheckHateDriftersBotToDriftersBot(targetUserId)) return false;
        if (!IsNoticed(level, target, position)) return false;

        var (hate, isLimited) = GetHate(level);
        bool isDisguised = target.chara != null && target.data.Has(PlayerStateMask.Disguise);
        // The hate is split between the disguised player and the one he looks like: 30 becomes 15
        // for each, the latter's share being limited. If he looks like himself or like this bot,
        // he gets all of it.
        if (isDisguised && target.data.disguise_userid is var seenAs && seenAs != 0 && seenAs != targetUserId && seenAs != playerUniqID)
        {
            hate /= 2;
            if (PlayerManager.instance.GetPlayer(seenAs) is not null) behavior.AddBotHate(seenAs, hate, isLimited: true);
        }
        // Added before the question below, so that this very event can tip the scales. Disguised
        // targets and limited hate never lead to a name being called.
        behavior.AddBotHate(targetUserId, hate, isLimited);
        if (isDisguised || isLimited || !behavior.IsPsychopathRegard(targetUserId)) return false;
        if (isStampDelay) RandomDelaySendNameStamp(targetUserId, isShort: false);
        else SendNameStamp(targetUserId);
        return true;
    }

    /// <summary>Whether an attack on this player is worth remembering: not if he is the psychopath.</summary>
    public bool CheckLookAttackAddHate(int damagedUserId) => !behavior.IsPsychopathRegard(damagedUserId);

    /// <summary>Drifters trust the other bots among them.</summary>
    public bool IsEnableCheckHateDriftersBotToDriftersBot(int targetUserId)
    {
        var players = PlayerManager.instance;
        // One exception is enough: the setting, a human target, a bot that is no drifter, or a
        // target that is none.
        return botSetting.enableAttackHitDriftersBotToDriftersBot || !players.IsBot(targetUserId) || playerType != PlayerType.Drifters
            || !players.IsDrifter(targetUserId);
    }

    /// <summary>The raft has been hit. Players beside it are suspects, or else those who strike near it.</summary>
    public void OnDamageShip(int damage, bool isArrow, bool isStampDelay)
    {
        if (behavior == null) return;
        behavior.OnDamageShip(damage);
        // The place is looked up at the first hit that needs it. The damage has been recorded by
        // then, even if no place is found.
        if (behavior.shipAttackPos is null) behavior.InitializeFacilityPos();
        if (behavior.shipAttackPos is not { } ship) return;

        var players = PlayerManager.instance.playerList.list;
        bool isSomebodyThere = false;
        // Has to be known before anybody is judged, hence two passes. With somebody beside the
        // raft, a blow makes only those beside it suspects, and one who strikes from further off
        // is not. An arrow skips this pass, so each player is judged on his own.
        if (!isArrow)
            foreach (var one in players) isSomebodyThere |= IsSeen(one.value) && IsBeside(one.value);
        foreach (var one in players)
            if (IsSeen(one.value)) Suspect(one.value, isSomebodyThere || IsBeside(one.value));

        bool IsSeen(PlayerManager.PlayerInfo player) => player.chara != null && player.id != playerUniqID && !player.chara.isStealth;

        // Only Z counts: a player far away along X is still beside the raft.
        bool IsBeside(PlayerManager.PlayerInfo player) => float.Abs(player.chara._position.Z - ship.Z) < botSetting.shipAttackNearZ;

        void Suspect(PlayerManager.PlayerInfo player, bool isJudgedByPlace)
        {
            var position = player.chara._position;
            float toShip = Vector3.Distance(position, ship), toBot = Vector3.Distance(position, playerObject._position);
            bool isStriking = player.chara.actionID == CharacterObject.ActionID.attack || player.chara.subAction == PlayerObject.SubAction.SlotAction;
            bool isSuspect = isJudgedByPlace ? IsBeside(player) : isStriking && toShip < botSetting.shipAttackNearRange;
            // Ends here only if the name is called. Otherwise the same player can also be given
            // hate for his bow or his distance below.
            if (isSuspect && AddBotHate(HateLevel.LookAttackShip, player.id, position, isStampDelay)) return;

            float sight = botSetting.shipAttackSearchArrowRange;
            // A setting of 0 turns this check off. The archer must be within the range of both the
            // raft and the bot.
            if (isArrow && botSetting.equipID_Arrow != 0 && player.chara.equipmentId == botSetting.equipID_Arrow && toShip < sight && toBot < sight)
                AddBotHate(HateLevel.LookAttackShipForBullet, player.id, Vector3.Zero, isStampDelay);
            else if (toBot > botSetting.notNearWhenNoticeAttackShipSeachRange || isSuspect && player.chara.inSmoke)
                AddBotHate(HateLevel.NotNearWhenNoticeAttackShip, player.id, Vector3.Zero, isStampDelay);
        }
    }

    /// <summary>Smoke hides what the bot only sees. Somebody who strikes the bot itself can't hide in it.</summary>
    private bool IsNoticed(HateLevel level, PlayerManager.PlayerInfo target, Vector3 position)
    {
        // Depends on the order of the enum: levels above LookAttackShip count whatever the smoke
        // or distance, and their position is not read, so Vector3.Zero will do for them.
        if (level > HateLevel.LookAttackShip) return true;
        if (level != HateLevel.RecvAttackPlayer && target.chara != null && target.chara.inSmoke) return false;
        // Blows against the bot itself pass the smoke but still have to be within this range.
        float sight = level == HateLevel.LookAttackShip ? botSetting.shipAttackLookRange : behavior.playerSearchRange;
        return Vector3.Distance(position, playerObject._position) <= sight;
    }

    /// <summary>Limited hate makes nobody the psychopath by itself.</summary>
    private (int Value, bool IsLimited) GetHate(HateLevel level)
    {
        int progress = InGameManager.instance.repairGaugeProgress;
        // The first arm that fits wins, so the finished repair must stand before the latter half.
        // If that half began at 50, a warning at 30 would be limited, while those at 70 and 100
        // could mark the psychopath. Reset is negative and takes hate away.
        return level switch
        {
            HateLevel.RecvAttackPlayer => (botSetting.recvAttackPlayerHateValue, false),
            HateLevel.LookAttackPlayer => (botSetting.lookAttackPlayerHateValue, false),
            HateLevel.LookAttackShip or HateLevel.LookAttackShipForBullet => (botSetting.lookAttackShipHateValue, false),
            HateLevel.NotNearWhenNoticeAttackShip => (botSetting.notNearWhenNoticeAttackShipHateValue, false),
            HateLevel.NameStamp => (botSetting.recvNameStampHateValue, true),
            HateLevel.NearWarning when progress >= 100 => (botSetting.nearWarningHateValueCompleteRepair, false),
            HateLevel.NearWarning when progress >= botSetting.nearWarningLatterHalfGaugeProgress => (botSetting.nearWarningHateValueLatterHalf, false),
            HateLevel.NearWarning => (botSetting.nearWarningHateValue, true),
            HateLevel.Reset => (-botSetting.psychopathRegardHateValue, false),
            _ => (0, false),
        };
    }
}
