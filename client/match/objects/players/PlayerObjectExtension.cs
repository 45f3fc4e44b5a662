namespace Game;

public static class PlayerObjectExtension
{
    /// <summary>
    /// The player's own character, or a bot that this client moves. Only for those does a client report what they touch, or the
    /// server would hear of it from everybody.
    /// </summary>
    public static bool IsDrivenHere(this PlayerObject player)
    {
        if (!PlayerManager.isValid) return false;
        var manager = PlayerManager.instance;
        return manager.selfPlayer?.chara == player || manager.isBotManager && manager.IsBot(player.id);
    }
}
