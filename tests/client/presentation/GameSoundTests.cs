/*
 * Packs the master data and sound groups into bundles, loads them and plays them through a real
 * sound manager. Played is the measure for most tests: it silences the sources, runs an action and
 * returns the clips that then play, so a click can be compared with a direct call of the expected
 * sound. Groups of effects have to be loaded with Load before their sounds can be heard. Times are
 * counted in frames, thirty to a second.
 */
using Game.Content;

namespace ClientTests.Presentation;

/// <summary>The game's sounds out of their bundles, and the clicks of its controls.</summary>
public sealed class GameSoundTests : IDisposable
{
    private readonly AssetWorld world = new();
    private readonly TZKSoundManager sounds;

    public GameSoundTests()
    {
        // The order matters: the bundles are packed and fetched first, then the initial container
        // is loaded to its end, and only then is the sound manager made.
        world.Pack(pack =>
        {
            new MasterData().Build(pack);
            new SoundGroups().Build(pack);
        });
        Assert.True(world.Update());
        world.Loader.Add<InitialContainerLoader>();
        world.Finish();
        sounds = new SceneObject("Sounds").Add<TZKSoundManager>();
    }

    public void Dispose() => world.Dispose();

    [Fact]
    public void EverySoundIsThereAndClean()
    {
        // Sounds are taken group by group, so that each group is loaded once and released before
        // the next.
        foreach (var group in Enum.GetValues<SOUND_ID>().GroupBy(TZKSoundManager.GetSoundGroup))
        {
            Load(group.Key);
            foreach (var id in group)
            {
                // Single also fails when a sound starts no clip or more than one.
                var clip = Played(() => sounds.PlaySE2D(id)).Single();
                float[] heard = Listen(clip);
                Assert.InRange(heard.Max(MathF.Abs), 0.15f, 0.95f);
                bool isLooping = clip.Length > 10 || id == SOUND_ID.SE_ExpGauge;
                // A looping sound ends at the height at which it begins. All others begin and end in silence.
                if (isLooping) Assert.True(MathF.Abs(heard[0] - heard[^1]) < 0.1f, $"{id} has a seam.");
                else Assert.True(float.Max(MathF.Abs(heard[0]), MathF.Abs(heard[^1])) < 0.01f, $"{id} begins at {heard[0]} and ends at {heard[^1]}: that clicks.");
            }
            sounds.RelaseGroup(group.Key);
        }
    }

    [Fact]
    public void ButtonsClickByTheirEventAndSize()
    {
        var button = new SceneObject("Button", new UITransform()).Add<ButtonEx>();
        // The group of common effects isn't loaded yet, so a click stays silent and doesn't fail.
        Assert.Empty(Played(Click));
        Load(TZKSoundManager.SOUND_GROUP_SE_COMMON);
        (string Event, SOUND_ID Sound)[] cases =
        [
            ("ToNext", SOUND_ID.SE_Button_M), ("To_S", SOUND_ID.SE_Button_M), ("Tab", SOUND_ID.SE_Button_S),
            ("Open_L", SOUND_ID.SE_Button_L), ("Start", SOUND_ID.SE_Button_M),
        ];
        foreach (var (name, sound) in cases)
        {
            button.clickEventName = name;
            Assert.Equal(Played(() => sounds.PlaySE2D(sound)), Played(Click));
        }

        var page = Area.Piece("Page", 400, 100);
        page.Object.ActiveSelf = false; // only drawn
        // A button drawn with a size clicks by that size, though the name is the same for all
        // three.
        foreach (var (size, sound) in new[] { (ButtonSize.Large, SOUND_ID.SE_Button_L), (ButtonSize.Middle, SOUND_ID.SE_Button_M), (ButtonSize.Small, SOUND_ID.SE_Button_S) })
        {
            var drawn = page.Button("Start", "Start", 0, 0, size: size);
            Assert.Equal(Played(() => sounds.PlaySE2D(sound)), Played(() => ButtonEx.onClickEventSent?.Invoke(drawn)));
        }

        button.Interactable = false;
        Assert.Empty(Played(Click));
        button.Interactable = true;
        // The component's own label goes before the event's name, which is still "Start" from the
        // last case.
        button.Add<PlayClickSeName>().seLabel = SOUND_ID.SE_Tips;
        Assert.Equal(Played(() => sounds.PlaySE2D(SOUND_ID.SE_Tips)), Played(Click));
        // These handlers are static and would outlive the manager, so its destruction has to clear
        // them.
        EngineObject.DestroyNow(sounds.Owner);
        Assert.Null(ButtonEx.onClickEventSent);
        Assert.Null(ToggleEx.onPointerClick);
        Assert.Null(DropdownEx.onClick);

        void Click() => ButtonEx.onClickEventSent?.Invoke(button);
    }

