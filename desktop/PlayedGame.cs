using Engine;
using Game;
using Servers;

namespace Desktop;

/// <summary>
/// The game that the program plays: the player's own, one that he hosts, or a friend's. Each has its own files and servers. The player
/// changes to another one on the title, and the window stays.
/// </summary>
internal static class PlayedGame
{
    /// <summary>
    /// Finds the files and servers of the game that the switches name. False when another program plays with the player's own files.
    /// </summary>
    /// <exception cref="InvalidDataException">There is no such game.</exception>
    public static bool TryBegin(string[] args)
    {
        if (Array.Find(args, static arg => arg.StartsWith(OtherGame.Join)) is { } friend) Guests.JoinFriend(friend[OtherGame.Join.Length..], args);
        else
        {
            if (!Guests.TryOwnFolder()) return false;
            Settings.Load(args);
            if (Settings.LoginAddress != "") return true;
            OwnServers.Start(args);
        }
        OtherGame.Prepare = (wanted, onAnswer) =>
        {
            string? refusal = null;
            Background.Run(() => refusal = Refuse(wanted), () =>
            {
                if (refusal is null) Reset.Between = Change([.. Array.FindAll(args, Settings.IsSwitch), wanted]);
                onAnswer(refusal);
            });
        };
        return true;
    }

    // Why that game can't be played now. Null if it can.
    private static string? Refuse(string wanted)
    {
        if (!wanted.StartsWith(OtherGame.Join))
            return !Guests.IsOwnFolderFree() ? "Your own game is open in another window.\nClose that one first."
                : wanted == OtherGame.Host && !ServerProcess.MayHost() ? OwnServers.NotHosted : null;
        try
        {
            Invitation.Accept(wanted[OtherGame.Join.Length..]);
            return null;
        }
        catch (InvalidDataException failure)
        {
            return failure.Message;
        }
    }

    // Runs while nothing of the old game is left and the next one hasn't begun.
    private static IEnumerator Change(string[] args)
    {
        Preferences.Save();
        // A player who has played with a friend first need not answer everything again in his own game.
        var known = ThisGame.IsGuest ? PlayerPrefsWrapper.Pack() : [];
        var end = OwnServers.End();
        yield return Wait.Until(() => end.IsCompleted);
        bool hasBegun = Try(() => Begin(args));
        // The friend has closed his game in this moment.
        if (!hasBegun && args[^1].StartsWith(OtherGame.Join)) hasBegun = Try(() => Begin(args[..^1]));
        yield return Wait.While(static () => OwnServers.AreStarting);
        if (!hasBegun || !Try(OwnServers.AwaitStart)) Runtime.Quit(); // the old game is gone

        void Begin(string[] args)
        {
            if (!TryBegin(args)) throw new IOException("Your own game is open in another window.");
            PlayerPrefsWrapper.Unpack(known);
        }
    }

    private static bool Try(Action step)
    {
        try
        {
            step();
            return true;
        }
        catch (Exception failure) when (failure is InvalidDataException or IOException)
        {
            Log.Error(failure.Message);
            SystemDialog.Tell(AppInfo.Name, failure.Message);
            return false;
        }
    }
}
