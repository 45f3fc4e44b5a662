namespace Game;

// Sharing a picture of the screen. The player may get a reward for it.
public partial class Page
{
    /// <summary>Called to hide what does not belong in the picture, and to show it again.</summary>
    public Action beforeScreenShotCallback, afterScreenShotCallback;

    private bool isPushShareButton;

    /// <summary>True when the player has got his reward for sharing.</summary>
    public bool isSendShare { get; private set; }

    /// <summary>Shares a picture of the screen, or only a text through the messenger. Does nothing while it is still at work.</summary>
    public void ShareSNS(bool isLine)
    {
        if (isPushShareButton) return;
        isPushShareButton = true;
        Run(DoShare(isLine));
    }

    public bool IsShareReward() => IsShareReward(out _);

    /// <summary>Whether sharing would be rewarded now.</summary>
    public bool IsShareReward(out int postID)
    {
        postID = UserManager.instance == null ? 0 : UserManager.instance.GetValidPostID(PostType.Sns);
        return postID > 0;
    }

    private void ShareReward()
    {
        if (IsShareReward(out int postID)) UserManager.instance.SendPostDone(postID, true, OnShareReward);
        isPushShareButton = false;
    }

    private void OnShareReward(cache.RewardCommon[] rewards)
    {
        isSendShare = true;
        if (rewards.IsNullOrEmpty())
        {
            UpdateUI();
            return;
        }
        PageManager.instance.OpenSystemMessage(GameUtility.GetRewardLines(rewards) + TextIds.ThanksForSharing.text, UpdateUI);
    }

    private IEnumerator DoShare(bool isLine)
    {
        string message = TextIds.ShareText.text + TextIds.ShareInvitation.text;
        var settings = OutGameSettings.instance;
        string link = settings == null ? "" : settings.shareGooglePlayStoreURL;
        if (isLine)
        {
            if (settings == null || settings.shareMessengerURL == "") Share.Show(message, link);
            else Browser.Open(settings.shareMessengerURL + Uri.EscapeDataString(message + link));
            ShareReward();
            yield break;
        }

        beforeScreenShotCallback?.Invoke();
        string file = System.IO.Path.Combine(Files.PrivateFolder, "result.png");
        if (Files.Exists(file))
        {
            Files.Delete(file);
            yield return Wait.EndOfFrame;
            yield return Wait.EndOfFrame;
        }
        yield return Wait.Seconds(0.3f);
        yield return Wait.EndOfFrame;
        Capture.Save(file);
        for (int i = 0; i < 120 && !Files.Exists(file); i++) yield return null;
        bool isTaken = Files.Exists(file);
        if (isTaken)
        {
            yield return Wait.EndOfFrame;
            Share.Show(message, link, file);
        }
        // Even when no picture was taken, the hidden parts must come back.
        afterScreenShotCallback?.Invoke();
        if (isTaken) ShareReward();
        else isPushShareButton = false;
    }
}
