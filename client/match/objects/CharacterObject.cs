namespace Game;

/// <summary>Whatever walks in a match: moved step by step on its own client, along received places on the others.</summary>
public abstract partial class CharacterObject : ActionObject
{
    protected bool newInputVelocity;
    protected readonly List<Renderer> renderers = new(2);
    protected ParticleSystem[] footPrintsFxs, footPrintsSmokeFxs;
    public readonly ActionLayerChange actionLayerChange = new();
    protected readonly List<MoveVelocitySync> moveVelocitySyncList = new();

    /// <summary>What a character does where a received move ends.</summary>
    public enum EndMoveState { None, Walk, Run, Dead }

    public virtual float speedRate => 3;

    public override void Initialize(AnimEventData animEventData) { }
    public override void PhysicsUpdate() { }
    public override bool IsActable(int actionID) => default;
    protected override void OnActBaseStart(int motionHash) { }

    /// <summary>Once a physics step, with a velocity before the speed rate.</summary>
    public virtual void ActMoveVelocity(Vector3 velocity) { }

    /// <summary>Moves to a place within a time, then faces a yaw.</summary>
    public virtual void ActMoveVelocitySync(Vector3 targetPos, float time, float endDir, EndMoveState state) { }

    public virtual void ActAttack() { }
    public virtual void ActDead() { }
    public void ActDamage() { }

    protected virtual void UpdateMoveVelocity(Vector3 velocity) { }
    protected virtual int GetMoveMotionHash() => default;
    protected virtual int GetMoveMotionHashSync(int motionHash) => default;

    /// <summary>Blinks for two seconds.</summary>
    public void InvincibleStart() { }
    public void InvincibleEnd() { }

    /// <summary>Puts the character on the ground below a place.</summary>
    public void OnWarp(Vector3 position) { }

    public new static class ActionID
    {
        public const int chageDefault = -3, move = 1, attack = 2, damage = 3, dead = 4, rest = 5, wakeup = 6;
    }

    public new static class MotionHashs
    {
        public static readonly int walk = Animator.Hash("walk"), run = Animator.Hash("run");
        public static readonly int attack = Animator.Hash("attack"), fighter_attack = Animator.Hash("fighter_attack");
        public static readonly int damage = Animator.Hash("damage"), dead = Animator.Hash("dead");
        public static readonly int rest = Animator.Hash("rest"), wakeup = Animator.Hash("wakeup");
    }
}
