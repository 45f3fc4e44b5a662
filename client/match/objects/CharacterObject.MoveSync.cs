namespace Game;

// A character that somebody else moves. Its places come ten times a second, some of them late. It reaches each a little
// after the next one is due, so it is always on its way and never has to stop and wait.
public partial class CharacterObject
{
    // Seconds between two notices of a new place. A slow computer sends fewer of them.
    private const float shortestInterval = 0.1f, longestInterval = 4 * shortestInterval;

    // How many seconds the character goes on when a notice doesn't come
    private const float longestGlide = 0.3f;

    // At this distance the character has arrived.
    private const float arrivedDistance = 0.1f;

    private MoveVelocitySync moveVelocitySync;
    private bool isMoveSync;
    private float timeSinceMove = longestInterval;

    /// <summary>How a character goes on at the end of a received move.</summary>
    public enum EndMoveState { None, Walk, Run, Dead }

    /// <summary>Moves to a place within a time. A newer place takes over from one that isn't reached yet.</summary>
    public virtual void ActMoveVelocitySync(Vector3 targetPos, float time, float endDir, EndMoveState state) =>
        UpdateMoveVelocitySync(targetPos, time, endDir, state);

    protected virtual int GetMoveMotionHashSync(int motionHash) => motionHash;

    private void UpdateMoveVelocitySync(Vector3 targetPos, float time, float endDir, EndMoveState state)
    {
        var from = isMoveSync ? moveVelocitySync.targetPos : _position;
        float interval = float.Clamp(timeSinceMove, shortestInterval, longestInterval);
        moveVelocitySync = new MoveVelocitySync { targetPos = targetPos, time = time, state = state, pace = (targetPos - from) / interval };
        (isMoveSync, timeSinceMove) = (true, 0);
        SetRotationSmooth(Rotation3.Euler(0, endDir, 0));

        // A small shift needs no step.
        bool isWalking = state == EndMoveState.Walk || state == EndMoveState.None && Vector3.Distance(_position, targetPos) > arrivedDistance;
        if ((isWalking || state == EndMoveState.Run) && IsActable(ActionID.move))
            ActMove(GetMoveMotionHashSync(isWalking ? MotionHashs.walk : MotionHashs.run));
        // The dead stay where nobody bumps into them.
        if (state != EndMoveState.Dead && actionID != ActionID.dead) actionLayerChange.Chnage(MatchLayers.Synced, ActionID.move);
    }

    private void MoveVelocitySyncUpdate()
    {
        timeSinceMove += Time.Delta;
        if (!isMoveSync) return;
        ref var move = ref moveVelocitySync;
        float before = move.time;
        move.time -= Time.Delta;
        if (move.time > 0)
        {
            _velocity = (move.targetPos - _position) / before;
            return;
        }
        if (move.state is EndMoveState.Walk or EndMoveState.Run)
        {
            if (move.time < -longestGlide) Stand();
            else _velocity = before > 0 ? (move.targetPos - move.pace * move.time - _position) / Time.Delta : move.pace;
            return;
        }
        _position = move.targetPos;
        if (move.state == EndMoveState.None) Stand();
        else StopMoveSync();
        if (move.state == EndMoveState.Dead && IsActable(ActionID.dead)) ActDead();
    }

    private void Stand()
    {
        StopMoveSync();
        if (IsActable(ActionObject.ActionID.idle)) ActIdle();
    }

    private void StopMoveSync()
    {
        isMoveSync = false;
        _velocity = Vector3.Zero;
    }

    /// <summary>The place that a character moves to.</summary>
    private struct MoveVelocitySync
    {
        public Vector3 targetPos;

        /// <summary>Seconds left to get there; below 0, how long ago that was.</summary>
        public float time;

        public EndMoveState state;

        /// <summary>The velocity between the last two places.</summary>
        public Vector3 pace;
    }
}
