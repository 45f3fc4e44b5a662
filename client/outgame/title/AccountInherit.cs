/*
 * Serves two kinds of players with one page, and OnInitialize decides which by the state of the
 * log-in. Without a log-in, the page first gates in, then takes a code, asks before it replaces a
 * player known on this device, sends the code and resets the game. With a log-in, it requests a
 * code and shows it in place of the issue group. Busy is called before each request, and the paths
 * out of it call Unbusy.
 */
using System.Globalization;
using proto;

namespace Game;

/// <summary>
/// Moves an account to another device. A player who is logged in gets a code here. One who isn't enters a code and then plays
/// on with that account.
/// </summary>
public sealed partial class AccountInherit : Page
{
    // Events
    public const string InputInheritIDEvent = "InputInheritID", IssueInheritIDEvent = "IssueInheritID", CopyCodeEvent = "CopyCode";

    [Saved] public InputFieldEx cmp_InheritIDInput;
    [Saved] public SceneObject go_InputGroup, go_IssueGroup;

    /// <summary>Takes the place of the issue group once there is a code.</summary>
    [Saved] public SceneObject go_CodeGroup;
    [Saved] public TextEx txt_Code;

    /// <summary>On the button that copies the code.</summary>
    [Saved] public Text txt_Copy;

    /// <summary>
    /// Set once in OnInitialize and not renewed while the page is open. It picks the visible group,
    /// the event that is obeyed, and whether leaving gates out.
    /// </summary>
    private bool isNoLoginMode;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        isNoLoginMode = NetworkManager.ilogin is not { logined: true };
        // TitleTop gates in before it leads here, so a second request is made only if that state
        // is missing.
        if (isNoLoginMode && NetworkManager.ilogin is not { gateined: true }) GateIn();
        go_InputGroup.ActiveSelf = isNoLoginMode;
        go_IssueGroup.ActiveSelf = !isNoLoginMode;
        go_CodeGroup.ActiveSelf = false;
        return base.OnInitialize(ev);
    }

    public override void OnPageStart()
    {
        base.OnPageStart();
        if (isNoLoginMode) cmp_InheritIDInput.Activate();
    }

    public override IEnumerator OnPostProcess(PageEvent ev)
    {
        // The title begins a log-in of its own.
        if (isNoLoginMode) NetworkManager.ilogin?.GateOut();
        return base.OnPostProcess(ev);
    }

    public override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            case InputInheritIDEvent when cmp_InheritIDInput.Text == "":
                Refuse(GetString("EmptyInheritID"));
                break;
            case InputInheritIDEvent:
                // An event that belongs to the other mode is swallowed here and doesn't reach the
                // base page.
                if (!isNoLoginMode) return true;
                ConfirmCode(cmp_InheritIDInput.Text);
                break;
            case IssueInheritIDEvent:
                if (isNoLoginMode) return true;
                IssueCode();
                break;
            case CopyCodeEvent:
                Window.Clipboard = txt_Code.Content;
                txt_Copy.Content = GetString("Copied");
                break;
        }
        return base.OnEvent(ev);
    }

    private void GateIn()
    {
        // A busy manager ignores other requests, and would never call back.
        if (UserManager.instance.isBusy)
        {
            PostEvent(PageEvent.Back);
            return;
        }
        Busy();
        // The first callback only lifts the busy state, and the player can type. The second means
        // that the page can't be used: it goes back, but where there is news only after that has
        // been closed.
        UserManager.instance.GateinOnly(_ => Unbusy(), showNews =>
        {
            Unbusy();
            if (showNews) PageManager.instance.OpenSystemNoticeWebView(NetworkManager.ilogin.webUrl, GetString("STR_News"), () => PostEvent(PageEvent.Back));
            else PostEvent(PageEvent.Back);
        });
    }

    /// <summary>The player who is on this device gives way to the other one for good.</summary>
    private void ConfirmCode(string code)
    {
        // The question names the player by his user name, or by his support ID if he has none. If
        // both are empty, no player is known here who could be lost, and the code is sent without
        // asking.
        string name = PlayerPrefsWrapper.GetUserName();
        if (name == "") name = PlayerPrefsWrapper.GetSupportID();
        if (name == "") EnterCode(code);
        else PageManager.instance.OpenSystemConfirm(GetString("ReplacePlayer", name), GetString("Replace"), GetString("Keep"), isYes =>
        {
            if (this == null) return;
            if (isYes) EnterCode(code);
            else PostEvent(PageEvent.Back);
        });
    }

    private void EnterCode(string code)
    {
        Busy();
        // A negative result is a refusal. Its text is shown, or a general error message if the
        // text is null or empty, and then the input is active again.
        bool isSent = NetworkManager.ilogin is { } login && login.SendInheritCodeEnter2(PlayerPrefsWrapper.GetUuid(), code, (result, text) =>
        {
            Unbusy();
            if (result < 0) Refuse(string.IsNullOrEmpty(text) ? Main.instance.GetErrMessage(ErrorTextIds.UnreadableAnswer) : text);
            else PageManager.instance.OpenSystemMessage(GetString("CompleteAccountInherit"), static () =>
            {
                // Must be set before the reset: the title reads it in InitUI and then logs in by
                // itself, unless there are terms to agree to or the preferences are damaged.
                UserManager.autoLogin = true;
                Main.instance.Reset();
            });
        });
        // If there is no log-in object or the request was not sent, the busy state ends here and
        // the page goes back.
        if (isSent) return;
        Unbusy();
        PostEvent(PageEvent.Back);
    }

    /// <summary>Once the player has read the reason, he can type again.</summary>
    private void Refuse(string reason) => PageManager.instance.OpenSystemMessage(reason, () =>
    {
        // The page may be gone by the time the message is closed.
        if (this != null) cmp_InheritIDInput.Activate();
    });

    private void IssueCode()
    {
        Busy();
        int result = SocialsvProtoGen.Send(new InheritCodePublishSendData(), answer =>
        {
            if (this == null) return;
            Unbusy();
            // The invariant culture keeps the reading independent of the system's language. A text
            // that can't be read throws nothing but leaves 0001/01/01 00:00:00, which the notice
            // then shows.
            DateTime.TryParse(answer.expire_time, CultureInfo.InvariantCulture, out var end);
            txt_Code.Content = answer.inherit_code;
            go_IssueGroup.ActiveSelf = false;
            go_CodeGroup.ActiveSelf = true;
            PageManager.instance.OpenSystemMessage(
                GetString("InheritIDNotice", answer.inherit_code, end.ToString("yyyy/MM/dd HH:mm:ss", CultureInfo.InvariantCulture)));
        }, () =>
        {
            Unbusy();
            // A reason is shown only if the common data holds a negative res_code. Otherwise the
            // issue group just becomes usable again.
            if (NetworkManager.isoc?.commonData is { res_code: < 0 } refusal) PageManager.instance.OpenSystemMessage(refusal.res_str);
        });
        // A negative return value also ends the busy state, so that the player can try again.
        if (result < 0) Unbusy();
    }
}
