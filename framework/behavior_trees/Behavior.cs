namespace Quoll.BehaviorTree;

/// <summary>
/// Runs a tree: walks from node to node, a little further in each frame, and calls what their kinds do. A tree has
/// a main thread and may have others beside it; all of them are walked in turn on the game's own thread.
/// </summary>
public partial class Behavior : AssetLoader
{
    private readonly List<Thread> threads = new();

    /// <summary>Ids of nodes that are not entered again.</summary>
    private readonly EquatableValueList<int> ignoreTaskIdList = new();

    private ActionType actionType = ActionType.Loop;
    private Action onOnceComplete;

    /// <summary>The node that was left last had no children and succeeded.</summary>
    private bool isLastChildFinish;

    private bool isAssetLoading;

    public bool isActive { get; set; }
    public bool isAbort { get; set; }
    public bool isPause { get; set; }

    /// <summary>Shared with all who run the same tree.</summary>
    public BehaviorTreeData behaviorTreeData { get; set; }

    /// <summary>The result of the previous node's own work.</summary>
    public TaskResult resultOnEnd { get; set; }

    public IEnumerator LoadAndInitialize(AssetPath path)
    {
        isAssetLoading = true;
        Load<BehaviorTreeData>(path, onComplete: OnLoadedInitialize);
        // A load that fails runs no callback.
        while (isAssetLoading && isLoading) yield return null;
        isAssetLoading = false;
    }

    private void OnLoadedInitialize()
    {
        isAssetLoading = false;
        Initialize(AssetLoadManager.current.GetAsset<BehaviorTreeData>());
    }

    /// <summary>Takes a tree over and sets its nodes up. One that can't be run counts as none.</summary>
    public void Initialize(BehaviorTreeData data)
    {
        behaviorTreeData = data;
        if (data == null) return;
        if (data.FindFault() is { } fault)
        {
            Log.Error($"The tree {data.Name} can't be run: {fault}.", this);
            behaviorTreeData = null;
            return;
        }
        if (data.variables.Length > 0)
        {
            variables.Count = data.variables.Length;
            data.variables.CopyTo(variables.datas, 0);
        }
        PreDeploy();
    }

    public void Clear()
    {
        if (isActive)
        {
            isActive = isAbort = false;
            BackRootTask();
        }
        isPause = false;
        behaviorTreeData = null;
        resultOnEnd = TaskResult.None;
        actionType = ActionType.Loop;
        threads.Clear();
        variables.Clear();
        ignoreTaskIdList.Clear();
    }

    protected override void OnFrame()
    {
        if (!isActive || isPause || behaviorTreeData == null) return;
        // What a later thread starts before its turn runs in this frame, what an earlier one starts in the next.
        for (int i = 0; i < threads.count; i++)
            if (threads.datas[i].isActive) OnUpdateThread(threads.datas[i]);
    }
}
