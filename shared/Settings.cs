using System.Security.Cryptography;

namespace Game;

/// <summary>
/// How this installation is set up. The values stand in settings.json in the private folder, which only its user can
/// read; <c>--name=value</c> on the command line goes before the file. What must be secret is made at random when the
/// program first runs, and changing it makes all enciphered data unreadable.
/// </summary>
public static partial class Settings
{
    private const string FileName = "settings.json";
    // Letters and digits that can't be confused.
    private const string PlainLetters = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";

    private const string Letters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789";

    /// <summary>A hosted game is found at the first of these ports, and needs all of them.</summary>
    public const int FirstPort = 24600, LastPort = 24641;

    /// <summary>Every value that can also be given on the command line.</summary>
    public static readonly (string Switch, string Meaning)[] Switches =
    [
        ("--login-address=ADDRESS", "plays on these servers instead of the game's own"),
        ("--login-certificate=TEXT", "the SHA-256 of their certificate, if the system doesn't trust it"),
        ("--login-salt=TEXT", "a secret that these servers share with their players"),
        ("--inherit-salt=TEXT", "another, for accounts that move to another device"),
        ("--join-code=TEXT", "lets friends in when the game is hosted"),
        ("--cipher-key=TEXT", "opens what is kept of the player on this device"),
        ("--cipher-iv=TEXT", "belongs to it"),
        ("--ads-game-id=TEXT", "by which the advertising service knows the game"),
        ("--ads=videos|nothing|broken", "how the advertisements behave"),
    ];

    [SurvivesReset] private static System.Collections.Generic.Dictionary<string, string> values;

    /// <summary>
    /// The login server: a host name, reached by https at port 443, or a whole address such as http://127.0.0.1:8080/.
    /// Without one the program brings its own servers.
    /// </summary>
    public static string LoginAddress { get => Get("login-address"); set => Values["login-address"] = value; }

    /// <summary>The hash of its certificate, if it is one that only players of that game trust.</summary>
    public static string LoginCertificate { get => Get("login-certificate"); set => Values["login-certificate"] = value; }

    /// <summary>Shared with the login server, which checks with it who asks.</summary>
    public static string LoginSalt => Get("login-salt");

    /// <summary>Shared with the social server, for accounts that move to another device.</summary>
    public static string InheritSalt => Get("inherit-salt");

    /// <summary>The secret that a host tells his friends.</summary>
    public static string JoinCode => Get("join-code");

    /// <summary>The settings that others need to play on this game's servers.</summary>
    public static System.Collections.Generic.Dictionary<string, string> ForGuests => new()
    {
        ["login-certificate"] = LoginCertificate, ["login-salt"] = LoginSalt, ["inherit-salt"] = InheritSalt,
    };

    /// <summary>The key by which the player's account and preferences are encrypted on this device.</summary>
    public static string CipherKey => Get("cipher-key");
    public static string CipherIv => Get("cipher-iv");

    /// <summary>The game's id at the advertising service.</summary>
    public static string AdsGameId => Get("ads-game-id");

    /// <summary>What the service that comes with the program does: "nothing" has no videos, with "broken" they fail.</summary>
    public static AdSupply AdsSupply => Enum.TryParse(Get("ads"), ignoreCase: true, out AdSupply supply) ? supply : AdSupply.Videos;

    private static System.Collections.Generic.Dictionary<string, string> Values => values ?? Load([]);

    public static bool IsSwitch(string arg) =>
        Array.Exists(Switches, known => arg.StartsWith(known.Switch[..(known.Switch.IndexOf('=') + 1)], StringComparison.Ordinal));

    /// <summary>
    /// The file can't be read, or has no keys although there is an account. Everything is made up then, for this run
    /// alone: with new keys in the file the account would be lost.
    /// </summary>
    [SurvivesReset] public static bool IsDamaged { get; private set; }

    /// <summary>To be called before anything else reads a setting; other arguments are left to others.</summary>
    public static System.Collections.Generic.Dictionary<string, string> Load(string[] args)
    {
        string path = Path.Combine(Files.PrivateFolder, FileName);
        var stored = StoredTexts.Read(path);
        IsDamaged = stored is null || !stored.ContainsKey("cipher-key") && Preferences.AreStored;
        stored ??= [];
        int known = stored.Count;
        Make("login-salt", 12);
        Make("inherit-salt", 10);
        Make("join-code", 10, PlainLetters);
        Make("cipher-key", 32);
        Make("cipher-iv", 32);
        // Any id will do for the service that comes with the program.
        stored.TryAdd("ads-game-id", "brackwater");
        if (stored.Count > known && !IsDamaged && !StoredTexts.Write(path, stored))
            Log.Warning("The settings can't be saved, so the player will not be known again.");

        values = new System.Collections.Generic.Dictionary<string, string>(stored);
        foreach (string arg in args)
        {
            int end = arg.IndexOf('=');
            if (arg.StartsWith("--") && end > 2) values[arg[2..end]] = arg[(end + 1)..];
        }
        return values;

        void Make(string name, int length, string letters = Letters)
        {
            if (!stored.ContainsKey(name)) stored[name] = RandomNumberGenerator.GetString(letters, length);
        }
    }

    /// <summary>Takes over what the host of the game has told, see <see cref="ForGuests"/>.</summary>
    public static void Take(System.Collections.Generic.Dictionary<string, string> told)
    {
        foreach (var (name, value) in told) Values[name] = value;
    }

    private static string Get(string name) => Values.TryGetValue(name, out string value) ? value : "";
}
