using cache;

namespace Game;

/// <summary>What the result screens show, and the request that books the match on the social server.</summary>
public partial class InGameResultManager : ComponentSingleton<InGameResultManager>
{
    public ResultAdsWatchData adsWatchData { get; } = new();

    /// <summary>Whom the detail page shows.</summary>
    public InGamePlayerMonitorItem.MonitorPlayerData selectData { get; private set; }

    public HelpRewardDirectionData helpRewardDirectionData { get; private set; }

    /// <summary>Five, the best first; empty places last.</summary>
    public InGamePlayerMonitorItem.MonitorPlayerData[] resultPlayer { get; private set; }

    public void CreateResultPlayerData() { }
    public InGamePlayerMonitorItem.MonitorPlayerData GetPlayerData(int index) => null;
    public bool SetSelectData(int userId) => default;
    public void SendFinishInGame(Action onComplete) { }
    public long GetNowResultExp() => default;
    public long GetTotalRewardExp() => default;
    public InGameManager.ResultValueData GetTotalReward() => null;
    public InGameManager.ResultBeforeUserInfo GetDirectionBeforeInfo() => null;
    public List<RewardCommon> GetLevelUpReward() => null;
    public void SetHelpRewardDirectionData(string placementID, proto.AdsWatchedReceiveData reward) { }

    /// <summary>Which ads for more experience were watched to their ends.</summary>
    public class ResultAdsWatchData
    {
        public bool isShowRewardUp { get; private set; }
        public bool isShowRewardUp2 { get; private set; }

        public void BaseUpdate() { }
        public void SetShowReward() { }
        public void SetShowReward2() { }
    }

    public class HelpRewardDirectionData
    {
        public proto.AdsWatchedReceiveData reward;
        public string placementID = "";
    }
}
