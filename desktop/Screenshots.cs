using Engine;

namespace Desktop;

/// <summary>Saves what the window would show: for those who have no display, and for tests.</summary>
internal sealed class Screenshots : Component
{
    /// <summary>A picture of the first page; then the program ends.</summary>
    /// <param name="longestWait">In seconds. After that it is taken even without a first page. The gallery has none.</param>
    public static void TakeOne(string path, float longestWait) => Make().Run(One(path, longestWait));

    /// <summary>A picture every few seconds, each in place of the last.</summary>
    public static void TakeOften(string path)
    {
        Log.Info($"The picture is saved every few seconds: {path}\nCtrl+C ends the game.");
        Make().Run(Often(path));
    }

    private static Screenshots Make() => new SceneObject("Screenshots") { SurvivesLoads = true }.Add<Screenshots>();

    private static IEnumerator One(string path, float longestWait)
    {
        yield return Wait.Until(() => StartTime.IsOver || Time.SinceStart > longestWait);
        yield return Wait.Seconds(1); // its parts move into their places
        yield return Wait.EndOfFrame;
        if (!Capture.Save(path).Result) Environment.ExitCode = 1;
        Runtime.Quit();
    }

    private static IEnumerator Often(string path)
    {
        for (float next = 1; ; next += 5)
        {
            yield return Wait.Until(() => Time.UnscaledNow >= next);
            yield return Wait.EndOfFrame;
            Capture.Save(path);
        }
    }
}
