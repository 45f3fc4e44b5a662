using System.IO;
using Servers;
using Servers.Matches;

namespace Harness;

/// <summary>
/// Two friends on two machines, as <c>scripts/friends</c> starts them: one with the file for his invitation, the other with the
/// invitation.
/// </summary>
public static class FriendsProgram
{
    /// <summary>A match that is short enough to watch</summary>
    public static readonly MatchRules ShortMatch = MatchRules.Default with { Length = 20 };

    public static int Play(string[] args)
    {
        var pace = new FramePace(); // two machines share only the real clock
        if (args is ["friends", "join", var invitation])
        {
            string[] settings = [.. Invitation.Accept(invitation).Select(static setting => $"--{setting.Key}={setting.Value}")];
            using var game = new GameWorld(settings, pace.Await);
            Friends.Join(static text => Console.WriteLine("Ben: " + text));
        }
        else
        {
            using var game = new GameWorld(isHosted: true) { BeforeFrame = pace.Await };
            game.Rooms.Rules = ShortMatch;
            File.WriteAllText(args[2], game.Invite());
            Friends.Host(static text => Console.WriteLine("Ada: " + text));
        }
        return 0;
    }
}
