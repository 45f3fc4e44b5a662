namespace Game;

/// <summary>
/// Tells at home whose game this is when friends meet in it. A press gives the host his invitation and lets him stop hosting, and
/// leads a guest back to his own game.
/// </summary>
public sealed partial class GameSign : Component
{
    public const string PressEvent = "ShowGame";

    [Saved] public ButtonEx button;
    [Saved] public TextEx txt_Game;

    private string shownHost;

    private static string Title => Settings.IsGuest ? Text(5, OtherGame.Friend) : Text(3);

    public static void Open(Page home)
    {
        if (Settings.IsGuest) PageManager.instance.OpenSystemQuestion(Text(6, Title), Text(7), Text(8), isYes =>
        {
            if (isYes && home != null) OtherGame.Start(home, OtherGame.Own);
        });
        else PageManager.instance.Ask("SystemYesNoCancel", [Text(9, Title, Settings.Invitation), Text(10), Text(12), Text(11)], answer =>
        {
            if (answer == PageEvent.Yes) Share.Show(Settings.Invitation);
            else if (answer == PageEvent.No && home != null) OtherGame.Start(home, OtherGame.Own);
        });
    }

    protected override void OnStart()
    {
        Owner.ActiveSelf = OtherGame.IsWithFriends;
        button.Enabled = !Settings.IsGuest || Settings.ChangeGame is not null; // the own game may be open in another window
    }

    // The host's servers tell his name a moment after the player has come home, and again when he changes it.
    protected override void OnFrame()
    {
        if (shownHost == OtherGame.hostName) return;
        shownHost = OtherGame.hostName;
        txt_Game.Content = Title;
    }

    private static string Text(int row, params string[] parts) => string.Format(StringContainer.GetText("Host", row), parts);
}
