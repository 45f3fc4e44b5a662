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

    public override void OnPageStart()
    {
        base.OnPageStart();
        invitation.Activate();
    }

    public override bool OnEvent(PageEvent ev)
    {
        if (ev.name == HostEvent) StartAgain("--host");
        else if (ev.name == JoinEvent && invitation.Text.Trim() is var text) StartAgain("--join=" + text[(text.IndexOf('=') + 1)..]);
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
