using System.IO;

namespace Game;

/// <summary>
/// Where friends find each other before the game begins: one of them hosts it, and the others enter what he reads beside his
/// crew. The program starts again for it.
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
        if (ev.name == HostEvent) StartAgain("--host");
        else if (ev.name == JoinEvent)
        {
            string text = invitation.Text.Trim();
            text = text[(text.IndexOf('=') + 1)..]; // some say it as on the command line
            PlayerPrefsWrapper.RegisterInvitation(text);
            StartAgain("--join=" + text);
        }
        return base.OnEvent(ev);
    }

    private void StartAgain(string option)
    {
        string refusal = null;
        Busy();
        Main.instance.ShowSending();
        Background.Run(() =>
        {
            try
            {
                Settings.StartAgain(option);
            }
            catch (InvalidDataException failure)
            {
                refusal = failure.Message;
            }
        }, () =>
        {
            Main.instance.HideSending();
            Unbusy();
            if (refusal is not null) PageManager.instance.OpenSystemMessage(GetString("Refused", refusal), () => invitation.Activate());
        });
    }
}
