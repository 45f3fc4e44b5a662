/*
 * Builds a small person from coloured boxes and makes the rotation clips that move it. Add hangs
 * the boxes on a tree of named bones under an Animator, and Motion makes a clip whose channels
 * name those same bones. Angles works out the pose for each moment, so names, side letters and
 * periods must agree between the methods.
 */
using Engine;

namespace Desktop;

/// <summary>A figure of boxes, and how it stands and walks.</summary>
internal static class BoxFigure
{
    /// <summary>
    /// The order sets the channel numbers: Motion reads joints[channel] back while sampling. The
    /// names must equal those that Add gives its bones.
    /// </summary>
    private static readonly string[] joints = ["hips", "spine", "head", "armR", "armL", "legR", "legL"];

    public static Animator Add(WorldView world, Vector3 place)
    {
        var figure = world.Add<Animator>("Figure", place);
        figure.Transform.Euler = new Vector3(0, 200, 0);
        var hips = Part(world, figure.Transform, "hips", new(0, 0.55f, 0), new(0.3f, 0.16f, 0.2f), -0.08f, GalleryArt.ReefLight);
        var spine = Part(world, hips, "spine", new(0, 0.08f, 0), new(0.34f, 0.4f, 0.22f), 0, GalleryArt.Cream);
        Part(world, spine, "head", new(0, 0.42f, 0), new(0.36f, 0.36f, 0.34f), 0, Color.Hex("#E0A880"));
        foreach (int side in new[] { 1, -1 })
        {
            string name = side > 0 ? "R" : "L";
            Part(world, spine, "arm" + name, new(side * 0.23f, 0.36f, 0), new(0.11f, 0.4f, 0.11f), -0.38f, GalleryArt.Cream);
            Part(world, hips, "leg" + name, new(side * 0.09f, -0.04f, 0), new(0.13f, 0.5f, 0.15f), -0.5f, GalleryArt.Lagoon);
        }
        return figure;
    }

    public static AnimationClip Motion(string name)
    {
        var channels = new ClipChannel[joints.Length];
        for (int i = 0; i < joints.Length; i++) channels[i] = new ClipChannel(joints[i], ChannelKind.Rotation);
        // The length is one whole sine period of Angles, 2.4 s or 0.8 s, so the last pose meets
        // the first.
        return new AnimationClip(name, name == "idle" ? 2.4f : 0.8f, true, channels, (channel, time) =>
        {
            var turn = Rotation3.Euler(Angles(name, joints[channel], time));
            return new Vector4(turn.X, turn.Y, turn.Z, turn.W);
        });
    }

    private static Transform Part(WorldView world, Transform parent, string name, Vector3 joint, Vector3 size, float below, Color color)
    {
        var bone = new SceneObject(name).Transform;
        bone.SetParent(parent, keepWorld: false);
        bone.LocalPosition = joint;
        // The size goes to a box below the bone, so the bones hung on this one are not scaled.
        world.AddBox(name + " box", new Vector3(0, below, 0), size, color, bone);
        return bone;
    }

    private static Vector3 Angles(string motion, string joint, float time)
    {
        // At 0.2 s step is 1: the right arm turns 35 degrees, the right leg -32, the left limbs
        // the opposite way.
        float side = joint.EndsWith('R') ? 1 : -1, step = MathF.Sin(time * MathF.Tau / 0.8f);
        // Without its last letter "armR" is "arm"; "hips" becomes "hip", matches nothing and keeps
        // a zero turn.
        return (motion, joint[..^1]) switch
        {
            ("idle", "arm") => new Vector3(4 + 3 * MathF.Sin(time * MathF.Tau / 2.4f), 0, side * 8),
            ("walk", "arm") => new Vector3(step * side * 35, 0, side * 6),
            ("walk", "leg") => new Vector3(-step * side * 32, 0, 0),
            _ => default,
        };
    }
}
