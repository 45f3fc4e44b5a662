/*
 * Wraps the activation mixer of the base track: PlayerEquipMixerPlayable looks up the player's
 * attach point when a clip starts, moves the bound object there in OnMixFrame, and then lets the
 * wrapped mixer decide whether it shows.
 */
namespace CustomTimeline;

/// <summary>Puts an object of the cutscene into a player's hand, where it is seen exactly while a clip runs.</summary>
public sealed partial class PlayerEquipTrack : Engine.ActivationTrack, IRuntimeBindableTrack
{
    [Saved] public int bindId { get; set; }
    [Saved] public int playerIndex { get; set; }
    [Saved] public EventSceneManager.PlayerFilter playerFilter { get; set; }

    public override TimelineBehaviour MakeTrackMixer(Director director, int clipCount) =>
        new PlayerEquipMixerPlayable(this, base.MakeTrackMixer(director, clipCount));
}

public sealed class PlayerEquipMixerPlayable(PlayerEquipTrack track, TimelineBehaviour activation) : TimelineBehaviour
{
    /// <summary>
    /// Null until a clip has started with a matching player who has an equipCtrl; until then
    /// OnMixFrame keeps the object hidden.
    /// </summary>
    private Transform boundObjectParent;

    public override void OnClipPlay()
    {
        if (EventSceneManager.instance?.GetPlayer(track.playerIndex, track.playerFilter) is { } player && player.chara != null && player.chara.equipCtrl != null)
            boundObjectParent = player.chara.equipCtrl.attach;
    }

    public override void OnMixFrame(in MixFrame frame)
    {
        if (frame.Target is not SceneObject target || target == null) return;
        // Without such a player nobody holds it.
        if (boundObjectParent == null)
        {
            target.ActiveSelf = false;
            return;
        }
        // The comparison spares a new parenting on each frame. The object's local values then
        // count from the hand.
        if (target.Transform.Parent != boundObjectParent) target.Transform.SetParent(boundObjectParent, keepWorld: false);
        activation.OnMixFrame(frame);
    }
}
