/*
 * Shows animation on figures built of boxes, whose motions are computed and not loaded. States
 * puts five figures in a row, with buttons that fade them between states; Cutscene plays a
 * timeline of walk, path, camera, lamp and signal. Both get their figures from AddFigure, which
 * names the bones as in the joints table. Motion makes a clip with one rotation channel for each
 * joint, and Angles gives the turn of a joint at a given time.
 */
using Engine;

namespace Desktop;

internal static class MotionScenes
{
    /// <summary>
    /// The place in this table is the channel number in Motion, and the names have to be those
    /// AddFigure gives its bones.
    /// </summary>
    private static readonly string[] joints = ["hips", "spine", "head", "armR", "armL", "legR", "legL"];

    public static void States(GalleryArea area)
    {
        var world = WorldView.Open(area, 0, 0, 1070, 480);
        var figures = new Animator[5];
        // Places run from -2.2 to 2.2 in steps of 1.1, around the middle.
        for (int i = 0; i < figures.Length; i++) figures[i] = AddFigure(world, new Vector3(i * 1.1f - 2.2f, 0, 0));
        string[] states = ["idle", "walk", "swing", "dead"];
        for (int i = 0; i < states.Length; i++)
        {
            // Declared inside the loop, so each button keeps its own name; the counter i is shared
            // by all rounds.
            string state = states[i];
            area.Button(state, i * 180, 510, onClick: () => Array.ForEach(figures, figure => figure.CrossFade(state, 0.2f)));
        }
        area.Caption("Pace", 760, 510);
        var pace = area.Slider(760, 534, 300);
        // The value is doubled, so the 0.5 set below stands for normal pace.
        pace.ValueChanged.Add(value => Array.ForEach(figures, figure => figure.Speed = value * 2));
        pace.Value = 0.5f;
        figures[1].Play("walk");
        figures[2].Play("swing");
        figures[3].Play("dead");
    }

    public static void Cutscene(GalleryArea area)
    {
        var world = WorldView.Open(area, 0, 0, 1070, 480);
        var hero = AddFigure(world, new Vector3(-3, 0, 0));
        var lamp = world.AddBox("Lamp", new Vector3(1.6f, 0, 0), new Vector3(0.2f, 1, 0.2f), GalleryArt.Gold);

        // The idle clip begins at 2.6 while the walk lasts until 3, so the two overlap for 0.4
        // seconds. It ends at 4, like the other tracks.
        var walk = new AnimationTrack { Clips = [Clip(0, 3, "walk"), Clip(2.6f, 1.4f, "idle")] };
        // Channel 0 is the place: x goes from -3 to 1 in 2.8 seconds, passing -1 at 1.4, and then
        // stays. Channel 1 is a fixed quaternion; sine and cosine of an eighth of a circle make a
        // quarter turn about the upright axis.
        var way = new AnimationTrack
        {
            Clips = [new() { Duration = 4, Asset = new AnimationClipAsset { Clip = new AnimationClip("way", 4, false,
                [new("", ChannelKind.Position), new("", ChannelKind.Rotation)], static (channel, time) => channel == 0
                    ? new Vector4(-3 + Math.Min(time / 2.8f, 1) * 4, 0, 0, 0)
                    : new Vector4(0, MathF.Sin(MathF.PI / 4), 0, MathF.Cos(MathF.PI / 4))) } }],
        };
        // Goes from (0, 1.6, -5) to (1, 1.2, -3.8) in the four seconds, so it drifts sideways and
        // down while it comes closer.
        var camera = new AnimationTrack
        {
            Clips = [new() { Duration = 4, Asset = new AnimationClipAsset { Clip = new AnimationClip("camera", 4, false,
                [new("", ChannelKind.Position)], static (_, time) => new Vector4(time * 0.25f, 1.6f - time * 0.1f, -5 + time * 0.3f, 0)) } }],
        };
        // Begins at 2.8, the moment the way reaches its end, and so does the signal below.
        var lit = new ActivationTrack { Clips = [new() { Start = 2.8f, Duration = 1.2f, Asset = new PlainClip() }] };
        var signals = new SignalTrack { Markers = [new SignalEmitter { Name = "The lamp is lit.", Time = 2.8f }] };

        // The walk moves the joints and the way carries the whole figure: an animator for each.
        var carrier = new SceneObject("Carrier") { Layer = WorldView.Layer };
        carrier.Transform.SetParent(world.Root.Transform, keepWorld: false);
        hero.Transform.SetParent(carrier.Transform, keepWorld: false);
        // The carrier's track holds the whole place, so an offset left on the hero would be added
        // to it.
        hero.Transform.LocalPosition = Vector3.Zero;

        var director = world.Add<Director>("Director", Vector3.Zero);
        director.Asset = new TimelineAsset { Tracks = [walk, way, camera, lit, signals] };
        director.SetBinding(walk, hero);
        director.SetBinding(way, carrier);
        director.SetBinding(camera, world.Camera);
        director.SetBinding(lit, lamp);
        director.SetBinding(signals, director.Add<Listener>());
        // The listener needs its area before the director runs, as each notification is passed
        // straight on to it.
        director.Get<Listener>()!.Area = area;
        director.Stopped += _ => area.Tell("The end.");
        director.Wrap = DirectorWrap.None;
        // Puts everything in its state at time zero, so that the scene is right before Play is
        // pressed.
        director.Evaluate();

        area.Button("Play", 0, 510, onClick: director.Play);
        area.Button("Pause", 180, 510, onClick: director.Pause);
        area.Button("Skip", 360, 510, onClick: () =>
        {
            // Setting the time alone is followed by Evaluate, so that the end is also shown while
            // the director is not playing.
            director.Time = director.Duration;
            director.Evaluate();
        });
    }

