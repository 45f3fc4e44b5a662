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
        Add<BT_PlayerTask_PsychopathAttack>(2001, PlayerTaskBase.IsBeginPsychopathAttack, PlayerTaskBase.PsychopathAttack);
        Add<BT_PlayerTask_Dead>(2002, PlayerTaskBase.IsBeginDead, PlayerTaskBase.Dead);
        Add<BT_PlayerTask_Escape>(2003, PlayerTaskBase.IsBeginEscape, PlayerTaskBase.Escape);
        Add<BT_PlayerTask_Explore>(2004, PlayerTaskBase.IsBeginExplore, PlayerTaskBase.Explore);
        Add<BT_PlayerTask_ItemGet>(2005, PlayerTaskBase.IsBeginItemGet, PlayerTaskBase.ItemGet);
        Add<BT_PlayerTask_Leave>(2006, PlayerTaskBase.IsBeginLeave, PlayerTaskBase.Leave);
        Add<BT_PlayerTask_MaterialApproach>(2007, PlayerTaskBase.IsBeginMaterialApproach, PlayerTaskBase.MaterialApproach);
        Add<BT_PlayerTask_MaterialAttack>(2008, PlayerTaskBase.IsBeginMaterialAttack, PlayerTaskBase.MaterialAttack);
        Add<BT_PlayerTask_Rescue>(2009, PlayerTaskBase.IsBeginRescue, PlayerTaskBase.Rescue);
        Add<BT_PlayerTask_ReturnHome>(2010, PlayerTaskBase.IsBeginReturnHome, PlayerTaskBase.ReturnHome);
        Add<BT_PlayerTask_Weakness>(2011, PlayerTaskBase.IsBeginWeakness, PlayerTaskBase.Weakness);
        Add<BT_PlayerTask_FinishOperation>(2012, PlayerTaskBase.IsFinishOperation, PlayerTaskBase.FinishOperation);
        Add<BT_PlayerTask_Battle>(2013, PlayerTaskBase.IsBeginBattle, PlayerTaskBase.Battle);
        Add<BT_PlayerTask_PsychopathMode>(2014, PlayerTaskBase.IsBeginPsychopathMode, PlayerTaskBase.PsychopathMode);
        Add<BT_PlayerTask_PsychopathSuperMode>(2015, PlayerTaskBase.IsBeginPsychopathSuperMode, PlayerTaskBase.PsychopathSuperMode);
        Add<BT_PlayerTask_CoopBoxApproach>(2016, PlayerTaskBase.IsBeginCoopBoxApproach, PlayerTaskBase.CoopBoxApproach);
        Add<BT_PlayerTask_CoopBoxStay>(2017, PlayerTaskBase.IsBeginCoopBoxStay, PlayerTaskBase.CoopBoxStay);
    }

    private static void Add<T>(int typeId, Predicate<BotPlayerObject> isBegin, Predicate<BotPlayerObject> step) where T : PlayerTaskBase =>
        Quoll.BehaviorTree.Utility.AddTask(new TaskInfo
        {
            typeId = typeId, taskType = TaskType.Action, type = typeof(T),
            onBegin = (behavior, _) => Ask(behavior, isBegin),
            onUpdate = (behavior, _) => Ask(behavior, step),
        });

    private static TaskResult Ask(Behavior behavior, Predicate<BotPlayerObject> question) =>
        PlayerTaskBase.GetPlayer(behavior) is var bot && bot != null && question(bot) ? TaskResult.Success : TaskResult.Failed;
}

// The kinds of the bots. What they do stands in their base.

public class BT_PlayerTask_PsychopathAttack : PlayerTaskBase;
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
