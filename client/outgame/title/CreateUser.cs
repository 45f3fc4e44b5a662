namespace Game;

/// <summary>
/// Where a new player chooses his name, and later another one. The keys go into its field, and Escape leaves.
/// </summary>
public sealed partial class CreateUser : Page
{
    // Events
    public const string CreateEvent = "Create", ChangeNameEvent = "ChangeName", ToTitleEvent = "ToTitle", ToNextEvent = "ToNext";
    public const string ToTutorialEvent = "ToTutorial";

    [Saved] public InputFieldEx input;

    /// <summary>Confirms the name.</summary>
    [Saved] public ButtonEx button;

    /// <summary>The most UTF-16 units that a name may have.</summary>
    [Saved] public int limitCharacterCount = 8;

    /// <summary>For players without a name.</summary>
    [Saved] public Text txt_NewUserDescription;

    /// <summary>Ask once more before the name is taken.</summary>
    [Saved] public bool isConfirmCreateUserName = true;

    /// <summary>The account has no name yet.</summary>
    private bool isNewUser = true;

    private bool hasName => !Limits.IsBlank(input.Text);

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        isNewUser = !UserManager.instance.isChangeName;
        input.Text = isNewUser ? GetString("DefaultName") : UserManager.instance.userName;
        button.Interactable = hasName;
        button.clickEventName = isNewUser ? CreateEvent : ChangeNameEvent;
        txt_NewUserDescription.Enabled = isNewUser;
        return base.OnInitialize(ev);
    }

    public override void OnPageStart()
    {
        base.OnPageStart();
        input.Activate();
    }

    /// <summary>The input tells of each change.</summary>
    public void OnChangeEdit(string text)
    {
        if (text.Length > limitCharacterCount)
        {
            // Half a character would be broken text for everybody else.
            int length = char.IsHighSurrogate(text[limitCharacterCount - 1]) ? limitCharacterCount - 1 : limitCharacterCount;
            input.Text = text[..length];
        }
        button.Interactable = hasName;
    }

    /// <summary>The player has left the input, by a key or for something else.</summary>
    public void OnEndEdit(string text)
    {
        if (Input.KeyDown(Key.Enter) && !hasName) input.Activate();
    }

    public override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            case ToBackEvent when isNewUser:
                ev.name = ToTitleEvent;
                NetworkManager.ilogin.GateOut(); // the title begins a log-in of its own
                PageManager.instance.SetNotifyFlags((ulong)NotifyFlag.FailedLogined);
                break;
            case CreateEvent when !hasName:
                return true;
            case CreateEvent when isNewUser && isConfirmCreateUserName:
                PageManager.instance.OpenSystemYesNo(GetString("ConfirmName", input.Text), isYes =>
                {
                    if (isYes) Login();
                    else input.Activate();
                });
                break;
            case CreateEvent:
                Login();
                break;
            case ChangeNameEvent when !hasName || input.Text == UserManager.instance.userName:
                PostEvent(ToNextEvent);
                return true;
            case ChangeNameEvent:
                Busy();
                UserManager.instance.SendChangeUserName(input.Text, OnCreateResv);
                break;
        }
        return base.OnEvent(ev);
    }

    public void Login()
    {
        Busy();
        UserManager.instance.CreateUser(input.Text, OnCreateResv);
    }

    private void OnCreateResv(SvErr code, string text)
    {
        Unbusy();
        if (code == SvErr.None)
        {
            PostEvent(UserManager.instance.IsTutorial(UserTutorialType.IngamePlay) ? ToTutorialEvent : ToNextEvent);
            return;
        }
        if (code == SvErr.UserNameNgString) text = TextIds.NameNotAllowed.text;
        PageManager.instance.OpenSystemMessage(text, () =>
        {
            if (isNewUser) input.Activate();
            else PostEvent(ToNextEvent);
        });
    }
}
