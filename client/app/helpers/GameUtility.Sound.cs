namespace Game;

// Sounds by their ids, whose groups are loaded first
public static partial class GameUtility
{
    public static void PlaySE2D(SOUND_ID id)
    {
        var sounds = TZKSoundManager.instance;
        if (sounds != null) sounds.Run(PlaySE2D(sounds, id));
    }

    /// <summary>Music that plays already goes on.</summary>
    public static void PlayBGM(SOUND_ID id)
    {
        var sounds = TZKSoundManager.instance;
        if (sounds != null) sounds.Run(PlayBGM(sounds, id));
    }

    /// <summary>Stops the music, and releases its group if one is given.</summary>
    public static void StopBGM(string groupName)
    {
        var sounds = TZKSoundManager.instance;
        if (sounds == null) return;
        sounds.PlayBGM(null, 0, 0);
        if (!groupName.IsNullOrEmpty()) sounds.RelaseGroup(groupName);
    }

    private static IEnumerator PlaySE2D(TZKSoundManager sounds, SOUND_ID id)
    {
        yield return sounds.LoadGroup(TZKSoundManager.GetSoundGroup(id));
        sounds.PlaySE2D(id);
    }

    private static IEnumerator PlayBGM(TZKSoundManager sounds, SOUND_ID id)
    {
        yield return sounds.LoadGroup(TZKSoundManager.GetSoundGroup(id));
        if (sounds.IsPlaying(id)) yield break;
        sounds.PlayBGM(null, 0, 0);
        sounds.FinishMute();
        sounds.PlayBgm(id, 1);
    }
}
