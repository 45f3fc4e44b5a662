using cache;

namespace Game;

// Ways out of a page: to the store, the web, the help, or out of the game
public static partial class GameUtility
{
    public static void TransitionStore()
    {
        string id = OutGameSettings.instance == null ? "" : OutGameSettings.instance.overrideReviewStoreURL;
        Browser.Open("market://details?id=" + (id != "" ? id : AppInfo.PackageId));
    }

    /// <summary>
    /// Asks the player to rate the game. With a present, the server learns the answer and the callback what the player
    /// gets for it.
    /// </summary>
    public static void TransitionStoreReview(int presentId, Action<RewardCommon[]> callback) => PageManager.instance.OpenSystemYesNo(
        TextIds.AskReview.text, isYes => UserManager.instance.Run(_CallReview(presentId, isYes, callback)));

    /// <summary>Shows the privacy policy as it stands on the web. An address that begins with a slash lies on the login server.</summary>
    public static void OpenPrivacyPolicy(string title, Action callback = null)
    {
        string url = OutGameSettings.instance == null ? "" : OutGameSettings.instance.privacyPolicyURL;
        if (url.StartsWith('/'))
        {
            ThisGame.FindServers(); // on the title nobody may have logged in yet
            string host = Settings.LoginAddress;
            url = new Uri(new Uri(host.Contains("://") ? host : "https://" + host), url).AbsoluteUri;
        }
        PageManager.instance.OpenSystemWebView(url, title, callback);
    }

    /// <summary>Asks whether to quit. A host also reads that his friends have to leave with him, and isn't asked again.</summary>
    public static void OpenApplicationQuitConfirm(string message)
    {
        bool isHost = ThisGame.IsHost;
        if (isHost) message += "\n\n" + TextIds.QuitEndsForFriends.text;
        PageManager.instance.Ask(isHost ? "SystemConfirm" : "SystemYesNo", message, TextIds.Quit.text, TextIds.Stay.text, isYes =>
        {
            if (!isYes) return;
            if (isHost) Runtime.Quit();
            else Runtime.Close();
        });
    }

    /// <summary>
    /// Whether a part of the tutorial is due now, such as capsules for a player who has got his first one. If the help explains it, the
    /// page goes there.
    /// </summary>
    public static bool CheckJumpTutorialTips(UserTutorialType type, PageBase page)
    {
        var user = UserManager.instance;
        if ((int)type is < 1 or > 11 || page == null || user == null || user.userInfo is null || !user.IsTutorial(type)) return false;
        switch (type)
        {
            case UserTutorialType.CapsuleTips:
                for (int slot = 0; slot <= 4; slot++)
                    if (user.GetCapsuleID(slot) >= 1) return ToHelp(Help.TipsType.Capsule);
                return false;

            case UserTutorialType.AvatarTips:
                return user.userModelList is { count: not 1 } && ToHelp(Help.TipsType.Avater);

            case UserTutorialType.PsychopathTips:
                if (user.IsLock(UserUnlockState.PsychopathSelect)) return false;
                PageManager.instance.OpenSystemMessage(page.GetString("OPEN_PSYCHOPATH"), () => ToHelp(Help.TipsType.Psychopath));
                return true;

            case UserTutorialType.AvatarJobTips:
                var model = CharModelContainer.instance == null ? default : CharModelContainer.instance.GetTop();
                for (; model.isValid; model.Next())
                    if (model.job_type != AvatarJobType.None) return ToHelp(Help.TipsType.Job);
                return false;

            case UserTutorialType.FirstBattleRun or UserTutorialType.Gacha:
                return true;

            default:
                return ToHelp(Help.TipsType.ALL);
        }

        bool ToHelp(Help.TipsType tips)
        {
            if (page != null) page.PostEvent(Page.ToHelpEvent, (int)tips);
            return true;
        }
    }

    private static IEnumerator _CallReview(int presentId, bool isAccepted, Action<RewardCommon[]> callback)
    {
        if (isAccepted)
        {
            var request = Review.Request();
            yield return request;
            if (request.Error != "") yield break;
            var show = Review.Show();
            yield return show;
            if (show.Error != "") yield break;
        }
        if (presentId != 0) UserManager.instance.SendPostDone(presentId, isAccepted, callback);
    }
}
