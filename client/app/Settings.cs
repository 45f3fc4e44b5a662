using System.IO;
using System.Security.Cryptography;
using System.Text.Json;

namespace Game;

/// <summary>
/// How this installation is set up. The values stand in settings.json in the private folder, which only its user can
/// read; <c>--name=value</c> on the command line goes before the file. What must be secret is made at random when the
/// program first runs, and whoever changes it loses what was enciphered with it.
/// </summary>
public static partial class Settings
{
    private const string FileName = "settings.json";
    private const string Letters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789";

    private static readonly JsonSerializerOptions readable = new() { WriteIndented = true, ReadCommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    [SurvivesReset] private static System.Collections.Generic.Dictionary<string, string> values;

    /// <summary>
    /// The login server: a host name, reached by https at port 443, or a whole address such as http://127.0.0.1:8080/.
    /// Without one the program brings its own servers.
    /// </summary>
    public static string LoginAddress { get => Get("login-address"); set => Values["login-address"] = value; }

    /// <summary>Shared with the login server, which checks with it who asks.</summary>
    public static string LoginSalt => Get("login-salt");

    /// <summary>Shared with the social server, for accounts that move to another device.</summary>
    public static string InheritSalt => Get("inherit-salt");

    /// <summary>What the player's account and preferences are enciphered with on this device.</summary>
    public static string CipherKey => Get("cipher-key");
    public static string CipherIv => Get("cipher-iv");

    /// <summary>By which the advertising service knows the game.</summary>
    public static string AdsGameId => Get("ads-game-id");

    /// <summary>What the service that comes with the program does: "nothing" has no videos, with "broken" they fail.</summary>
    public static AdSupply AdsSupply => Enum.TryParse(Get("ads"), ignoreCase: true, out AdSupply supply) ? supply : AdSupply.Videos;

    private static System.Collections.Generic.Dictionary<string, string> Values => values ?? Load([]);

    /// <summary>To be called before anything else reads a setting; other arguments are left to others.</summary>
    /// <exception cref="InvalidDataException">The file can't be read. It is not touched: it holds the keys to the account.</exception>
    public static System.Collections.Generic.Dictionary<string, string> Load(string[] args)
    {
        var stored = ReadFile();
        int known = stored.Count;
        Make("login-salt", 12);
        Make("inherit-salt", 10);
        Make("cipher-key", 32);
        Make("cipher-iv", 32);
        // Any id will do for the service that comes with the program.
        stored.TryAdd("ads-game-id", "brackwater");
        if (stored.Count > known) WriteFile(stored);

        values = new System.Collections.Generic.Dictionary<string, string>(stored);
        foreach (string arg in args)
        {
            int end = arg.IndexOf('=');
            if (arg.StartsWith("--") && end > 2) values[arg[2..end]] = arg[(end + 1)..];
        }
        return values;

        void Make(string name, int length)
        {
            if (!stored.ContainsKey(name)) stored[name] = RandomNumberGenerator.GetString(Letters, length);
        }
    }

    private static string Get(string name) => Values.TryGetValue(name, out string value) ? value : "";

    private static System.Collections.Generic.Dictionary<string, string> ReadFile()
    {
        string path = Path.Combine(Files.PrivateFolder, FileName);
        if (!File.Exists(path)) return [];
        try
        {
            return JsonSerializer.Deserialize<System.Collections.Generic.Dictionary<string, string>>(File.ReadAllBytes(path), readable) ?? [];
        }
        catch (JsonException failure)
        {
            throw new InvalidDataException($"{path} can't be read, line {failure.LineNumber + 1}. Mend it; without it the account on this device is lost.");
        }
    }

    private static void WriteFile(System.Collections.Generic.Dictionary<string, string> stored)
    {
        string path = Path.Combine(Files.PrivateFolder, FileName), unfinished = path + ".part";
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        try
        {
            File.Delete(unfinished); // it might have other rights
            using (var file = new FileStream(unfinished, options))
            {
                JsonSerializer.Serialize(file, stored, readable);
                file.Flush(flushToDisk: true);
            }
            File.Move(unfinished, path, overwrite: true);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The settings can't be saved, so the player will not be known again: {failure.Message}");
        }
    }
}
