namespace Packaging;

/// <summary>A kind of system that the game is made for.</summary>
/// <param name="Name">On the command line, and in the name of the zip.</param>
/// <param name="Runtime">What .NET calls it.</param>
/// <param name="Command">Starts the game from a terminal in its folder.</param>
/// <param name="Data">Where the player's files lie.</param>
/// <param name="Way">Tells players how to get there.</param>
/// <param name="Start">Tells players how to start the game.</param>
internal sealed record Target(string Name, string Runtime, string Command, string Data, string Way, string Start)
{
    private const string MacCommand = "Brackwater.app/Contents/MacOS/Brackwater";
    private const string MacData = "~/Library/Application Support/Brackwater";
    private const string MacWay = "Press Shift+Command+G in the Finder and enter that.";
    private const string MacStart = """
        macOS calls the game damaged, since it doesn't come from its shop. So first open a terminal in this folder and say
        xattr -cr Brackwater.app
        Then double-click "Brackwater". If macOS still refuses, open System Settings, "Privacy & Security", and press "Open Anyway".
        """;

    public static readonly Target[] All =
    [
        new("linux", "linux-x64", "./Brackwater", "~/.local/share/Brackwater", "Press Ctrl+L in the file manager and enter that.", """
            Double-click "Brackwater". Where the file manager doesn't start programs, open a terminal in this folder and say
            ./Brackwater
            If permission is denied, because the folder was on a USB stick, say this first:
            chmod +x Brackwater
            It starts only beside the folder "game", and not below a folder with a colon in its name.
            """),
        new("windows", "win-x64", @".\Brackwater", @"%LOCALAPPDATA%\Brackwater", "Enter that at the top of any folder's window.", """
            Unpack the whole folder, then double-click "Brackwater". The first time Windows may say that it doesn't know the game:
            press "More info", then "Run anyway". It starts only beside the folder "game". To have it on your desktop, right-click it
            and choose "Send to", then "Desktop".
            """),
        new("macos", "osx-arm64", MacCommand, MacData, MacWay, MacStart),
        new("macos-intel", "osx-x64", MacCommand, MacData, MacWay, MacStart),
    ];

    public bool IsMac => Runtime.StartsWith("osx");
    public bool IsWindows => Runtime.StartsWith("win");

    /// <summary>The keys that fill the screen. Macs use F11 for something else.</summary>
    public string ScreenKeys => IsMac ? "Ctrl+Cmd+F" : "F11       ";
}
