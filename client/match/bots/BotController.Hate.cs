using HateLevel = Game.InGameSettingsManager.BotPlayerSettings.HateLevel;

namespace Game;

// The bot's suspicions. Everything it sees, hears and suffers adds to its hate of a player. Enough hate marks him as the psychopath.
public partial class BotController
{
    // In steps
    private const float sightInSmoke = 2.5f;

    private (int id, float at) accused;

    private SendStampManager sendStampManager;

    // After so many seconds the bot forgives the same player again.
    private const float forgivingPause = 10;

    /// <summary>When the bot has last forgiven each player a stray blow.</summary>
    private readonly System.Collections.Generic.Dictionary<int, float> forgiven = [];

    /// <summary>True when the bot has called, or is about to call, the target's name. Aboard the raft it suspects nobody any more.</summary>
    public bool AddBotHate(HateLevel level, int targetUserId, Vector3 position, bool isStampDelay)
    {
        if (targetUserId == 0 || !isBotManager || !Owner.Active || PlayerManager.instance.GetPlayer(targetUserId) is not { } target) return false;
        if (PlayerTaskBase.isWeakBot && !botSetting.isWeakBotAddHate || !IsEnableCheckHateDriftersBotToDriftersBot(targetUserId)) return false;
        if (!IsNoticed(level, target, position) || level <= HateLevel.LookAttackPlayer && IsAstray(target)) return false;

        var (hate, isLimited) = GetHate(level);
        isLimited |= PlayerTaskBase.IsTrustedBeginner(target) || KnowsAnother(targetUserId) && (level != HateLevel.RecvAttackPlayer || Forgive(targetUserId));
        bool isDisguised = target.chara != null && target.data.Has(PlayerStateMask.Disguise);
        if (isDisguised && target.data.disguise_userid is var seenAs && seenAs != 0 && seenAs != targetUserId && seenAs != playerUniqID)
        {
            hate /= 2;
            if (PlayerManager.instance.GetPlayer(seenAs) is not null) behavior.AddBotHate(seenAs, hate, isLimited: true);
        }
        // Such hate fades again: a player who strikes nobody else may have done it by accident.
        if (level == HateLevel.RecvAttackPlayer) hate = int.Clamp(behavior.fixedHateMax - 1 - behavior.GetPsychopathHate(targetUserId), 0, hate);
        behavior.AddBotHate(targetUserId, hate, isLimited);
        if (isDisguised || isLimited || !behavior.IsPsychopathRegard(targetUserId)) return false;
        if (isStampDelay) RandomDelaySendNameStamp(targetUserId, isShort: false);
        else SendNameStamp(targetUserId);
        return true;
    }

    /// <summary>The bot takes this player for the psychopath.</summary>
    public bool IsSuspect(int userId) => behavior.IsPsychopathRegard(userId);

    /// <summary>The bot takes somebody else for the psychopath. So one blow of this player may have been meant for that one.</summary>
    public bool KnowsAnother(int userId) => behavior.IsAnotherRegarded(userId);

    /// <summary>The bot has called this player the psychopath, and doesn't help him up.</summary>
    public bool IsAccused(int userId) => accused.id == userId && Time.Now - accused.at < PlayerManager.PlayerInfo.accusationTime;

    /// <summary>The bot has called somebody the psychopath while another client ran it.</summary>
    public void ResumeAccusation((int id, float at) accusation)
    {
        if (accusation.id == 0 || Time.Now - accusation.at >= PlayerManager.PlayerInfo.accusationTime) return;
        accused = accusation;
        behavior.AddBotHate(accused.id, behavior.fixedHateMax - 1, isLimited: false);
    }

    /// <summary>Whether an attack on this player is worth remembering: not if he is the psychopath.</summary>
    public bool CheckLookAttackAddHate(int damagedUserId) => !IsSuspect(damagedUserId);

    /// <summary>Drifters trust the other bots among them.</summary>
    public bool IsEnableCheckHateDriftersBotToDriftersBot(int targetUserId)
    {
        var players = PlayerManager.instance;
        return botSetting.enableAttackHitDriftersBotToDriftersBot || !players.IsBot(targetUserId) || playerType != PlayerType.Drifters
            || !players.IsDrifter(targetUserId);
    }

