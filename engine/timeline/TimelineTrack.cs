namespace Engine;

/// <summary>
/// One line of a timeline, for one target: what the director has bound to it. Subclasses say what their clips do by the
/// mixer they make.
/// </summary>
public partial class TimelineTrack : DataAsset
{
    /// <summary>In the order of their starts. Two that overlap are faded one into the other.</summary>
    [Saved] public TimelineClip[] Clips { get; set; } = [];
    [Saved] public Marker[] Markers { get; set; } = [];

    internal float End
    {
        get
        {
            float end = 0;
            foreach (var clip in Clips) end = Math.Max(end, clip.End);
            foreach (var marker in Markers) end = Math.Max(end, marker.Time);
            return end;
        }
    }

    /// <summary>Asked for when the director begins, with the number of clips. Without one the clips work alone.</summary>
    public virtual TimelineBehaviour? MakeTrackMixer(Director director, int clipCount) => null;
}
