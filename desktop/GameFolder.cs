using Engine;

namespace Desktop;

/// <summary>
/// Players move the folder of the game while it runs, delete it, or put another version in its place. The program loads some of its files
/// only when it needs them. Then they are missing, or don't fit it. So it tells the player, and ends.
/// </summary>
internal sealed class GameFolder : Component
{
    // In seconds. When the computer wakes up, a drive that isn't built in needs a moment to come back.
    private const float BetweenLooks = 10;

    public static void Watch() => new SceneObject("GameFolder") { SurvivesLoads = true }.Add<GameFolder>();

    protected override void OnStart() => Run(Look());

    private static IEnumerator Look()
    {
        string? own = Version(null), before = own, now = own;
        // While a new version is being unpacked, the file may be missing for a moment.
        while (now == own || now != before)
        {
            yield return Wait.Seconds(BetweenLooks);
            // The program doesn't end during a match, which has loaded all its files before.
            yield return Wait.While(static () => OwnServers.ArePeopleInRooms);
            (before, now) = (now, Version(own));
            own ??= now; // it couldn't be read at the start
        }
        string reason = now is null
            ? "The folder of the game isn't there any more.\nIf it has been moved, please start the game again from there."
            // Windows doesn't replace the files of a program that is running.
            : OperatingSystem.IsWindows()
                ? "A part of the game has been replaced by another version.\nPlease press OK, unpack it again, and then start it."
                : "Another version of the game has been put in the place of this one.\nPlease start it again.";
        Log.Warning(reason);
        if (!Window.IsOffscreen) SystemDialog.Tell(AppInfo.Name, reason);
        Runtime.Quit();
    }

    // Of the content that lies there. Null without a folder. While another program, such as a virus scanner, holds the file, nothing has changed.
    private static string? Version(string? own)
    {
        string file = Path.Combine(Files.ServedFolder, "version");
        return Files.ReadText(file) ?? (Files.Exists(file) ? own : null);
    }
}
