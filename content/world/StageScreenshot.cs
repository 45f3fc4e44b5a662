using System.Diagnostics;

namespace Game.Content;

/// <summary>Draws one stage into a PNG file, to be looked at while working on it.</summary>
public static class StageScreenshot
{
    /// <param name="seconds">How long the stage has been alive by then.</param>
    /// <param name="view">Where to look from and at, each as x,y,z, for another view than the stage's own.</param>
    public static int Take(string stage, string path, float seconds, params string[] view)
    {
        if (!Window.Open(stage, 1334, 750, offscreen: true)) return 1;
        StageBuilder.Build(stage);
        if (Camera.Main == null)
        {
            var camera = new SceneObject("Camera") { Tag = "MainCamera" }.Add<Camera>();
            (camera.FieldOfView, camera.Near, camera.Far, camera.Transform.Position) = (48, 0.2f, 1200, new Vector3(0, 4.3f, 1.8f));
            camera.Transform.LookAt(new Vector3(0, 1.4f, 9.2f));
        }
        if (view is [var from, var to])
        {
            Camera.Main!.Transform.Position = ModelPart.Vector(from);
            Camera.Main.Transform.LookAt(ModelPart.Vector(to));
        }
        for (int i = 0; i < 20; i++) Runtime.Frame(0); // until all shaders are ready
        for (int i = 0; i < seconds * Runtime.FramesPerSecond; i++) Runtime.Frame();
        Capture.Save(path).Wait();

        const int frames = 30;
        using var process = Process.GetCurrentProcess();
        var (clock, before) = (Stopwatch.StartNew(), process.TotalProcessorTime);
        for (int i = 0; i < frames; i++) Runtime.Frame();
        process.Refresh();
        double work = (process.TotalProcessorTime - before).TotalMilliseconds / frames;
        Console.WriteLine($"{path}: {clock.ElapsedMilliseconds / frames} ms a frame, {work:0} ms of all processors together");
        Window.Close();
        return 0;
    }
}
