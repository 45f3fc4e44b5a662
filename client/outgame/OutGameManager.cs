using cache;

namespace Game;

/// <summary>
/// Things that outlive a single screen between matches: rewards that wait to be shown, a banner that
/// still has to be hidden, and how characters stand in monitors.
/// </summary>
public sealed partial class OutGameManager : ComponentSingleton<OutGameManager>
{
    public DelayHideBanner delayHideBanner { get; } = new();

    /// <summary>Null until the first ranking reward has come.</summary>
    public List<HomeRankingRewardInfo> recvRankingReward { get; private set; }

    /// <summary>Keeps the rewards, behind those before, until the page has shown them.</summary>
    public void SetRecvRankingReward(proto.HomeRankingRewardInfo[] rewards)
    {
        if (rewards is not { Length: > 0 }) return;
        recvRankingReward ??= new List<HomeRankingRewardInfo>();
        foreach (var reward in rewards)
        {
            // A ranking without rewards has nothing to show.
            if (reward?.rewards is { Length: > 0 }) recvRankingReward.Add(new HomeRankingRewardInfo(reward));
        }
    }

    public void ResetRecvRankingReward() => recvRankingReward?.Clear();

    /// <summary>
    /// Turns a character in a monitor into the pose of its kind. The camera turns along, so that the character stays in the
    /// picture as it was.
    /// </summary>
    public void AdjustMonitorModelRotation(int modelId, bool isPsychopath, MonitorItem item, Transform character)
    {
        var row = CharModelContainer.instance == null ? default : CharModelContainer.instance.Get(modelId);
        if (!row.isValid || character == null || item.cameraTransform == null) return;
        Vector3 pose;
        switch (row.model_type)
        {
            case CharaModelType.Farmer: pose = new Vector3(-90, 180, 0); break;
            case CharaModelType.Stick or CharaModelType.Fighter: pose = new Vector3(-17.7f, 171.7f, -41.3f); break;
            default: return;
        }
        var parent = item.cameraTransform.Parent;
        item.cameraTransform.SetParent(character, keepWorld: true);
        character.LocalEuler = pose;
        item.cameraTransform.SetParent(parent, keepWorld: true);
    }

    /// <summary>A banner that is still loading can't be hidden. This remembers how to hide it once it has loaded.</summary>
    public class DelayHideBanner
    {
        private AdsManager.BannerOnDisable delayHideBanner;

        public void SetDelayHideBanner(AdsManager.BannerOnDisable type) => delayHideBanner = type;

        public void CheckBanner()
        {
            if (delayHideBanner == AdsManager.BannerOnDisable.None || !Ads.IsBannerLoaded) return;
            AdsManager.HideBanner(delayHideBanner);
            delayHideBanner = AdsManager.BannerOnDisable.None;
        }
    }

    /// <summary>What the player has won in a ranking.</summary>
    public class HomeRankingRewardInfo(proto.HomeRankingRewardInfo info)
    {
        public int reset_dayid = info.reset_dayid;
        public Ranking2Class ranking_class = info.ranking_class;
        public RewardCommon[] rewards = Array.ConvertAll(info.rewards, static reward => new RewardCommon
        {
            type = reward.type, id = reward.id, num = reward.num, param1 = reward.param1, param2 = reward.param2, param3 = reward.param3,
        });
    }
}
