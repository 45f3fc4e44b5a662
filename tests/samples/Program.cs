namespace SampleTests;

/// <summary>
/// Opens the sample pages in a window, to be walked with the mouse and the Escape key. --page=NAME opens one of them,
/// --picture=FILE saves a picture after three seconds and ends, --plain leaves out the world behind.
/// </summary>
internal static class Program
{
    private static int Main(string[] args)
    {
        if (!Window.Open("Pages", 1334, 750, offscreen: Array.IndexOf(args, "--offscreen") >= 0)) return 1;
        SampleGame.Open(Option(args, "--page=") ?? "SampleTitle", isPlain: Array.IndexOf(args, "--plain") >= 0);
        if (Option(args, "--picture=") is { } file) SampleGame.Main.Run(TakePicture(file));
        Window.Run();
        return 0;
    }

    private static string Option(string[] args, string name) =>
        Array.Find(args, arg => arg.StartsWith(name, StringComparison.Ordinal))?[name.Length..];

    private static System.Collections.IEnumerator TakePicture(string file)
    {
        yield return Wait.Seconds(3);
        yield return Wait.EndOfFrame;
        Capture.Save(file).Wait();
        Runtime.Quit();
    }
}
