namespace CustomTimeline;

/// <summary>A track whose target is made with the cutscene.</summary>
public interface IRuntimeBindableTrack
{
    /// <summary>Place of the target among the cutscene's objects.</summary>
    int bindId { get; }
}

/// <summary>A track that moves a player of the match.</summary>
public interface IRuntimePlayerBindableTrack
{
    /// <summary>Which of the players that pass the filter.</summary>
    int playerIndex { get; }
    EventSceneManager.PlayerFilter playerFilter { get; }
}

/// <summary>Moves an object of the cutscene, or the camera, from place to place.</summary>
public sealed partial class TransformTweenTrack : TimelineTrack, IRuntimeBindableTrack
{
    [Saved] public int bindId { get; set; }

    public override TimelineBehaviour MakeTrackMixer(Director director, int clipCount) => new TransformTweenMixerBehaviour();
}

/// <summary>Moves a player from place to place.</summary>
public sealed partial class PlayerTransformTweenTrack : TimelineTrack, IRuntimePlayerBindableTrack
{
    [Saved] public int playerIndex { get; set; }
    [Saved] public EventSceneManager.PlayerFilter playerFilter { get; set; }

    public override TimelineBehaviour MakeTrackMixer(Director director, int clipCount) => new TransformTweenMixerBehaviour();
}

/// <summary>A path from one place to another.</summary>
public sealed partial class TransformTweenClip : ClipAsset
{
    [Saved] public bool tweenPosition = true, tweenRotation = true;
    [Saved] public TransformTweenBehaviour.TweenType tweenType;

    /// <summary>For the type Custom: from (0, 0) to (1, 1).</summary>
    [Saved] public Curve customCurve = Curve.Line(0, 0, 1, 1);

    [Saved] public SerializedLocationNode startLocation = new(), endLocation = new();

    public override TimelineBehaviour MakeClipPlayable(Director director) => new TransformTweenBehaviour
    {
        startPath = startLocation, endPath = endLocation, tweenPosition = tweenPosition, tweenRotation = tweenRotation,
        tweenType = tweenType, customCurve = customCurve,
    };
}
