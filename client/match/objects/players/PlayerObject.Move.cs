namespace Game;

public partial class PlayerObject
{
    // After the last input a player walks on for so many physics steps, and at least until its frame is over. Input comes once a frame. Most
    // frames have one step or two, but those of a slow computer up to 25.
    private const int longestWithoutInput = 6;

    // A player who walks straight against a wall stops. From any other angle he slides along it.
    private const float facesWall = -0.1f;

    // Degrees by which somebody who walks along an edge is kept off it.
    private const float edgeTurn = 5;

    // How far back the player looks for the face of a drop
    private const float dropFaceDistance = 10;

    // The masses of a player. A standing one is too heavy to be pushed away.
    private const float walkingMass = 1, standingMass = 10000;

    // Seconds until a thrown player stands again
    private const float throwTime = 0.4f;

    private Vector3 throwVelocity;
    private float throwTimer;

    private int inputNothingFrame, inputFrame;

    private bool isSlow => isWeakness || isPoisoned;

    public override float speedRate =>
        (isSlow ? playerSetting.weaknessSpeedRate : playerSetting.speedRate) * (isBot ? botSetting.botSpeedRate : 1) * currentSpeedRate;

    protected override int GetMoveMotionHash() => isSlow ? MotionHashs.walk_weakness : base.GetMoveMotionHash();

    protected override int GetMoveMotionHashSync(int motionHash) => isSlow ? MotionHashs.walk_weakness : motionHash;

    public override void ActMoveVelocity(Vector3 velocity)
    {
        if (rest) return;
        if (IsActable(CharacterObject.ActionID.move)) base.ActMoveVelocity(subAction != SubAction.None ? velocity * playerSetting.attackMoveRate : velocity);
        else if (bowCtrl && velocity != Vector3.Zero) SetRotationSmooth(Rotation3.Look(velocity with { Y = 0 }));
    }

    /// <summary>A blast throws the player away from its middle, whatever he is doing.</summary>
    /// <param name="speed">At first; it fades.</param>
    public void ThrowBack(Vector3 from, float speed)
    {
        var away = (_position - from) with { Y = 0 };
        throwVelocity = Vectors.Normalize(away.LengthSquared() > 0.001f ? away : -_forward) * speed;
        throwTimer = throwTime;
    }

    public override void PhysicsUpdate()
    {
        if (!PlayerManager.isValid) return;
        bool isThrown = throwTimer > 0;
        if (isThrown)
        {
            (_velocity, newInputVelocity) = (throwVelocity * (throwTimer / throwTime), true);
            throwTimer -= Time.Delta;
        }
        // The others were led over good ground by their own clients, and bots by their navigation.
        if (isSelf || isThrown) KeepOnGround();
        base.PhysicsUpdate();
    }

    // Between two inputs the body goes on as it was.
    protected override void ApplyVelocity()
    {
        if (isSelf && !newInputVelocity && (inputNothingFrame < longestWithoutInput || inputFrame == Time.FrameCount))
        {
            inputNothingFrame++;
            return;
        }
        float mass = _velocity == Vector3.Zero ? standingMass : walkingMass;
        if (_rigidbody.Mass != mass) _rigidbody.Mass = mass;
        base.ApplyVelocity();
        (newInputVelocity, inputNothingFrame, inputFrame) = (false, 0, Time.FrameCount);
    }

    /// <summary>Looks ahead for ground at the player's height. Where it ends, the way goes on along the edge.</summary>
    private void KeepOnGround()
    {
        if (_velocity == Vector3.Zero && _rigidbody.Velocity == Vector3.Zero) return;
        bool isGrounded = HasGround(ProbeAhead(_rigidbody.Velocity), out _);

        float speed = _velocity.Length();
        var direction = speed < 0.0001f || actionID == ActionObject.ActionID.idle && throwTimer <= 0 ? _forward : _velocity;
        var probe = ProbeAhead(direction);
        if (!HasGround(probe, out var hit))
        {
            var settings = InGameSettingsManager.instance.selfController;
            // Ground too far below, or else the face of the drop, tells how the edge runs.
            bool hasEdge = hit.Collider != null || Physics.RayCast(probe - Vector3.UnitY * settings.groundCheckDistance,
                -direction, out hit, dropFaceDistance, MatchLayers.GroundMask);
            if (hasEdge) AdjustVelocity(hit, speed, direction);
            else _velocity = Vector3.Zero;
        }
        // No sliding on over the edge
        if (!isGrounded && _velocity == Vector3.Zero) _rigidbody.Velocity = Vector3.Zero;
    }

    private Vector3 ProbeAhead(Vector3 direction) =>
        _position + Vector3.UnitY + Vectors.Normalize(direction) * InGameSettingsManager.instance.selfController.groundCheckForwardDistance;

    /// <summary>Whether there is ground below a point that isn't far below the player's feet.</summary>
    private bool HasGround(Vector3 position, out CastHit hit)
    {
        var settings = InGameSettingsManager.instance.selfController;
        return Physics.RayCast(position, -Vector3.UnitY, out hit, settings.groundCheckDistance, MatchLayers.GroundMask)
            && _position.Y - hit.Point.Y <= settings.groundCheckThreshold;
    }

    private void AdjustVelocity(in CastHit hit, float speed, Vector3 direction)
    {
        var normal = hit.Normal with { Y = 0 };
        // A thrown player may look inland while he flies towards the sea.
        var ahead = throwTimer > 0 ? Vectors.Normalize(direction) : _forward;
        if (Vector3.Dot(normal, ahead) < facesWall) return;
        var along = Vectors.ProjectOnPlane(Vectors.Normalize(direction), normal) with { Y = 0 };
        float side = Vector3.Dot(new Vector3(normal.Z, 0, -normal.X), ahead);
        along = Vector3.Transform(along, Rotation3.Euler(0, MathF.Sign(side) * edgeTurn, 0)) * speed;
        _velocity = HasGround(ProbeAhead(along), out _) ? along with { Y = _velocity.Y } : new Vector3(0, _velocity.Y, 0);
    }
}
