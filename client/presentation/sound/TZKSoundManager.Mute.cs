namespace Game;

// Silences the music for a while, for example under a jingle.
public partial class TZKSoundManager
{
    private StepFunction muteVolumeCoroutine;
    private float muteBaseVolume; // the music's volume before it was muted

    private float musicVolume
    {
        get => controller.GetVolume(bgm);
        set => controller.SetVolume(bgm, value);
    }

    /// <summary>Mutes the music for some seconds. The volume can fade out before and fade in after.</summary>
    public void MuteVolume(float muteTime, bool isFadeOut, bool isFadeIn, float fadeTime)
    {
        FinishMute();
        if (muteTime > 0) muteVolumeCoroutine = Run(DoMute(muteTime, isFadeOut, isFadeIn, fadeTime));
    }

    /// <summary>Ends the mute now, without a fade.</summary>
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
