namespace Engine;

/// <summary>
/// Shows animation clips on an object, in place of what its controller would play. Between clips, and when the
/// director stops, an object without a controller stays as it was.
/// </summary>
public partial class AnimationTrack : TimelineTrack
{
    /// <summary>Shifts the place that the clips give to the object itself.</summary>
    [Saved] public Vector3 PositionOffset;

    public override TimelineBehaviour MakeTrackMixer(Director director, int clipCount) => new TrackMixer(this);

    private sealed class TrackMixer(AnimationTrack track) : TimelineBehaviour
    {
        private readonly List<WeightedClip> shares = [];
        private Animator? animator;

        public override void OnMixFrame(in MixFrame frame)
        {
            animator = frame.Target switch
            {
                Animator own => own,
                SceneObject owner => owner.GetOrAdd<Animator>(),
                Component component => component.Owner.GetOrAdd<Animator>(),
                _ => null,
            };
            if (animator == null) return;
            shares.Clear();
            foreach (var input in frame.Inputs)
                if (input.Weight > 0 && input.Behaviour is Playable { Clip: { } clip } && clip != null)
                    shares.Add(new WeightedClip(clip, clip.Loops && clip.Length > 0 ? input.Time % clip.Length : input.Time, input.Weight));
            if (shares.Count > 0) animator.Show(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(shares), track.PositionOffset);
        }

        public override void OnMixerRemove()
        {
            if (animator != null) animator.HandBack();
        }
    }

    internal sealed class Playable(AnimationClip? clip) : TimelineBehaviour
    {
        public AnimationClip? Clip => clip;
    }
}

/// <summary>An animation clip on a timeline.</summary>
public sealed partial class AnimationClipAsset : ClipAsset
{
    [Saved] public AnimationClip? Clip;

    public override TimelineBehaviour MakeClipPlayable(Director director) => new AnimationTrack.Playable(Clip);
}
