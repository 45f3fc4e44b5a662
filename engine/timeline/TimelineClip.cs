namespace Engine;

/// <summary>A stretch of a track.</summary>
public sealed partial class TimelineClip
{
    /// <summary>Seconds.</summary>
    [Saved] public float Start, Duration = 1;

    /// <summary>Seconds over which the clip comes and goes where it overlaps no other.</summary>
    [Saved] public float EaseIn, EaseOut;

    [Saved] public ClipAsset? Asset;

    public float End => Start + Duration;
}

/// <summary>What a clip of a track does, as content sets it.</summary>
public abstract partial class ClipAsset : DataAsset
{
    /// <summary>Asked for when the director begins.</summary>
    public abstract TimelineBehaviour MakeClipPlayable(Director director);
}
