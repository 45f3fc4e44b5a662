namespace Quoll;

/// <summary>What a sound manager needs of the platform. Sources and clips mean something only to the controller.</summary>
public interface ISoundController
{
    SoundPlayer CreateSoundPlayer();

    /// <summary>A positional player with an object of its own; neither has a source yet.</summary>
    SoundObject CreateSoundObject();

    EngineObject CreateSource3D(SceneObject owner);
    EngineObject CreateSource2D(SceneObject owner);

    /// <summary>Whether the source can play the clip.</summary>
    bool Setup(EngineObject source, EngineObject clip);

    /// <summary>Releases the clip of a player that has ended.</summary>
    void Cleanup(SoundPlayer player);

    void Play(EngineObject source, EngineObject clip, bool loop);
    void Stop(EngineObject source);

    /// <summary>Releases the source's clip.</summary>
    void Dispose(EngineObject source);

    bool IsPlaying(EngineObject source);
    void SetVolume(EngineObject source, float volume);
    float GetVolume(EngineObject source);
    void SetDistance(EngineObject source, float min, float max);
    void SetPosition(EngineObject source, Transform transform, Vector3 position);
    void SetPositionAndRotation(EngineObject source, Transform transform, Vector3 position, Quaternion rotation);

    /// <summary>The clip that a reference in content stands for.</summary>
    EngineObject GetClip(EngineObject clip, string clipName);
}
