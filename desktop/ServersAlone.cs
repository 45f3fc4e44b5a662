using System.Runtime.InteropServices;
using System.Threading;
using Engine;
using Servers;

namespace Desktop;

/// <summary>Hosts a game without a window, for a machine that is always on.</summary>
internal static class ServersAlone
{
    private static readonly TimeSpan pause = TimeSpan.FromSeconds(5);

    /// <summary>Serves until somebody ends the program.</summary>
    public static int Run(ServerProcess servers)
    {
        Log.Info($"The game is open. Friends start theirs with\n  --join={Game.Settings.Invitation}\nCtrl+C ends it.");
        OwnServers.Tell(servers);
        using var isEnding = new ManualResetEventSlim();
        using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
        using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
        while (!isEnding.Wait(pause))
        {
            if (!servers.HasEnded) continue;
            Log.Warning("The servers have ended. They are started again.");
            servers.Start();
        }
        StoredTexts.Delete(OwnServers.GuestFile);
        return 0;

        void End(PosixSignalContext signal)
        {
            signal.Cancel = true;
            isEnding.Set();
        }
    }
}
