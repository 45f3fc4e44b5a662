using System.Diagnostics;
using Game.Content.Stages;

namespace Game.Content;

/// <summary>Draws one stage into a PNG file, to be looked at while working on it.</summary>
public static class StageScreenshot
{
    /// <param name="seconds">Seconds that pass on the stage before the picture is taken.</param>
    /// <param name="views">Where to look from and at, each as x,y,z, for another view than the stage's own. Further pairs give further pictures.</param>
    public static int Take(string stage, string path, float seconds, params string[] views)
    {
        if (!Window.Open(stage, 1334, 750, offscreen: true)) return 1;
        var places = Array.Find(StagePlaces.All, places => places.Scene == stage);
        StageBuilder.Build(stage, places?.Occupied);
        if (places is not null) Furnish(places);
        if (Camera.Main == null)
        {
            var camera = new SceneObject("Camera") { Tag = "MainCamera" }.Add<Camera>();
            camera.FieldOfView = 48;
            camera.Near = 0.2f;
            camera.Far = 1200;
            camera.Transform.Position = new Vector3(0, 4.3f, 1.8f);
            camera.Transform.LookAt(new Vector3(0, 1.4f, 9.2f));
        }
        for (int i = 0; i < 20; i++) Runtime.Frame(0); // until all shaders are ready
        for (int i = 0; i < seconds * Runtime.FramesPerSecond; i++) Runtime.Frame();
        for (int i = 0; i < Math.Max(views.Length / 2, 1); i++)
        {
            if (views.Length > 1)
            {
                Camera.Main!.Transform.Position = ModelPart.Vector(views[i * 2]);
                Camera.Main.Transform.LookAt(ModelPart.Vector(views[i * 2 + 1]));
                Runtime.Frame(0);
            }
            Capture.Save(i == 0 ? path : System.IO.Path.ChangeExtension(path, $"{i + 1}.png")).Wait();
        }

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

    /// <summary>Adds what the game puts on the island at the start of a match.</summary>
    private static void Furnish(StagePlaces places)
    {
        SceneObject.MakeTemplates = true;
        var gimmickTemplates = GimmickTemplates.All();
        var facilityTemplates = FacilityTemplates.All();
        SceneObject.MakeTemplates = false;
        foreach (var row in places.GimmickRows)
        {
            string address = Array.Find(Gimmicks.Rows, kind => kind.container_key == row.container_key).templatePath;
            Put(Array.Find(gimmickTemplates, template => address.EndsWith("/" + template.Name)).Owner, row.x_position, row.z_position, row.y_rotation);
        }
        foreach (var row in places.FacilityRows.Where(static row => row.container_key != FacilityIds.Landing))
            Put(Array.Find(facilityTemplates, template => template.facilityID == row.container_key).Owner, row.x_position, row.z_position, row.y_rotation);

        static void Put(SceneObject template, float x, float z, float turn)
        {
            var copy = EngineObject.Copy(template);
            (copy.Transform.Position, copy.Transform.LocalEuler) = (new Vector3(x, 0, z), new Vector3(0, turn, 0));
        }
    }
}
