namespace Game;

/// <summary>Shows news from the web, with a button that leads to the game's news page.</summary>
public partial class CommonNoticeWebView : CommonWebView
{
    [Saved] public ButtonEx btn_Twitter;

    private static string TwitterURL => OutGameSettings.instance == null ? "" : OutGameSettings.instance.twitterURL;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        if (btn_Twitter != null) btn_Twitter.Owner.ActiveSelf = TwitterURL != "";
        return base.OnInitialize(ev);
    }

    public override bool OnEvent(PageEvent ev)
    {
        if (ev.name != CommonDialog.ToTwitterEvent) return base.OnEvent(ev);
        if (TwitterURL != "") Browser.Open(TwitterURL);
        return true;
    }
}
