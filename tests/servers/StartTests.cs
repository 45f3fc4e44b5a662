using System.IO;
using Servers;

namespace ServerTests;

public sealed class StartTests
{
    /// <summary>Players who start the game from their desktop often do so in their home folder, with all their files below it.</summary>
    [Fact]
    public void TheFolderThatTheyAreStartedFromIsLeftAlone()
    {
        if (!OperatingSystem.IsLinux()) return;
        int before = CountWatched();
        using var world = new ServerWorld();
        using var files = new FileServer(Path.Combine(world.Folder, "served"));
        Assert.Equal(before, CountWatched());
    }

    // The system lists the folders that a process watches among its open files.
    private static int CountWatched() => Directory.GetFiles("/proc/self/fdinfo").Sum(static file =>
    {
        try
        {
            return File.ReadLines(file).Count(static line => line.StartsWith("inotify wd"));
        }
        catch (IOException)
        {
            return 0; // closed in the meantime
        }
    });
}
