using static Game.CharacterObject;

namespace Game;

/// <summary>
/// What an enemy's behaviour tree can do: each task asks whether an action may begin, then does one step of it.
/// Steps answer whether they were done.
/// </summary>
public class EnemyBehaviorActionBase(EnemyModelBase self)
{
    public enum GlobalState { Free, Damage, Dead }

    public enum DamageState { Start, Wait }

    // In seconds. It catches up with somebody poisoned at each of his steps, and would stop and set out again in every other frame.
    private const float followsOn = 0.3f;

    protected readonly EnemyModelBase self = self;

    private float followedAt;

    protected bool isAttacking => self.IsPlayingMotion(MotionHashs.attack, 0);
    protected bool hasVictim => self.animator != null && self.isAlerted && self.isTargetCharacter && self.target != null && !self.status.isDead;

    public virtual bool IsBeginWalk() => self.animator != null && !hasVictim && !self.status.isDead;

    // The agent stops at this distance from the point itself. Its destination is the nearest ground, and may lie a little further away.
    public virtual bool IsWalkEndDestination() => IsAttackRange() || self.isValidAgent && GetColliderDistance() >= self.toAgentDestinationVec.Length();

    /// <summary>Wanders from point to point, as long as anybody is near who could see it.</summary>
    public virtual bool Walk()
    {
        if (!IsBeginWalk()) return false;
        if (!self.isAlerted)
        {
            self.PlayOnce(ActionObject.MotionHashs.idle);
            return true;
        }
        if (self.target == null)
        {
            self.SetTarget(self.field.GetMovePoint(), isMove: true);
            if (self.target == null) return false;
        }
        else if (IsWalkEndDestination())
        {
            self.PlayOnce(ActionObject.MotionHashs.idle);
            self.SetTarget(null, isMove: false);
            return true;
        }
        self.PlayOnce(MotionHashs.walk);
        if (!GoTo(self.target.Position, EnemyModelBase.AgentMoveState.Walk)) self.SetTarget(null, isMove: false);
        return true;
    }

    public virtual bool IsBeginRun() => hasVictim && !IsAttackRange() && !isAttacking;

    public virtual bool Run()
    {
        if (!IsBeginRun()) return false;
        // Once it has come up to him, it waits until it may strike again.
        if (!IsAttackRange()) followedAt = Time.Now;
        self.PlayOnce(Time.Now - followedAt < followsOn ? MotionHashs.run : ActionObject.MotionHashs.idle);
        Chase();
        return true;
    }

    public virtual bool IsBeginAttack()
    {
        if (self.animator == null || self.isDontAttack || self.status.isDead) return false;
        return isAttacking || hasVictim && !self.status.isAttackInterval && IsAttackRange();
    }

    public virtual bool Attack()
    {
        if (!IsBeginAttack()) return false;
        if (isAttacking) return true;
        var way = self.toTargetVec with { Y = 0 };
        if (way != Vector3.Zero) self._rotation = Rotation3.Look(way);
        self.SendAttackStart();
        return true;
    }

    public virtual bool IsAttackRange() => GetColliderDistance() >= self.toTargetVec.Length();

    /// <summary>How far the enemy's attack reaches.</summary>
    public virtual float GetColliderDistance() => self._collider is SphereCollider sphere ? sphere.Radius : self._collider.Bounds.Size.Length();

    public virtual bool DamageStart()
    {
        if (self.animator == null) return false;
        self.PlayOnce(MotionHashs.damage);
        return true;
    }

    public virtual bool DamageWait() => self.animator != null && IsDamageWait();
    public virtual bool IsDamageWait() => self.IsPlayingMotion(MotionHashs.damage, 0);
    public virtual bool IsBeginDead() => self.animator != null && self.status.isDead;

    public virtual bool Dead()
    {
        if (!IsBeginDead()) return false;
        self.playDeadMotion = true;
        self.PlayOnce(MotionHashs.dead);
        return true;
    }

    /// <summary>Runs after its victim, and forgets one whom it can't reach.</summary>
    protected void Chase()
    {
        if (!GoTo(self.target.Position, EnemyModelBase.AgentMoveState.Run) && !IsAttackRange()) self.ForgetTarget();
    }

    /// <summary>Sends the enemy along a path, or straight on where none is known. False when it can't get there.</summary>
    protected bool GoTo(Vector3 place, EnemyModelBase.AgentMoveState state)
    {
        if (self.isValidAgent) return self.AgentMove(place, state);
        float speed = state == EnemyModelBase.AgentMoveState.Run ? self.runSpeed : self.walkSpeed;
        var way = (place - self._position) with { Y = 0 };
        self.Move(way.Length() < speed ? way : Vectors.Normalize(way) * speed);
        return true;
    }
}
