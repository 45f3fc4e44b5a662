namespace Quoll;

// Parts and sounds of an effect that come and go at set times.
public partial class EffectCtrl
{
    /// <summary>Seconds of the effect between which something is to be seen or heard.</summary>
    [Saved]
    public partial class TimeInfo
    {
        public float startTime, endTime;

        internal static bool IsDue(float moment, float from, float to) => moment >= from && moment < to;
    }

    /// <summary>Something below the effect that is switched on for a time. Of a particle system, the last ones live on.</summary>
    [Saved]
    public partial class ObjectInfo : TimeInfo
    {
        public SceneObject obj;
        public ParticleSystem particle;

        internal void SwitchOn()
        {
            if (obj == null) return;
            obj.ActiveSelf = true;
            if (particle != null) particle.Play();
        }

        internal void SwitchOff(bool atOnce)
        {
            if (obj == null) return;
            if (particle != null && !atOnce) particle.Stop();
            else obj.ActiveSelf = false;
        }
    }

    /// <summary>A sound of the effect. One that loops sounds until its end time.</summary>
    [Saved]
    public partial class SoundInfo : TimeInfo
    {
        public bool isLoop;
        public AudioClip clip;

        /// <summary>For controllers that know clips by name.</summary>
        public string clipName;

        [NotSaved] internal SoundPlayer sound;

        internal void StopLoop()
        {
            sound?.Stop(false);
            sound = null;
        }
    }

    /// <summary>Brings all that is timed in line with the progress.</summary>
    /// <param name="isRestart">True when nothing of the last run may stay visible.</param>
    private void InitializeTimed(bool isRestart)
    {
        foreach (var info in objectInfos)
        {
            if (info.startTime > progressTime) info.SwitchOff(isRestart);
            else if (info.endTime > progressTime) info.SwitchOn();
        }
        foreach (var info in soundInfos)
            if (info.startTime >= progressTime) info.StopLoop();
    }

    private void PlayObjects()
    {
        foreach (var info in objectInfos)
        {
            if (TimeInfo.IsDue(info.startTime, beforeProgress, progressTime)) info.SwitchOn();
            if (TimeInfo.IsDue(info.endTime, beforeProgress, progressTime)) info.SwitchOff(atOnce: false);
        }
    }

    private void PlaySounds()
    {
        foreach (var info in soundInfos)
        {
            if (TimeInfo.IsDue(info.startTime, beforeProgress, progressTime) && SoundManagerBase.isValid) Play(info);
            if (TimeInfo.IsDue(info.endTime, beforeProgress, progressTime)) info.StopLoop();
        }
    }

    private void Play(SoundInfo info)
    {
        var sounds = SoundManagerBase.instance;
        var clip = SoundManagerBase.controller.GetClip(info.clip, info.clipName);
        if (info.isLoop)
        {
            info.StopLoop();
            info.sound = sounds.Play(is2D ? SoundManagerBase.Type.SE2D : SoundManagerBase.Type.SE3D, Transform, clip, 1, true, -1, 0);
        }
        else if (is2D) sounds.OneShot(clip, 1);
        else sounds.OneShot(Transform, clip, 1);
    }
}
