namespace Game;

/// <summary>What happens to a gimmick by time alone.</summary>
public partial class GimmickObject
{
    /// <summary>Counts up to its interval. Without one it is not valid.</summary>
    public struct Timer(float interval)
    {
        public bool valid = interval > 0;
        public float repop_interval = interval;
        public float elapsed;

        /// <summary>How much of the interval is over.</summary>
        public float Update(float dt)
        {
            if (!valid) return 0;
            elapsed = float.Min(elapsed + dt, repop_interval);
            return elapsed / repop_interval;
        }
    }

    /// <summary>Colliders that begin to work some time after the gimmick has appeared.</summary>
    [Saved]
    public partial struct DelayActivateCollider
    {
        public float delayTime;
        public Collider[] activateColliders;
        [NotSaved] public float elapsedTime;

        public void Update(float dt) { }
    }

    /// <summary>A sound some time after the gimmick has appeared.</summary>
    [Saved]
    public partial class PopupSound
    {
        public bool isEnable;
        public float delayTime;
        public TZKSoundManager.SOUND_ID soundID = TZKSoundManager.SOUND_ID.SE_GlobalEventThunder;
    }
}
