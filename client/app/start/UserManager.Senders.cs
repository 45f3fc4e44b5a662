using cache;
using proto;

namespace Game;

/// <summary>
/// What the player does to his account. Success callbacks run when the data has changed already; a refusal reaches the
/// callback as a code and text, or as null where an answer is expected.
/// </summary>
public partial class UserManager
{
    /// <summary>Told once about the next advertisement: placement, skipped, parameter, and whether the server took it.</summary>
    public Action<string, bool, int, bool> OnRecvAdsWatchedCallback;

    public AdsPopInfo selectAds { get; private set; }
    public int selectAdsParam1 { get; private set; }
    public bool isForceSkippableStandAloneAds;

    public void SelectAds(AdsPopInfo entry, int param)
    {
        selectAds = entry;
        selectAdsParam1 = param;
    }

    /// <summary>Tells the player, once, that the server has put another name in place of his.</summary>
    public void NoticeReplaceUserName(string text, Action closed)
    {
        isReplaceUserName = false;
        PageManager.instance.OpenSystemMessage(text, closed);
    }

    /// <summary>Gives a new player his name.</summary>
    public void CreateUser(string name, Action<SvErr, string> callback) => SocialsvProtoGen.Send(new CreateUserSendData { name = name }, _ =>
    {
        isChangeName = true;
        callback?.Invoke(SvErr.None, "");
    }, Refused(callback));

    public void SendChangeUserName(string name, Action<SvErr, string> callback) => SocialsvProtoGen.Send(new ChangeUserNameSendData { name = name }, _ =>
    {
        userInfo.name = name;
        callback?.Invoke(SvErr.None, "");
    }, Refused(callback));

    public void SendAdsWatched(string placementid, bool isSkip, int param, Action<AdsWatchedReceiveData> callback)
    {
        var request = new AdsWatchedSendData { placementid = placementid, is_skip = (sbyte)(isSkip ? 1 : 0), type = AdsParamType.Renovation, param = param };
        SocialsvProtoGen.Send(request, answer =>
        {
            var told = OnRecvAdsWatchedCallback;
            OnRecvAdsWatchedCallback = null;
            told?.Invoke(placementid, isSkip, param, true);
            callback?.Invoke(answer);
        }, () =>
        {
            OnRecvAdsWatchedCallback?.Invoke(placementid, isSkip, param, false);
            callback?.Invoke(null);
        });
    }

    /// <summary>Gives a beginner the reward of a placement without an advertisement.</summary>
    public void SendBeginnerSupport(string placementid, Action<AdsDirectReceiveData> callback) =>
        SocialsvProtoGen.Send(new AdsDirectSendData { placementid = placementid }, answer => callback?.Invoke(answer), () => callback?.Invoke(null));

    public void SendConfirmLostPoint(Action callback) => SocialsvProtoGen.Send(new ConfirmNoticeLostPointSendData(), _ =>
    {
        lostPoint = 0;
        callback?.Invoke();
    }, callback);

    public void SendPostDone(int postid, bool done, Action<RewardCommon[]> callback) => SocialsvProtoGen.Send(
        new PostDoneSendData { uniqid = postid, post_flag = (sbyte)(done ? 1 : 0) }, answer => callback?.Invoke(answer.reward), () => callback?.Invoke(null));

    public void SendEndTutorial(UserTutorialType type, Action<RewardCommon[]> callback) =>
        SocialsvProtoGen.Send(new EndTutorialSendData { type = type }, answer => callback?.Invoke(answer.rewards), () => callback?.Invoke(null));

    public void GetUser() => SocialsvProtoGen.Send(new GetUserSendData());

    private static RecvWarningCallback Refused(Action<SvErr, string> callback) => (code, text) =>
    {
        callback?.Invoke((SvErr)code, text);
        return false;
    };
}
