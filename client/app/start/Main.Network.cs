using LoginCall = proto.LoginsvProtoGen;
using SocialCall = proto.SocialsvProtoGen;

namespace Game;

// The network as the player sees it: a sign while waiting for an answer, and a dialog for each failure, after which the
// game restarts
public partial class Main
{
    public void ShowSending()
    {
        Sending.instance?.Open();
    }

    public void HideSending()
    {
        Sending.instance?.Close();
    }

    /// <summary>Tells of a failure by its HTTP status, or the code of a time-out.</summary>
    public void OnNetWorkMsg(long code, string text)
    {
        HideSending();
        Log.Warning($"The network failed: {code} {text}");
        if (code == HttpClient.ERR_TIMEOUT_CODE) PageManager.instance.OpenErrorTimeout(GetErrMessage(ErrorTextIds.TimedOut), Reset);
        else PageManager.instance.OpenErrorMessage(Describe(code, text ?? ""), Reset);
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
        0 => GetErrMessage(ThisGame.IsGuest ? ErrorTextIds.NoHost : ErrorTextIds.NoServer),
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
        SocialCall.onErrorRecvCall -= OnNetWorkMsg;
        LoginCall.onErrorRecvCall -= OnNetWorkMsg;
        SocialCall.onSendCall -= OpenSendingUI;
        SocialCall.onRecvCall -= CloseSendingUI;
    }
}
