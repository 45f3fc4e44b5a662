namespace Quoll;

/// <summary>
/// What the framework asks of the one sound manager. Here all of it is silent: a sound that can't be played is never an
/// error, so callers accept null for a player.
/// </summary>
public abstract partial class SoundManagerBase : ComponentSingleton<SoundManagerBase>
{
    /// <summary>Connects all managers and players with the platform's sound.</summary>
    public static ISoundController controller;

    /// <summary>Positional sounds have their full volume up to the first distance and are silent beyond the second.</summary>
    [Saved] public float minDistance = 1, maxDistance = 50;

    /// <summary>The first two are heard from a place, the others are flat.</summary>
    public enum Type { SE3D, Voice3D, SE2D, Voice2D, ME }

    public virtual float masterVolume { get; set; }
    public virtual float bgmVolume { get; set; }

    /// <summary>Starts or changes the music. Null fades it out.</summary>
    public virtual void PlayBGM(EngineObject clip, float volume, float fadeOutTime) { }

    /// <summary>
    /// Plays a sound unless its type is disabled, the same clip began a moment ago, or a sound of higher priority holds
    /// <paramref name="singleId"/>; one of the same or a lower priority gives way.
    /// </summary>
    /// <param name="singleId">Only one sound of an id plays at a time; -1 for none.</param>
    public virtual SoundPlayer Play(Type type, Transform master, EngineObject clip, float volume, bool loop, int singleId, int priority) => null;

    public virtual void OneShot(Vector3 position, EngineObject clip, float volume) { }
    public virtual void OneShot(Transform master, EngineObject clip, float volume) { }
    public virtual void OneShot(EngineObject clip, float volume) { }

    public virtual float GetVolume(Type type) => 1;
    public virtual void SetVolume(Type type, float volume) { }

    /// <summary>A type is silent while any of its bits is set, so that several callers can each hold their own.</summary>
    public virtual void SetTypeDisable(Type type, bool disable, int bitIndex) { }
    public virtual void SetAllTypeDisable(bool disable, int bitIndex) { }
    public virtual bool IsTypeDisable(Type type) => false;

    public virtual bool isPlayingBySingleID(int id) => false;

    /// <summary>-1 while nothing holds the id.</summary>
    public virtual int GetPriorityBySingleID(int id) => -1;

    /// <summary>1 when a sound gives way, 0 when there is none, -1 when it has a higher priority and stays.</summary>
    public virtual int StopBySingleID(int id, int priority) => 0;

    /// <summary>These two start at once, whatever else plays.</summary>
    public virtual SoundObject Play3D(Type type, Transform master, EngineObject clip, float volume, bool loop, int singleId, int priority) => null;
    public virtual SoundPlayer Play2D(Type type, EngineObject clip, float volume, bool loop, int singleId, int priority) => null;
}
