namespace Game.Content;

/// <summary>Turns the motions of characters into clips.</summary>
public static class MotionClips
{
    private static readonly string[] upperBody = ["spine", "head", "armR", "foreR", "handR", "armL", "foreL", "handL"];
    private static readonly string[] toolArm = ["armR", "foreR", "handR"];

    /// <summary>A motion from one moment on; one that loops comes round to it again.</summary>
    /// <param name="holding">With a tool in the right hand, held upright.</param>
    /// <param name="until">Ends the motion early, in the pose of that moment.</param>
    /// <param name="face">For cutscenes. In a match the controller changes faces.</param>
    public static AnimationClip Whole(string motion, bool holding = false, float from = 0, float until = float.MaxValue, string face = null) =>
        Make(motion, Skeleton.Bones.Where(bone => !bone.Swings).Select(bone => bone.Name), holding, from, until, face);

    /// <summary>Leaves hips and legs to the layer below.</summary>
    public static AnimationClip UpperBody(string motion, float until = float.MaxValue) => Make(motion, upperBody, false, 0, until);

    /// <summary>Only the arm that carries a tool.</summary>
    public static AnimationClip ToolArm(string motion) => Make(motion, toolArm, true, 0, float.MaxValue);

    /// <summary>For an animator that plays nothing but this clip.</summary>
    public static AnimationController Alone(AnimationClip clip) =>
        new() { Name = clip.Name, Layers = [new MotionLayer { States = [new() { Name = clip.Name, Clip = clip }] }] };

    private static AnimationClip Make(string name, IEnumerable<string> bones, bool holding, float from, float until, string face = null)
    {
        var motion = BodyMotion.Get(name);
        int[] indices = [.. bones.Select(Skeleton.Index)];
        var channels = indices.Select(index => new ClipChannel(Skeleton.Bones[index].Name, ChannelKind.Rotation)).ToList();
        int hips = Array.IndexOf(indices, Skeleton.Index("hips")), streak = -1;
        if (hips >= 0) channels.Add(new ClipChannel("hips", ChannelKind.Position));
        if (motion.Strike is not null)
        {
            streak = channels.Count;
            channels.Add(new ClipChannel(Figure.Streak, ChannelKind.Active));
        }
        int faces = channels.Count;
        if (face is not null) channels.AddRange(Figures.Faces.Select(static name => new ClipChannel("face_" + name, ChannelKind.Active)));
        return new AnimationClip(name, MathF.Min(motion.Length, until) - (motion.Loops ? 0 : from), motion.Loops, [.. channels], (channel, time) =>
        {
            if (channel >= faces) return new Vector4(Figures.Faces[channel - faces] == face ? 1 : 0);
            time += from;
            if (channel == streak) return new Vector4(time >= motion.Strike.Value.From && time <= motion.Strike.Value.To ? 1 : 0);
            var pose = motion.At(time);
            if (holding) pose = BodyMotion.HoldingTool(pose);
            if (channel == indices.Length) return new Vector4(Skeleton.Bones[indices[hips]].Place + pose.Shift, 0);
            var turn = Rotation3.Euler(pose.Angles[indices[channel]]);
            return new Vector4(turn.X, turn.Y, turn.Z, turn.W);
        });
    }
}
