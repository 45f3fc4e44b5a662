using CustomTimeline;
using TweenType = CustomTimeline.TransformTweenBehaviour.TweenType;

namespace Game.Content;

/// <summary>The scenes that open and close a match.</summary>
public sealed class Cutscenes : ContentPart
{
    /// <summary>Where the scenes have the raft.</summary>
    public static readonly Vector3 RaftPlace = new(0, 0, 18);

    /// <summary>The count-down goes on for a moment after it.</summary>
    private const float OpeningLength = 2.4f;

    private const float ClosingLength = 6, RaftSize = 1.25f, Deck = 0.52f * RaftSize;

    // In the water, from the beach out to sea
    private static readonly Vector3 start = new(0, -0.45f, 2), end = new(0, -0.45f, 13);

    // Before the sail, side by side
    private static readonly Vector2[] places = [new(0, 0.9f), new(-0.75f, 0.6f), new(0.75f, 0.6f), new(-1.4f, 0.9f), new(1.4f, 0.9f)];

    public override void Build(Pack pack)
    {
        pack.Add("xor/one/event_scene/2000000", Opening());
        pack.Add("xor/one/event_scene/2000001", Closing());
    }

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
                    Way(OpeningLength, TweenType.Harmonic, Place(new Vector3(-16, 13, -14), new Vector3(24, 34, 0)),
                        new SerializedLocationNode { name = EventScenePlayer.playerView }),
                ],
            },
        ],
    };

    /// <summary>The raft sails with all who have made it. The camera goes before it and looks back at them and the island.</summary>
    private static EventSceneTimelineAsset Closing()
    {
        var raft = new SceneObject("raft");
        var model = PropTemplate.AddModel(raft, "model", "raft2");
        model.Transform.LocalScale = new Vector3(RaftSize);
        // Unlike other things it never thins out before the camera.
        model.Get<MeshRenderer>().SharedMaterial = WorldMaterials.Solid;
        var turned = new Vector3(0, 180, 0);
        var crew = places.Select(static (place, i) => new PlayerTransformTweenTrack
        {
            playerIndex = i,
            playerFilter = new EventSceneManager.PlayerFilter { playerEscapeState = PlayerEscapeState.Escape },
            Clips = [Sail(new Vector3(place.X, Deck, place.Y), default)],
        });
        return new EventSceneTimelineAsset
        {
            location = new SerializedLocation { localPosition = RaftPlace },
            references = [new EventSceneTimelineAsset.Reference { objectTemplate = raft }],
            Tracks = [Camera(), new TransformTweenTrack { Clips = [Sail(default, turned)] }, .. crew],
        };
    }

    private static Engine.AnimationTrack Camera()
    {
        var flight = new AnimationClip("flight", ClosingLength, false, [new ClipChannel("", ChannelKind.Position), new ClipChannel("", ChannelKind.Rotation)], static (channel, time) =>
        {
            float t = time / ClosingLength;
            var place = Vector3.Lerp(new Vector3(-3.4f, 1.5f, 8), new Vector3(3.2f, 3.2f, 21), t);
            if (channel == 0) return new Vector4(RaftPlace + place, 0);
            var turn = Rotation3.Look(Vector3.Lerp(start, end, t) + new Vector3(0, 1.7f, 0) - place);
            return new Vector4(turn.X, turn.Y, turn.Z, turn.W);
        });
        return new Engine.AnimationTrack
        {
            Name = EventScenePlayer.MAIN_CAMERA_ANIMATION_TRACK_NAME,
            Clips = [new TimelineClip { Duration = ClosingLength, Asset = new AnimationClipAsset { Clip = flight } }],
        };
    }

    private static TimelineClip Sail(Vector3 aboard, Vector3 turn) =>
        Way(ClosingLength, TweenType.Linear, Place(start + aboard, turn), Place(end + aboard, turn));

    private static TimelineClip Way(float seconds, TweenType type, SerializedLocationNode from, SerializedLocationNode to) =>
        new() { Duration = seconds, Asset = new TransformTweenClip { tweenType = type, startLocation = from, endLocation = to } };

    private static SerializedLocationNode Place(Vector3 position, Vector3 turn) =>
        new() { location = new SerializedLocation { localPosition = position, localEulerAngles = turn } };
}
