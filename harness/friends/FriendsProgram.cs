using System.Diagnostics;
using System.IO;
using System.Net;
using System.Threading;
using Servers;
using Servers.Matches;

namespace Harness;

/// <summary>Two friends on two machines, as <c>scripts/friends</c> starts them: one with the file for his invitation, the other with the invitation.</summary>
public static class FriendsProgram
{
    /// <summary>Short enough to watch.</summary>
    public static readonly MatchRules ShortMatch = MatchRules.Default with { Length = 20 };

    private static readonly Stopwatch clock = Stopwatch.StartNew();
    private static double nextFrame;

    public static int Play(string[] args)
    {
        if (args is ["friends", "join", var invitation])
        {
            string[] settings = [.. Invitation.Accept(invitation).Select(static setting => $"--{setting.Key}={setting.Value}")];
            using var game = new GameWorld(null, settings, AwaitTime);
            Friends.Join(static text => Console.WriteLine("Ben: " + text));
        }
        else
        {
            using var game = new GameWorld(address: IPAddress.Any) { BeforeFrame = AwaitTime };
            game.Rooms.Rules = ShortMatch;
            File.WriteAllText(args[2], game.Invite());
            Friends.Host(game, static text => Console.WriteLine("Ada: " + text));
        }
        return 0;
    }

    // Machines have no common clock but the real one.
    private static void AwaitTime()
    {
        nextFrame = Math.Max(nextFrame + 1.0 / Runtime.FramesPerSecond, clock.Elapsed.TotalSeconds);
        Thread.Sleep(TimeSpan.FromSeconds(Math.Max(nextFrame - clock.Elapsed.TotalSeconds, 0)));
    }
}
