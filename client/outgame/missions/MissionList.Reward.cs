namespace Game;

public partial class MissionList
{
    /// <summary>Something that a mission or a finished renovation has brought.</summary>
    public sealed class Reward : CommonRewardConfirm.IData
    {
        public RewardType type;
        public int id, num;

        public RewardType rewardType => type;
        public int rewardId => id;
        public int rewardNum => num;
        public string rewardText => GameUtility.GetRewardReceiveText(type, id, num);
        public int titleId => type == RewardType.Title ? id : 0;
    }
}
