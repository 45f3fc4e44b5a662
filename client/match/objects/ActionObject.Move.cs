namespace Game;

public partial class ActionObject
{
    private const float hudHeight = 1.5f;

    // Two rotations this near count as equal.
    private const float sameRotation = 1 - 1e-6f;

    protected RotationSmooth rotationSmooth;
    private Transform _hudTrans;

    /// <summary>The velocity for the next physics step, which sets it back to zero.</summary>
    public Vector3 _velocity { get; set; }

    public Vector3 _position
    {
        get => _rigidbody != null ? _rigidbody.Position : _transform.Position;
        set
        {
            if (_rigidbody != null) _rigidbody.Position = value;
            else _transform.Position = value;
        }
    }

    /// <summary>The rotation at this moment. Setting it ends a running turn.</summary>
    public Quaternion _rotationOrigin
    {
        get => _rigidbody != null ? _rigidbody.Rotation : _transform.Rotation;
        set
        {
            rotationSmooth = new RotationSmooth { rotation = Quaternion.Identity };
            SetRotation(value);
        }
    }

    /// <summary>The final rotation: that at the end of a running turn. Otherwise the same as <see cref="_rotationOrigin"/>.</summary>
    public Quaternion _rotation
    {
        get => rotationSmooth.enabled ? rotationSmooth.rotation : _rotationOrigin;
        set => _rotationOrigin = value;
    }

    public Vector3 _forward
    {
        get => Vector3.Transform(Vector3.UnitZ, _rotation);
        set => _rotationOrigin = Rotation3.Look(value);
    }

    /// <summary>1 for a place straight ahead, 0 for one at a right angle and -1 for one behind.</summary>
    public float GetFacing(Vector3 place) => Vector3.Dot(_forward, Vectors.Normalize((place - _position) with { Y = 0 }));

    /// <summary>Where gauges and plates hang, always facing the screen. Made when first asked for.</summary>
    public Transform hudTrans
    {
        get
        {
            if (_hudTrans != null) return _hudTrans;
            _hudTrans = _transform.FindChild("HUD");
            if (_hudTrans != null) return _hudTrans;
            var hud = new SceneObject("HUD");
            _hudTrans = hud.Transform;
            _hudTrans.SetParent(_transform, keepWorld: false);
            _hudTrans.LocalPosition = new Vector3(0, hudHeight, 0);
            hud.Add<TransformBillboard>().lookAtTarget = TransformBillboard.LookAtTarget.Screen;
            return _hudTrans;
        }
        set => _hudTrans = value;
    }

    /// <summary>Turns to this rotation little by little.</summary>
    public virtual void SetRotationSmooth(Quaternion rotation)
    {
        if (!IsSame(_rotation, rotation)) rotationSmooth = new RotationSmooth { enabled = true, rotation = rotation };
    }

    public virtual void PhysicsUpdate()
    {
        eventColliderProcessor?.OnFixedUpdate();
        if (rotationSmooth.enabled) TurnSmooth();
        ApplyVelocity();
    }

    /// <summary>Hands the gathered velocity to the rigid body.</summary>
    protected virtual void ApplyVelocity()
    {
        if (_rigidbody != null)
            _rigidbody.Velocity = _rigidbody.UseGravity ? _velocity with { Y = _rigidbody.Velocity.Y } : _velocity;
        _velocity = Vector3.Zero;
    }

    public virtual bool IsApplyRootMotion() => animator != null && animator.AppliesRootMotion;

    public virtual void SetApplyRootMotion(bool isApply)
    {
        if (animator != null) animator.AppliesRootMotion = isApply;
    }

    /// <summary>Root motion moves the body with the next physics step.</summary>
    public virtual void OnAnimatorMove()
    {
        if (!IsApplyRootMotion()) return;
        _velocity += animator.DeltaPosition / Time.FixedDelta;
        SetRotationSmooth(_rotation * animator.DeltaRotation);
    }

    protected override void OnRootMotion() => OnAnimatorMove();

    private void SetRotation(Quaternion rotation)
    {
        if (_rigidbody != null) _rigidbody.Rotation = rotation;
        else _transform.Rotation = rotation;
    }

    private void TurnSmooth()
    {
        float most = setting.rotationSmoothAngleSpeedMax * Time.Delta;
        var (now, target) = (Rotation3.ToEuler(_rotationOrigin), Rotation3.ToEuler(rotationSmooth.rotation));
        var next = new Vector3(
            Vectors.MoveAngle(now.X, target.X, most), Vectors.MoveAngle(now.Y, target.Y, most), Vectors.MoveAngle(now.Z, target.Z, most));
        SetRotation(Rotation3.Euler(next));
        if (Vectors.Near(next, target)) rotationSmooth.enabled = false;
    }

    private static bool IsSame(Quaternion a, Quaternion b) => MathF.Abs(Quaternion.Dot(a, b)) > sameRotation;

    /// <summary>A running turn.</summary>
    protected struct RotationSmooth
    {
        public bool enabled;
        public Quaternion rotation;
    }
}