    private sealed class Listener : Component, INotificationReceiver
    {
        public GalleryArea Area = null!;
        public void OnNotify(Director origin, Marker notification, object? context) => Area.Tell(notification.Name);
    }

    /// <summary>A figure of boxes that stands, walks, swings and dies.</summary>
    public static Animator AddFigure(WorldView world, Vector3 place)
    {
        var figure = world.Add<Animator>("Figure", place);
        figure.Transform.Euler = new Vector3(0, 200, 0);
        // Each joint is given from its parent's joint. The hips are at 0.55 and the legs start
        // 0.04 lower, so a leg box set 0.5 below its joint starts at 0.01, just above the ground.
        var hips = Part(world, figure.Transform, "hips", new(0, 0.55f, 0), new(0.3f, 0.16f, 0.2f), -0.08f, GalleryArt.ReefLight);
        var spine = Part(world, hips, "spine", new(0, 0.08f, 0), new(0.34f, 0.4f, 0.22f), 0, GalleryArt.Cream);
        Part(world, spine, "head", new(0, 0.42f, 0), new(0.36f, 0.36f, 0.34f), 0, Color.Hex("#E0A880"));
        // Side 1 is R and -1 is L; Angles reads the side back from that last letter.
        foreach (int side in new[] { 1, -1 })
        {
            string name = side > 0 ? "R" : "L";
            Part(world, spine, "arm" + name, new(side * 0.23f, 0.36f, 0), new(0.11f, 0.4f, 0.11f), -0.38f, GalleryArt.Cream);
            Part(world, hips, "leg" + name, new(side * 0.09f, -0.04f, 0), new(0.13f, 0.5f, 0.15f), -0.5f, GalleryArt.Lagoon);
        }
        figure.Controller = new AnimationController
        {
            Layers =
            [
                new MotionLayer
                {
                    // Only swing has a transition, back to idle. The others are left by a call
                    // from outside.
                    States =
                    [
                        new() { Name = "idle", Clip = Motion("idle") },
                        new() { Name = "walk", Clip = Motion("walk") },
                        new() { Name = "swing", Clip = Motion("swing"), Transitions = [new() { To = "idle" }] },
                        new() { Name = "dead", Clip = Motion("dead") },
                    ],
                },
            ],
        };
        return figure;
    }

    public static AnimationClip Motion(string name)
    {
        var channels = new ClipChannel[joints.Length];
        for (int i = 0; i < joints.Length; i++) channels[i] = new ClipChannel(joints[i], ChannelKind.Rotation);
        bool loops = name is "idle" or "walk";
        // The lengths fit the sines in Angles: 2.4 seconds is one round of the idle sway and 0.8
        // one round of the walk, so a loop ends where it began.
        return new AnimationClip(name, name == "idle" ? 2.4f : 0.8f, loops, channels, (channel, time) =>
        {
            var turn = Rotation3.Euler(Angles(name, joints[channel], time));
            return new Vector4(turn.X, turn.Y, turn.Z, turn.W);
        });
    }

    private static TimelineClip Clip(float start, float duration, string motion) =>
        new() { Start = start, Duration = duration, Asset = new AnimationClipAsset { Clip = Motion(motion) } };

    /// <summary>
    /// The bone is the turning point and the box hangs on it with an offset, so turning the bone
    /// swings the box about the joint. The bone is returned for further parts to be hung on.
    /// </summary>
    private static Transform Part(WorldView world, Transform parent, string name, Vector3 joint, Vector3 size, float below, Color color)
    {
        var bone = new SceneObject(name).Transform;
        bone.SetParent(parent, keepWorld: false);
        bone.LocalPosition = joint;
        world.AddBox(name + " box", new Vector3(0, below, 0), size, color, bone);
        return bone;
    }

    private static Vector3 Angles(string motion, string joint, float time)
    {
        // At 0.2 seconds step is 1: the right arm is at 35 degrees and the right leg at -32, with
        // the left side the other way round. Part runs from 0 to 1 in 0.8 seconds and stays there.
        float side = joint.EndsWith('R') ? 1 : -1, step = MathF.Sin(time * MathF.Tau / 0.8f), part = Math.Min(time / 0.8f, 1);
        // The last letter is cut off, so armR and armL share a case, while hips becomes "hip" and
        // spine "spin". The swinging right arm is at -170 degrees when part is 0.4 and at -40 from
        // 0.6 on. A falling body speeds up with the square: -22 at half time, -88 at the end.
        // Joints without a case do not turn.
        return (motion, joint[..^1]) switch
        {
            ("idle", "arm") => new Vector3(4 + 3 * MathF.Sin(time * MathF.Tau / 2.4f), 0, side * 8),
            ("walk", "arm") => new Vector3(step * side * 35, 0, side * 6),
            ("walk", "leg") => new Vector3(-step * side * 32, 0, 0),
            ("swing", "arm") when side > 0 => new Vector3(part < 0.4f ? -170 * part / 0.4f : -170 + 130 * Math.Min((part - 0.4f) / 0.2f, 1), 0, 0),
            ("swing", "spin") => new Vector3(0, part < 0.4f ? 30 * part : -25 * (1 - part), 0),
            ("dead", "hip") => new Vector3(-88 * part * part, 0, 0),
            ("dead", "arm") => new Vector3(0, 0, side * 70 * part),
            _ => default,
        };
    }
}