    /// <summary>
    /// The raft has been hit. All players near it are suspects, unless the bot sees one of them strike, or already takes one for the psychopath.
    /// </summary>
    public void OnDamageShip(int damage, bool isArrow, bool isStampDelay)
    {
        if (behavior == null) return;
        behavior.OnDamageShip(damage);
        if (behavior.shipAttackPos is null) behavior.InitializeFacilityPos();
        if (behavior.shipAttackPos is not { } ship) return;

        var players = PlayerManager.instance.playerList.list;
        int enemy = PlayerTaskBase.GetPsychopathInfo((BotPlayerObject)playerObject).Id;
        bool isSomebodyThere = false, isEnemyThere = false, isStrikerThere = false;
        for (int i = 0; i < players.count && !isArrow; i++)
        {
            if (players.datas[i].value is not { } player || !IsOther(player) || !IsBeside(player)) continue;
            isSomebodyThere = true;
            isEnemyThere |= player.id == enemy;
            isStrikerThere |= IsStriking(player);
        }
        for (int i = 0; i < players.count; i++)
        {
            var player = players.datas[i].value;
            if (IsOther(player)) Suspect(player, isSomebodyThere || IsBeside(player));
        }

        bool IsOther(PlayerManager.PlayerInfo player) => player.chara != null && player.id != playerUniqID;

        bool IsBeside(PlayerManager.PlayerInfo player) => float.Abs(player.chara._position.Z - ship.Z) < botSetting.shipAttackNearZ;

        // All weapons of the bow's kind shoot arrows.
        bool IsArcher(PlayerManager.PlayerInfo player) => botSetting.equipID_Arrow != 0
            && EquipmentContainer.instance.Get(player.chara.equipmentId) is { isValid: true } weapon
            && weapon.type == EquipmentContainer.instance.Get(botSetting.equipID_Arrow).type;

        static bool IsStriking(PlayerManager.PlayerInfo player) =>
            player.chara.actionID == CharacterObject.ActionID.attack || player.chara.subAction == PlayerObject.SubAction.SlotAction;

        bool IsInnocent(PlayerManager.PlayerInfo player) => isEnemyThere ? player.id != enemy : isStrikerThere && !IsStriking(player);

        void Suspect(PlayerManager.PlayerInfo player, bool isJudgedByPlace)
        {
            var position = player.chara._position;
            float toShip = Vector3.Distance(position, ship), toBot = Vector3.Distance(position, playerObject._position);
            bool isSuspect = isJudgedByPlace ? IsBeside(player) && !IsInnocent(player) : IsStriking(player) && toShip < botSetting.shipAttackNearRange;
            if (isSuspect && AddBotHate(HateLevel.LookAttackShip, player.id, position, isStampDelay)) return;

            float sight = botSetting.shipAttackSearchArrowRange;
            bool isHidden = player.chara.isStealth || player.chara.inSmoke;
            if (isArrow && !isHidden && IsArcher(player) && toShip < sight && toBot < sight)
                AddBotHate(HateLevel.LookAttackShipForBullet, player.id, Vector3.Zero, isStampDelay);
            else if (toBot > botSetting.notNearWhenNoticeAttackShipSeachRange || player.chara.isStealth || isSuspect && player.chara.inSmoke)
                AddBotHate(HateLevel.NotNearWhenNoticeAttackShip, player.id, Vector3.Zero, isStampDelay);
        }
    }

    /// <summary>The bot can't tell who has struck it: he is invisible, or in smoke and not right beside it.</summary>
    public bool IsHidden(PlayerObject attacker) =>
        attacker.isStealth || attacker.inSmoke && Vector3.Distance(attacker._position, playerObject._position) > sightInSmoke;

    /// <summary>Forgives a player who fights the bot's suspect one stray blow. The suspect may be innocent, and he the attacker.</summary>
    private bool IsAstray(PlayerManager.PlayerInfo attacker)
    {
        if (attacker.chara == null || behavior.IsPsychopathRegard(attacker.id)) return false;
        // The suspect may have fallen a moment before.
        foreach (var one in PlayerManager.instance.playerList.list)
            if (one.value is { isDead: false, chara: var suspect } && suspect != null && behavior.IsPsychopathRegard(suspect.id)
                && Vector3.Distance(suspect._position, attacker.chara._position) < behavior.attackRange) return Forgive(attacker.id);
        return false;
    }

    /// <summary>False if the bot has done so lately.</summary>
    private bool Forgive(int userId)
    {
        if (forgiven.TryGetValue(userId, out float last) && Time.Now - last < forgivingPause) return false;
        forgiven[userId] = Time.Now;
        return true;
    }

    private bool IsNoticed(HateLevel level, PlayerManager.PlayerInfo target, Vector3 position)
    {
        if (level > HateLevel.LookAttackShip) return true;
        if (target.chara != null && (IsHidden(target.chara) || target.chara.inSmoke && level != HateLevel.RecvAttackPlayer)) return false;
        float sight = level == HateLevel.LookAttackShip ? botSetting.shipAttackLookRange : behavior.playerSearchRange;
        return Vector3.Distance(position, playerObject._position) <= sight;
    }

    /// <summary>Limited hate makes nobody the psychopath by itself.</summary>
    private (int Value, bool IsLimited) GetHate(HateLevel level)
    {
        int progress = InGameManager.instance.repairGaugeProgress;
        return level switch
        {
            HateLevel.RecvAttackPlayer => (botSetting.recvAttackPlayerHateValue, false),
            HateLevel.LookAttackPlayer => (botSetting.lookAttackPlayerHateValue, false),
            HateLevel.LookAttackShip or HateLevel.LookAttackShipForBullet => (botSetting.lookAttackShipHateValue, false),
            // The bot has seen nothing.
            HateLevel.NotNearWhenNoticeAttackShip => (botSetting.notNearWhenNoticeAttackShipHateValue, true),
            HateLevel.NameStamp => (botSetting.recvNameStampHateValue, true),
            HateLevel.NearWarning when progress >= 100 => (botSetting.nearWarningHateValueCompleteRepair, false),
            HateLevel.NearWarning when progress >= botSetting.nearWarningLatterHalfGaugeProgress => (botSetting.nearWarningHateValueLatterHalf, false),
            HateLevel.NearWarning => (botSetting.nearWarningHateValue, true),
            HateLevel.Reset => (-botSetting.psychopathRegardHateValue, false),
            _ => (0, false),
        };
    }
}
