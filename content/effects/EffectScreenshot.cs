/*
 * Opens an offscreen window, builds the match stage and adds a floor at height 50 with the effects
 * of WorldEffects standing on it. Frames are then run by hand until the wanted time has passed,
 * and the picture is saved. The result is 1 if the window can't be opened, otherwise 0.
 */
namespace Game.Content;

/// <summary>Draws all effects of the world side by side into a PNG file, so many seconds after their beginning.</summary>
public static class EffectScreenshot
{
    private const int Columns = 8;
    private const float Step = 2.9f;

    public static int Take(float seconds, string path)
    {
        if (!Window.Open("Effects", 1334, 750, offscreen: true)) return 1;
        StageBuilder.Build("match");
        var camera = Camera.Main;
        if (camera == null) camera = new SceneObject("Camera") { Tag = "MainCamera" }.Add<Camera>();
        camera.Transform.SetParent(null, keepWorld: false);
        camera.Transform.Position = new Vector3(0, 64, -9);
        camera.Transform.LookAt(new Vector3(0, 50, 1));
        camera.FieldOfView = 50;
        var floorModel = new ModelBuilder(1);
        floorModel.Add(ModelPart.Parse("box 28,.1,22 path @0,-.1,0"));
        var floor = new SceneObject("Floor").Add<MeshRenderer>();
        floor.Mesh = WorldMeshes.From(floorModel.Result, "floor");
        floor.SharedMaterial = WorldMaterials.Solid;
        floor.Transform.Position = new Vector3(0, 50, 0);
        for (int i = 0; i < 3; i++) Runtime.Frame();

        var effects = WorldEffects.All();
        // Eight to a row, centred on x: columns 0 and 7 stand at -10.15 and 10.15. Effect 8 begins
        // the next row, 2.9 nearer the camera.
        for (int i = 0; i < effects.Length; i++)
            effects[i].Finish().Transform.Position = new Vector3((i % Columns - (Columns - 1) / 2f) * Step, 50, 6.5f - i / Columns * Step);
        for (float time = 0; time < seconds; time += 1 / 30f) Runtime.Frame();
        Capture.Save(path).Wait();
        Window.Close();
        return 0;
    }
}
