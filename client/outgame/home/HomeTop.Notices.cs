using cache;

namespace Game;

// The notices that follow each other when the screen opens: rewards of the ranking, the news, and what else the player should know
public partial class HomeTop
{
    /// <summary>Sets sail by Enter, which also closes the notices.</summary>
    [Saved] public KeyPress sailKey;

    /// <summary>The news are still to be shown, once after each start of the game.</summary>
    private bool toNews;

    /// <summary>What the first tutorial has brought; null once the player knows.</summary>
    private RewardCommon[] tutorialRewards;

    // It comes once, even when the server refuses to hear that it was seen.
    private bool isLossTold;

    private float quietSince;

    public void HomeEvent_RankingRewardAndNews()
    {
        if (OutGameManager.instance.recvRankingReward is { count: > 0 }) ToRecvRankingReward();
        else if (toNews) ForceOpenNews();
        else HomeEvent_AfterNews();
    }

    public void ToRecvRankingReward() => PostEvent(ToRecvRankingRewardEvent);

    public void ForceOpenNews()
    {
        if (!toNews) return;
        toNews = false;
        PostEvent(ToInfoEvent);
    }

    public void HomeEvent_AfterNews()
    {
        if (this == null) return;
        var user = UserManager.instance;
        if (tutorialRewards is { Length: > 0 }) TellTutorialReward();
        else if (user.isReplaceUserName) user.NoticeReplaceUserName(GetString("REPLACE_USER_NAME"), HomeEvent_AfterNews);
        else if (user.lostPoint > 0 && !isLossTold)
        {
            isLossTold = true;
            NoticeLostPayPoint(HomeEvent_AfterNews);
        }
        else CheckTutorialTips();
    }

    /// <summary>Tells the player that gems he was given have expired.</summary>
    public void NoticeLostPayPoint(Action callback)
    {
        int lost = UserManager.instance.lostPoint;
        if (lost <= 0) callback?.Invoke();
        else PageManager.instance.OpenSystemMessage(
            Format(TextIds.GemsHaveRunOut.text, lost), () => UserManager.instance.SendConfirmLostPoint(callback));
    }

    /// <summary>Explains newly available features, and in the end leads the player to his first draw.</summary>
    public void CheckTutorialTips()
    {
        if (isShowTutorialMask) return;
        if (GameUtility.CheckJumpTutorialTips(UserTutorialType.CapsuleTips, this)) return;
        if (GameUtility.CheckJumpTutorialTips(UserTutorialType.AvatarTips, this)) return;
        if (GameUtility.CheckJumpTutorialTips(UserTutorialType.PsychopathTips, this)) return;
        if (!GameUtility.CheckJumpTutorialTips(UserTutorialType.Gacha, this)) return;
        if (GameUtility.CheckJumpTutorialTips(UserTutorialType.FirstBattleRun, this)) return;
        TutorialGuideMessage(
            TextIds.LookAtBottle.text, TextIds.FirstDrawTitle.text, onComplete: () => TutorialGuideMask("Gacha"));
    }

    /// <summary>
    /// Enter also closes the notices, and one press too many must not start a match. Nor does it while the way to the first draw darkens the button.
    /// </summary>
    private void UpdateSailKey()
    {
        if (!PageSystemManager.isStable) quietSince = Time.UnscaledNow;
        sailKey.Enabled = !isShowTutorialMask && Time.UnscaledNow - quietSince > 0.6f;
    }

    private void OpenNews()
    {
        string url = NetworkManager.ilogin?.webUrl;
        if (url.IsNullOrEmpty()) HomeEvent_AfterNews();
        else PageManager.instance.OpenSystemNoticeWebView(url, GetString("STR_News"), HomeEvent_AfterNews);
    }

    private void TellTutorialReward()
    {
        string message = GetString("ClearTutorialMsg") + "\n";
        foreach (var reward in tutorialRewards)
        {
            string kind = StringContainer.GetText("PresentBoxItemName", (int)reward.type);
            string name = GameUtility.GetRewardName(reward.type, reward.id, reward.num > 1 ? reward.num : 0);
            // Currencies have no other name.
            message += (name.StartsWith(kind, StringComparison.Ordinal) ? name : $"{kind}: {name}") + "\n";
        }
        tutorialRewards = null;
        GameUtility.PlaySE2D(SOUND_ID.SE_AdsResult);
        PageManager.instance.OpenSystemEffectMessage(message + GetString("ClearTutorialMsg2"), HomeEvent_AfterNews);
    }

    private void AskForReview()
    {
        int id = UserManager.instance.GetValidPostID(PostType.Review);
        if (id == 0) return;
        GameUtility.TransitionStoreReview(id, rewards =>
        {
            if (this != null && rewards is { Length: > 0 }) PageManager.instance.OpenSystemMessage(GetString("ReviewReward", GameUtility.GetRewardLines(rewards)));
        });
    }
}
