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

    // The closing scene has two pictures: the crew aboard, seen from ahead, and the raft on its way, seen from the beach.
    // In the end the camera looks up into the plain sky, which stays behind the result.
    private const float Cut = 4.6f, LookUp = 7.8f, ClosingLength = 9;

    private const float RaftSize = 1.25f, Deck = 0.52f * RaftSize;

    // The raft's way out to sea in each picture
    private static readonly (Vector3 From, Vector3 To)
        leaves = (new(0, -0.45f, 2), new(0, -0.45f, 12)),
        isAway = (new(0, -0.45f, 6), new(0, -0.45f, 28));

    /// <summary>The raft starts slowly, until the wind fills the sail.</summary>
    private static readonly Curve gathersWay = new(new CurveKey(0, 0, 0.35f, 0.35f), new CurveKey(1, 1, 1.6f, 1.6f));

    private static readonly EventSceneManager.PlayerFilter
        aboard = new() { playerEscapeState = PlayerEscapeState.Escape },
        leftBehind = new() { playerEscapeState = PlayerEscapeState.None },
        psychopath = new() { playerType = PlayerType.Psychopath, playerEscapeState = PlayerEscapeState.None };

    // The places of the four before the sail, first on the side of the sea, then on that of the beach, and of those who look after them.
    // From the camera nobody stands behind another, and the lamps pass between them. Nobody stands in the stays, the barrel or the crate.
    private static readonly Vector3[]
        seaward = [new(0.35f, Deck, 0.6f), new(-0.6f, Deck, 0.43f), new(1.5f, Deck, 0.67f), new(-1.5f, Deck, -0.05f)],
        landward = [new(0, Deck, -0.9f), new(-0.75f, Deck, -0.6f), new(0.75f, Deck, -0.6f), new(1.4f, Deck, -1.22f)],
        beach = [new(-1.2f, 0, -2), new(-2, 0, -1.4f), new(-0.55f, 0, -2.9f)];

    public override void Build(Pack pack)
    {
        pack.Add("xor/one/event_scene/" + EventScene.Opening, Opening());
        pack.Add("xor/one/event_scene/" + EventScene.Closing, Closing());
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

    /// <summary>The raft sails with all who have made it. The others stay on the beach.</summary>
    private static EventSceneTimelineAsset Closing()
    {
        var raft = new SceneObject("raft");
        var model = PropTemplate.AddModel(raft, "model", "raft2");
        model.Transform.LocalScale = new Vector3(RaftSize);
        // Unlike other things it never thins out before the camera.
        model.Get<MeshRenderer>().SharedMaterial = WorldMaterials.Solid;
        var foam = new Vector3(0, Coast.SeaLevel - leaves.From.Y + 0.12f, 0);
        return new EventSceneTimelineAsset
        {
            location = new SerializedLocation { localPosition = RaftPlace },
            references = [new() { objectTemplate = raft }, new() { objectTemplate = Wake() }, new() { objectTemplate = Hammer() }],
            Tracks =
            [
                Camera(),
                new TransformTweenTrack { Clips = Sail(default, 180, default, 180) },
                new TransformTweenTrack { bindId = 1, Clips = Sail(foam, 0, foam, 0) },
                new CustomTimeline.ActivationTrack { bindId = 1, Clips = [Whole(new PlainClip(), from: 1.5f)] },
                .. seaward.SelectMany(static (place, index) => Actor(aboard, index, "cheer", "glad", Sail(place, 0, landward[index], 180))),
                .. beach.SelectMany(static (place, index) => Actor(leftBehind, index, "slump", "sad", Stand(place))),
                .. Actor(psychopath, 0, "lurk", "hunter", Stand(new Vector3(2.4f, 0, -2))),
                // The first player aboard raises a hammer, if he has no weapon.
                new PlayerEquipTrack { bindId = 2, playerFilter = aboard, Clips = [Whole(new PlainClip())] },
            ],
        };
    }

    /// <summary>Each begins his motion a moment after the one before.</summary>
    private static TimelineTrack[] Actor(EventSceneManager.PlayerFilter who, int index, string motion, string face, TimelineClip[] clips) =>
    [
        new PlayerTransformTweenTrack { playerIndex = index, playerFilter = who, Clips = clips },
        new PlayerAnimationTrack
        {
            playerIndex = index, playerFilter = who,
            Clips = [Whole(new AnimationClipAsset { Clip = MotionClips.Whole(motion, from: index * 0.35f, face: face) })],
        },
    ];

    private static SceneObject Hammer()
    {
        var hammer = new SceneObject("hammer");
        PropTemplate.AddModel(hammer, "model", "hammer").Get<MeshRenderer>().SharedMaterial = WorldMaterials.Figure;
        return hammer;
    }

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

    /// <summary>The camera moves ahead of the raft and looks back at the crew and the island. Then it stands on the beach and looks after them.</summary>
    private static Engine.AnimationTrack Camera()
    {
        ClipChannel[] channels = [new("", ChannelKind.Position), new("", ChannelKind.Rotation)];
        var flight = new AnimationClip("flight", ClosingLength, false, channels, static (channel, time) =>
        {
            bool isAhead = time < Cut;
            float t = isAhead ? time / Cut : (time - Cut) / (ClosingLength - Cut);
            var place = isAhead
                ? Vector3.Lerp(new Vector3(-3.4f, 1.5f, 8), new Vector3(-5, 2.9f, 17), t * (1.5f - 0.5f * t))
                : Vector3.Lerp(new Vector3(0.5f, 1.6f, -7), new Vector3(0.5f, 2, -7.6f), t);
            if (channel == 0) return new Vector4(RaftPlace + place, 0);
            var raft = isAhead ? Vector3.Lerp(leaves.From, leaves.To, gathersWay.At(t)) : Vector3.Lerp(isAway.From, isAway.To, t);
            // On the beach it tilts down while the raft gets smaller, so that those who stay remain in the picture.
            float height = isAhead ? 1.7f : float.Lerp(0.9f, -1, t);
            if (time > LookUp) height += 46 * Curve.Ease(LookUp, 0, ClosingLength, 1).At(time);
            var turn = Rotation3.Look(raft + new Vector3(0, height, 0) - place);
            return new Vector4(turn.X, turn.Y, turn.Z, turn.W);
        });
        return new Engine.AnimationTrack { Name = EventScenePlayer.MAIN_CAMERA_ANIMATION_TRACK_NAME, Clips = [Whole(new AnimationClipAsset { Clip = flight })] };
    }

    /// <summary>Moves something with the raft: its place there and its turn, in each picture.</summary>
    private static TimelineClip[] Sail(Vector3 place, float turn, Vector3 laterPlace, float laterTurn) =>
    [
        Way(Cut, TweenType.Custom, Place(leaves.From + place, new Vector3(0, turn, 0)), Place(leaves.To + place, new Vector3(0, turn, 0))),
        Way(ClosingLength - Cut, TweenType.Linear,
            Place(isAway.From + laterPlace, new Vector3(0, laterTurn, 0)), Place(isAway.To + laterPlace, new Vector3(0, laterTurn, 0)), from: Cut),
    ];

    private static TimelineClip[] Stand(Vector3 place) => [Way(ClosingLength, TweenType.Linear, Place(place, default), Place(place, default))];

    /// <summary>A clip that lasts until the end of the closing scene.</summary>
    private static TimelineClip Whole(ClipAsset asset, float from = 0) => new() { Start = from, Duration = ClosingLength - from, Asset = asset };

    private static TimelineClip Way(float seconds, TweenType type, SerializedLocationNode start, SerializedLocationNode end, float from = 0) =>
        new() { Start = from, Duration = seconds, Asset = new TransformTweenClip { tweenType = type, customCurve = gathersWay, startLocation = start, endLocation = end } };

    private static SerializedLocationNode Place(Vector3 position, Vector3 turn) =>
        new() { location = new SerializedLocation { localPosition = position, localEulerAngles = turn } };
}
