namespace Game;

/// <summary>What the client knows of the ad placements that the server names: when, on which button, for what reward.</summary>
[Table]
public partial class AdsPlacementContainer : NotValueKeyColumnContainerBase
{
    public record Row(
        string container_key,
        string overridePlacementID = "",    // what the ads service is asked for instead
        int intervalSec = 0,
        AdsRewardType adsRewardType = AdsRewardType.None,
        string reward_comment = "",
        RewardType type_1 = RewardType.None,
        int id_1 = 0,
        int num_1 = 0,
        int param1_1 = 0,
        int param2_1 = 0,
        int param3_1 = 0,
        int rate_1 = 0,
        RewardType type_2 = RewardType.None,
        int id_2 = 0,
        int num_2 = 0,
        int param1_2 = 0,
        int param2_2 = 0,
        int param3_2 = 0,
        int rate_2 = 0,
        RewardType type_3 = RewardType.None,
        int id_3 = 0,
        int num_3 = 0,
        int param1_3 = 0,
        int param2_3 = 0,
        int param3_3 = 0,
        int rate_3 = 0,
        RewardType type_4 = RewardType.None,
        int id_4 = 0,
        int num_4 = 0,
        int param1_4 = 0,
        int param2_4 = 0,
        int param3_4 = 0,
        int rate_4 = 0);
}
