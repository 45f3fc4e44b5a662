namespace Game;

// Items on the ground that are worth picking up.
public partial class PlayerBehaviorBase
{
    private const float FIELD_SEARCH_UPDATE_INTERVAL = 0.5f;

    /// <summary>Seconds for which bots leave a person what he has struck loose or found in a chest, and how far from it he may go.</summary>
    private const float PERSON_ITEM_TIME = 10, PERSON_ITEM_RANGE = 10;

    /// <summary>In the first seconds of a match bots leave each person the nearest weapon.</summary>
    private const int PERSON_WEAPON_TIME = 20;

    /// <summary>Items that the bot can't get, with the seconds for which it leaves them alone.</summary>
    private readonly IntKeyDictionary<float> ignoreMaterialUniqIDs = new();

    private float fieldSearchUpdateInterval;
    private Patience itemPatience = new(3);

    public List<FieldItemObject> fieldItemList { get; } = new(16);

    /// <summary>A better weapon than the bot's own; null for none.</summary>
    public FieldItemObject fieldWeaponItem { get; private set; }

    public void ResetFieldWeaponItem() => fieldWeaponItem = null;

    public void SearchFieldItem()
    {
        if (!IsDue(ref fieldSearchUpdateInterval, FIELD_SEARCH_UPDATE_INTERVAL)) return;
        fieldWeaponItem = null;
        fieldItemList.Clear();
        var all = ItemManager.instance.GetFieldItems().list;
        for (int i = 0; i < all.count; i++) SearchFieldItemLocalFunc(all.datas[i].value);
    }

    /// <summary>Leaves an item alone for a while.</summary>
    public void SetIgnoreMaterial(int uniqId)
    {
        ignoreMaterialUniqIDs[uniqId] = botSettings.failedSearchIgnoreTime;
        for (int i = fieldItemList.count - 1; i >= 0; i--)
            if (fieldItemList.datas[i] == null || fieldItemList.datas[i].uniqID == uniqId) fieldItemList.RemoveAt(i);
    }

    /// <summary>The bot wants an item. False when it comes no nearer to it, or has asked for it in vain.</summary>
    public bool TryItem(FieldItemObject item)
    {
        if (itemPatience.Lasts(item.uniqID, Vector3.Distance(item.Transform.Position, player._position))) return true;
        SetIgnoreMaterial(item.uniqID);
        return false;
    }

    private void SearchFieldItemLocalFunc(FieldItemObject item)
    {
        if (item == null || item.itemID == 0 || !item.Owner.Active || ignoreMaterialUniqIDs.ContainsKey(item.uniqID)) return;
        var place = item.Transform.Position;
        if (Vector3.Distance(place, attackPlacePos ?? player._position) > botSettings.itemSearchRange) return;
        // Materials, weapons and crafted things can be picked up, other kinds of items can't.
        if (ItemContainer.instance.Get(item.itemID) is not { isValid: true, type: ItemType.Normal or ItemType.Equip or ItemType.Craft } row) return;
        if (botController.keepDistanceUserID is var userId && userId != 0
            && (PlayerManager.instance.GetPlayer(userId) is not { } other || other.chara == null || IsKeptAwayFrom(place))) return;
        if (IsTaken(place) || IsLeftToPerson(item) || !IsWanted(row)) return;
        if (row.type != ItemType.Equip || fieldWeaponItem != null) fieldItemList.Add(item);
        else if (IsBetterWeapon(EquipmentContainer.instance.Get(item.itemID))) fieldWeaponItem = item;
    }

    // He may have gone on to the next tree meanwhile.
    private static bool IsOfPerson(FieldItemObject item) =>
        item.found is { by: { isDead: false, isAboard: false } person, at: var at } && Time.Now - at < PERSON_ITEM_TIME
        && person.chara != null && Vector3.Distance(person.chara._position, item.Transform.Position) < PERSON_ITEM_RANGE;

    /// <summary>Bots are quicker than persons, so they leave them some things. A person without a weapon finds one where the match begins.</summary>
    public static bool IsLeftToPerson(FieldItemObject item)
    {
        if (IsOfPerson(item)) return true;
        if (InGameManager.instance.remainTime <= Limits.MatchLength - PERSON_WEAPON_TIME || !IsWeapon(item)) return false;
        var players = PlayerManager.instance.playerList.list;
        for (int i = 0; i < players.count; i++)
            if (players.datas[i].value is { isDead: false } player && player.botCtrl == null && player.chara != null && player.chara.equipmentId <= 0
                && FindNearestWeapon(player.chara._position) == item) return true;
        return false;
    }

    /// <summary>Food is wanted only when the bot eats it at once: the raft takes none.</summary>
    public bool IsWanted(ItemContainer.Access item) => !item.IsFood() || itemCount == pieceCount
        && PlayerManager.instance.GetPlayer(player.id) is { data: var data } && data.hpMax - data.hp >= item.GetHealing();

    private static FieldItemObject FindNearestWeapon(Vector3 place)
    {
        var all = ItemManager.instance.GetFieldItems().list;
        FieldItemObject found = null;
        for (int i = 0; i < all.count; i++)
            if (all.datas[i].value is var item && IsWeapon(item)
                && (found == null || Vector3.Distance(item.Transform.Position, place) < Vector3.Distance(found.Transform.Position, place))) found = item;
        return found;
    }

    private static bool IsWeapon(FieldItemObject item) => item != null && item.Owner.Active && ItemContainer.instance.Get(item.itemID) is { isValid: true, type: ItemType.Equip };

    private bool IsBetterWeapon(EquipmentContainer.Access found)
    {
        if (!found.isValid) return false;
        var weapon = botUserData.weapon;
        if (weapon.empty) return true;
        var held = EquipmentContainer.instance.Get(weapon.id);
        if (!held.isValid || held.atk >= found.atk) return false;
        // A bot keeps the favourite weapon of its job.
        return !modelTable.isValid || !AvatarJobContainer.instance.Get(modelTable.job_type).Favours(held.type);
    }
}
