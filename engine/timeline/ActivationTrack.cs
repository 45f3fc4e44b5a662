namespace Engine;

/// <summary>Its object is active exactly while the playhead is on a clip.</summary>
public partial class ActivationTrack : TimelineTrack
{
    public override TimelineBehaviour MakeTrackMixer(Director director, int clipCount) => new TrackMixer();

    private sealed class TrackMixer : TimelineBehaviour
    {
        public override void OnMixFrame(in MixFrame frame)
        {
            var target = frame.Target is Component component ? component.Owner : frame.Target as SceneObject;
            if (target == null) return;
            bool active = false;
            foreach (var input in frame.Inputs) active |= input.Weight > 0;
            target.ActiveSelf = active;
        }
    }
}

/// <summary>A clip that has nothing but its time.</summary>
public sealed partial class PlainClip : ClipAsset
{
    public override TimelineBehaviour MakeClipPlayable(Director director) => new();
}
