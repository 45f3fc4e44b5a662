namespace Game;

/// <summary>Shows news from the web, with a button that leads to the game's news page.</summary>
public partial class CommonNoticeWebView : CommonWebView
{
    [Saved] public ButtonEx btn_Twitter;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        if (btn_Twitter != null) btn_Twitter.Owner.ActiveSelf = CommonDialog.TwitterURL != "";
        return base.OnInitialize(ev);
    }

    public override bool OnEvent(PageEvent ev)
    {
        if (ev.name != CommonDialog.ToTwitterEvent) return base.OnEvent(ev);
        if (CommonDialog.TwitterURL != "") Browser.Open(CommonDialog.TwitterURL);
        return true;
    }
}
