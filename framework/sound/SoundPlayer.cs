namespace Quoll;

/// <summary>A flat sound on its way. It goes back to its manager when it has ended, and then plays others.</summary>
public class SoundPlayer
{
    // Long enough that no click is heard.
    private const float fadeTime = 0.06f;

    public delegate void OnPlayEnd(SoundPlayer player);

    /// <summary>Made by the controller, which alone knows its type.</summary>
    public EngineObject source;

    /// <summary>The id that this sound holds; -1 for none.</summary>
    public int singleId = -1;

    public int priority;
    public SoundManagerBase.Type type;

    /// <summary>Fading out.</summary>
    public bool isStop;

    /// <summary>The requested volume. The volumes of its type and the master volume come on top.</summary>
    public float volume;

    private float stopVolume; // a second
    private OnPlayEnd endCallback;

    /// <summary>Null when the controller plays by other means than the engine's.</summary>
    public AudioSource platformSource => source as AudioSource;

    /// <summary>Fades out within two frames.</summary>
    /// <param name="resetSingleId">Another sound takes over its id.</param>
    public void Stop(bool resetSingleId)
    {
        isStop = true;
        stopVolume = SoundManagerBase.controller.GetVolume(source) / fadeTime;
        if (!resetSingleId) return;
        singleId = -1;
        priority = 0;
    }

    public void UpdateVolume()
    {
        if (isStop) return;
        float factor = SoundManagerBase.isValid ? SoundManagerBase.instance.GetVolume(type) * SoundManagerBase.instance.masterVolume : 1;
        SoundManagerBase.controller.SetVolume(source, volume * factor);
    }

    public virtual void OnUpdate()
    {
        var controller = SoundManagerBase.controller;
        if (controller.IsPlaying(source))
        {
            if (!isStop) return;
            float left = float.Max(controller.GetVolume(source) - stopVolume * Time.Delta, 0);
            controller.SetVolume(source, left);
            if (left > 0) return;
        }
        End();
    }

    /// <summary>Starts to play. False when source and clip don't fit together: then nothing has happened.</summary>
    internal bool Initialize(SoundManagerBase.Type type, EngineObject clip, float volume, bool loop, int singleId, int priority, OnPlayEnd endCallback)
    {
        if (!SoundManagerBase.controller.Setup(source, clip)) return false;
        this.endCallback = endCallback;
        this.singleId = singleId;
        this.priority = priority;
        this.type = type;
        this.volume = volume;
        isStop = false;
        UpdateVolume();
        SoundManagerBase.controller.Play(source, clip, loop);
        return true;
    }

    protected virtual void End()
    {
        SoundManagerBase.controller.Stop(source);
        endCallback?.Invoke(this);
    }
}
