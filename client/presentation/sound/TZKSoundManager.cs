namespace Game;

/// <summary>
/// Plays the game's sounds by their ids. A sound is silent until its group has been loaded. Every button, toggle and dropdown
/// gets its click sound here.
/// </summary>
public partial class TZKSoundManager : SoundManager
{
    public const string SOUND_GROUP_BGM_TITLE = "bgm_title";
    public const string SOUND_GROUP_BGM_OUTGAME = "bgm_outgame";
    public const string SOUND_GROUP_BGM_INGAME = "bgm_ingame";
    public const string SOUND_GROUP_ME = "me";
    public const string SOUND_GROUP_SE = "se";
    public const string SOUND_GROUP_SE_COMMON = "se_common";

    public const float BASE_BGM_VOLUME = 0.5f;

    /// <summary>The volume of positional sounds over their distance.</summary>
    [Saved] public Curve sfxRollOffCurve;

    /// <summary>Corrects single sounds that are too loud or too soft.</summary>
    [Saved] public SoundVolumeSetting[] volumeSetting = [];

    /// <summary>Multiplies the volume of every sound.</summary>
    [Saved] public float VolumeAdjustRate = 1.3f;

    private readonly IntKeyDictionary<float> volumeSettingList = new();
    private readonly Dictionary<string, SoundAssetProvider> soundAssetProviders = new();

    public static new TZKSoundManager instance => SoundManagerBase.instance as TZKSoundManager;

    /// <summary>The volume that the player has set for everything but music. Sounds that already play keep theirs.</summary>
    public float seVolume { get; set; } = 1;

    /// <summary>The music that was started last.</summary>
    public SOUND_ID playingBGMID { get; set; }

    public static string GetSoundGroup(SOUND_ID id) => (int)id switch
    {
        1 => SOUND_GROUP_BGM_TITLE,
        11 => SOUND_GROUP_BGM_OUTGAME,
        21 or 22 => SOUND_GROUP_BGM_INGAME,
        101 or 102 => SOUND_GROUP_ME,
        >= 1000001 and <= 1000005 => SOUND_GROUP_SE_COMMON,
        _ => SOUND_GROUP_SE,
    };

    /// <summary>Loads a group, so that its sounds can be played.</summary>
    public IEnumerator LoadGroup(string group)
    {
        if (soundAssetProviders.ContainsKey(group)) yield break;
        var provider = new SoundAssetProvider(group, Owner.Add<AssetLoader>());
        yield return provider.Initialize();
        soundAssetProviders.AddMulti(group, provider);
    }

    public void RelaseGroup(string group)
    {
        if (soundAssetProviders.TryGetValue(group, out var provider, withRemove: true)) provider.Release();
    }

    public void PlaySE2D(SOUND_ID id) => PlaySE2D(id, loop: false);

    /// <summary>Plays until the returned player is stopped. Null if the sound is not loaded.</summary>
    public SoundPlayer PlaySE2DLoop(SOUND_ID id) => PlaySE2D(id, loop: true);

    /// <summary>The sounds of effects come this way. They, too, keep to the volume that the player has set.</summary>
    public override SoundPlayer Play(Type type, Transform master, EngineObject clip, float volume, bool loop, int singleId, int priority) =>
        base.Play(type, master, clip, volume * seVolume, loop, singleId, priority);

    public void PlaySE3D(Vector3 position, SOUND_ID id)
    {
        var clip = GetClip(id);
        if (clip != null) OneShot(position, clip, GetVolumeRate(id) * seVolume * masterVolume);
    }

    public void PlayBgm(SOUND_ID id, float fadeOutTime)
    {
        var clip = GetClip(id);
        if (clip == null) return;
        playingBGMID = id;
        PlayBGM(clip, GetVolumeRate(id) * BASE_BGM_VOLUME, fadeOutTime);
    }

    /// <summary>Whether this music was started last and is still loaded.</summary>
    public bool IsPlaying(SOUND_ID id) => id == playingBGMID && GetClip(id) != null;

    protected override void OnCreate()
    {
        base.OnCreate();
        controller = new TZKSoundController(this);
        masterVolume = PlayerPrefsWrapper.GetMasterVolume();
        bgmVolume = PlayerPrefsWrapper.GetBgmVolume();
        seVolume = PlayerPrefsWrapper.GetSeVolume();
        foreach (var setting in volumeSetting) volumeSettingList.Add((int)setting.id, setting.volumeRate);
        ButtonEx.onClickEventSent += OnButtonClick;
        ToggleEx.onPointerClick += OnClickToggle;
        DropdownEx.onClick += OnDropdownClick;
    }

    protected override void OnRemove()
    {
        base.OnRemove();
        ButtonEx.onClickEventSent -= OnButtonClick;
        ToggleEx.onPointerClick -= OnClickToggle;
        DropdownEx.onClick -= OnDropdownClick;
    }

    private SoundPlayer PlaySE2D(SOUND_ID id, bool loop)
    {
        var clip = GetClip(id);
        return clip == null ? null : Play2D(Type.SE2D, clip, GetVolumeRate(id) * seVolume * masterVolume, loop, -1, 0);
    }

    private AudioClip GetClip(SOUND_ID id) => soundAssetProviders.TryGetValue(GetSoundGroup(id), out var provider) ? provider.Get(id) : null;

    private float GetVolumeRate(SOUND_ID id) =>
        volumeSettingList.TryGetValue((int)id, out float rate) ? float.Clamp(rate, 0, 2) * VolumeAdjustRate : VolumeAdjustRate;

    /// <summary>A sound and the correction of its volume.</summary>
    [Saved]
    public partial class SoundVolumeSetting
    {
        public SOUND_ID id = SOUND_ID.BGM_Title;

        /// <summary>From 0 to 2.</summary>
        public float volumeRate = 1;
    }

    /// <summary>Makes positional sounds fade along the manager's own curve.</summary>
    public sealed class TZKSoundController(TZKSoundManager manager) : PlatformAudioController
    {
        public override void SetDistance(EngineObject source, float min, float max)
        {
            base.SetDistance(source, min, max);
            if (source is AudioSource audio && audio != null) audio.RollOff = manager.sfxRollOffCurve;
        }
    }
}
