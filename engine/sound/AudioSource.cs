namespace Engine;

/// <summary>
/// Plays a clip: the same everywhere, or from its object's place as heard by the main camera. An object may have several.
/// </summary>
public sealed partial class AudioSource : Component
{
    [Saved] private AudioClip? clip;
    [Saved] private float volume = 1;

    private Voice voice = new(), fading = new();
    private bool isPlaying, begins;

    /// <summary>Another clip, or none, ends what is playing.</summary>
    public AudioClip? Clip
    {
        get => clip;
        set
        {
            if (!ReferenceEquals(clip, value)) Stop();
            clip = value;
        }
    }

    [Saved] public bool Loops { get; set; }

    /// <summary>From 0 to 1; other values are clamped.</summary>
    public float Volume { get => volume; set => volume = value >= 0 ? Math.Min(value, 1) : 0; }

    /// <summary>Heard from where the object is, softer with distance; else the same everywhere.</summary>
    [Saved] public bool IsPositional { get; set; }

    /// <summary>Distance up to which a positional source has full volume.</summary>
    [Saved] public float MinDistance { get; set; } = 1;

    /// <summary>Distance from which the source is silent, unless <see cref="RollOff"/> says otherwise.</summary>
    [Saved] public float MaxDistance { get; set; } = 50;

    /// <summary>Volume over the distance in parts of <see cref="MaxDistance"/>; unless set it falls as in open air.</summary>
    [Saved] public Curve? RollOff { get; set; }

    /// <summary>True from the call of <see cref="Play"/> until the clip has ended, with or without a sound device.</summary>
    public bool IsPlaying => isPlaying && clip != null;

    /// <summary>How far into the clip the playing is, in seconds.</summary>
    public float Position => isPlaying && !begins ? (float)voice.Seconds : 0;

    /// <summary>Plays from the beginning, in this frame. Silent without a clip, and while the source is disabled.</summary>
    public void Play()
    {
        Stop();
        if (clip == null || clip.Length <= 0 || !ActiveAndEnabled) return;
        isPlaying = begins = true;
        Mixer.Add(this);
    }

    public void Stop()
    {
        if (isPlaying && !begins) voice.Ends = true;
        isPlaying = begins = false;
    }

    protected internal override void OnDisabled() => Stop();

    /// <summary>Updates the voice's volumes for this frame. False when there is nothing more to play.</summary>
    internal bool Refresh(Transform? listener)
    {
        if (isPlaying && !begins && (voice.IsDone || clip == null)) Stop();
        if (!isPlaying) return false;
        var (left, right) = Loudness(listener);
        voice.Loops = Loops;
        if (!begins)
        {
            voice.Aim(left, right);
            return true;
        }
        begins = false;
        // The stopped voice fades out by itself while the second one plays.
        if (!voice.IsDone) (voice, fading) = (fading.IsDone ? fading : new Voice(), voice);
        voice.Start(clip!, left, right);
        Mixer.Begin(voice);
        return true;
    }

    private (float Left, float Right) Loudness(Transform? listener)
    {
        if (!IsPositional || listener is null) return (volume, volume);
        var way = listener.DirectionToLocal(Transform.Position - listener.Position);
        float distance = way.Length();
        float heard = volume * Math.Clamp(Attenuation(distance), 0, 1);
        // Close sounds are centred, and a sound from one side is never completely silent in the other ear.
        float side = distance > 1e-4f ? way.X / Math.Max(distance, MinDistance) * 0.8f : 0;
        return (heard * MathF.Sqrt(1 - side), heard * MathF.Sqrt(1 + side));
    }

    private float Attenuation(float distance)
    {
        if (RollOff is { Keys.Length: > 0 }) return RollOff.At(MaxDistance > 0 ? distance / MaxDistance : 1);
        if (distance <= MinDistance) return 1;
        return distance >= MaxDistance ? 0 : MinDistance / distance;
    }
}
