using CustomTimeline;

namespace Game.Content;

/// <summary>The scenes that open and close a match.</summary>
public sealed class Cutscenes : ContentPart
{
    /// <summary>Where the scenes have the raft.</summary>
    public static readonly Vector3 RaftPlace = new(0, 0, 18);

    /// <summary>The count-down goes on for a moment after it.</summary>
    private const float OpeningLength = 2.4f;

    public override void Build(Pack pack) => pack.Add("xor/one/event_scene/2000000", Opening());

    /// <summary>From high above the sea over the island to the player.</summary>
    private static EventSceneTimelineAsset Opening() => new()
    {
        Tracks =
        [
            new TransformTweenTrack
            {
                Name = EventScenePlayer.MAIN_CAMERA_TWEEN_TRACK_NAME,
                Clips =
                [
                    new TimelineClip
                    {
                        Duration = OpeningLength,
                        Asset = new TransformTweenClip
                        {
                            tweenType = TransformTweenBehaviour.TweenType.Harmonic,
                            startLocation = Place(new Vector3(-16, 13, -14), new Vector3(24, 34, 0)),
                            endLocation = new SerializedLocationNode { name = EventScenePlayer.playerView },
                        },
                    },
                ],
            },
        ],
    };

    private static SerializedLocationNode Place(Vector3 position, Vector3 turn) =>
        new() { location = new SerializedLocation { localPosition = position, localEulerAngles = turn } };
}
