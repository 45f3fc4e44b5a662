namespace Game;

/// <summary>
/// Where friends find each other before the game begins: one of them hosts it, and the others enter the invitation that he
/// reads on the title and beside his crew.
/// </summary>
public sealed partial class Together : Page
{
    // Events
    public const string HostEvent = "Host", JoinEvent = "Join";

    [Saved] public InputFieldEx invitation;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        invitation.Text = PlayerPrefsWrapper.GetInvitation(); // friends often come back
        return base.OnInitialize(ev);
    }

    public override void OnPageStart()
    {
        base.OnPageStart();
        invitation.Activate();
    }

    public override bool OnEvent(PageEvent ev)
    {
        if (ev.name == HostEvent) OtherGame.Start(this, OtherGame.Host);
        else if (ev.name == JoinEvent)
        {
            string text = invitation.Text.Replace(" ", "");
            text = text[(text.IndexOf('=') + 1)..]; // some enter the whole switch of the command line
            PlayerPrefsWrapper.RegisterInvitation(text);
            OtherGame.Start(this, OtherGame.Join + text, () => invitation.Activate());
        }
        return base.OnEvent(ev);
    }
}
