using proto;

namespace Game;

/// <summary>The chances of a draw: of each rarity, and of everything that is in it.</summary>
public sealed partial class GachaOfferRatioWindow : Page
{
    [Saved] public TextEx titleText;

    [Saved]
    public RewardRarityUIInfo[] rewardRarityUIs =
    [
        new() { rewardType = RewardType.CharModel, rarity = Rarity.SuperRare },
        new() { rewardType = RewardType.CharModel, rarity = Rarity.Rare },
        new() { rewardType = RewardType.CharModel, rarity = Rarity.Normal },
        new() { rewardType = RewardType.Capsule, rarity = Rarity.None },
    ];

    /// <summary>One list for each rarity of characters, the rarest first, then those of capsules and items.</summary>
    [Saved] public GachaRateDetail[] details = [];

    [Saved] public GachaRateDetailItem detailItemPrefab;

    private string gachaName = "";
    private GetGachaLineupReceiveData lineupData;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        gachaName = ev.GetString(0);
        lineupData = ev.GetObject(0) as GetGachaLineupReceiveData;
        titleText.Content = GetString("TitleTextFormat", gachaName);
        foreach (var ui in rewardRarityUIs)
        {
            bool isOffered = GetRarityLineupInfo(ui.rewardType, ui.rarity) is { rate: > 0 };
            if (isOffered) ui.text.Content = GetRateText(GetRarityLineupInfo(ui.rewardType, ui.rarity).rate, lineupData.one);
            else if (ui.root != null) ui.root.ActiveSelf = false;
        }
        foreach (var entry in lineupData?.lineup ?? [])
        {
            var detail = GetDetail(entry);
            if (detail != null) detail.AddInfo(this, detailItemPrefab, entry, lineupData.one);
        }
        foreach (var detail in details) detail.UpdateVisible();
        return base.OnInitialize(ev);
    }

    /// <summary>A chance as text, in the page's format.</summary>
    public string GetRateText(long rate, long one) => Format(GetString("RateTextFormat"), one > 0 ? (float)rate / one : 0f);

    /// <summary>The chance of a rarity; null when nothing of it is in the draw.</summary>
    public GachaRarityLineupInfo GetRarityLineupInfo(RewardType type, Rarity rarity)
    {
        foreach (var info in lineupData?.reward_rarity_lineup ?? [])
            if (info.reward_type == type && Array.Find(info.rarity_lineup ?? [], entry => entry.rarity == (int)rarity) is { } found) return found;
        return null;
    }

    /// <summary>The list in which an entry appears; null for an entry that can't be shown.</summary>
    public GachaRateDetail GetDetail(GachaLineupInfo entry)
    {
        int index = entry.reward.type switch
        {
            RewardType.CharModel => ConvRarityToIndex(CharModelContainer.instance.Get(entry.reward.id) is { isValid: true } model ? model.rarity : Rarity.None),
            RewardType.Item or RewardType.Capsule => ConvRarityToIndex(Rarity.None),
            _ => -1,
        };
        return (uint)index < (uint)details.Length ? details[index] : null;
    }

    public static Rarity ConvIndexToRarity(int index) => (Rarity)(3 - index);
    public static int ConvRarityToIndex(Rarity rarity) => 3 - (int)rarity;

    /// <summary>The chance of one rarity at the head of the window.</summary>
    [Saved]
    public partial class RewardRarityUIInfo
    {
        public RewardType rewardType;
        public Rarity rarity;

        /// <summary>Hidden when nothing of it is in the draw.</summary>
        public SceneObject root;
        public TextEx text;
    }
}
