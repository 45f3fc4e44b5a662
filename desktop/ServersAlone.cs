using System.Runtime.InteropServices;
using System.Threading;

namespace Desktop;

/// <summary>Hosts a game without a window, for a machine that is always on.</summary>
internal static class ServersAlone
{
    public const string Switch = "--servers";

    private static readonly TimeSpan pause = TimeSpan.FromSeconds(5);

    /// <summary>Serves until somebody ends the program.</summary>
    public static int Run()
    {
        OwnServers.AwaitStart();
        // Not by way of the log: players send its file when they need help, and the code is a secret.
        string invitation = Game.ThisGame.Invitation;
        Console.Error.WriteLine(invitation == ""
            ? "The game is open, but this machine isn't on a network."
            : $"The game is open. Friends start theirs with\n  --join={invitation}");
        Console.Error.WriteLine("Ctrl+C ends it.");
        using var isEnding = new ManualResetEventSlim();
        using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
        using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
        while (!isEnding.Wait(pause)) OwnServers.Check();
        return 0;

        void End(PosixSignalContext signal)
        {
            signal.Cancel = true;
            isEnding.Set();
        }
    }
}
