namespace Game;

/// <summary>Leads the player into another game: his own, one that he hosts, or a friend's. The window stays.</summary>
public static partial class OtherGame
{
    // Switches of the program. The player's own game needs none.
    public const string Own = "", Host = "--host", Join = "--join=";

    /// <summary>
    /// Looks whether another game can be played, and calls the second argument: with the reason if it can't, else with null. The next
    /// reset then leads into that game. Null where the program has only one game.
    /// </summary>
    [SurvivesReset] public static Action<string, Action<string>> Prepare;

    /// <summary>Friends can't come into this game. They could if the player hosted it.</summary>
    public static bool MayHost => Prepare is not null && !ThisGame.IsHost && !ThisGame.IsGuest;

    /// <summary>A host is asked first: in his friends' matches and at their homes the game ends, too.</summary>
    /// <param name="onRefused">Runs when the player has read why that game can't be played now.</param>
    public static void Start(Page page, string game, Action onRefused = null)
    {
        if (!ThisGame.IsHost) Runtime.Leave(() => Change(page, game, onRefused));
        else PageManager.instance.OpenSystemConfirm(TextIds.AskStopHosting.text, TextIds.StopHosting.text, TextIds.Stay.text, isYes =>
        {
            if (isYes && page != null) Change(page, game, onRefused);
        });
    }

    private static void Change(Page page, string game, Action onRefused)
    {
        page.Busy();
        Main.instance.ShowSending();
        Prepare(game, refusal =>
        {
            Main.instance.HideSending();
            if (refusal is null)
            {
                // The title shows a new host his invitation, and lets a player who stops hosting join somebody else.
                UserManager.autoLogin = game != Host && !ThisGame.IsHost;
                Main.instance.Reset();
                return;
            }
            page.Unbusy();
            PageManager.instance.OpenSystemMessage(string.Format(TextIds.GameNotChanged.text, refusal), onRefused);
        });
    }
}
