using System.Diagnostics;
using Engine;
using Game;
using Servers;

namespace Desktop;

/// <summary>
/// Starts the program again for players who change to another game on its first screen. It needs other files and servers then, and
/// takes them at its start.
/// </summary>
internal static class NextStart
{
    public const string FullScreen = "--full-screen", WindowFrame = "--window", GoIn = "--go-in";

    private static string? game;
    private static string look = "";

    public static void Offer() => Settings.StartAgain = static (wanted, onAnswer) =>
    {
        string? refusal = null;
        Background.Run(() =>
        {
            try
            {
                if (wanted.StartsWith(OtherGame.Join)) Invitation.Accept(wanted[OtherGame.Join.Length..]);
                else if (wanted == OtherGame.Host && !ServerProcess.MayHost()) refusal = "Another game is hosted on this machine.\nIt has to be closed first.";
            }
            catch (InvalidDataException failure)
            {
                refusal = failure.Message;
            }
        }, () =>
        {
            onAnswer(refusal);
            if (refusal is not null) return;
            (game, look) = (wanted, Window.IsFullScreen ? FullScreen : $"{WindowFrame}={Window.Frame}");
            Runtime.Close();
        });
    };

    /// <summary>The player stays in this game after all.</summary>
    public static void Forget() => game = null;

    /// <summary>To be called last, when the player's files and the servers are free.</summary>
    public static void Begin(string[] args)
    {
        if (game is null) return;
        Guests.LeaveFriend();
        string program = Environment.ProcessPath!;
        // Built from its sources, the game may run as an argument of another program.
        List<string> next = Path.GetFileNameWithoutExtension(program) == "dotnet" ? [Environment.GetCommandLineArgs()[0]] : [];
        next.AddRange(Array.FindAll(args, static arg => arg is not (OtherGame.Host or FullScreen or GoIn) && !arg.StartsWith(OtherGame.Join) && !arg.StartsWith(WindowFrame)));
        next.Add(look);
        if (game != OtherGame.Own) next.Add(game);
        // Who hosts reads his invitation on the title, and who stops hosting may join somebody else there.
        if (game != OtherGame.Host && Settings.Invitation == "") next.Add(GoIn);
        Process.Start(program, next);
    }
}
