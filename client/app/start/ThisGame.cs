namespace Game;

/// <summary>The game that is played: the player's own, one that he hosts, or a friend's. <see cref="OtherGame"/> leads into the next one.</summary>
public static partial class ThisGame
{
    /// <summary>
    /// Set for guests: reads where the host's servers are now. He may have restarted them at another address, so this is asked before
    /// each log-in. Its values replace those of the settings.
    /// </summary>
    [SurvivesReset] public static Func<System.Collections.Generic.Dictionary<string, string>> AskHost;

    /// <summary>Set for guests: the date of this program's last commit. The host may have taken another game since he invited them.</summary>
    [SurvivesReset] public static string Date = "";

    /// <summary>Friends can join this game.</summary>
    [SurvivesReset] public static bool IsHost;

    /// <summary>The ADDRESS/CODE by which their programs do. Empty while this machine is in no network.</summary>
    [SurvivesReset] public static string Invitation = "";

    /// <summary>The servers are another player's.</summary>
    public static bool IsGuest => AskHost is not null;

    /// <summary>To be called before the login server is asked for anything.</summary>
    public static void FindServers()
    {
        Settings.Take(AskHost?.Invoke() ?? []);
        TrustedServers.KnownHash = Settings.LoginCertificate;
    }
}
