/*
 * Registers the node kinds of the bots with the behaviour tree library, after those of the
 * enemies, which the other half of the class adds. A registration joins a number, a marker class
 * and two yes-or-no questions: may the node begin, and did its step succeed. When a tree runs such
 * a node, the stored delegate finds the bot that belongs to the running behaviour, puts the
 * question to it and turns the answer into Success or Failed. Nothing about a single bot is kept
 * here, so one registration serves all trees.
 */
using Quoll.BehaviorTree;

namespace Game;

/// <summary>The game's own kinds of nodes: what animals and bots do. Each is tested when its turn comes and then takes one step.</summary>
public static partial class BehaviorTreeCustomTaskList
{
    /// <summary>Called when the game starts.</summary>
    public static void RuntimeInitialize() => Initialize();

    public static void Initialize()
    {
        InitializeEnemies();
        // The number, the class and the two methods of a row must belong together. The compiler
        // doesn't notice a mix-up, because the methods all have the same signature and the ids are
        // plain ints.
        Add<BT_PlayerTask_PsychopathAttack>(BotTaskIds.PsychopathAttack, PlayerTaskBase.IsBeginPsychopathAttack, PlayerTaskBase.PsychopathAttack);
        Add<BT_PlayerTask_Dead>(BotTaskIds.Dead, PlayerTaskBase.IsBeginDead, PlayerTaskBase.Dead);
        Add<BT_PlayerTask_Escape>(BotTaskIds.Escape, PlayerTaskBase.IsBeginEscape, PlayerTaskBase.Escape);
        Add<BT_PlayerTask_Explore>(BotTaskIds.Explore, PlayerTaskBase.IsBeginExplore, PlayerTaskBase.Explore);
        Add<BT_PlayerTask_ItemGet>(BotTaskIds.ItemGet, PlayerTaskBase.IsBeginItemGet, PlayerTaskBase.ItemGet);
        Add<BT_PlayerTask_Leave>(BotTaskIds.Leave, PlayerTaskBase.IsBeginLeave, PlayerTaskBase.Leave);
        Add<BT_PlayerTask_MaterialApproach>(BotTaskIds.MaterialApproach, PlayerTaskBase.IsBeginMaterialApproach, PlayerTaskBase.MaterialApproach);
        Add<BT_PlayerTask_MaterialAttack>(BotTaskIds.MaterialAttack, PlayerTaskBase.IsBeginMaterialAttack, PlayerTaskBase.MaterialAttack);
        Add<BT_PlayerTask_Rescue>(BotTaskIds.Rescue, PlayerTaskBase.IsBeginRescue, PlayerTaskBase.Rescue);
        Add<BT_PlayerTask_ReturnHome>(BotTaskIds.ReturnHome, PlayerTaskBase.IsBeginReturnHome, PlayerTaskBase.ReturnHome);
        Add<BT_PlayerTask_Weakness>(BotTaskIds.Weakness, PlayerTaskBase.IsBeginWeakness, PlayerTaskBase.Weakness);
        // The start test is named differently here, but it still goes first and is asked as
        // onBegin.
        Add<BT_PlayerTask_FinishOperation>(BotTaskIds.FinishOperation, PlayerTaskBase.IsFinishOperation, PlayerTaskBase.FinishOperation);
        Add<BT_PlayerTask_Battle>(BotTaskIds.Battle, PlayerTaskBase.IsBeginBattle, PlayerTaskBase.Battle);
        Add<BT_PlayerTask_PsychopathMode>(BotTaskIds.PsychopathMode, PlayerTaskBase.IsBeginPsychopathMode, PlayerTaskBase.PsychopathMode);
        Add<BT_PlayerTask_PsychopathSuperMode>(BotTaskIds.PsychopathSuperMode, PlayerTaskBase.IsBeginPsychopathSuperMode, PlayerTaskBase.PsychopathSuperMode);
        Add<BT_PlayerTask_CoopBoxApproach>(BotTaskIds.CoopBoxApproach, PlayerTaskBase.IsBeginCoopBoxApproach, PlayerTaskBase.CoopBoxApproach);
        Add<BT_PlayerTask_CoopBoxStay>(BotTaskIds.CoopBoxStay, PlayerTaskBase.IsBeginCoopBoxStay, PlayerTaskBase.CoopBoxStay);
    }

    /// <summary>
    /// The constraint and the parameter types keep this apart from the Add methods for enemies,
    /// which share its name.
    /// </summary>
    private static void Add<T>(int typeId, Predicate<BotPlayerObject> isBegin, Predicate<BotPlayerObject> step) where T : PlayerTaskBase =>
        Quoll.BehaviorTree.Utility.AddTask(new TaskInfo
        {
            // Stored trees name a node by typeId, so changing a number cuts off the trees that
            // hold it. The delegates capture just the two questions and look the bot up at every
            // call.
            typeId = typeId, taskType = TaskType.Action, type = typeof(T),
            onBegin = (behavior, _) => Ask(behavior, isBegin),
            onUpdate = (behavior, _) => Ask(behavior, step),
        });

    /// <summary>
    /// Without a bot the question isn't asked and the node fails. A bot for whom IsBeginDead
    /// returns false gives Failed as well, so the tree can't tell the two cases apart.
    /// </summary>
    private static TaskResult Ask(Behavior behavior, Predicate<BotPlayerObject> question) =>
        PlayerTaskBase.GetPlayer(behavior) is var bot && bot != null && question(bot) ? TaskResult.Success : TaskResult.Failed;
}

// The kinds of the bots. What they do stands in their base.

public class BT_PlayerTask_PsychopathAttack : PlayerTaskBase;
/// <summary>
/// Empty, because the delegates call static methods of PlayerTaskBase. A new kind needs a class
/// here, an id in BotTaskIds and a row in Initialize.
/// </summary>
public class BT_PlayerTask_Dead : PlayerTaskBase;
public class BT_PlayerTask_Escape : PlayerTaskBase;
public class BT_PlayerTask_Explore : PlayerTaskBase;
public class BT_PlayerTask_ItemGet : PlayerTaskBase;
public class BT_PlayerTask_Leave : PlayerTaskBase;
public class BT_PlayerTask_MaterialApproach : PlayerTaskBase;
public class BT_PlayerTask_MaterialAttack : PlayerTaskBase;
public class BT_PlayerTask_Rescue : PlayerTaskBase;
public class BT_PlayerTask_ReturnHome : PlayerTaskBase;
public class BT_PlayerTask_Weakness : PlayerTaskBase;
public class BT_PlayerTask_FinishOperation : PlayerTaskBase;
public class BT_PlayerTask_Battle : PlayerTaskBase;
public class BT_PlayerTask_PsychopathMode : PlayerTaskBase;
public class BT_PlayerTask_PsychopathSuperMode : PlayerTaskBase;
public class BT_PlayerTask_CoopBoxApproach : PlayerTaskBase;
public class BT_PlayerTask_CoopBoxStay : PlayerTaskBase;
