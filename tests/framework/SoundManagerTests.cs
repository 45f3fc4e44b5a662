/*
 * Checks which sounds the manager lets start, how they end and how their players are used again.
 * The constructor adds one SoundManager to a fresh object; tests ask it for sounds, let frames
 * pass and look at the audio sources. Sound effects come back as a player, or as null when
 * refused, while music runs on one source of the manager. Most tests use the Play helper, whose
 * single id of -1 ties the sound to no id.
 */
using Type = Quoll.SoundManagerBase.Type;

namespace FrameworkTests;

/// <summary>What the sound manager lets play, and how it ends. Frames last a thirtieth of a second.</summary>
public sealed class SoundManagerTests : TestWorld
{
    private readonly SoundManager manager;
    /// <summary>
    /// Two separate objects, because the wait before a clip may start again is kept for each clip.
    /// </summary>
    private readonly AudioClip clip = Clip(), other = Clip();

    public SoundManagerTests()
    {
        manager = new SceneObject("Sounds").Add<SoundManager>();
    }

    [Fact]
    public void AClipStartsAgainOnlyAfterATenthOfASecond()
    {
        Assert.NotNull(Play(clip));
        Assert.Null(Play(clip));
        Assert.NotNull(Play(other));
        // Two frames are 0.067 s, too early; four are 0.133 s. The refused try in between must not
        // begin the wait anew.
        Frames(2);
        Assert.Null(Play(clip));
        Frames(2);
        Assert.NotNull(Play(clip));
        Assert.Null(Play(null));
    }

    [Fact]
    public void ASingleIdGoesToTheSoundOfTheSameOrAHigherPriority()
    {
        var first = manager.Play(Type.SE2D, null, clip, 1, true, 7, 5);
        // The last two arguments are the single id and the priority: 4 is refused against 5, while
        // an equal 5 takes over.
        Assert.Null(manager.Play(Type.SE2D, null, other, 1, true, 7, 4));
        Assert.Equal((true, 5), (manager.isPlayingBySingleID(7), manager.GetPriorityBySingleID(7)));
        var second = manager.Play(Type.SE2D, null, other, 1, true, 7, 5);
        Assert.True(first.isStop);
        Frames(3);
        // The end of the first leaves the id to the second.
        Assert.False(first.platformSource.IsPlaying);
        Assert.True(second.platformSource.IsPlaying);
        Assert.True(manager.isPlayingBySingleID(7));
        // Returns how many sounds were stopped. Once the id is free its priority reads -1 and a
        // further stop returns 0.
        Assert.Equal(1, manager.StopBySingleID(7, 9));
        Assert.Equal((false, -1, 0), (manager.isPlayingBySingleID(7), manager.GetPriorityBySingleID(7), manager.StopBySingleID(7, 9)));
    }

    [Fact]
    public void ATypeIsSilentWhileAnyOfItsBitsIsSet()
    {
        // Bits are kept for each type: clearing bit 3 everywhere leaves bit 31 of SE2D set, so
        // that type stays silent.
        manager.SetAllTypeDisable(true, 3);
        manager.SetTypeDisable(Type.SE2D, true, 31);
        manager.SetAllTypeDisable(false, 3);
        Assert.Null(Play(clip));
        Assert.NotNull(manager.Play(Type.ME, null, other, 1, false, -1, 0));
        manager.SetTypeDisable(Type.SE2D, false, 31);
        // In the same frame as the refused try, which therefore must not count as a start of the
        // clip.
        Assert.NotNull(Play(clip));
    }

    [Fact]
    public void ASoundFollowsItsMasterAndEndsWithIt()
    {
        var master = new SceneObject("Master");
        var followed = (SoundObject)manager.Play(Type.SE3D, master.Transform, clip, 1, true, -1, 0);
        manager.OneShot(new Vector3(1, 2, 3), other, 1);
        // Child 0 carries the sound that follows the master, child 1 the one placed by OneShot.
        var placed = SceneObject.Find("Sounds").Transform.Child(1);
        Assert.Equal(new Vector3(1, 2, 3), placed.Position);

        master.Transform.Position = new Vector3(4, 0, 0);
        Frames(1);
        Assert.Equal(master.Transform.Position, followed.transform.Position);
        EngineObject.Destroy(master);
        Frames(5);
        Assert.False(followed.carrier.ActiveSelf);
        // It was given a place and no master, so the destruction does not concern it.
        Assert.True(placed.Owner.ActiveSelf);
    }

