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
    private static readonly string ownFolder = Files.PrivateFolder;

    // Of the private folder
    private static FolderLock? taken;

    /// <summary>False when another program plays with the player's files.</summary>
    public static bool TryOwnFolder()
    {
        LeaveFolder();
        taken = FolderLock.TryTake(ownFolder);
        return taken is not null;
    }

    /// <summary>No other program plays with the player's files.</summary>
    public static bool IsOwnFolderFree()
    {
        if (taken is not null && Files.PrivateFolder == ownFolder) return true;
        using var free = FolderLock.TryTake(ownFolder);
        return free is not null;
    }

    /// <summary>Back to the player's own files, which other programs may take now.</summary>
    public static void LeaveFolder()
    {
        taken?.Dispose();
        taken = null;
        Files.PrivateFolder = ownFolder;
        (ThisGame.AskHost, ThisGame.Date, ThisGame.IsHost, ThisGame.Invitation) = (null, "", false, "");
    }

    /// <summary>Joins the game that runs on this machine.</summary>
    /// <exception cref="InvalidDataException">There is no such game, or it has another version.</exception>
    public static void JoinHere(string name, string[] args)
    {
        string host = OwnServers.GuestFile;
        if (IsOwnFolderFree() || StoredTexts.Read(host) is not { Count: > 0 } told)
            throw new InvalidDataException("Guests join a game that runs on this machine. Start one first.");
        if (Invitation.CompareAge(told) != 0) throw new InvalidDataException("The game that is running has another version than this one.\nPlease close it first.");
        Move(Path.Combine("guests", Path.GetFileName(name)));
        Play(args, () => StoredTexts.Read(host));
    }

    /// <summary>Joins a game that is hosted elsewhere in the network.</summary>
    /// <param name="invitation">ADDRESS/CODE, as the host's game shows it beside his crew.</param>
    /// <exception cref="InvalidDataException">There is no such game, or the code is another one.</exception>
    public static void JoinFriend(string invitation, string[] args)
    {
        var settings = Invitation.Accept(invitation);
        LeaveFolder();
        Settings.Load(args);
        if (IsOwnFolderFree()) PlayerPrefsWrapper.RegisterInvitation(invitation);
        var known = PlayerPrefsWrapper.Pack();
        Move(Path.Combine("friends", Path.GetFileName(invitation).ToUpperInvariant())); // by the code: the address may change
        Play(args, () => settings);
        PlayerPrefsWrapper.Unpack(known);
        PlayerPrefsWrapper.RegisterInvitation(invitation);
    }

    // To a folder that no other program has: NAME, else NAME-2 and so on
    private static void Move(string name)
    {
        string folder = Path.Combine(Files.PrivateFolder, name);
        for (int number = 1; taken is null; number++)
        {
            Files.PrivateFolder = number == 1 ? folder : $"{folder}-{number}";
            taken = FolderLock.TryTake(Files.PrivateFolder);
        }
    }

    private static void Play(string[] args, Func<Dictionary<string, string>?> host)
    {
        Settings.Load(args);
        (ThisGame.AskHost, ThisGame.Date) = (host, Invitation.OwnDate);
        ThisGame.FindServers(); // a game with a login address brings no servers of its own
    }
}
