using System.IO;

namespace Harness;

/// <summary>
/// The client as a newly started program has it: no window, and a clock that the test drives. Tests that need no more derive
/// from it; other worlds add pages, servers or content.
/// </summary>
public class TestWorld : IDisposable
{
    private readonly string home = Environment.GetEnvironmentVariable("TZ");
    private DirectoryInfo folder;

    public TestWorld() => Reset();

    /// <summary>A folder on the disk that belongs to this world and is deleted with it.</summary>
    public string Folder => (folder ??= Directory.CreateTempSubdirectory("brackwater-test-")).FullName;

    /// <summary>Lets a time pass, at 30 frames a second.</summary>
    public static void Wait(float seconds) => Frames((int)MathF.Round(seconds * Runtime.FramesPerSecond));

    public static void Frames(int count)
    {
        for (int i = 0; i < count; i++) Runtime.Frame();
    }

    /// <summary>Runs frames until the condition holds; fails when it never does.</summary>
    public static void Until(Func<bool> condition, string what = "an answer")
    {
        var limit = new WaitLimit(what);
        while (!condition())
        {
            limit.Check();
            Runtime.Frame();
            System.Threading.Thread.Yield();
        }
    }

    /// <summary>Takes this machine to another time zone, until the world ends.</summary>
    public static void MoveTo(string zone)
    {
        Environment.SetEnvironmentVariable("TZ", zone);
        TimeZoneInfo.ClearCachedData();
    }

    public virtual void Dispose()
    {
        MoveTo(home);
        Reset();
        folder?.Delete(recursive: true);
    }

    /// <summary>As in a fresh process: only the files are left.</summary>
    protected internal static void Reset()
    {
        Runtime.Reset();
        StaticState.Reset(isNewProcess: true);
    }
}
