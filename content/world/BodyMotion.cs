/*
 * Reads motions from the data file "motions" and gives the pose of the skeleton at any moment. Get
 * reads a motion once and keeps it, At blends the two keys around a time, and Places turns the
 * pose into a matrix for each bone. Angles are indexed like Skeleton.Bones throughout. Poses from
 * At may share their arrays with the stored keys, so change only a copy, as HoldingTool does.
 */
namespace Game.Content;

/// <summary>
/// A motion of the characters: whole poses at moments, eased in and out between. A pose is one vector of angles a
/// bone, and the shift of the hips.
/// </summary>
public sealed class BodyMotion
{
    public sealed record Key(float Time, Vector3[] Angles, Vector3 Shift);

    private static readonly DataFile data = new("motions");
    private static readonly Dictionary<string, BodyMotion> read = [];

    public readonly List<Key> Keys = [];

    public float Length { get; private init; }
    public bool Loops { get; private init; }

    /// <summary>When a blade leaves a streak in the air.</summary>
    public (float From, float To)? Strike { get; private init; }

    /// <summary>
    /// The motion is stored only after Read returns, and Read comes back here for borrowed poses.
    /// So motions must not borrow from each other in a circle.
    /// </summary>
    public static BodyMotion Get(string name)
    {
        if (!read.TryGetValue(name, out var motion)) read[name] = motion = Read(name);
        return motion;
    }

    /// <summary>
    /// Needs keys in rising order of time. Past the last key a loop blends towards the first,
    /// placed at Length: with length 1 and keys at 0 and 0.6, time 0.9 gives t = 0.75, eased to
    /// 0.84.
    /// </summary>
    public Key At(float time)
    {
        time = Loops ? time % Length : Math.Clamp(time, 0, Length);
        int next = Keys.FindIndex(key => key.Time > time);
        if (next == 0) return Keys[0];
        var before = next < 0 ? Keys[^1] : Keys[next - 1];
        if (next < 0 && !Loops) return before with { Time = time };
        var after = next < 0 ? Keys[0] with { Time = Length } : Keys[next];
        float t = (time - before.Time) / (after.Time - before.Time);
        t = t * t * (3 - 2 * t);
        var angles = new Vector3[before.Angles.Length];
        // Each angle is blended as a plain number, so going from 170 to -170 passes through 0 and
        // not the short way round.
        for (int i = 0; i < angles.Length; i++) angles[i] = Vector3.Lerp(before.Angles[i], after.Angles[i], t);
        return new Key(time, angles, Vector3.Lerp(before.Shift, after.Shift, t));
    }

    /// <summary>Where a pose puts each bone, seen from the ground below the figure.</summary>
    public static Matrix4x4[] Places(Key pose)
    {
        var places = new Matrix4x4[Skeleton.Bones.Length];
        for (int i = 0; i < places.Length; i++)
        {
            var bone = Skeleton.Bones[i];
            var place = bone.Place + (bone.Name == "hips" ? pose.Shift : Vector3.Zero);
            places[i] = Matrix4x4.CreateFromQuaternion(Rotation3.Euler(pose.Angles[i])) * Matrix4x4.CreateTranslation(place);
            // The parent's matrix must be finished by now, so parents have to come before their
            // children in Skeleton.Bones. This also carries the shift of the hips on to the bones
            // below them.
            if (bone.Parent >= 0) places[i] *= places[bone.Parent];
        }
        return places;
    }

    /// <summary>The same pose with a tool in the right hand held upright instead of swung along.</summary>
    public static Key HoldingTool(Key pose)
    {
        var angles = (Vector3[])pose.Angles.Clone();
        int arm = Skeleton.Index("armR");
        angles[arm] = new Vector3(angles[arm].X / 3, angles[arm].Y, 26);
        angles[Skeleton.Index("foreR")] = new Vector3(-66, 0, 0);
        angles[Skeleton.Index("handR")] = new Vector3(-14, 30, 0);
        return pose with { Angles = angles };
    }

    /// <summary>
    /// The heading holds the length, then perhaps "strike" with two numbers, and "loop" as its last
    /// word. Each line is a time followed by pairs of joint and value.
    /// </summary>
    private static BodyMotion Read(string name)
    {
        var block = data[name];
        string[] marks = block.Rest.Split(' ');
        float[] strike = marks.Length > 2 && marks[1] == "strike" ? DataFile.Numbers(marks[2]) : null;
        var motion = new BodyMotion
        {
            Length = DataFile.Number(marks[0]),
            Loops = marks[^1] == "loop",
            Strike = strike is null ? null : (strike[0], strike[1]),
        };
        var angles = new Vector3[Skeleton.Bones.Length];
        var shift = Vector3.Zero;
        foreach (string line in block.Lines)
        {
            string[] words = line.Split(' ');
            // Joints that a line doesn't name keep their angles from the line before. The copy
            // keeps earlier keys from changing along.
            angles = (Vector3[])angles.Clone();
            for (int i = 1; i + 1 < words.Length; i += 2)
            {
                string joint = words[i], value = words[i + 1];
                if (joint == "as")
                {
                    // Takes over a whole pose of another motion, written as name@time. It
                    // overwrites what stands before it in the line, while later pairs still adjust
                    // it.
                    string[] moment = value.Split('@');
                    var pose = Get(moment[0]).At(DataFile.Number(moment[1]));
                    pose.Angles.CopyTo(angles, 0);
                    shift = pose.Shift;
                }
                else if (joint == "at") shift = ModelPart.Vector(value);
                else if (joint.EndsWith('s') && joint != "hips")
                {
                    // A plural sets both sides, mirrored: "arms" with (10, 20, 30) gives armR just
                    // that and armL (10, -20, -30). "hips" is a single bone despite its ending.
                    var turn = ModelPart.Vector(value);
                    angles[Skeleton.Index(joint[..^1] + "R")] = turn;
                    angles[Skeleton.Index(joint[..^1] + "L")] = turn with { Y = -turn.Y, Z = -turn.Z };
                }
                else angles[Skeleton.Index(joint)] = ModelPart.Vector(value);
            }
            motion.Keys.Add(new Key(DataFile.Number(words[0]), angles, shift));
        }
        return motion;
    }
}
