using proto;

namespace Game;

/// <summary>What can be drawn of one rarity, with the chance of each.</summary>
public sealed partial class GachaRateDetail : Component
{
    /// <summary>The parent of the rows.</summary>
    [Saved] public Transform t_DetailRoot;

    public void AddInfo(GachaOfferRatioWindow owner, GachaRateDetailItem template, GachaLineupInfo entry, long one)
    {
        var reward = entry.reward;
        string name = reward.type switch
        {
            RewardType.CharModel when CharModelContainer.instance.Get(reward.id) is { isValid: true } model => model.name,
            RewardType.Capsule when CapsuleContainer.instance.Get(reward.id) is { isValid: true } capsule => capsule.name,
            RewardType.Item when ItemContainer.instance.Get(reward.id) is { isValid: true } item => item.name,
            _ => "",
        };
        InstantiateUtility.Instantiate(template, t_DetailRoot).UpdateInfo(name, owner.GetRateText(entry.rate, one));
    }

    /// <summary>Shown only when there is something in it.</summary>
    public void UpdateVisible() => Owner.ActiveSelf = t_DetailRoot.ChildCount > 0;
}
