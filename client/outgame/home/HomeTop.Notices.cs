using cache;

namespace Game;

// The notices that follow each other when the screen opens
public partial class HomeTop
{
    /// <summary>
    /// Notices that must not come twice while the screen is open, even when the server refuses to hear that they were seen.
    /// </summary>
    [Flags]
    private enum Notice { None, Tutorial = 1, LostPoints = 2 }

    private Notice shownNotices;

    /// <summary>There are news that the player hasn't read. They open by themselves.</summary>
    private bool toNews;

    /// <summary>The last part of the address of the news. It changes with their content. If it is empty, the news open after each log-in.</summary>
    private static string newestNews => NetworkManager.ilogin?.webUrl is { } url ? url[(url.LastIndexOf('/') + 1)..] : "";

    /// <summary>
    /// True once the draws have been explained. A player who would rather play first isn't asked each time he comes home.
    /// </summary>
    private static bool wasDrawExplained;

    /// <summary>The rewards of the tutorial, until the player has been told of them.</summary>
    private RewardCommon[] tutorialReward;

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
        if (tutorialReward is not null)
        {
            var reward = tutorialReward;
            tutorialReward = null;
            TellTutorialReward(reward);
        }
        else if (user.IsTutorial(UserTutorialType.IngamePlay) && IsFirst(Notice.Tutorial)) user.SendEndTutorial(UserTutorialType.IngamePlay, TellTutorialReward);
        else if (user.isReplaceUserName) user.NoticeReplaceUserName(GetString("REPLACE_USER_NAME"), HomeEvent_AfterNews);
        else if (user.lostPoint > 0 && IsFirst(Notice.LostPoints)) NoticeLostPayPoint(HomeEvent_AfterNews);
        else CheckTutorialTips();
    }

    /// <summary>Tells the player that gems he was given have expired.</summary>
    public void NoticeLostPayPoint(Action callback)
    {
        int lost = UserManager.instance.lostPoint;
        if (lost <= 0) callback?.Invoke();
        else PageManager.instance.OpenSystemMessage(
            Format(StringContainer.GetText("LossPointMessage", 0), Amount.Text(lost)), () => UserManager.instance.SendConfirmLostPoint(callback));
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
        // Without a way to the draws the guide would lock the player in.
        if (wasDrawExplained || hierarchyData.pageData.FindTransition(ToGachaEvent) is null) return;
        wasDrawExplained = true;
        TutorialGuideMask("Gacha", StringContainer.GetText("TutorialGacha", 0), StringContainer.GetText("TutorialGacha", 10));
    }

    /// <summary>The tutorial counts as played from here on, even if the player quits before he has read all notices.</summary>
    private void ReportTutorial()
    {
        var user = UserManager.instance;
        if (user.IsTutorial(UserTutorialType.IngamePlay)) user.SendEndTutorial(UserTutorialType.IngamePlay, reward => tutorialReward = reward);
    }

    private void OpenNews()
    {
        string url = NetworkManager.ilogin?.webUrl;
        if (url.IsNullOrEmpty()) HomeEvent_AfterNews();
        else PageManager.instance.OpenSystemNoticeWebView(url, GetString("STR_News"), () =>
        {
            PlayerPrefsWrapper.RegisterReadNews(newestNews);
            HomeEvent_AfterNews();
        });
    }

    private void TellTutorialReward(RewardCommon[] rewards)
    {
        if (rewards is not { Length: > 0 })
        {
            HomeEvent_AfterNews();
            return;
        }
        GameUtility.PlaySE2D(TZKSoundManager.SOUND_ID.SE_AdsResult);
        PageManager.instance.OpenRewardMessage(GetString("ClearTutorialMsg"), rewards, () =>
        {
            if (this == null) return;
            capsuleListUI.UpdateList(loader);
            HomeEvent_AfterNews();
        });
    }

    private void AskForReview()
    {
        int id = UserManager.instance.GetValidPostID(PostType.Review);
        if (id == 0) return;
        GameUtility.TransitionStoreReview(id, rewards =>
        {
            if (this != null && rewards is { Length: > 0 }) PageManager.instance.OpenRewardMessage(GetString("ReviewReward"), rewards);
        });
    }

    private bool IsFirst(Notice notice)
    {
        if ((shownNotices & notice) != 0) return false;
        shownNotices |= notice;
        return true;
    }
}