    [Fact]
    public void WhatCannotPlayTakesNoPlayer()
    {
        var wrong = new Texture2D(1, 1);
        // A texture is no clip: the call gives null and must leave id 7 free.
        Assert.Null(manager.Play(Type.SE2D, null, wrong, 1, false, 7, 0));
        Assert.False(manager.isPlayingBySingleID(7));
        Frames(2);
        SoundPlayer first = Play(clip), second = Play(other);
        // After the failed try two sounds in one frame must still get a source each.
        Assert.NotSame(first.source, second.source);
    }

    [Fact]
    public void PlayersAreUsedAgain()
    {
        for (int i = 0; i < 20; i++)
        {
            Play(clip);
            manager.OneShot(Vector3.One, other, 1);
            // A third of a second outlasts both the clip and the wait before it may start again,
            // so every round finds the players of the last one free.
            Frames(10);
        }
        Assert.Equal(2, manager.Owner.ComponentCount - 2); // the music's source and one more
        Assert.Equal(1, manager.Transform.ChildCount);
    }

    [Fact]
    public void VolumesMultiply()
    {
        manager.SetVolume(Type.SE2D, 0.5f);
        var player = manager.Play(Type.SE2D, null, clip, 0.8f, true, -1, 0);
        Assert.Equal(0.4f, player.platformSource.Volume, 4);
        manager.masterVolume = 0.5f;
        // 0.5 * 0.8 * 0.5 = 0.2: the master volume reaches a sound that is already playing.
        Assert.Equal(0.2f, player.platformSource.Volume, 4);
    }

    [Fact]
    public void MusicFadesOutBeforeTheNextBegins()
    {
        manager.bgmVolume = 0.5f;
        manager.PlayBGM(clip, 1, 2);
        var music = manager.Get<AudioSource>();
        // With nothing to fade out, the first piece starts at once and at full volume.
        Assert.Equal((clip, 0.5f, true), (music.Clip, music.Volume, music.Loops));

        manager.PlayBGM(other, 0.5f, 2);
        // One second is half of the fade, so about 0.25 is left of 0.5.
        Frames(30);
        Assert.Equal(clip, music.Clip);
        Assert.InRange(music.Volume, 0.2f, 0.3f);
        manager.bgmVolume = 0.4f; // counts for the next piece only
        Assert.InRange(music.Volume, 0.2f, 0.3f);
        Frames(33);
        // The volume was settled when the piece was asked for: 0.5 * 0.5 = 0.25. The later 0.4
        // would have given 0.2.
        Assert.Equal((other, 0.25f), (music.Clip, music.Volume));

        manager.PlayBGM(null, 0, 0);
        Assert.False(music.IsPlaying);
        // Some more frames, to see that nothing starts the music again.
        Frames(5);
        Assert.False(music.IsPlaying);
    }

    [Fact]
    public void TweensPlaySounds()
    {
        var owner = new SceneObject("Lamp");
        var group = owner.Add<TweenGroup>();
        group.tweenEvents.events =
        [
            Event(0, "OneShotSE", "80", clip), Event(0.1f, "PlayLoopSE", "50", other), Event(1, "StopLoopSE", "50", null),
        ];
        group.tweenEvents.SetSpeed(1);
        group.PlayTweens();
        Frames(2);
        Assert.Equal([clip], Playing());
        // Twelve frames are 0.4 s: the one-shot has run out and the loop from 0.1 s goes on. After
        // 37 frames the stop at 1 s has passed.
        Frames(10);
        Assert.Equal([other], Playing());
        Frames(25);
        Assert.Empty(Playing());

        group.PlayTweens();
        Frames(15);
        Assert.Equal([other], Playing());
        // The source sits under the manager, not under the lamp, so it does not fall silent with
        // the lamp by itself; the loop has to be stopped.
        owner.ActiveSelf = false;
        Frames(3);
        Assert.Empty(Playing());
    }

    private static TweenEvent Event(float time, string name, string volume, AudioClip clip) =>
        new(true, false, null, time, 1) { data = new TweenEvent.Data { strings = [name, volume, "1"], objects = [clip] } };

    private AudioClip[] Playing()
    {
        var sources = new System.Collections.Generic.List<AudioSource>();
        manager.Owner.GetAllInChildren(sources);
        return [.. sources.Where(source => source.IsPlaying).Select(source => source.Clip)];
    }

    private SoundPlayer Play(AudioClip clip) => manager.Play(Type.SE2D, null, clip, 1, false, -1, 0);

    /// <summary>
    /// Short enough to run out within the ten frames that PlayersAreUsedAgain waits.
    /// </summary>
    private static AudioClip Clip() => new(new float[Mixer.Frequency / 5]);
}
