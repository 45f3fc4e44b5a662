/*
 * Waits until AppInitializer has completed, then adds managers, applies the game's settings, opens
 * "TitleTop" and removes itself.
 */
using Quoll.BehaviorTree;

namespace Game;

/// <summary>Second part of the start: the game's own managers, then the first page.</summary>
public sealed class GameInitializer : Component
{
    protected override void OnStart() => Run(Steps());

    /// <summary>
    /// Main adds AppInitializer first, and its constructor clears isCompleted, so a value from an
    /// earlier start can't end the wait.
    /// </summary>
    private IEnumerator Steps()
    {
        while (!AppInitializer.isCompleted) yield return null;
        Add<UserManager>();
        if (!ActionObjectUpdater.isValid) Add<ActionObjectUpdater>();
        MatchLayers.Apply();
        ProceduralEventFormat.InitializeID();
        BehaviorTreeTaskListBase.RuntimeInitialize();
        BehaviorTreeCustomTaskList.RuntimeInitialize();
        AgentTypes.Apply();
        Add<TouchEffect>();
        Add<RoomManager>();
        PageManager.instance.mainContext.Change("TitleTop");
        Destroy(this);
    }
}
