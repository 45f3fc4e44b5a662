namespace Game;

public partial class PlayerObject
{
    /// <summary>Freezes an animator for a moment.</summary>
    public partial struct HitStop
    {
        public bool isValid;
        public Param param;
        public float elapsedTime;

        [Saved]
        public partial struct Param
        {
            [NotSaved] internal Animator target;
            [NotSaved] internal AnimatorSpeedSelector selector;

            /// <summary>In seconds.</summary>
            public float duration;
        }
    }
}
