namespace Game;

// Items on the ground that are worth picking up.
public partial class PlayerBehaviorBase
{
    private const float FIELD_SEARCH_UPDATE_INTERVAL = 0.5f;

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
        // Once it has left its last tree, it doesn't turn round for what appears there, such as water at the camp.
        if (attackPlacePos is { } last && Vector3.Distance(last, player._position) > botSettings.itemSearchRange) return;
        foreach (var one in ItemManager.instance.GetFieldItems().list) SearchFieldItemLocalFunc(one.value);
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
        if (ItemContainer.instance.Get(item.itemID) is not { isValid: true } row) return;
        if (botController.keepDistanceUserID is var userId && userId != 0
            && (PlayerManager.instance.GetPlayer(userId) is not { } other || other.chara == null || IsKeptAwayFrom(place))) return;
        if (IsTaken(place)) return;
        if (row.type != ItemType.Equip || fieldWeaponItem != null) fieldItemList.Add(item);
        else if (IsBetterWeapon(EquipmentContainer.instance.Get(item.itemID))) fieldWeaponItem = item;
    }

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
