namespace Engine;

/// <summary>
/// A set of states of which one plays at a time. Everything that its clip moves replaces the movement of the layers below.
/// </summary>
public sealed partial class MotionLayer
{
    public const string BaseName = "Base Layer";

    [Saved] public string Name = BaseName;
    [Saved] public float Weight = 1;
    /// <summary>The first one is where the layer begins.</summary>
    [Saved] public MotionState[] States = [];
}

/// <summary>One clip that takes the place of another.</summary>
public partial record struct ClipOverride
{
    [Saved] public AnimationClip? Original, Override;

    public ClipOverride(AnimationClip? original, AnimationClip? with) => (Original, Override) = (original, with);
}

/// <summary>
/// The motions of a kind of model and the transitions between them. A controller with an original plays the layers of the
/// original and replaces some of their clips.
/// </summary>
public sealed partial class AnimationController : EngineObject
{
    [Saved] private MotionLayer[] layers = [];
    [Saved] private AnimationController? original;

    public MotionLayer[] Layers { get => original != null ? original.Layers : layers; set => layers = value; }

    /// <summary>The controller whose clips this one overrides.</summary>
    public AnimationController? Original { get => original == null ? null : original; set => original = value; }
    [Saved] public ClipOverride[] Overrides { get; set; } = [];

    /// <summary>Every clip of the layers once, before overrides. The list is cleared first.</summary>
    public void GetClips(List<AnimationClip> clips)
    {
        clips.Clear();
        foreach (var layer in Layers)
            foreach (var state in layer.States)
                if (state.Clip is { } clip && clip != null && !clips.Contains(clip)) clips.Add(clip);
    }

    internal AnimationClip? ClipOf(MotionState state)
    {
        foreach (var pair in Overrides)
            if (pair.Original == state.Clip && pair.Override != null) return pair.Override;
        return state.Clip == null ? null : state.Clip;
    }
}
