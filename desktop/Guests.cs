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
    private const string LastGame = "invitation", IsInside = "is-inside";

    // Held until the program ends
    private static FolderLock? own;

    /// <summary>
    /// In the player's own folder: the friend's game that he has joined last, and whether he is still inside. The title leads him back there.
    /// </summary>
    private static readonly string lastGameFile = Path.Combine(Files.PrivateFolder, "friends", "last.json");

    /// <summary>False when another program plays with the player's files.</summary>
    public static bool TryOwnFolder()
    {
        own = FolderLock.TryTake(Files.PrivateFolder);
        var last = StoredTexts.Read(lastGameFile) ?? [];
        Settings.LastInvitation = last.GetValueOrDefault(LastGame) ?? "";
        if (last.ContainsKey(IsInside)) Task.Run(static () => Settings.IsFriendsGameOn = IsOn(Settings.LastInvitation));
        return own is not null;
    }

    /// <summary>The player has left his friend's game on purpose.</summary>
    public static void LeaveFriend()
    {
        if (StoredTexts.Read(lastGameFile) is { } last && last.Remove(IsInside)) StoredTexts.Write(lastGameFile, last);
    }

    public static void LeaveFolder() => own?.Dispose();

    /// <summary>Joins the game that runs on this machine.</summary>
    /// <exception cref="InvalidDataException">There is no such game.</exception>
    public static void JoinHere(string name, string[] args)
    {
        string host = OwnServers.GuestFile;
        if (!IsGameRunning() || StoredTexts.Read(host) is not { Count: > 0 }) throw new InvalidDataException("Guests join a game that runs on this machine. Start one first.");
        Move(Path.Combine("guests", Path.GetFileName(name)));
        Play(args, () => StoredTexts.Read(host));
    }

    /// <summary>Joins a game that is hosted elsewhere in the network.</summary>
    /// <param name="invitation">ADDRESS/CODE, as the host's game shows it beside his crew.</param>
    /// <exception cref="InvalidDataException">There is no such game, or the code is another one.</exception>
    public static void JoinFriend(string invitation, string[] args)
    {
        var settings = Invitation.Accept(invitation);
        StoredTexts.Write(lastGameFile, new() { [LastGame] = invitation, [IsInside] = "" });
        var known = PlayerPrefsWrapper.PackForFriends();
        Move(Path.Combine("friends", Path.GetFileName(invitation).ToUpperInvariant())); // by the code: the address may change
        Play(args, () => settings);
        PlayerPrefsWrapper.Unpack(known);
    }

    private static bool IsOn(string invitation)
    {
        try
        {
            Invitation.Accept(invitation);
            return true;
        }
        catch (InvalidDataException)
        {
            return false;
        }
    }

    // To a folder that no other program has: NAME, else NAME-2 and so on
    private static void Move(string name)
    {
        string folder = Path.Combine(Files.PrivateFolder, name);
        for (int number = 1; own is null; number++)
        {
            Files.PrivateFolder = number == 1 ? folder : $"{folder}-{number}";
            own = FolderLock.TryTake(Files.PrivateFolder);
        }
    }

    // A running game holds the lock of the player's files.
    private static bool IsGameRunning()
    {
        using var free = FolderLock.TryTake(Files.PrivateFolder);
        return free is null;
    }

    private static void Play(string[] args, Func<Dictionary<string, string>?> host)
    {
        Settings.Load(args);
        Settings.AskHost = host;
        Settings.IsFriendsGameOn = true;
        Settings.FindServers(); // a game with a login address brings no servers of its own
    }
}
