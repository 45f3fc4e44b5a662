/*
 * Starts sounds through Play, which may refuse one, and then through Play2D or Play3D, which take
 * an idle player from a pool or make one and enter it in playSound. OnLateFrame updates the
 * players in playSound; one that has ended calls EndSound, which clears its records and puts it
 * back in its pool. Music goes another way: it has the single source bgm, and a change of music
 * runs over several frames in _PlayBGM, with bgmFader set until it is done. OnCreate must come
 * before playing, because it provides the controller and makes bgm.
 */
namespace Quoll;

/// <summary>
/// Plays music on one channel, and flat and positional sounds on players that are used again. The same clip does not start
/// twice within a tenth of a second.
/// </summary>
public partial class SoundManager : SoundManagerBase
{
    private const float latestTime = 0.1f;
    /// <summary>
    /// Must match the number of values in Type and of entries in typeVolume, because a type serves
    /// as the index into both arrays.
    /// </summary>
    private const int typeCount = 5;

    private readonly List<SoundPlayer> playSound = new();
    private readonly List<SoundObject> soundObjectPool = new();
    private readonly List<SoundPlayer> soundPlayerPool = new();
    private readonly List<LatestSound> latestList = new();
    private readonly IntKeyDictionary<SoundPlayer> singleIdList = new();
    private readonly float[] typeVolume = [1, 1, 1, 1, 1];
    private readonly int[] disableFlags = new int[typeCount];
    /// <summary>
    /// One delegate for all players, so that starting a sound doesn't create another.
    /// </summary>
    private readonly SoundPlayer.OnPlayEnd _EndSound;

    private StepFunction bgmFader;
    private float bgmAudioVolume = 1; // of the last piece of music
    private float _masterVolume = 1, _bgmVolume = 1;

    public SoundManager() => _EndSound = EndSound;

    public override float masterVolume
    {
        get => _masterVolume;
        set
        {
            if (_masterVolume == value) return;
            _masterVolume = value;
            UpdateBgmVolume();
            UpdateVolume();
        }
    }

    public override float bgmVolume
    {
        get => _bgmVolume;
        set
        {
            if (_bgmVolume == value) return;
            _bgmVolume = value;
            UpdateBgmVolume();
        }
    }

    /// <summary>The source of the music.</summary>
    protected EngineObject bgm { get; private set; }

    public override SoundPlayer Play(Type type, Transform master, EngineObject clip, float volume, bool loop, int singleId, int priority)
    {
        // StopBySingleID comes last because it acts: it fades out the holder of the id, which must
        // not happen for a disabled type or a repeated clip.
        if (clip == null || IsTypeDisable(type) || isExistLatest(clip) || StopBySingleID(singleId, priority) == -1) return null;
        // Relies on the order of Type: SE3D and Voice3D, the values 0 and 1, are positional.
        var player = type <= Type.Voice3D
            ? Play3D(type, master, clip, volume, loop, singleId, priority)
            : Play2D(type, clip, volume, loop, singleId, priority);
        if (player is null) return null;
        AddLatestList(player, clip);
        // Entered only after a successful start, so a refused clip never holds the id.
        if (singleId != -1) singleIdList.Add(singleId, player, overwrite: true);
        return player;
    }

    public override SoundObject Play3D(Type type, Transform master, EngineObject clip, float volume, bool loop, int singleId, int priority)
    {
        var player = soundObjectPool.PopBack();
        if (player is null)
        {
            player = controller.CreateSoundObject();
            player.source = controller.CreateSource3D(player.carrier);
        }
        // A refused player goes straight back to its pool and never enters playSound, so it gets
        // no updates.
        if (!player.Initialize(type, master, clip, volume, loop, singleId, priority, _EndSound))
        {
            soundObjectPool.Add(player);
            return null;
        }
        playSound.Add(player);
        return player;
    }

