using LoginCall = proto.LoginsvProtoGen;
using SocialCall = proto.SocialsvProtoGen;

namespace Game;

// The network as the player sees it: a sign while waiting for an answer, and a dialog for each failure, after which the
// game restarts
public partial class Main
{
    /// <summary>A host's servers answer this request when he closes the game.</summary>
    private WebRequest endOfGame;

    public void ShowSending()
    {
        if (Sending.isValid) Sending.instance.Open();
    }

    public void HideSending()
    {
        if (Sending.isValid) Sending.instance.Close();
    }

    /// <summary>Tells of a failure by its HTTP status, or the code of a time-out.</summary>
    public void OnNetWorkMsg(long code, string text)
    {
        HideSending();
        Log.Warning($"The network failed: {code} {text}");
        // A guest can't log in again without his host.
        bool isHostGone = code == 0 && Settings.IsGuest;
        if (isHostGone) Settings.IsFriendsGameOn = false;
        Action next = isHostGone ? Reset : ReturnHome;
        if (code == HttpClient.ERR_TIMEOUT_CODE) PageManager.instance.OpenErrorTimeout(GetErrMessage(ErrorTextIds.TimedOut), ReturnHome);
        else PageManager.instance.OpenErrorMessage(Describe(code, text ?? ""), next);
    }

    /// <summary>Asks whether to retry something that has failed. With "no" the game restarts.</summary>
    public void AskAgain(string question, Action retry)
    {
        HideSending();
        PageManager.instance.OpenSystemQuestion(question, GetErrMessage(ErrorTextIds.TryAgain), GetErrMessage(ErrorTextIds.BackToTitle), isYes =>
        {
            if (isYes) retry();
            else Reset();
        });
    }

    /// <summary>A text of the group "err"; empty when there is none.</summary>
    public string GetErrMessage(int entry) => StringContainer.GetText("err", entry);

    /// <summary>The player is at home and reads no dialog. In rooms and matches the connection tells him that his host has gone.</summary>
    private static bool IsAtHome =>
        UserManager.isValid && UserManager.instance.hasBeenHome && !NetworkManager.isConnectedAct && !PageManager.instance.systemContext.isActive;

    /// <summary>Tells a guest at once when his host closes the game.</summary>
    private IEnumerator AwaitEndOfGame()
    {
        while (!UserManager.isValid || !UserManager.instance.hasBeenHome) yield return null;
        endOfGame = new WebRequest(Settings.LoginAddress + "end");
        yield return endOfGame;
        while (!IsAtHome) yield return null;
        if (endOfGame.Status != 200) yield break;
        Settings.IsFriendsGameOn = false;
        PageManager.instance.OpenErrorMessage(OtherGame.Describe(isClosed: true), Reset);
    }

    /// <summary>Learns whose game this is, and tells a guest that his host can't be reached any more, before his next tap finds it out.</summary>
    private IEnumerator WatchHost()
    {
        var pause = Wait.Seconds(5);
        int missed = 0;
        while (true)
        {
            while (!IsAtHome) yield return null;
            using var request = new WebRequest(Settings.LoginAddress);
            // Nothing comes from a host whose computer sleeps or has left the network, not even a refusal.
            double latest = Time.SinceStart + HttpClient.instance.timeoutTime;
            while (!request.IsDone && Time.SinceStart < latest) yield return null;
            missed = request.Status == 0 ? missed + 1 : 0;
            if (missed == 2) break;
            if (request.Status == 200) OtherGame.hostName = request.Text;
            yield return pause;
        }
        OnNetWorkMsg(0, "");
    }

    /// <summary>Restarts the game. Who was at home already gets there again by himself; the others to the title.</summary>
    private void ReturnHome()
    {
        UserManager.autoLogin = UserManager.isValid && UserManager.instance.hasBeenHome;
        Reset();
    }

    private int OpenSendingUI(string json, SocialCall.SOCIALSV_PROTO_METHOD_DEF method, HttpClient.RecvFunc done)
    {
        ShowSending();
        return 0;
    }

    private void CloseSendingUI(long status, ReadOnlySpan<char> text, SocialCall.SOCIALSV_PROTO_METHOD_DEF method)
    {
        if (NetworkManager.isoc is not { hasMore: true }) HideSending();
    }

    // Only the log gets technical texts, and the pages of other servers.
    private string Describe(long code, string text) => code switch
    {
        0 => GetErrMessage(Settings.IsGuest ? ErrorTextIds.NoHost : ErrorTextIds.NoServer),
        -1 or -2 => GetErrMessage(ErrorTextIds.UnreadableAnswer),
        >= 500 and <= 599 => string.Format(GetErrMessage(ErrorTextIds.ServerFault), code),
        _ when text is "" or ['<' or '{', ..] => string.Format(GetErrMessage(ErrorTextIds.Failed), $"Error {code}"),
        _ => string.Format(GetErrMessage(ErrorTextIds.Failed), text.Replace("<BR>", "\n")),
    };

    private void HookNetwork()
    {
        SocialCall.onErrorRecvCall += OnNetWorkMsg;
        LoginCall.onErrorRecvCall += OnNetWorkMsg;
        SocialCall.onSendCall += OpenSendingUI;
        SocialCall.onRecvCall += CloseSendingUI;
    }

    private void UnhookNetwork()
    {
        endOfGame?.Dispose();
        SocialCall.onErrorRecvCall -= OnNetWorkMsg;
        LoginCall.onErrorRecvCall -= OnNetWorkMsg;
        SocialCall.onSendCall -= OpenSendingUI;
        SocialCall.onRecvCall -= CloseSendingUI;
    }
}
