namespace Game;

public static class ItemContainerExtension
{
    /// <summary>As the player of this client knows it.</summary>
    public static string GetItemNameBySelfRole(this ItemContainer.Access item) =>
        item.GetItemNameBySpecificRole(self is { } player ? player.data.type : PlayerType.Drifters);

    /// <summary>Repair points that the player of this client gets for it.</summary>
    public static int GetItemPointBySelfRole(this ItemContainer.Access item) =>
        self is { } player ? item.GetItemPoint(player.data.type, player.controller.originalModelId, player.status.repair) : 0;

    /// <summary>Outside of a match nobody has a role.</summary>
    public static string GetItemNameBySpecificRole(this ItemContainer.Access item, PlayerType role)
    {
        if (!item.isValid) return "";
        string other = role == PlayerType.Psychopath && PlayerManager.isValid ? item.nameForPsychopass : "";
        return string.IsNullOrEmpty(other) ? item.name : other;
    }

    private static PlayerManager.PlayerInfo self => PlayerManager.instance?.selfPlayer;
}