    public override SoundPlayer Play2D(Type type, EngineObject clip, float volume, bool loop, int singleId, int priority)
    {
        var player = soundPlayerPool.PopBack();
        if (player is null)
        {
            player = controller.CreateSoundPlayer();
            player.source = controller.CreateSource2D(Owner);
        }
        if (!player.Initialize(type, clip, volume, loop, singleId, priority, _EndSound))
        {
            soundPlayerPool.Add(player);
            return null;
        }
        playSound.Add(player);
        return player;
    }

    /// <summary>Asks neither whether the type is disabled nor for a single id.</summary>
    public override void OneShot(Vector3 position, EngineObject clip, float volume)
    {
        if (clip == null || isExistLatest(clip)) return;
        // Without a master the sound starts at the origin and doesn't follow anything; SetPosition
        // then moves it within the same call.
        var player = Play3D(Type.SE3D, null, clip, volume, false, -1, 0);
        if (player is null) return;
        player.SetPosition(position);
        AddLatestList(player, clip);
    }

    public override void OneShot(Transform master, EngineObject clip, float volume) => Play(Type.SE3D, master, clip, volume, false, -1, 0);

    public override void OneShot(EngineObject clip, float volume) => Play(Type.SE2D, null, clip, volume, false, -1, 0);

    public override void PlayBGM(EngineObject clip, float volume, float fadeOutTime)
    {
        bgmAudioVolume = volume;
        // The three factors multiply: 0.5 for the music, 0.8 for the clip and 0.5 for the master
        // give 0.2.
        float target = bgmVolume * volume * masterVolume;
        if (!controller.IsPlaying(bgm) && bgmFader is null)
        {
            StartBGM(clip, target);
            return;
        }
        // A change already under way is dropped, and the new one fades on from the volume reached
        // so far.
        Stop(bgmFader);
        bgmFader = Run(_PlayBGM(clip, target, fadeOutTime));
    }

    public override float GetVolume(Type type) => typeVolume[(int)type];

    public override void SetVolume(Type type, float volume)
    {
        if (typeVolume[(int)type] == volume) return;
        typeVolume[(int)type] = volume;
        UpdateVolume();
    }

    /// <summary>
    /// Each type has 32 bits, so bitIndex runs from 0 to 31. With bits 0 and 3 set the flags are 9;
    /// clearing bit 0 leaves 8, and the type stays disabled. Sounds that already play go on.
    /// </summary>
    public override void SetTypeDisable(Type type, bool disable, int bitIndex) => Utility.SetBit(ref disableFlags[(int)type], bitIndex, disable);

    public override void SetAllTypeDisable(bool disable, int bitIndex)
    {
        for (int i = 0; i < typeCount; i++) SetTypeDisable((Type)i, disable, bitIndex);
    }

    public override bool IsTypeDisable(Type type) => disableFlags[(int)type] != 0;

    public override bool isPlayingBySingleID(int id) => singleIdList.ContainsKey(id);

    public override int GetPriorityBySingleID(int id) => singleIdList.TryGetValue(id, out var player) ? player.priority : -1;

    public override int StopBySingleID(int id, int priority)
    {
        if (id == -1 || !singleIdList.TryGetValue(id, out var player)) return 0;
        // An equal priority gives way too. The test must precede Stop, which resets the priority
        // to 0.
        if (player.priority > priority) return -1;
        player.Stop(true);
        singleIdList.Remove(id);
        return 1;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        // Keeps a controller that was set earlier.
        controller ??= new PlatformAudioController();
        bgm = controller.CreateSource2D(Owner);
    }

    protected override void OnLateFrame()
    {
        // The index stays put after a removal, because another sound has moved into that place.
        // With three sounds, when the one at index 1 ends, count falls to 2 and index 1 is updated
        // again.
        for (int i = 0, count = playSound.count; i < count;)
        {
            playSound.datas[i].OnUpdate();
            // A sound that has ended removes itself from the list.
            if (playSound.count < count) count--;
            else i++;
        }
        UpdateLatestList();
    }

