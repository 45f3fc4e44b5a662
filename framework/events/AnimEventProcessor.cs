namespace Quoll;

/// <summary>
/// Changes an animator's motions and hands the events of each to their owner when they fall due. Operations that answer with a
/// bool say whether the caller may go on: what an event has led to may have replaced the state that the caller works on.
/// </summary>
public partial class AnimEventProcessor : ProceduralEventProcessor
{
    // The engine fills the lists of .NET, not the framework's.
    private static readonly System.Collections.Generic.List<AnimEventStateMachineBehaviour> foundBehaviours = [];

    public readonly List<AnimEventData> animEventDataList = new();

    /// <summary>On every change of motion, with the hash of the new state's name.</summary>
    public OnChangeMotionCallback onChangeMotionCallback;

    private readonly List<LayerInfo> layerInfos = new();
    private readonly List<ClipReference> clipReferences = new();
    private Animator animator;
    private AnimEventData currentAnimEventData; // of the event that is being delivered
    private bool singleEventMode;
    private bool isExistStateMachine; // states of the animator run the events
    private bool isValidClipInfo;

    public delegate void OnChangeMotionCallback(int stateHash, int layerIndex);

    public override ProceduralEventData eventData => currentAnimEventData;

    /// <summary>Without event layers only the base layer is watched.</summary>
    public void Initialize(IProceduralEventProcessor owner, AnimEventData data, Animator animator, int[] eventLayers)
    {
        Clear();
        if (data != null) animEventDataList.Add(data);
        Initialize(owner, animator, eventLayers, singleEventMode: false);
    }

    /// <summary>In single-event mode a motion takes its events from the last of the assets that has some for it.</summary>
    public void Initialize(IProceduralEventProcessor owner, AnimEventData[] datas, Animator animator, int[] eventLayers, bool singleEventMode)
    {
        Clear();
        foreach (var data in datas)
            if (data != null) animEventDataList.Add(data);
        Initialize(owner, animator, eventLayers, singleEventMode);
    }

    public override void Clear()
    {
        base.Clear();
        SuspendReflexive();
        owner = null;
        animator = null;
        isValidClipInfo = false;
        animEventDataList.Clear();
        ReleaseAll(layerInfos);
        ReleaseAll(clipReferences);
    }

    public override void OnUpdate()
    {
        base.OnUpdate();
        if (!isExistStateMachine) OnUpdateEvent();
    }

    public override void OnEnable()
    {
        base.OnEnable();
        if (animator != null) LinkStateMachine();
    }

    public void OnUpdateStateMachine() => OnUpdateEvent();

    public void ChangeMotion(string stateName, float transitionDuration, int layerIndex = 0, float fixedTime = 0) =>
        ChangeMotion(Animator.Hash(stateName), transitionDuration, layerIndex, fixedTime);

    /// <summary>Fades to a state in so many seconds and enters it at a moment of its clip.</summary>
    public void ChangeMotion(int stateHash, float transitionDuration, int layerIndex = 0, float fixedTime = 0)
    {
        if (animator == null) return;
        animator.CrossFade(stateHash, transitionDuration, layerIndex, fixedTime);
        OnChangeMotion(stateHash, layerIndex, fixedTime);
    }

    /// <summary>For an animator that somebody else has changed.</summary>
    public bool OnChangeMotion(int stateHash, int layerIndex, float fixedTime) =>
        OnChangeMotion(stateHash, GetLayerInfo(layerIndex), isExplicit: true, fixedTime);

    /// <summary>The state that an explicit change leads to and the animator doesn't show yet; else 0.</summary>
    public int GetChangingStateHash(int layerIndex) => GetLayerInfo(layerIndex)?.changingStateHash ?? 0;

    /// <summary>Mutes a layer's events, or with -1 those of all, until the next explicit change of motion.</summary>
    public void SetDisableToNextChangeMotion(int layerIndex) => SetDisabled(layerIndex, true);

    public void ResetDisableToNextChangeMotion(int layerIndex) => SetDisabled(layerIndex, false);

    /// <summary>Ends the motion of a layer, or with -1 of all, as far as its events go.</summary>
    public void ExecuteEndEvent(int layerIndex, bool isDisableToNextChange)
    {
        for (int i = 0; i < layerInfos.count; i++)
        {
            var layer = layerInfos.datas[i];
            if (layerIndex != -1 && layer.layerIndex != layerIndex) continue;
            if (FinishState(layer) && isDisableToNextChange) layer.disableToNextChange = true;
        }
    }

    /// <summary>The first asset of that name in any of the data.</summary>
    public override EngineObject GetObject(string name)
    {
        EngineObject found = null;
        for (int i = 0; found == null && i < animEventDataList.count; i++) found = animEventDataList.datas[i].GetObject(name);
        return found;
    }

    private void Initialize(IProceduralEventProcessor owner, Animator animator, int[] eventLayers, bool singleEventMode)
    {
        this.owner = owner;
        this.animator = animator;
        this.singleEventMode = singleEventMode;
        if (animator == null) return;

        if (eventLayers is null) AddLayer(0, AnimEventData.baseLayerHash);
        else
            for (int i = 0; i < eventLayers.Length; i++)
            {
                if (eventLayers[i] == 0) AddLayer(0, AnimEventData.baseLayerHash);
                else if (animator.LayerName(eventLayers[i]) is { } name) AddLayer(eventLayers[i], Hash.GetHashCode(name, 0));
            }

        for (int i = 0; i < animEventDataList.count; i++)
        {
            var data = animEventDataList.datas[i];
            data.Initialize();
            isValidClipInfo |= data.clipInfos.Length > 0;
        }
        if (isValidClipInfo) InitializeClipReference();
        LinkStateMachine();
    }

    private void AddLayer(int index, int hash)
    {
        var layer = LayerInfo.Get();
        (layer.layerIndex, layer.layerHash) = (index, hash);
        layerInfos.Add(layer);
    }

    private LayerInfo GetLayerInfo(int layerIndex)
    {
        for (int i = 0; i < layerInfos.count; i++)
            if (layerInfos.datas[i].layerIndex == layerIndex) return layerInfos.datas[i];
        return null;
    }

    private void SetDisabled(int layerIndex, bool isDisabled)
    {
        for (int i = 0; i < layerInfos.count; i++)
            if (layerIndex == -1 || layerInfos.datas[i].layerIndex == layerIndex) layerInfos.datas[i].disableToNextChange = isDisabled;
    }

    private void LinkStateMachine()
    {
        animator.GetBehaviours(foundBehaviours);
        isExistStateMachine = foundBehaviours.Count > 0;
        foreach (var behaviour in foundBehaviours) behaviour.animEventProcessor = this;
        foundBehaviours.Clear();
    }
}
