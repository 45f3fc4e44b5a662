/*
 * Ties two sliders to the stored volumes and to the sound manager. SetUp gives both the same
 * wiring: dragging changes just the percent text, and the end of the drag calls SetMusic or
 * SetSounds, which store the volume, apply it and show it. The reset events call the same two
 * methods.
 */
namespace Game;

/// <summary>The settings page for the volumes of music and sounds. It saves a volume when the player lets go of its slider.</summary>
public sealed partial class ConfigAudioDevice : Page
{
    // Events
    public const string ResetBGMEvent = "ResetBGM", ResetSEEvent = "ResetSE";

    [Saved] public SliderEx bgmVolume, seVolume;
    [Saved] public SliderDragEventSender bgmVolumeEvent, seVolumeEvent;

    /// <summary>In percent.</summary>
    [Saved] public TextEx bgmVolumeValue, seVolumeValue;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        var sounds = TZKSoundManager.instance;
        SetUp(bgmVolume, bgmVolumeEvent, bgmVolumeValue, sounds.bgmVolume, SetMusic);
        SetUp(seVolume, seVolumeEvent, seVolumeValue, sounds.seVolume, SetSounds);
        return base.OnInitialize(ev);
    }

    public override bool OnEvent(PageEvent ev)
    {
        // Moving the slider by code is no drag, so the volume has to be stored and applied by a
        // direct call.
        if (ev.name == ResetBGMEvent) SetMusic(bgmVolume.Value = PlayerPrefsWrapper.DefaultVolume);
        else if (ev.name == ResetSEEvent) SetSounds(seVolume.Value = PlayerPrefsWrapper.DefaultVolume);
        return base.OnEvent(ev);
    }

    /// <summary>A volume in percent, without its fraction.</summary>
    public static int GetSettingsValue(float volume) => (int)(volume * 100);

    private static void SetUp(SliderEx slider, SliderDragEventSender sender, TextEx text, float volume, Action<float> set)
    {
        Show(text, volume);
        // Set before the handlers are attached, so opening the page can't set them off.
        slider.Value = volume;
        sender.SetValueChange(value => Show(text, value));
        sender.onEndDrag = set;
    }

    private void SetMusic(float volume)
    {
        PlayerPrefsWrapper.RegisterBgmVolume(volume);
        TZKSoundManager.instance.bgmVolume = volume;
        Show(bgmVolumeValue, volume);
    }

    private void SetSounds(float volume)
    {
        PlayerPrefsWrapper.RegisterSeVolume(volume);
        TZKSoundManager.instance.seVolume = volume;
        // By now the new volume is in force, which the sound below relies on.
        Show(seVolumeValue, volume);
        GameUtility.PlaySE2D(SOUND_ID.SE_Button_L); // lets the player hear the new volume
    }

    /// <summary>
    /// The fraction is cut off, not rounded: 0.257 shows as 25.
    /// </summary>
    private static void Show(TextEx text, float volume) => text.Content = GetSettingsValue(volume).ToString();
}
