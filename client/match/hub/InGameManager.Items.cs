namespace Game;

// What players and bots do with items and capsules. The server moves them; its notices change the inventories.
public partial class InGameManager
{
    private const float putDistance = 0.25f;

    // Where dropped items land around the player, one after the other: x to the right, y forward
    private static readonly Vector2[] putDirections = [new(-1, 1), new(-1, 0), new(-1, -1), new(1, -1), new(1, 0), new(1, 1)];

    public void SendGetItem(int userId, bool isBot, int itemUniqId)
    {
        if (TutorialSetup.isValid)
        {
            tutorial.GetItem(itemUniqId, ItemManager.instance.GetFieldItem(itemUniqId).itemID);
            return;
        }
        if (GetRoom(isBot) is not { } room) return;
        var items = ItemManager.instance;
        var item = items.GetFieldItem(itemUniqId);
        if (items.GetItemType(itemUniqId) == ItemType.Equip) room.SendGetEquip(userId, isBot, itemUniqId);
        else if (isBot || !items.IsInventoryFull() || item != null && item.isEatenAtOnce) room.SendGetItem(userId, isBot, itemUniqId);
        else ShowSelfStamp("ItemLimit");
    }

    public void SendPutItem(int userId, bool isBot, int slot)
    {
        if (GetRoom(isBot) is not { } room || GetActor(userId) is not { } player || player.chara.isStuned) return;
        var inventory = userId == selfUserId ? ItemManager.instance.inventory : player.chara is BotPlayerObject bot ? bot.botBehavior.botUserData : null;
        if (inventory?.GetItem(slot) is not { empty: false } item) return;
        player.chara.SetInValidItemContact(item.id);
        room.SendPutItem(userId, isBot, slot, player.chara._position + GetItemPutDir(player.chara), 0);
    }

    public void SendPutEquip(int userId, bool isBot)
    {
        if (GetRoom(isBot) is not { } room || GetActor(userId) is not { } player || player.chara.equipmentId <= 0 || player.chara.isStuned) return;
        player.chara.SetInValidItemContact(player.chara.equipmentId);
        room.SendPutEquip(userId, isBot, player.chara._position + GetItemPutDir(player.chara));
    }

    /// <summary>The server takes the materials and gives the product, or says why not.</summary>
    public void SendCraftItem(int craftId) => GetRoom(isBot: false)?.SendCraftItem(craftId);

    /// <summary>False when it can't be used now.</summary>
    public bool SendUseCapsule(int userId, bool isBot, int slot)
    {
        if (isBot && !isBotManager || GetHandler() is not { } room) return false;
        if (GetActor(userId) is not { isDead: false } player || player.chara.isStuned || player.chara.isWeakness) return false;
        int capsule = userId == selfUserId ? ItemManager.instance.GetCapsule(slot) is { empty: false } own ? own.id : 0
            : player.botCtrl != null ? player.botCtrl.GetCapsuleID(slot) : 0;
        if (capsule <= 0) return false;
        var row = CapsuleContainer.instance.Get(capsule);
        room.SendUseCapsule(userId, isBot, slot, player.chara._position, row.isValid && row.is_apply_rot ? player.chara.Transform.Euler : Vector3.Zero);
        return true;
    }

    private Vector3 GetItemPutDir(PlayerObject player)
    {
        var (right, forward) = (putDirections[putIndex].X, putDirections[putIndex].Y);
        putIndex = (putIndex + 1) % PUT_INDEX_MAX;
        return Vector3.Normalize(player.Transform.Right * right + player.Transform.Forward * forward) * putDistance;
    }

    /// <summary>Lets the player of this client say a text of the HUD, on this client alone.</summary>
    public static void ShowSelfStamp(string textKey)
    {
        var page = HudEvents.hud;
        if (page != null && PlayerManager.instance?.selfPlayer is { } player && player.chara != null)
            player.chara.LocalStamp(page.GetString(textKey), true);
    }
}
