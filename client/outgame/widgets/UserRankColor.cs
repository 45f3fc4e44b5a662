namespace Game;

/// <summary>A player's rank: a letter from H up to A in its colour.</summary>
public sealed partial class UserRankColor : Component
{
    // The names of RankColorType, kept because asking for one each time makes garbage
    private static readonly string[] letters = Enum.GetNames<RankColorType>();

    [Saved] public ImageEx img_UserRankColor;
    [Saved] public TextEx txt_UserRankText;

    public void InitializeSelf() => UpdateUI(UserManager.instance?.userInfo is { } user ? user.rank : RankColorType.H);

    public void InitializeOtherPlayer(RankColorType rank) => UpdateUI(rank);

    public void UpdateUI(RankColorType rank)
    {
        var colors = UserManager.isValid ? OutGameSettings.instance?.RankColor : null;
        bool isKnown = colors is not null && (uint)rank < (uint)colors.Length && (uint)rank < (uint)letters.Length;
        img_UserRankColor.Enabled = txt_UserRankText.Enabled = isKnown;
        if (!isKnown) return;
        img_UserRankColor.Color = colors[(int)rank];
        txt_UserRankText.Content = letters[(int)rank];
    }
}
