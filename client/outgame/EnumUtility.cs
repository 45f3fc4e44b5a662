namespace Game;

/// <summary>From the numbers of one enumeration of the servers to those of another.</summary>
public static class EnumUtility
{
    public static RewardType presentBoxReceiveRewardType2RewardType(PresentBoxReceiveRewardType type) =>
        type is >= PresentBoxReceiveRewardType.Paypoint and <= PresentBoxReceiveRewardType.Title ? (RewardType)((int)type + 1) : RewardType.None;
}
