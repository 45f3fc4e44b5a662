using System.Diagnostics;
using System.IO;
using Servers.Matches;

namespace Harness;

/// <summary>
/// Plays short matches one after the other in one program, each from home and back there, and prints memory, open files and
/// frame times after each: <c>scripts/matches row 20</c>. The last line should look like the second.
/// </summary>
public static class MatchesInARow
{
    /// <summary>Seconds; long enough for fights, storms and the raft.</summary>
    private const int Length = 90;

    public static void Play(int count)
    {
        Log.Written += static (level, text) =>
        {
            if (level == LogLevel.Error) Console.WriteLine("error: " + text.Split('\n')[0]);
        };
        using var game = new GameWorld();
        game.Rooms.Rules = MatchRules.Default with { Length = Length, FacilityShare = 0.3f };
        GameWorld.BeginAtHome();
        game.World.Players[UserManager.instance.userId].User.level = 5; // the battles of new players are scripted
        UserManager.instance.userInfo.level = 5;
        Console.WriteLine("match  managed  process  files  frame  longest");
        for (int match = 1; match <= count; match++)
        {
            var (average, longest) = PlayOne();
            GC.Collect();
            GC.WaitForPendingFinalizers();
            using var process = Process.GetCurrentProcess();
            Console.WriteLine($"{match,5} {GC.GetTotalMemory(true) >> 20,5} MB {process.WorkingSet64 >> 20,5} MB {Directory.GetFiles("/proc/self/fd").Length,6} {average,4:0.0} ms {longest,5:0} ms");
        }
    }

    /// <returns>Milliseconds of a frame.</returns>
    private static (double Average, double Longest) PlayOne()
    {
        MatchPlayer.EnterBattle();
        var person = new ScriptedPerson();
        double sum = 0, longest = 0;
        int frames = 0;
        while (InGameManager.instance.recvResultNotice is null)
        {
            person.Play();
            double start = WorkClock.Now;
            GameWorld.Frame();
            double time = WorkClock.Now - start;
            sum = sum + time;
            longest = double.Max(longest, time);
            frames = frames + 1;
        }
        GameWorld.Reach("InGameResult");
        GameWorld.Take(InGameResult.ToNextEvent);
        GameWorld.ReachHome();
        return (sum / frames, longest);
    }
}
