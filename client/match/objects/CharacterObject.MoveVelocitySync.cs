namespace Game;

public partial class CharacterObject
{
    /// <summary>A received place on a character's way.</summary>
    protected class MoveVelocitySync : PoolableObject<MoveVelocitySync>
    {
        public Vector3 targetPos;

        /// <summary>Seconds left to get there.</summary>
        public float time;

        /// <summary>The yaw to face there, in degrees.</summary>
        public float endDir;
        public EndMoveState state;

        public void Clear() => (targetPos, time, endDir, state) = (default, 0, 0, EndMoveState.None);

        protected override void OnPool() => Clear();
    }
}
