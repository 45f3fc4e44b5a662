/*
 * Registers the node kinds of the enemies and holds the small state machine for being hit.
 * Walking, running, attacking and dying only pass the question on to the enemy's action object.
 * The two damage nodes also read and write two variables of the tree: stateValue says whether the
 * enemy is in the damage state, damageStateValue whether the flinch has yet to start or is being
 * waited out. DamageStart moves the second from Start to Wait, and DamageWait puts both back when
 * the wait is over.
 */
using Quoll.BehaviorTree;
using Quoll.BehaviorTree.Task;
using DamageState = Game.EnemyBehaviorActionBase.DamageState;
using GlobalState = Game.EnemyBehaviorActionBase.GlobalState;

namespace Game;

// The kinds of nodes for enemies. What they do stands in the enemy's action object.

public static partial class BehaviorTreeCustomTaskList
{
    private static void InitializeEnemies()
    {
        Add<BT_TaskWalkBase>(EnemyTaskIds.Walk, static action => action.IsBeginWalk(), static action => action.Walk());
        Add<BT_TaskRunBase>(EnemyTaskIds.Run, static action => action.IsBeginRun(), static action => action.Run());
        Add<BT_TaskAttackBase>(EnemyTaskIds.Attack, static action => action.IsBeginAttack(), static action => action.Attack());
        Add<BT_TaskDeadBase>(EnemyTaskIds.Dead, static action => action.IsBeginDead(), static action => action.Dead());
        // These two take the behaviour as well as the action, because they work with the tree's
        // variables.
        Add<BT_TaskDamageStartBase>(EnemyTaskIds.DamageStart, BT_TaskDamageStartBase.OnBegin, BT_TaskDamageStartBase.OnUpdate);
        Add<BT_TaskDamageWaitBase>(EnemyTaskIds.DamageWait, BT_TaskDamageWaitBase.OnBegin, BT_TaskDamageWaitBase.OnUpdate);
    }

    /// <summary>
    /// Drops the behaviour, so that simple nodes can be written as questions to the action alone.
    /// </summary>
    private static void Add<T>(int typeId, Predicate<EnemyBehaviorActionBase> isBegin, Predicate<EnemyBehaviorActionBase> step) where T : EnemyTaskBase =>
        Add<T>(typeId, (_, action) => isBegin(action), (_, action) => step(action));

    private static void Add<T>(
        int typeId, Func<Behavior, EnemyBehaviorActionBase, bool> isBegin, Func<Behavior, EnemyBehaviorActionBase, bool> step) where T : EnemyTaskBase =>
        Quoll.BehaviorTree.Utility.AddTask(new TaskInfo
        {
            typeId = typeId, taskType = TaskType.Action, type = typeof(T),
            onBegin = (behavior, _) => Ask(behavior, isBegin),
            onUpdate = (behavior, _) => Ask(behavior, step),
        });

    /// <summary>
    /// An enemy without an action object fails here, so the questions never receive a null action.
    /// </summary>
    private static TaskResult Ask(Behavior behavior, Func<Behavior, EnemyBehaviorActionBase, bool> question) =>
        EnemyTaskBase.GetActionBase(behavior) is { } action && question(behavior, action) ? TaskResult.Success : TaskResult.Failed;
}

public abstract class EnemyTaskBase : TaskBase
{
    /// <summary>
    /// Variables are looked up by these names, so they must match the names used in the tree.
    /// </summary>
    protected const string stateValue = "stateValue", damageStateValue = "damageStateValue";

    /// <summary>
    /// Null when the behaviour isn't an enemy's or has no enemy yet; Ask turns that into Failed.
    /// </summary>
    public static EnemyBehaviorActionBase GetActionBase(Behavior behavior) =>
        behavior is EnemyBehaviorBase own && own.enemyBase != null ? own.enemyBase.behaviorAction : null;

    protected static bool IsDamaged(Behavior behavior) => behavior.GetIntVariableValue(stateValue) == (int)GlobalState.Damage;
}

public class BT_TaskWalkBase : EnemyTaskBase;
public class BT_TaskRunBase : EnemyTaskBase;
public class BT_TaskAttackBase : EnemyTaskBase;
public class BT_TaskDeadBase : EnemyTaskBase;

/// <summary>A blow has hit: the enemy flinches.</summary>
public class BT_TaskDamageStartBase : EnemyTaskBase
{
    /// <summary>
    /// While a flinch is still being waited out, it isn't started again.
    /// </summary>
    internal static bool OnBegin(Behavior behavior, EnemyBehaviorActionBase action) => IsDamaged(behavior) && !action.IsDamageWait();

    internal static bool OnUpdate(Behavior behavior, EnemyBehaviorActionBase action)
    {
        // If the action refuses, damageStateValue stays as it was and the waiting node isn't let
        // in by this step.
        if (!action.DamageStart()) return false;
        behavior.SetVariableValue(damageStateValue, (int)DamageState.Wait);
        return true;
    }
}

/// <summary>Waits until it has flinched.</summary>
public class BT_TaskDamageWaitBase : EnemyTaskBase
{
    internal static bool OnBegin(Behavior behavior, EnemyBehaviorActionBase action)
    {
        // Both must hold: Damage with Start is still the business of the node above.
        if (!IsDamaged(behavior) || behavior.GetIntVariableValue(damageStateValue) != (int)DamageState.Wait) return false;
        if (action.IsDamageWait()) return true;
        // The wait is over. Going back to Start matters for the next blow: if Wait were left, this
        // node could be asked first, find no wait running and set the enemy Free before it had
        // flinched.
        behavior.SetVariableValue(damageStateValue, (int)DamageState.Start);
        behavior.SetVariableValue(stateValue, (int)GlobalState.Free);
        // Fails although it has changed the state, as there is nothing left to wait for.
        return false;
    }

    /// <summary>
    /// Turned round: the step fails as long as DamageWait returns true and succeeds once it returns
    /// false.
    /// </summary>
    internal static bool OnUpdate(Behavior _, EnemyBehaviorActionBase action) => !action.DamageWait();
}
