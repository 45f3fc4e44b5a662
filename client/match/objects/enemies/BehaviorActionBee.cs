using static Game.CharacterObject;

namespace Game;

/// <summary>Between two stings a bee goes on flying at its victim.</summary>
public class BehaviorActionBee(EnemyModelBase self) : EnemyBehaviorActionBase(self)
{
    private const string attackState = "attackStateValue";

    public enum AttackState { None, Attack }

    public override bool IsBeginRun() => hasVictim;

    public override bool Run()
    {
        if (!IsBeginRun()) return false;
        // Once it has stung, nothing else says that the sting is over.
        if (self.behavior.GetIntVariableValue(attackState) == (int)AttackState.None || !isAttacking) self.PlayOnce(MotionHashs.run);
        Chase();
        return true;
    }

    public override bool Attack()
    {
        bool isAttacked = base.Attack();
        self.behavior.SetVariableValue(attackState, (int)(isAttacked ? AttackState.Attack : AttackState.None));
        return isAttacked;
    }
}
