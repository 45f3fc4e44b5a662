namespace Game;

/// <summary>
/// A player, bot or enemy. Its own client moves it step by step; the others move it along the places that they receive.
/// </summary>
public abstract partial class CharacterObject : ActionObject
{
    private const float skyHeight = 50;

    /// <summary>The controller has said how to move since the velocity was last applied.</summary>
    protected bool newInputVelocity;

    protected readonly List<Renderer> renderers = new(2);
    protected ParticleSystem[] footPrintsFxs, footPrintsSmokeFxs;

    public readonly ActionLayerChange actionLayerChange = new();

    public virtual float speedRate => 3;

    public override void Initialize(AnimEventData animEventData)
    {
        base.Initialize(animEventData);
        actionLayerChange.SetTarget(Owner);
        var found = Temporary.rendererList;
        Owner.GetAllInChildren(found, inactiveToo: true);
        renderers.Clear();
        foreach (var renderer in found)
            if (renderer is MeshRenderer or SkinnedMeshRenderer) renderers.Add(renderer);
        found.Clear();
    }

    public override void PhysicsUpdate()
    {
        MoveVelocitySyncUpdate();
        base.PhysicsUpdate();
    }

    public override bool IsActable(int actionID) => this.actionID switch
    {
        ActionID.attack => actionID != ActionID.move,
        ActionID.damage or ActionID.dead or ActionID.rest => false,
        _ => base.IsActable(actionID),
    };

    /// <summary>Once a physics step, with a velocity before the speed rate.</summary>
    public virtual void ActMoveVelocity(Vector3 velocity) => UpdateMoveVelocity(velocity);

    public virtual void ActAttack() => ActBase(ActionID.attack, MotionHashs.attack, isReplay: true);
    public virtual void ActDead() => ActBase(ActionID.dead, MotionHashs.dead, isReplay: false);
    public void ActDamage() => ActBase(ActionID.damage, MotionHashs.damage, isReplay: false);

    /// <summary>Puts the character on the ground below a place.</summary>
    public void OnWarp(Vector3 position)
    {
        var above = position with { Y = skyHeight };
        if (Physics.RayCast(above, -Vector3.UnitY, out var hit, 2 * skyHeight, MatchLayers.GroundMask)) position = hit.Point;
        _position = position;
        _transform.Position = position;
        StopMoveSync();
    }

    protected virtual void UpdateMoveVelocity(Vector3 velocity)
    {
        newInputVelocity = true;
        bool isMoving = velocity != Vector3.Zero;
        if (isMoving)
        {
            velocity.Y = 0;
            SetRotationSmooth(Rotation3.Look(velocity));
        }
        if (!IsApplyRootMotion()) _velocity = velocity * speedRate;
        if (isMoving) ActMove(GetMoveMotionHash());
    }

    protected virtual int GetMoveMotionHash() => _velocity.Length() > speedRate / 2 ? MotionHashs.run : MotionHashs.walk;

    protected override void OnActBaseStart(int motionHash)
    {
        base.OnActBaseStart(motionHash);
        actionLayerChange.Reset(actionID);
    }

    // A character that keeps moving keeps its motion. Nothing would end that of a player aboard, whose object is off: he would run on the spot.
    private void ActMove(int motionHash)
    {
        if (!Owner.Active) return;
        if (actionID != ActionID.move || !IsPlayingMotion(motionHash, 0)) ActBase(ActionID.move, motionHash, isReplay: false);
    }

    public static new class ActionID
    {
        public const int chageDefault = -3, move = 1, attack = 2, damage = 3, dead = 4, rest = 5, wakeup = 6;
    }

    public static new class MotionHashs
    {
        public static readonly int walk = Animator.Hash("walk"), run = Animator.Hash("run");
        public static readonly int attack = Animator.Hash("attack"), fighter_attack = Animator.Hash("fighter_attack");
        public static readonly int damage = Animator.Hash("damage"), dead = Animator.Hash("dead");
        public static readonly int rest = Animator.Hash("rest"), wakeup = Animator.Hash("wakeup");
    }
}
