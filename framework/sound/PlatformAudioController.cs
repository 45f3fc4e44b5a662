/*
 * Gives the sound manager its sources as plain engine objects and turns them back into audio
 * sources when they come in again. The methods that drive a source go through IsSource and do
 * nothing when it is missing, destroyed or of another type, so callers need no check of their own.
 * Play enables a source and Stop disables it, which keeps an idle one switched off while its
 * player waits in a pool.
 */
namespace Quoll;

/// <summary>Plays on the engine's audio sources. One that was destroyed is silent.</summary>
public class PlatformAudioController : ISoundController
{
    public SoundPlayer CreateSoundPlayer() => new();

    public SoundObject CreateSoundObject()
    {
        var carrier = new SceneObject("SoundObject");
        // Without a manager the carrier gets no parent here.
        if (SoundManagerBase.isValid) carrier.Transform.SetParent(SoundManagerBase.instance.Transform, keepWorld: false);
        return new SoundObject(carrier);
    }

    public EngineObject CreateSource3D(SceneObject owner) => CreateSource(owner, isPositional: true);

    public EngineObject CreateSource2D(SceneObject owner) => CreateSource(owner, isPositional: false);

    /// <summary>
    /// Only tests and changes nothing, so a player can refuse an unfit clip before it starts.
    /// SoundObject asks twice for one start, which does no harm for the same reason.
    /// </summary>
    public bool Setup(EngineObject source, EngineObject clip) => source != null && clip != null && source is AudioSource && clip is AudioClip;

    public void Cleanup(SoundPlayer player) => Dispose(player.source);

    public void Play(EngineObject source, EngineObject clip, bool loop)
    {
        if (!IsSource(source, out var audio)) return;
        // A source is created disabled and Stop disables it again, so each start has to switch it
        // on first.
        audio.Enabled = true;
        audio.Loops = loop;
        audio.Clip = clip as AudioClip;
        audio.Play();
    }

    public void Stop(EngineObject source)
    {
        if (!IsSource(source, out var audio)) return;
        audio.Stop();
        audio.Enabled = false;
    }

    public void Dispose(EngineObject source)
    {
        if (IsSource(source, out var audio)) audio.Clip = null;
    }

    public bool IsPlaying(EngineObject source) => IsSource(source, out var audio) && audio.IsPlaying;

    public void SetVolume(EngineObject source, float volume)
    {
        if (IsSource(source, out var audio)) audio.Volume = volume;
    }

    /// <summary>
    /// The 0 for a missing source makes the music's fade-out end at once, since that runs only
    /// while the volume is above 0.
    /// </summary>
    public float GetVolume(EngineObject source) => IsSource(source, out var audio) ? audio.Volume : 0;

    public virtual void SetDistance(EngineObject source, float min, float max)
    {
        if (!IsSource(source, out var audio)) return;
        audio.MinDistance = min;
        audio.MaxDistance = max;
    }

    /// <summary>
    /// The source isn't needed: it sits on the carrier whose transform SoundObject passes.
    /// </summary>
    public void SetPosition(EngineObject source, Transform transform, Vector3 position) => transform.Position = position;

    public void SetPositionAndRotation(EngineObject source, Transform transform, Vector3 position, Quaternion rotation)
    {
        transform.Position = position;
        transform.Rotation = rotation;
    }

    public EngineObject GetClip(EngineObject clip, string clipName) => clip;

    public void SetActive(EngineObject source, bool active)
    {
        if (IsSource(source, out var audio)) audio.Enabled = active;
    }

    private static EngineObject CreateSource(SceneObject owner, bool isPositional)
    {
        var audio = owner.Add<AudioSource>();
        audio.IsPositional = isPositional;
        audio.Enabled = false;
        return audio;
    }

    private static bool IsSource(EngineObject source, out AudioSource audio)
    {
        audio = source as AudioSource;
        return audio != null;
    }
}
