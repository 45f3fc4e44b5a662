namespace Game;

/// <summary>Where a new player chooses his name, and later another one.</summary>
public sealed partial class CreateUser : Page
{
    [Saved] public InputFieldEx input;

    /// <summary>Confirms the name.</summary>
    [Saved] public ButtonEx button;

    /// <summary>The most UTF-16 units that a name may have.</summary>
    [Saved] public int limitCharacterCount = 8;

    [Saved] public Text txt_NewUserDescription;

    /// <summary>Ask once more before the name is taken.</summary>
    [Saved] public bool isConfirmCreateUserName = true;

    /// <summary>The account has no name yet.</summary>
    private bool isNewUser = true;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        isNewUser = !UserManager.instance.isChangeName;
        input.Text = isNewUser ? GetString("DefaultName") : UserManager.instance.userName;
        button.Interactable = input.Text != "";
        button.clickEventName = isNewUser ? "Create" : "ChangeName";
        txt_NewUserDescription.Enabled = isNewUser;
        return base.OnInitialize(ev);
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
        button.Interactable = input.Text != "";
    }

    public override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            case "Create" when input.Text == "":
                return true;
            case "Create" when isNewUser && isConfirmCreateUserName:
                PageManager.instance.OpenSystemYesNo(GetString("ConfirmName", input.Text), isYes =>
                {
                    if (isYes) Login();
                });
                break;
            case "Create":
                Login();
                break;
            case "ChangeName" when input.Text == "" || input.Text == UserManager.instance.userName:
                PostEvent("ToNext");
                return true;
            case "ChangeName":
                UserManager.instance.SendChangeUserName(input.Text, OnCreateResv);
                break;
        }
        return base.OnEvent(ev);
    }

    public void Login() => UserManager.instance.CreateUser(input.Text, OnCreateResv);

    private void OnCreateResv(SvErr code, string text)
    {
        if (code == SvErr.None)
        {
            PostEvent(UserManager.instance.IsTutorial(UserTutorialType.IngamePlay) ? "ToTutorial" : "ToNext");
            return;
        }
        if (code == SvErr.UserNameNgString) text = StringContainer.GetText("UserNameErr", 1);
        PageManager.instance.OpenSystemMessage(text, () =>
        {
            if (!isNewUser) PostEvent("ToNext");
        });
    }
}
