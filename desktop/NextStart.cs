using System.Diagnostics;
using Engine;
using Game;
using Servers;

namespace Desktop;

/// <summary>
/// Starts the program again for players who host or join a game from its first screen. It needs other files and servers then, and
/// takes them at its start.
/// </summary>
internal static class NextStart
{
    private const string Join = "--join=";

    private static string? option;

    public static void Offer() => Settings.StartAgain = static wanted =>
    {
        if (wanted.StartsWith(Join)) Invitation.Accept(wanted[Join.Length..]);
        option = wanted;
        Runtime.Quit();
    };

    /// <summary>To be called last, when the player's files and the servers are free.</summary>
    public static void Begin(string[] args)
    {
        if (option is null) return;
        string program = Environment.ProcessPath!;
        // Built from its sources, the game may run as an argument of another program.
        string[] first = Path.GetFileNameWithoutExtension(program) == "dotnet" ? [Environment.GetCommandLineArgs()[0]] : [];
        Process.Start(program, [.. first, .. args, option]);
    }
}
