using HateLevel = Game.InGameSettingsManager.BotPlayerSettings.HateLevel;

namespace Game;

// The bots. Only the client that runs them has any.
public partial class PlayerManager
{
    /// <summary>A bot that this client runs.</summary>
    public bool IsBot(int userId) => botControllerList.ContainsKey(userId);

    public void AddBot(int userId, BotController controller) => botControllerList[userId] = controller;
    public int GetBotCount() => botControllerList.list.count;

    public void StopAllBot()
    {
        foreach (var one in botControllerList.list) one.value.StopBot();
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
        foreach (var one in botControllerList.list) one.value.OnDamageShip(value, isArrow, true);
    }

    /// <summary>A player has struck another. The bots that saw it remember, and the one that was struck calls the name.</summary>
    public void AddHateToAttackerBot(int attackerId, int damagedId, Vector3 attackerPosition)
    {
        // Nobody can tell who strikes unseen.
        if (GetPlayer(attackerId) is not { } attacker || attacker.chara == null || attacker.chara.isStealth) return;
        // A player taken for the psychopath by mistake would be hunted until the end, because he defends himself.
        if (attacker.lastAttackerType == DamageCauseType.Player && attacker.lastAttackerId == damagedId && IsDrifter(attackerId) && IsDrifter(damagedId)) return;
        foreach (var one in botControllerList.list)
        {
            var (id, bot) = (one.key, one.value);
            if (id == attackerId) continue;
            if (id != damagedId)
            {
                if (bot.CheckLookAttackAddHate(damagedId)) bot.AddBotHate(HateLevel.LookAttackPlayer, attackerId, attackerPosition, isStampDelay: true);
            }
            else if (!bot.AddBotHate(HateLevel.RecvAttackPlayer, attackerId, attackerPosition, isStampDelay: false)) bot.SendNameStamp(attacker.data.apparentUserId);
        }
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
        foreach (var one in botControllerList.list)
        {
            var (id, bot) = (one.key, one.value);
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
