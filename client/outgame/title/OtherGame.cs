namespace Game;

/// <summary>Leads the player into another game: his own, one that he hosts, or a friend's. The program starts again for it.</summary>
public static class OtherGame
{
    // Switches of the program. The player's own game needs none.
    public const string Own = "", Host = "--host", Join = "--join=";

    /// <summary>The player hosts this game, or has joined a friend's.</summary>
    public static bool IsWithFriends => Settings.Invitation != "" || Settings.IsGuest;

    /// <summary>Friends can't come into this game. They could if the player hosted it.</summary>
    public static bool MayHost => Settings.StartAgain is not null && !IsWithFriends;

    /// <param name="onRefused">Runs when the player has read why that game can't be played now.</param>
    public static void Start(Page page, string game, Action onRefused = null)
    {
        page.Busy();
        Main.instance.ShowSending();
        Settings.StartAgain(game, refusal =>
        {
            Main.instance.HideSending();
            page.Unbusy();
            if (refusal is not null) PageManager.instance.OpenSystemMessage(string.Format(StringContainer.GetText("Host", 1), refusal), onRefused);
        });
    }
}
