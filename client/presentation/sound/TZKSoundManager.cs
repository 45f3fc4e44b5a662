namespace Game;

/// <summary>
/// The game's sounds by their ids. A sound plays once its group has been loaded, and is silent before. Every button, toggle
/// and dropdown clicks through here.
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

    /// <summary>Volume over distance of positional sounds.</summary>
    [Saved] public Curve sfxRollOffCurve;

    /// <summary>For the sounds that are louder or softer than the others.</summary>
    [Saved] public SoundVolumeSetting[] volumeSetting = [];

    /// <summary>A factor on every sound.</summary>
    [Saved] public float VolumeAdjustRate = 1.3f;

    private readonly IntKeyDictionary<float> volumeSettingList = new();
    private readonly Dictionary<string, SoundAssetProvider> soundAssetProviders = new();

    public static new TZKSoundManager instance => SoundManagerBase.instance as TZKSoundManager;

    /// <summary>The player's volume of all but the music, for sounds that begin from now on.</summary>
    public float seVolume { get; set; } = 1;

    /// <summary>The music asked for last.</summary>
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

    /// <summary>Steps that end when the sounds of a group can be played.</summary>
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

    /// <summary>Sounds until the player is stopped; null when the sound is not loaded.</summary>
    public SoundPlayer PlaySE2DLoop(SOUND_ID id) => PlaySE2D(id, loop: true);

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

    /// <summary>Whether this is the music asked for last, and is still loaded.</summary>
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

    /// <summary>A sound that is to be louder or softer than the others.</summary>
    [Saved]
    public partial class SoundVolumeSetting
    {
        public SOUND_ID id = SOUND_ID.BGM_Title;

        /// <summary>From 0 to 2.</summary>
        public float volumeRate = 1;
    }

    /// <summary>Gives positional sounds the manager's own curve over distance.</summary>
    public sealed class TZKSoundController(TZKSoundManager manager) : PlatformAudioController
    {
        public override void SetDistance(EngineObject source, float min, float max)
        {
            base.SetDistance(source, min, max);
            if (source is AudioSource audio && audio != null) audio.RollOff = manager.sfxRollOffCurve;
        }
    }
}
