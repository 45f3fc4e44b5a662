using HateLevel = Game.InGameSettingsManager.BotPlayerSettings.HateLevel;

namespace Game;

// The bots. Only the client that runs them has any.
public partial class PlayerManager
{
    /// <summary>After this many seconds without an attack, the next blow between two players begins another fight.</summary>
    private const float fightPause = 10;

    /// <summary>When a player has last attacked another. To strike back is no attack.</summary>
    private readonly Dictionary<(int Attacker, int Struck), float> attacks = new();

    // In seconds. By then the server has answered.
    private const float lookInterval = 0.5f;

    private float nextLook, sailsAt;

    /// <summary>Bots aboard rest with their objects, and don't look for fallen mates themselves.</summary>
    private void LookFromRaft()
    {
        if (!isBotManager || Time.Now < nextLook) return;
        nextLook = Time.Now + lookInterval;
        if (!playerList.list.Any(static player => player.value.isAboard)) sailsAt = Time.Now + Limits.RaftDeparture;
        for (int i = 0; i < playerList.list.count; i++)
        {
            if (playerList.list.datas[i].value is not { isDead: false, data.escape_state: PlayerEscapeState.Ready, chara: BotPlayerObject bot } player
                || !PlayerTaskBase.IsBeginGetOff(bot, sailsAt - Time.Now)) continue;
            InGameManager.instance.SendOperationEscapeGimick(player.id, isBot: true, isReady: false);
            return;
        }
    }

    /// <summary>A bot that this client runs.</summary>
    public bool IsBot(int userId) => botControllerList.ContainsKey(userId);

    public void AddBot(int userId, BotController controller) => botControllerList[userId] = controller;
    public int GetBotCount() => botControllerList.list.count;

    public void StopAllBot()
    {
        for (int i = 0; i < botControllerList.list.count; i++) botControllerList.list.datas[i].value.StopBot();
    }

    public void BotInitialUseCapsule(PlayerInfo player)
    {
        if (player.botCtrl != null) player.botCtrl.InitialUseCapsule();
    }

    public void BotRecvItem(int botId, int slot, int itemId, int num, int useCount)
    {
        if (FindBot(botId, out var bot)) bot.RecvItem(slot, itemId, num, useCount);
    }

    public void BotRecvWeapon(int botId, int itemId)
    {
        if (FindBot(botId, out var bot)) bot.RecvWeapon(itemId);
    }

    public void BotOnUseCapsule(int botId, int slot)
    {
        if (FindBot(botId, out var bot)) bot.OnUseCapsule(slot);
    }

    public void BotUpdateCapsuleNum(int botId, int slot, int capsuleId, int num)
    {
        if (FindBot(botId, out var bot)) bot.UpdateCapsuleNum(slot, capsuleId, num);
    }

    public void BotKeepDistance(int botId, int userId)
    {
        if (FindBot(botId, out var bot)) bot.KeepDistance(userId);
    }

    /// <summary>
    /// Deals out the starting roles: one bot looks for treasure, and at most one other gathers far from the raft. The higher
    /// <c>longrangeModeRate</c> is, the rarer is the latter.
    /// </summary>
    public void BotInitialBehaviour()
    {
        int count = GetBotCount(), treasure = RandomNumbers.Range(0, count);
        bool hasLongRange = false;
        for (int i = 0; i < count; i++)
        {
            var bot = botControllerList.list.datas[i].value;
            if (bot == null || bot.playerObject == null) continue;
            bool isLongRange = i != treasure && !hasLongRange
                && RandomNumbers.Range(0, 100) > InGameSettingsManager.instance.botPlayerSettings.longrangeModeRate;
            hasLongRange |= isLongRange;
            bot.SetInitialBehavior(i == treasure, isLongRange);
        }
    }

    public void BotAddHateShipAttack(int value, bool isArrow)
    {
        foreach (var one in playerList.list) one.value.struckAt = Time.Now;
        for (int i = 0; i < botControllerList.list.count; i++) botControllerList.list.datas[i].value.OnDamageShip(value, isArrow, true);
    }

    /// <summary>
    /// A player has struck another. The bots that saw it remember, and the one that was struck calls the name. Nobody blames a player who
    /// strikes back, unless he is known as the psychopath.
    /// </summary>
    public void AddHateToAttackerBot(int attackerId, int damagedId, Vector3 attackerPosition)
    {
        // Nobody can tell who strikes unseen.
        if (GetPlayer(attackerId) is not { } attacker || attacker.chara == null || attacker.chara.isStealth) return;
        attacker.struckAt = Time.Now;
        bool isDefence = IsDefence(attackerId, damagedId);
        for (int i = 0; i < botControllerList.list.count; i++)
        {
            var (id, bot) = (botControllerList.list.datas[i].key, botControllerList.list.datas[i].value);
            if (id == attackerId || isDefence && !bot.IsSuspect(attackerId)) continue;
            if (id != damagedId)
            {
                if (bot.CheckLookAttackAddHate(damagedId)) bot.AddBotHate(HateLevel.LookAttackPlayer, attackerId, attackerPosition, isStampDelay: true);
            }
            else if (!bot.AddBotHate(HateLevel.RecvAttackPlayer, attackerId, attackerPosition, isStampDelay: false) && !bot.IsHidden(attacker.chara) && !bot.KnowsAnother(attackerId))
                bot.SendNameStamp(attacker.data.apparentUserId);
        }
    }

    private bool IsDefence(int attackerId, int damagedId)
    {
        if (attacks.TryGetValue((damagedId, attackerId), out float at) && Time.Now - at < fightPause) return true;
        attacks[(attackerId, damagedId)] = Time.Now;
        return false;
    }

    /// <summary>
    /// A bot doesn't help up a player whom it has struck. In a new player's first battles one blow ends the psychopath's first
    /// hunt.
    /// </summary>
    private void OnBotStrike(PlayerInfo attacker, int damagedId)
    {
        attacker.botCtrl.SetDontRescuePlayer(damagedId);
        if (IsDrifter(attacker.id)) return;
        bool isSecondHunt = PlayerTaskBase.isTutorial_2
            && InGameManager.instance.repairGaugeProgress >= InGameSettingsManager.instance.botPlayerSettings.tutorial2ActionAProgress;
        if (PlayerTaskBase.isTutorial_1 || isSecondHunt) attacker.botCtrl.behavior.SetEndTutorialAction_A();
    }

    /// <summary>Somebody has called a player's name.</summary>
    public void AddHateToNameStamp(int senderId, int targetId)
    {
        for (int i = 0; i < botControllerList.list.count; i++)
        {
            var (id, bot) = (botControllerList.list.datas[i].key, botControllerList.list.datas[i].value);
            if (bot.playerObject == null) continue;
            if (id == targetId) bot.CheckReply(senderId);
            else if (id != senderId) bot.AddBotHate(HateLevel.NameStamp, targetId, Vector3.Zero, isStampDelay: true);
        }
    }

    private bool FindBot(int botId, out BotController bot)
    {
        bot = isBotManager ? botControllerList[botId] : null;
        return bot != null;
    }
}
