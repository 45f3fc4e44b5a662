using System.Diagnostics;

namespace Game.Content;

/// <summary>Draws one stage into a PNG file, to be looked at while working on it.</summary>
public static class StagePicture
{
    public static int Take(string stage, string path)
    {
        if (!Window.Open(stage, 1334, 750, offscreen: true)) return 1;
        Stage.Build(stage);
        for (int i = 0; i < 4; i++) Runtime.Frame();
        var clock = Stopwatch.StartNew();
        for (int i = 0; i < 5; i++) Runtime.Frame();
        Capture.Save(path).Wait();
        Console.WriteLine($"{path}: {clock.ElapsedMilliseconds / 5} ms a frame");
        Window.Close();
        return 0;
    }
}
