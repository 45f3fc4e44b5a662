/*
 * Turns a named block of light data into render settings, a sun and the water's colours, and sets
 * up the camera. AddAir makes the Light that PlaceShadow later looks up below Root, so a layout
 * must name its light before its shadow. AddCamera likewise leaves the camera's parent in eye,
 * which Drift needs. The water values go into the material that AddGround puts on the sea.
 */
namespace Game.Content;

/// <summary>Light, air and water of a stage, and the view of it.</summary>
public sealed partial class StageBuilder
{
    private Transform eye;

    private void AddAir(string time)
    {
        var values = new Dictionary<string, string>();
        // Splits at the first space, so a value may hold more spaces. A repeated key keeps its
        // last value, and a key missing from the block throws when it is read below.
        foreach (string line in lights[time].Lines) values[line[..line.IndexOf(' ')]] = line[(line.IndexOf(' ') + 1)..];
        Color Strength(string key) => ModelPart.Vector(values[key]) is var v ? new Color(v.X, v.Y, v.Z) : default;
        Vector4 Four(string key) => DataFile.Numbers(values[key]) is var n ? new Vector4(n[0], n[1], n[2], n[3]) : default;

        var settings = AddEmpty("Air").Add<RenderSettings>();
        settings.SkyLight = Strength("sky");
        settings.GroundLight = Strength("ground");
        settings.Horizon = Color.Hex(values["horizon"]);
        settings.Zenith = Color.Hex(values["zenith"]);
        settings.Halo = Strength("halo");
        settings.Haze = Four("haze");
        settings.Sky = WorldMaterials.Sky;

        var sun = AddEmpty("Sun");
        sun.Owner.Tag = "StageLight";
        // Turn first, then tilt: 30,45 gives the sun the angles (45, 210, 0).
        var toward = DataFile.Numbers(values["sun"]);
        // The light's direction is opposite to the direction toward the sun.
        sun.LocalEuler = new Vector3(toward[1], toward[0] + 180, 0);
        sun.Add<Light>().Color = Strength("light");

        water.Set("_Shallow", Color.Hex(values["shallow"]));
        water.Set("_Mid", Color.Hex(values["mid"]));
        water.Set("_Deep", Color.Hex(values["deep"]));
        water.Set("_Wave", Four("wave"));
    }

    private void AddCamera(Vector3 place, Vector3 target, float view)
    {
        var camera = new SceneObject("Camera") { Tag = "MainCamera" };
        // Camera hangs below Eye, so Drift can move it by name around the place and view set here.
        eye = AddEmpty("Eye");
        eye.LocalPosition = place;
        eye.LookAt(target);
        camera.Transform.SetParent(eye, keepWorld: false);
        var lens = camera.Add<Camera>();
        lens.FieldOfView = view;
        lens.Near = 0.2f;
        lens.Far = 1200;
        camera.Add<StageCamera>();
    }

    /// <summary>Lets the camera sway a little, like somebody who sits and looks.</summary>
    private void Drift(Vector2 reach) => eye.Add<Animator>().Controller = MotionClips.Alone(new AnimationClip("drift", 40, true,
        [new("Camera", ChannelKind.Position)], (_, time) =>
        {
            // One wave sideways and two up and down fit in 40, so the end meets the start without
            // a jump.
            float wave = time / 40 * MathF.Tau;
            return new Vector4(reach.X * MathF.Sin(wave), reach.Y * MathF.Sin(2 * wave + 1), 0, 0);
        }));

    /// <param name="center">The middle of the square in which things throw shadows.</param>
    private void PlaceShadow(Vector2 center, float side)
    {
        var sun = Root.GetInChildren<Light>(inactiveToo: true);
        sun.Transform.LocalPosition = new Vector3(center.X, 0, center.Y);
        sun.ShadowSize = side;
    }
}
