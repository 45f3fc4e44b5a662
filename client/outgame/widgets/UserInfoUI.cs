namespace Game;

/// <summary>The head of the screens between matches: who the player is, how far he has come and what he owns.</summary>
public sealed partial class UserInfoUI : Component
{
    [Saved] public TextEx txt_UserNameText, txt_UserLvText, txt_PayPointText, txt_GameMoneyPointText;
    [Saved] public UserRankColor com_UserRankColor;

    /// <summary>Rank, level and experience. They lie under the player's name, or in a row with what he owns.</summary>
    [Saved] public UITransform moveLayoutItem;

    // The two layouts; the first is that of the home screen
    [Saved] public UITransform underLayoutRoot, rightLayoutRoot;

    [Saved] public UserTitle com_UserTitle;
    [Saved] public UITransform t_UserNameRoot, t_PayPoint;
    [Saved] public LayoutElement payPointLayoutElement;
    [Saved] public ImageEx img_UserExpGauge;

    /// <summary>Tells a player who has won a first title that he can choose it.</summary>
    [Saved] public SceneObject go_UserTitleBadge;

    [Saved] public BeginnerMark com_Beginner;

    public void UpdateUI(bool isUnderLayout)
    {
        if (!UserManager.isValid) return;
        var manager = UserManager.instance;
        var user = manager.userInfo;
        int level = user?.level ?? 0;
        txt_UserNameText.Content = manager.userName;
        txt_UserLvText.Content = level.ToString();
        txt_PayPointText.Content = manager.payPointAll.ToString();
        txt_GameMoneyPointText.Content = (user?.money ?? 0).ToString();
        GameUtility.GetNextLevelNeedExp(user?.exp ?? 0, level, out _, out float progress);
        img_UserExpGauge.FillAmount = progress;
        com_UserRankColor.InitializeSelf();

        if (isUnderLayout) LayUnder();
        else LayRight();
        underLayoutRoot.Owner.ActiveSelf = isUnderLayout;
        rightLayoutRoot.Owner.ActiveSelf = !isUnderLayout;
        com_Beginner.Initialize(level);
    }

    protected override void OnCreate() => UpdateUI(isUnderLayout: true);

    private void LayUnder()
    {
        t_UserNameRoot.Owner.ActiveSelf = true;
        moveLayoutItem.SetParent(underLayoutRoot, keepWorld: false);
        com_UserTitle.InitializeSelf(isButtonEnabled: true);
        var manager = UserManager.instance;
        go_UserTitleBadge.ActiveSelf = manager.userTitle is { count: > 0 } && manager.userInfo is { titleid: 0 } && manager.IsTutorial(UserTutorialType.UserTitleSet);
    }

    private void LayRight()
    {
        t_UserNameRoot.SetParent(rightLayoutRoot, keepWorld: false);
        t_UserNameRoot.Owner.ActiveSelf = false;
        moveLayoutItem.SetParent(rightLayoutRoot, keepWorld: false);
        payPointLayoutElement.IgnoresLayout = false;
        t_PayPoint.SetParent(rightLayoutRoot, keepWorld: false);
        com_UserTitle.Owner.ActiveSelf = false;
    }
}