    [Fact]
    public void SoundsOfEffectsKeepToThePlayersVolume()
    {
        sounds.seVolume = 0.25f;
        var sound = sounds.Play(SoundManagerBase.Type.SE2D, null, new AudioClip(new short[100], 1, 8000), 1, false, -1, 0);
        Assert.Equal(0.25f, sound.platformSource.Volume);
    }

    [Fact]
    public void MusicIsSilentForAJingleAndComesBack()
    {
        GameUtility.PlayBGM(SOUND_ID.BGM_Title);
        world.Finish();
        Wait(5);
        var music = sounds.Get<AudioSource>();
        float volume = music.Volume;
        Assert.True(sounds.IsPlaying(SOUND_ID.BGM_Title));
        Assert.True(music.IsPlaying);
        Assert.True(volume > 0.1f);

        // Three seconds of silence are 90 frames, then two seconds of fading in are 60. After 88
        // frames nothing is heard; after 121 the fade is 31 frames old, about half of the volume.
        sounds.MuteVolume(3, false, true, 2);
        Assert.Equal(0, music.Volume);
        Wait(88);
        Assert.Equal(0, music.Volume);
        Wait(33);
        Assert.InRange(music.Volume, volume * 0.4f, volume * 0.6f);
        // Ending the mute skips the rest of the fade and gives the whole volume back at once.
        sounds.FinishMute();
        Assert.Equal(volume, music.Volume);
        // With a mute of zero seconds the volume is whole after three frames, in spite of the two
        // seconds given last.
        sounds.MuteVolume(0, true, true, 2);
        Wait(3);
        Assert.Equal(volume, music.Volume);

        GameUtility.StopBGM(TZKSoundManager.SOUND_GROUP_BGM_TITLE);
        Wait(3);
        Assert.False(music.IsPlaying);
        Assert.False(sounds.IsPlaying(SOUND_ID.BGM_Title));
    }

    private void Load(string group)
    {
        var loading = sounds.Run(sounds.LoadGroup(group));
        while (!loading.IsDone) Runtime.Frame();
    }

    /// <summary>The clips that an action starts.</summary>
    private AudioClip[] Played(Action action)
    {
        // The frames around the stop let sounds already asked for begin and be silenced, so that
        // only the action's clips are left.
        Wait(1);
        foreach (var source in Sources()) source.Stop();
        Wait(1);
        action();
        return [.. Sources().Where(source => source.IsPlaying).Select(source => source.Clip)];
    }

    private List<AudioSource> Sources()
    {
        var sources = new List<AudioSource>();
        sounds.Owner.GetAll(sources);
        return sources;
    }

    /// <summary>A clip as the mixer plays it, one channel of it.</summary>
    private static float[] Listen(AudioClip clip) => [.. clip.Samples.ToArray().Where((_, i) => i % clip.Channels == 0).Select(sample => sample / 32768f)];

    private static void Wait(int frames)
    {
        for (; frames > 0; frames--) Runtime.Frame();
    }
}
