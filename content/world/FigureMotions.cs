namespace Game.Content;

/// <summary>
/// The motions of all characters. Layer 0 moves the whole body, layer 1 lays what the hands do over it, layer 2
/// changes the face. What ends by itself goes on to the state "end".
/// </summary>
public sealed class FigureMotions : ContentPart
{
    /// <summary>Parameter from 0 to 1: the right hand holds a tool.</summary>
    public const string Tool = "tool";

    /// <summary>Parameter from 0 to 1: the player lies on the ground.</summary>
    private const string Fallen = "fallen";

    /// <summary>Parameter that ends a held motion: a drawn bow, a raised cup.</summary>
    private const string Release = "attack_end";

    public static readonly AnimationController All = new()
    {
        Name = "figure",
        Layers =
        [
            new MotionLayer
            {
                States =
                [
                    Calm("idle", "idle"), Calm("walk", "walk"), Calm("run", "run"), Calm("end", "idle"),
                    Weak("idle_weakness", "weak", "fallen"), Weak("walk_weakness", "limp", "crawl"),
                    Once("attack", "punch"), Once("fighter_attack", "box"),
                    Held("attack_knife", "knife", 0.3f), Held("attack_axe", "axe", 0.46f), Held("attack_bow", "bow", 0.5f), Held("use_item", "use", 0.8f),
                    ToEnd("damage", MotionClips.Whole("damage"), variant: MotionClips.ToolArm("damage")), Weak("dead", "dead", "expire"), Stay("rest", "sleep"), Once("wakeup", "wake"), Stay("sit", "rest"),
                    Once("put", "put"), Once("throw", "throw"), Once("reap", "reap"),
                    Stay("facility_raft", "hammer"), Stay("carry", "carry"), Stay("lift", "lift"), Stay("gacha", "cheer"),
                    Stay("slump", "slump"),
                ],
            },
            new MotionLayer
            {
                Name = "Hands",
                States =
                [
                    new() { Name = "end" },
                    ToEnd("attack", MotionClips.UpperBody("punch")), ToEnd("fighter_attack", MotionClips.UpperBody("box")),
                    ToEnd("attack_knife", MotionClips.UpperBody("knife", 0.3f), Release), ToEnd("attack_axe", MotionClips.UpperBody("axe", 0.46f), Release),
                    ToEnd("attack_bow", MotionClips.UpperBody("bow", 0.5f), Release),
                ],
            },
            new MotionLayer
            {
                Name = "Face",
                States =
                [
                    Face("default", "calm"), Face("damage", "hurt"), Face("eye_close", "dead"), Face("hunter", "hunter"),
                    Face("glad", "glad"), Face("sad", "sad"), Face("asleep", "asleep"),
                ],
            },
        ],
    };

    public override void Build(Pack pack) => pack.Add("xor/all/world_motion/figure", All);

    private static MotionState Calm(string name, string motion) =>
        new() { Name = name, Clip = MotionClips.Whole(motion), Variant = MotionClips.ToolArm(motion), VariantShare = Tool };

    /// <param name="motion">Of players who are still on their feet.</param>
    private static MotionState Weak(string name, string motion, string fallen) =>
        new() { Name = name, Clip = MotionClips.Whole(motion), Variant = MotionClips.Whole(fallen), VariantShare = Fallen };

    private static MotionState Stay(string name, string motion) => new() { Name = name, Clip = MotionClips.Whole(motion) };

    private static MotionState Once(string name, string motion) => ToEnd(name, MotionClips.Whole(motion));

    /// <summary>A motion that stops at a moment and holds the pose until it is released.</summary>
    private static MotionState Held(string name, string motion, float until) => ToEnd(name, MotionClips.Whole(motion, until: until), Release);

    /// <param name="variant">With a tool in the hand.</param>
    private static MotionState ToEnd(string name, AnimationClip clip, string condition = null, AnimationClip variant = null) => new()
    {
        Name = name,
        Clip = clip,
        Variant = variant,
        VariantShare = variant == null ? "" : Tool,
        Transitions = [new() { To = "end", Conditions = condition is null ? [] : [new MotionCondition(condition)] }],
    };

    private static MotionState Face(string name, string face)
    {
        string[] all = Figures.Faces;
        return new MotionState
        {
            Name = name,
            Clip = new AnimationClip(name, 0.1f, true, Array.ConvertAll(all, static f => new ClipChannel("face_" + f, ChannelKind.Active)),
                (channel, _) => new Vector4(all[channel] == face ? 1 : 0)),
        };
    }
}
