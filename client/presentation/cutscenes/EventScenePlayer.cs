/*
 * Runs one cutscene at a time through the director of its own object. PlayEventScene places this
 * transform, lets Bind hand the match's players and camera to their tracks, makes the scene's own
 * objects with Create, and starts the director once everything is bound. The director's events do
 * the rest: OnPlayed shows the made objects, and OnStopped destroys them, frees the camera and
 * restores the track offset. OnCreate must have run before, because it supplies the director.
 */
using CustomTimeline;

namespace Game;

/// <summary>Plays a cutscene: gives its tracks the players, the camera and the objects that it brings along.</summary>
public sealed partial class EventScenePlayer : Component
{
    public const string MAIN_CAMERA_ANIMATION_TRACK_NAME = "Main Camera Animation Track";
    public const string MAIN_CAMERA_TWEEN_TRACK_NAME = "Main Camera Tween Track";

    /// <summary>Name of a place that means the view of the match.</summary>
    public const string playerView = "player_pos";

    /// <summary>
    /// A track's bindId is an index into this list, so the order of the asset's references counts.
    /// OnStopped empties it, and the next scene counts from 0 again.
    /// </summary>
    private readonly List<SceneObject> runtimeGenerated = new();
    private Director director;
    private IListener listener;

    // The asset may be used again: it gets back what the scene has changed in it.
    private Engine.AnimationTrack movedTrack;
    private Vector3 movedTrackOffset;

    public interface IListener
    {
        void OnPlayed(Director director);
        void OnStopped(Director director);
    }

    public void PlayEventScene(EventSceneTimelineAsset asset, IListener listener, Vector3 offset)
    {
        this.listener = listener;
        director.Asset = asset;
        director.Wrap = asset.wrapMode;
        asset.location.ApplyTo(Transform);
        Transform.LocalPosition += offset;
        foreach (var track in asset.Tracks) Bind(track, offset);
        foreach (var reference in asset.references) Create(reference);
        // Only now do the made objects exist. The cast to uint makes a negative id huge, so -1
        // fails the one comparison just as an id past the end does, and the track gets no object
        // here.
        foreach (var track in asset.Tracks)
            if (track is IRuntimeBindableTrack { bindId: var id } && (uint)id < (uint)runtimeGenerated.count) director.SetBinding(track, runtimeGenerated.datas[id]);
        // Paths start at this transform, so this has to follow Create and the parenting of players
        // in Bind.
        foreach (var named in asset.exposedReferences)
            if (Transform.FindChild(named.objectPath) is var found && found != null) director.SetReference(named.propertyName, found.Owner);
        director.Play();
        director.Evaluate();
    }

    /// <summary>Shows the last picture and ends.</summary>
    public void Skip()
    {
        director.Time = director.Duration;
        // Evaluate has to come before Stop, because OnStopped destroys the objects that the last
        // picture shows.
        director.Evaluate();
        director.Stop();
    }

    public void Pause() => director.Pause();
    public void Play() => director.Play();

    protected override void OnCreate()
    {
        director = Owner.GetOrAdd<Director>();
        director.Played += OnPlayed;
        director.Stopped += OnStopped;
    }

    private void Bind(TimelineTrack track, Vector3 offset)
    {
        switch (track)
        {
            case IRuntimePlayerBindableTrack players when EventSceneManager.instance.GetPlayer(players.playerIndex, players.playerFilter) is { } player && CanAct(player):
                player.chara.Owner.ActiveSelf = true;
                player.chara.Transform.SetParent(Transform, keepWorld: false);
                director.SetBinding(track, track is PlayerAnimationTrack ? player.chara.animator : player.chara.Owner);
                break;
            case TransformTweenTrack when track.Name == MAIN_CAMERA_TWEEN_TRACK_NAME && RenderManager.isValid:
                // Has to happen before the clips' behaviours are made, since each gets a copy of
                // endLocation. SetLocation leaves the name alone, so a replay of the asset finds
                // the clip again.
                foreach (var clip in track.Clips)
                    if (clip.Asset is TransformTweenClip { endLocation.name: playerView } way) LeadToPlayer(way);
                TakeCamera(track, RenderManager.instance.forTimeline);
                break;
            case Engine.AnimationTrack camera when track.Name == MAIN_CAMERA_ANIMATION_TRACK_NAME && RenderManager.isValid:
                (movedTrack, movedTrackOffset) = (camera, camera.PositionOffset);
                // The camera is not put under this transform, so the offset reaches it through the
                // track. Without the value saved above, replays would add up: from 0, an offset of
                // 5 would be 10 the second time.
                camera.PositionOffset += offset;
                TakeCamera(track, RenderManager.instance.forTimeline.Owner.GetOrAdd<Animator>());
                break;
        }
    }

    /// <summary>Players who have escaped are there in any case. Of the others those who have fallen or left stay where they are.</summary>
    private static bool CanAct(PlayerManager.PlayerInfo player) =>
        player.chara != null && (player.data.escape_state == PlayerEscapeState.Escape || player.isAccusable && !player.chara.isWeakness);

    private void TakeCamera(TimelineTrack track, EngineObject target)
    {
        director.SetBinding(track, target);
        RenderManager.instance.disableTrackPlayer = true;
    }

    /// <summary>Ends the camera's path at the view of the match, so that there is no jump.</summary>
    private static void LeadToPlayer(TransformTweenClip way)
    {
        var character = PlayerManager.instance?.selfPlayer is { } self ? self.chara : null;
        if (character == null) return;
        var view = InGameSettingsManager.instance.cameraController;
        var camera = RenderManager.instance.forTimeline;
        var looksAt = character.Transform.Position + Vector3.UnitY * view.targeHeight;
        // With the player at the origin, targeHeight 1, distance 5 and height 3, the camera looks
        // at (0, 1, 0) from (0, 4, -5). It is really moved there, because LookAt works out the
        // angles that are read back below.
        camera.LocalPosition = looksAt - Vector3.UnitZ * view.distance + Vector3.UnitY * view.height;
        camera.LookAt(looksAt);
        way.endLocation.SetLocation(new SerializedLocation { localPosition = camera.LocalPosition, localEulerAngles = camera.LocalEuler });
    }

    private void Create(EventSceneTimelineAsset.Reference reference)
    {
        var made = InstantiateUtility.Instantiate(reference.objectTemplate, Transform);
        made.ActiveSelf = false;
        reference.location.ApplyTo(made.Transform);
        runtimeGenerated.Add(made);
    }

    private void OnPlayed(Director director)
    {
        if (EngineObject.Exists(listener)) listener.OnPlayed(director);
        foreach (var made in runtimeGenerated) made.ActiveSelf = true;
    }

    private void OnStopped(Director director)
    {
        RenderManager.instance?.disableTrackPlayer = false;
        foreach (var made in runtimeGenerated) Destroy(made);
        runtimeGenerated.Clear();
        if (movedTrack != null) movedTrack.PositionOffset = movedTrackOffset;
        movedTrack = null;
        // Comes last, so that a listener can start the next scene from here; the cleanup above
        // would otherwise destroy that scene's objects and undo its track offset.
        if (EngineObject.Exists(listener)) listener.OnStopped(director);
    }
}
