/*
 * Turns a time into clip weights for one track and passes them to the clips' behaviours and then
 * to the mixer. Prepare fills the shared inputs array and calls the clips, and Mix hands that same
 * array on, so Prepare has to come first in a frame. The weights left in the array also tell the
 * next Prepare which clips were already playing.
 */
namespace Engine;

/// <summary>Plays one track for a director.</summary>
internal sealed class TrackPlayer
{
    private readonly TimelineTrack track;
    private readonly TimelineBehaviour? mixer;
    private readonly MixInput[] inputs;

    public TrackPlayer(Director director, TimelineTrack track)
    {
        this.track = track;
        mixer = track.MakeTrackMixer(director, track.Clips.Length);
        inputs = new MixInput[track.Clips.Length];
        for (int i = 0; i < inputs.Length; i++)
        {
            var asset = track.Clips[i].Asset;
            // A clip without an asset gets a behaviour that does nothing, so that inputs and Clips
            // keep matching indices.
            inputs[i] = new MixInput(asset == null ? new TimelineBehaviour() : asset.MakeClipPlayable(director), 0, 0, 0);
        }
    }

    public TimelineTrack Track => track;

    public void Begin() => mixer?.OnClipPlay();

    /// <summary>Finds the clips at a time, and the weight of each.</summary>
    public void Prepare(float time, float duration)
    {
        for (int i = 0; i < inputs.Length; i++)
        {
            var clip = track.Clips[i];
            float weight = WeightAt(i, time, duration), before = inputs[i].Weight;
            inputs[i] = new MixInput(inputs[i].Behaviour, weight, Math.Clamp(time - clip.Start, 0, clip.Duration), clip.Duration);
            if (weight <= 0) continue;
            // The weight was 0 at the last Prepare, so the playhead has just entered; a clip that
            // is left and entered again plays anew.
            if (before <= 0) inputs[i].Behaviour.OnClipPlay();
            inputs[i].Behaviour.OnPrepareFrame();
        }
    }

    public void Mix(Director director)
    {
        if (mixer is null) return;
        var target = director.GetBinding(track);
        mixer.OnMixFrame(new MixFrame(target, inputs));
    }

    public void End() => mixer?.OnMixerRemove();

    /// <summary>
    /// Overlaps replace the eases. With clips at 0–2 and 1.5–4, both fade over 0.5 s, and at 1.75
    /// each weighs 0.5.
    /// </summary>
    private float WeightAt(int index, float time, float duration)
    {
        var clip = track.Clips[index];
        // At the end of the timeline a clip that ends there is still shown.
        bool isOn = time >= clip.Start && (time < clip.End || (time >= duration && clip.End >= duration));
        if (!isOn) return 0;
        float fadeIn = clip.EaseIn, fadeOut = clip.EaseOut;
        for (int i = 0; i < track.Clips.Length; i++)
        {
            var other = track.Clips[i];
            if (i == index) continue;
            // A neighbour that outlasts this clip would give a fade longer than the clip, hence
            // the limit.
            if (other.Start < clip.Start && other.End > clip.Start) fadeIn = Math.Min(other.End - clip.Start, clip.Duration);
            else if (other.Start > clip.Start && other.Start < clip.End) fadeOut = clip.End - other.Start;
        }
        float weight = 1;
        if (fadeIn > 0) weight = Math.Min(weight, (time - clip.Start) / fadeIn);
        if (fadeOut > 0) weight = Math.Min(weight, (clip.End - time) / fadeOut);
        // A clip counts as active from the start of its fade-in.
        return Math.Max(weight, 1e-6f);
    }
}
