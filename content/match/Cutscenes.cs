using CustomTimeline;
using TweenType = CustomTimeline.TransformTweenBehaviour.TweenType;

namespace Game.Content;

/// <summary>The scenes that open and close a match.</summary>
public sealed class Cutscenes : ContentPart
{
    /// <summary>The place of the raft in these scenes.</summary>
    public static readonly Vector3 RaftPlace = new(0, 0, 18);

    /// <summary>The count-down ends a moment after the scene.</summary>
    private const float OpeningLength = 2.4f;

    private const float ClosingLength = 8, RaftSize = 1.25f, Deck = 0.52f * RaftSize;

    // The raft's way from the beach out to sea. Only at its very end is the raft out of the picture: the next picture shows the
    // empty island.
    private static readonly Vector3 start = new(0, -0.45f, 2), end = new(0, -0.45f, 20);

    /// <summary>The raft starts slowly, until the wind fills the sail.</summary>
    private static readonly Curve gathersWay = new(new CurveKey(0, 0, 0.35f, 0.35f), new CurveKey(1, 1, 1.6f, 1.6f));

    private static readonly EventSceneManager.PlayerFilter aboard = new() { playerEscapeState = PlayerEscapeState.Escape };

    // The places of the crew in front of the sail
    private static readonly Vector2[] places = [new(0, 0.9f), new(-0.75f, 0.6f), new(0.75f, 0.6f), new(-1.4f, 0.9f), new(1.4f, 0.9f)];

    public override void Build(Pack pack)
    {
        pack.Add("xor/one/event_scene/2000000", Opening());
        pack.Add("xor/one/event_scene/2000001", Closing());
    }

    /// <summary>The camera flies from high above the sea over the island to the player.</summary>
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

    /// <summary>
    /// The raft sails with all who have made it. The camera goes before it and looks back at them and the island.
    /// </summary>
    private static EventSceneTimelineAsset Closing()
    {
        var raft = new SceneObject("raft");
        var model = PropTemplate.AddModel(raft, "model", "raft2");
        model.Transform.LocalScale = new Vector3(RaftSize);
        // Unlike other things it never thins out before the camera.
        model.Get<MeshRenderer>().SharedMaterial = WorldMaterials.Solid;
        var hammer = new SceneObject("hammer");
        PropTemplate.AddModel(hammer, "model", "hammer").Get<MeshRenderer>().SharedMaterial = WorldMaterials.Figure;
        return new EventSceneTimelineAsset
        {
            location = new SerializedLocation { localPosition = RaftPlace },
            references = [new() { objectTemplate = raft }, new() { objectTemplate = Wake() }, new() { objectTemplate = hammer }],
            Tracks =
            [
                Camera(),
                new TransformTweenTrack { Clips = [Sail(default, new Vector3(0, 180, 0))] },
                new TransformTweenTrack { bindId = 1, Clips = [Sail(new Vector3(0, Coast.SeaLevel - start.Y + 0.12f, 0), default)] },
                new CustomTimeline.ActivationTrack { bindId = 1, Clips = [Whole(new PlainClip(), from: 1.5f)] },
                .. places.SelectMany(Crew),
                // The first player aboard holds a hammer.
                new PlayerEquipTrack { bindId = 2, playerFilter = aboard, Clips = [Whole(new PlainClip())] },
            ],
        };
    }

    /// <summary>They cheer, each a moment after the one before.</summary>
    private static TimelineTrack[] Crew(Vector2 place, int index) =>
    [
        new PlayerTransformTweenTrack { playerIndex = index, playerFilter = aboard, Clips = [Sail(new Vector3(place.X, Deck, place.Y), default)] },
        new PlayerAnimationTrack
        {
            playerIndex = index, playerFilter = aboard,
            Clips = [Whole(new AnimationClipAsset { Clip = MotionClips.Whole("cheer", from: index * 0.35f) })],
        },
    ];

    /// <summary>The foam around the raft and behind it.</summary>
    private static SceneObject Wake()
    {
        var wake = new SceneObject("wake");
        var foam = new SceneObject("foam").Add<MeshRenderer>();
        foam.Transform.SetParent(wake.Transform, keepWorld: false);
        (foam.Mesh, foam.CastsShadow) = (WorldMeshes.From(WorldMeshes.Disc(Color.Hex("#F2F8EA").WithAlpha(0.8f)), "foam"), false);
        // Other discs lie below the water.
        foam.SharedMaterial = new Material(WorldMaterials.Disc) { Name = "foam", RenderQueue = RenderQueue.Transparent };
        foam.Transform.LocalPosition = new Vector3(0, 0, -1.6f);
        foam.Transform.LocalScale = new Vector3(3, 1, 4.6f);
        return wake;
    }

    /// <summary>The camera moves ahead of the raft, then lets it pass and stays with the island.</summary>
    private static Engine.AnimationTrack Camera()
    {
        var flight = new AnimationClip("flight", ClosingLength, false, [new ClipChannel("", ChannelKind.Position), new ClipChannel("", ChannelKind.Rotation)], static (channel, time) =>
        {
            float t = time / ClosingLength, way = t * (2 - t), leaves = float.Clamp((t - 0.55f) / 0.45f, 0, 1);
            var place = Vector3.Lerp(new Vector3(-3.4f, 1.5f, 8), new Vector3(-5.4f, 3.2f, 19), way);
            if (channel == 0) return new Vector4(RaftPlace + place, 0);
            var raft = Vector3.Lerp(start, end, gathersWay.At(t)) + new Vector3(0, 1.7f, 0);
            var turn = Quaternion.Slerp(Rotation3.Look(raft - place), Rotation3.Look(new Vector3(2, 1, -12) - place), leaves * leaves * (3 - 2 * leaves));
            return new Vector4(turn.X, turn.Y, turn.Z, turn.W);
        });
        return new Engine.AnimationTrack { Name = EventScenePlayer.MAIN_CAMERA_ANIMATION_TRACK_NAME, Clips = [Whole(new AnimationClipAsset { Clip = flight })] };
    }

    private static TimelineClip Sail(Vector3 place, Vector3 turn) => Whole(new TransformTweenClip
    {
        tweenType = TweenType.Custom, customCurve = gathersWay, startLocation = Place(start + place, turn), endLocation = Place(end + place, turn),
    });

    /// <summary>A clip that lasts until the end of the closing scene.</summary>
    private static TimelineClip Whole(ClipAsset asset, float from = 0) => new() { Start = from, Duration = ClosingLength - from, Asset = asset };

    private static TimelineClip Way(float seconds, TweenType type, SerializedLocationNode from, SerializedLocationNode to) =>
        new() { Duration = seconds, Asset = new TransformTweenClip { tweenType = type, startLocation = from, endLocation = to } };

    private static SerializedLocationNode Place(Vector3 position, Vector3 turn) =>
        new() { location = new SerializedLocation { localPosition = position, localEulerAngles = turn } };
}
