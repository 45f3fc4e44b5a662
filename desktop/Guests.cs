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
    // Held until the program ends
    private static FolderLock? own;

    /// <summary>False when another program plays with the player's files.</summary>
    public static bool TryOwnFolder() => (own = FolderLock.TryTake(Files.PrivateFolder)) is not null;

    public static void LeaveFolder() => own?.Dispose();

    /// <summary>Joins the game that runs on this machine.</summary>
    /// <exception cref="InvalidDataException">There is no such game.</exception>
    public static void JoinHere(string name, string[] args)
    {
        string host = OwnServers.GuestFile;
        using (var free = FolderLock.TryTake(Files.PrivateFolder))
            if (free is not null || StoredTexts.Read(host) is not { Count: > 0 }) throw new InvalidDataException("Guests join a game that runs on this machine. Start one first.");
        Move(Path.Combine("guests", Path.GetFileName(name)));
        Play(args, () => StoredTexts.Read(host));
    }

    /// <summary>Joins a game that is hosted elsewhere in the network. The host reads ADDRESS/CODE beside his crew.</summary>
    /// <exception cref="InvalidDataException">There is no such game, or the code is another one.</exception>
    public static void JoinFriend(string invitation, string[] args)
    {
        var settings = Invitation.Accept(invitation);
        Move(Path.Combine("friends", Path.GetFileName(invitation).ToUpperInvariant())); // by the code: the address may change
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
}
