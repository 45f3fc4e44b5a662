/*
 * Shows an icon with its rate for each item that has a bonus. OnBonusUpdate rebuilds the row from
 * the new bonus, and OnFrame in the other part of the class calls UpdateBonusRemainTime, which
 * hides the row once no time remains. Icons move between the shown list and a pool and are not
 * destroyed.
 */
namespace Game;

// Items that count for more at the moment.
public partial class RepairGauge
{
    /// <summary>For a bonus on everything: wood, stone and machines.</summary>
    private static readonly int[] bonusIconIds = [ItemIds.Stone, ItemIds.Log, ItemIds.Gear];

    [Saved] public FacilityBonusIcon bonusIconPrefab;
    [Saved] public Transform t_BonusIconGroup;

    private readonly List<FacilityBonusIcon> bonusIconPool = new(), bonusIconList = new();
    private FacilityObject.BonusInfo bonus;

    public void OnBonusUpdate(Page page, AssetLoader loader, FacilityObject.BonusInfo bonus)
    {
        (owner, this.bonus) = (page, bonus);
        // Returns the old icons to the pool first, so that the new row can reuse them.
        HideBonus();
        // A null bonus or list ends the loop at once. Item id 0 yields three icons with the same
        // rate, any other id the icon of its valid row.
        for (int i = 0; bonus?.itemList is { } items && i < items.count; i++)
        {
            var item = items.datas[i];
            if (item.itemid == 0)
                foreach (int icon in bonusIconIds) Show(icon, item.bonus_rate);
            else if (ItemContainer.instance.Get(item.itemid) is { isValid: true } row) Show(row.iconID, item.bonus_rate);
        }
        UpdateBonusRemainTime();

        void Show(int iconId, int rate)
        {
            var icon = GetBonusIcon();
            icon.Initialize(loader, iconId, rate);
            bonusIconList.Add(icon);
        }
    }

    public FacilityBonusIcon GetBonusIcon()
    {
        if (bonusIconPool.count == 0) return Copy(bonusIconPrefab, t_BonusIconGroup);
        var icon = bonusIconPool.PopBack();
        icon.Owner.ActiveSelf = true;
        return icon;
    }

    public void UpdateBonusRemainTime()
    {
        bool isRunning = bonus is { remainTime: > 0 };
        // Runs each frame, so the object is only touched when the state changes.
        if (t_BonusIconGroup.Owner.ActiveSelf != isRunning) t_BonusIconGroup.Owner.ActiveSelf = isRunning;
        if (!isRunning) HideBonus();
    }

    private void HideBonus()
    {
        while (bonusIconList.count > 0)
        {
            var icon = bonusIconList.PopBack();
            icon.Owner.ActiveSelf = false;
            bonusIconPool.Add(icon);
        }
    }
}
