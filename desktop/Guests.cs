using System.Net.Http;
using System.Threading.Tasks;
using Engine;
using Game;
using Servers;

namespace Desktop;

/// <summary>
/// Gives each program on this machine a private folder of its own, and takes guests to the servers of another player's game.
/// There they are players of their own, with files of their own.
/// </summary>
internal static class Guests
{
    private const int SecondsToAnswer = 10;

    // Held until the program ends
    private static FolderLock? own;

    /// <summary>False when another program plays with the player's files.</summary>
    public static bool TryOwnFolder() => (own = FolderLock.TryTake(Files.PrivateFolder)) is not null;

    /// <summary>Joins the game that runs on this machine.</summary>
    /// <exception cref="InvalidDataException">There is no such game.</exception>
    public static void JoinHere(string name, string[] args)
    {
        string host = OwnServers.GuestFile;
        if (StoredTexts.Read(host) is not { Count: > 0 }) throw new InvalidDataException("Guests join a game that runs on this machine. Start one first.");
        Move(Path.Combine("guests", Path.GetFileName(name)));
        Play(args, () => StoredTexts.Read(host));
    }

    /// <summary>Joins a game that is hosted elsewhere in the network. The host reads ADDRESS/CODE beside his crew.</summary>
    /// <exception cref="InvalidDataException">There is no such game, or the code is another one.</exception>
    public static void JoinFriend(string invitation, string[] args)
    {
        if (invitation.Split('/') is not [{ Length: > 0 } address, { Length: > 0 } code]) throw new InvalidDataException("Please say --join=ADDRESS/CODE. Your friend reads both beside his crew.");
        if (!address.Contains(':')) address += ":" + Servers.Program.HostPort;
        var settings = Invitation.Open(Fetch($"http://{address}/{Invitation.Path}"), code) ?? throw new InvalidDataException($"The game at {address} has another code than {code}.");
        settings["login-address"] = $"http://{address}/login/";
        Move(Path.Combine("friends", Path.GetFileName(code.ToUpperInvariant())));
        Play(args, () => settings);
    }

    // To a folder that no other program has: NAME, else NAME-2 and so on
    private static void Move(string name)
    {
        string folder = Path.Combine(Files.PrivateFolder, name);
        for (int number = 1; own is null; number++) own = FolderLock.TryTake(Files.PrivateFolder = number == 1 ? folder : $"{folder}-{number}");
    }

    private static void Play(string[] args, Func<Dictionary<string, string>?> host)
    {
        Settings.Load(args);
        Settings.AskHost = host;
        Settings.FindServers(); // a game with a login address brings no servers of its own
    }

    private static byte[] Fetch(string url)
    {
        using var client = new HttpClient { Timeout = TimeSpan.FromSeconds(SecondsToAnswer) };
        try
        {
            return client.GetByteArrayAsync(url).GetAwaiter().GetResult();
        }
        catch (Exception failure) when (failure is HttpRequestException or TaskCanceledException or UriFormatException or InvalidOperationException)
        {
            throw new InvalidDataException($"No game is hosted at {url}: {failure.Message}");
        }
    }
}
