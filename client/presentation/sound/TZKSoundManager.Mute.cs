namespace Game;

// Silences the music for a while, as for a jingle.
public partial class TZKSoundManager
{
    private StepFunction muteVolumeCoroutine;
    private float muteBaseVolume; // of the music when the mute began

    private float musicVolume
    {
        get => controller.GetVolume(bgm);
        set => controller.SetVolume(bgm, value);
    }

    /// <summary>Seconds of silence, between which and the music the volume fades if asked to.</summary>
    public void MuteVolume(float muteTime, bool isFadeOut, bool isFadeIn, float fadeTime)
    {
        FinishMute();
        if (muteTime > 0) muteVolumeCoroutine = Run(DoMute(muteTime, isFadeOut, isFadeIn, fadeTime));
    }

    /// <summary>Brings the music back at once.</summary>
    public void FinishMute()
    {
        if (muteVolumeCoroutine is null) return;
        Stop(muteVolumeCoroutine);
        muteVolumeCoroutine = null;
        musicVolume = muteBaseVolume;
    }

    private IEnumerator DoMute(float muteTime, bool isFadeOut, bool isFadeIn, float fadeTime)
    {
        muteBaseVolume = musicVolume;
        for (float volume = muteBaseVolume; isFadeOut && fadeTime > 0 && volume > 0;)
        {
            volume -= muteBaseVolume / fadeTime * Time.Delta;
            musicVolume = float.Max(volume, 0);
            yield return null;
        }
        musicVolume = 0;
        for (; muteTime > 0; muteTime -= Time.Delta) yield return null;
        for (float volume = 0; isFadeIn && fadeTime > 0 && volume < muteBaseVolume;)
        {
            volume += muteBaseVolume / fadeTime * Time.Delta;
            musicVolume = float.Min(volume, muteBaseVolume);
            yield return null;
        }
        musicVolume = muteBaseVolume;
        muteVolumeCoroutine = null;
    }
}