    private IEnumerator _PlayBGM(EngineObject clip, float volume, float fadeOutTime)
    {
        float now = controller.GetVolume(bgm);
        if (fadeOutTime > 0)
        {
            // The step is a volume per second, so the fade lasts fadeOutTime from any starting
            // volume: from 0.5 over 2 seconds it is 0.25.
            for (float step = now / fadeOutTime; now > 0;)
            {
                now -= step * Time.Delta;
                controller.SetVolume(bgm, float.Max(now, 0));
                yield return null;
            }
        }
        else controller.SetVolume(bgm, 0);
        controller.Stop(bgm);
        controller.Dispose(bgm);
        // Waits a frame even without a fade, so PlayBGM has stored bgmFader before the last line
        // clears it.
        yield return null;
        if (clip != null) StartBGM(clip, volume);
        bgmFader = null;
    }

    private void StartBGM(EngineObject clip, float volume)
    {
        if (!controller.Setup(bgm, clip)) return;
        controller.SetVolume(bgm, volume);
        controller.Play(bgm, clip, true);
    }

    /// <summary>A change of music under way sets the volume itself.</summary>
    private void UpdateBgmVolume()
    {
        if (bgmFader is null) controller.SetVolume(bgm, bgmAudioVolume * bgmVolume * masterVolume);
    }

    private void UpdateVolume()
    {
        // Sounds that are fading out skip this, so their fade isn't undone.
        for (int i = 0; i < playSound.count; i++) playSound.datas[i].UpdateVolume();
    }

    private void EndSound(SoundPlayer player)
    {
        // A sound that ends early frees its clip at once, and no entry is left pointing to a
        // player that will soon play something else.
        RemoveLatestList(player);
        // A sound that lost its id to another has -1 by now, so it can't remove the new holder's
        // entry.
        if (player.singleId != -1) singleIdList.Remove(player.singleId);
        player.singleId = -1;
        playSound.Remove(player);
        controller.Cleanup(player);
        // The pools stay apart because the sources differ: positional in one, flat in the other.
        if (player is SoundObject soundObject) soundObjectPool.Add(soundObject);
        else soundPlayerPool.Add(player);
    }

    private void AddLatestList(SoundPlayer player, EngineObject clip)
    {
        var latest = LatestSound.Get();
        latest.sound = player;
        latest.clip = clip;
        // Unscaled time keeps the block at a tenth of a second when game time is slowed or paused.
        latest.time = Time.UnscaledExact + latestTime;
        latestList.Add(latest);
    }

    private bool isExistLatest(EngineObject clip)
    {
        for (int i = 0; i < latestList.count; i++)
            if (ReferenceEquals(latestList.datas[i].clip, clip)) return true;
        return false;
    }

    private void RemoveLatestList(SoundPlayer player)
    {
        for (int i = 0; i < latestList.count; i++)
        {
            if (latestList.datas[i].sound != player) continue;
            RemoveLatest(i);
            return;
        }
    }

    /// <summary>
    /// Each entry gets the same delay, so the oldest comes first and the loop can stop at one that
    /// still runs. An entry made at 12.0 goes in the first late frame from 12.1 on.
    /// </summary>
    private void UpdateLatestList()
    {
        while (latestList.count > 0 && latestList.datas[0].time <= Time.UnscaledExact) RemoveLatest(0);
    }

    private void RemoveLatest(int index)
    {
        var latest = latestList.PopAt(index);
        LatestSound.Release(ref latest);
    }

    /// <summary>A clip that began a moment ago.</summary>
    public sealed class LatestSound : PoolableObject<LatestSound>
    {
        public SoundPlayer sound;
        public EngineObject clip;

        /// <summary>The time from which the clip may start again.</summary>
        public double time;

        /// <summary>
        /// Drops the references, so that a waiting entry doesn't keep a player or clip in memory.
        /// </summary>
        protected override void OnPool()
        {
            sound = null;
            clip = null;
            time = 0;
        }
    }
}
