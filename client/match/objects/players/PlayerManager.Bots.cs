namespace Game;

// What concerns the bots. Only the client that runs them listens.
public partial class PlayerManager
{
    public void StopAllBot() { }
    public void BotInitialUseCapsule(PlayerInfo player) { }
    public void BotRecvItem(int botId, int slot, int itemId, int num, int useCount) { }
    public void BotRecvWeapon(int botId, int itemId) { }
    public void BotOnUseCapsule(int botId, int slot) { }
    public void BotUpdateCapsuleNum(int botId, int slot, int capsuleId, int num) { }
    public void BotKeepDistance(int botId, int userId) { }
    public void BotInitialBehaviour() { }
    public void BotAddHateShipAttack(int value, bool isArrow) { }
    public void AddHateToAttackerBot(int attackerId, int damagedId, Vector3 attackerPosition) { }

    /// <summary>Somebody has called a player's name.</summary>
    public void AddHateToNameStamp(int senderId, int targetId) { }
}
