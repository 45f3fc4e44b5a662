namespace Engine;

/// <summary>Runs while a director plays: a clip, or the mixer that combines the clips of a track.</summary>
public class TimelineBehaviour
{
    /// <summary>For a clip: the playhead has come to it. For a mixer: playing starts, also after a pause.</summary>
    public virtual void OnClipPlay() { }

    /// <summary>For a clip: every frame that the playhead is on it, before anything is mixed.</summary>
    public virtual void OnPrepareFrame() { }

    /// <summary>For a mixer: every frame.</summary>
    public virtual void OnMixFrame(in MixFrame frame) { }

    /// <summary>For a mixer: the director has stopped.</summary>
    public virtual void OnMixerRemove() { }
}

/// <summary>A clip as its track's mixer sees it.</summary>
public readonly record struct MixInput(TimelineBehaviour Behaviour, float Weight, float Time, float Duration);

/// <summary>One frame of a track: all its clips in their order, those away from the playhead with weight 0.</summary>
public readonly ref struct MixFrame(EngineObject? target, ReadOnlySpan<MixInput> inputs)
{
    /// <summary>
    /// What the track is bound to: a scene object, its transform or one of its components. Null for an unbound track.
    /// </summary>
    public readonly EngineObject? Target = target;
    public readonly ReadOnlySpan<MixInput> Inputs = inputs;
}
