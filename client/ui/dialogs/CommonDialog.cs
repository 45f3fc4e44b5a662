namespace Game;

/// <summary>
/// The game's message and its question. A text that comes with the opening event is its title, or the name of one of three
/// looks for what went wrong.
/// </summary>
public partial class CommonDialog : CommonDialogBase
{
    // Events
    public const string ToNewsEvent = "ToNews", ToTwitterEvent = "ToTwitter";

    [Saved] public Text txt_Title;

    /// <summary>The buttons that lead to the news about maintenance, and to the game's news page.</summary>
    [Saved] public ButtonEx btn_News, btn_Twitter;

    /// <summary>Signs of a message and of an error; either may be missing.</summary>
    [Saved] public SceneObject go_Sign, go_ErrorSign;

    /// <summary>True for a question, which has two buttons.</summary>
    public bool isYesNoDialog => txt_Button1 != null && txt_Button2 != null;

    internal static string TwitterURL => OutGameSettings.instance == null ? "" : OutGameSettings.instance.twitterURL;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        if (UserManager.instance != null) UserManager.instance.isShowMaintenanceNews = false;
        string look = initEvent.obj.GetObject(0) as string ?? "";
        bool isMaintenance = look == PageManager.ERR_MAINTENANCE_MSG, isTimeout = look == PageManager.ERR_TIMEOUT_MSG;
        bool isError = isMaintenance || isTimeout || look == PageManager.ERR_DIALOG_MSG;
        if (isError) GameUtility.PlaySE2D(SOUND_ID.SE_Error);
        string title = isMaintenance ? GetString("MAINTENANCE_TITLE") : isError ? GetString("ERROR_TITLE") : look;
        if (txt_Title != null && title != "") txt_Title.Content = title;

        if (isMaintenance && btn_News != null && txt_Button1 != null) ExchangeLooks(btn_News, txt_Button1.GetInParents<ButtonEx>(inactiveToo: true));
        Show(btn_News, isMaintenance);
        Show(btn_Twitter, isTimeout && TwitterURL != "");
        if (go_Sign != null) go_Sign.ActiveSelf = !isError;
        if (go_ErrorSign != null) go_ErrorSign.ActiveSelf = isError;
        return base.OnInitialize(ev);
    }

    public override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            case PageManager.BACK_KEY_EVENT:
                ev.name = txt_Button3 != null ? PageEvent.Cancel : isYesNoDialog ? PageEvent.No : PageEvent.Ok;
                break;
            case ToNewsEvent:
                if (UserManager.instance != null) UserManager.instance.isShowMaintenanceNews = true;
                PostEvent(PageEvent.Ok);
                return true;
            case ToTwitterEvent:
                if (TwitterURL != "") Browser.Open(TwitterURL);
                return true;
        }
        return base.OnEvent(ev);
    }

    // Makes the button to the news the prominent one.
    private static void ExchangeLooks(ButtonEx first, ButtonEx second)
    {
        if (second == null || first.Image == null || second.Image == null) return;
        (first.Image.Sprite, second.Image.Sprite) = (second.Image.Sprite, first.Image.Sprite);
        (first.Sprites, second.Sprites) = (second.Sprites, first.Sprites);
        ButtonLook a = first.Get<ButtonLook>(), b = second.Get<ButtonLook>();
        if (a != null && b != null) (a.normal, b.normal) = (b.normal, a.normal);
    }

    private static void Show(ButtonEx button, bool isShown)
    {
        if (button != null) button.Owner.ActiveSelf = isShown;
    }
}
