namespace Engine;

/// <summary>A short play for a <see cref="Director"/>: tracks side by side, each with clips and markers in time.</summary>
public partial class TimelineAsset : DataAsset
{
    [Saved] private float fixedDuration;

    [Saved] public TimelineTrack[] Tracks { get; set; } = [];

    /// <summary>In seconds: as set, or else until the last clip and marker are over.</summary>
    public float Duration
    {
        get
        {
            if (fixedDuration > 0) return fixedDuration;
            float end = 0;
            foreach (var track in Tracks) end = Math.Max(end, track.End);
            return end;
        }
        set => fixedDuration = value;
    }
}
