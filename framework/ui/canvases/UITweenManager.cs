namespace Quoll;

/// <summary>
/// Opens and closes canvases by tweens, one after the other; meanwhile the system's blocker covers the screen. Also holds
/// the tween groups that all screens and buttons share, which lie on its own object. Enabled only while it plays.
/// </summary>
public sealed partial class UITweenManager : ComponentSingleton<UITweenManager>
{
    /// <summary>The request whose callback is running, else empty.</summary>
    public static Request currentRequest;

    /// <summary>The shared groups by their names.</summary>
    public Dictionary<string, TweenGroup> tweens { get; set; } = new();

    /// <summary>The first one is playing.</summary>
    private readonly List<Request> requests = new(4);

    [NotSaved] private readonly Action onCompleteRequest;
    private bool isCompleting;

    public UITweenManager() => onCompleteRequest = OnCompleteRequest;

    /// <summary>A canvas to open or close.</summary>
    public struct Request
    {
        /// <summary>Null for nothing to play.</summary>
        public TweenGroup tweenGroup;

        /// <summary>What the group is pointed at; null leaves it its own targets.</summary>
        public Component target;

        public Action onComplete;
        public object data;

        /// <summary>Switched on when an opening begins, and off when a closing has ended.</summary>
        public EngineObject switchObject;

        /// <summary>True for opening, false for closing.</summary>
        public bool switchFlag;
    }

    public static bool isPlayingRequest => isValid && instance.requests.count > 0;

    public bool isPlayingManagedTweens
    {
        get
        {
            for (int i = 0; i < tweens.list.count; i++)
                if (tweens.list.datas[i].value != null && tweens.list.datas[i].value.Enabled) return true;
            return false;
        }
    }

    public static bool IsPlayingRequest(EngineObject obj)
    {
        if (!isValid) return false;
        for (int i = 0; i < instance.requests.count; i++)
            if (ReferenceEquals(instance.requests.datas[i].switchObject, obj)) return true;
        return false;
    }

    /// <summary>
    /// Opens or closes a canvas by its own kind of tween. False when it has none: then everything has happened already.
    /// </summary>
    public static bool Play(in CanvasItem canvasItem, bool isOpen, Action onComplete, object data, bool needUpdateBlocker)
    {
        if (canvasItem.canvas == null) return false;
        canvasItem.canvasGroup.Interactable = isOpen;
        var request = new Request { onComplete = onComplete, data = data, switchObject = canvasItem.canvas, switchFlag = isOpen };
        if (!isValid || canvasItem.tweenType == UIOnScreen.TweenType.None)
        {
            canvasItem.canvas.Enabled = isOpen;
            Complete(request);
            if (!isPlayingRequest) UpdateNoRenderingCanvases();
            return false;
        }
        request.tweenGroup = instance.FindGroup(canvasItem, isOpen);
        if (canvasItem.tweenType != UIOnScreen.TweenType.AttachedTweenGroup) request.target = canvasItem.GetUI();
        if (needUpdateBlocker) UISystemManager.instance?.UpdateBlockers(false);
        instance.Play(request);
        UpdateNoRenderingCanvases();
        return true;
    }

    public void Play(Request request)
    {
        requests.Add(request);
        // Requests made in a callback wait until the current request is finished.
        if (requests.count == 1 && !isCompleting) PlayFrontRequest();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Enabled = false;
        var groups = Temporary.tweenGroupList;
        Owner.GetAll(groups);
        foreach (var group in groups)
        {
            group.Enabled = group.resetOnDisabled = false;
            tweens.Add(group.groupName, group);
        }
        groups.Clear();
    }

    protected override void OnDisabled()
    {
        for (int i = 0; i < tweens.list.count; i++)
        {
            var group = tweens.list.datas[i].value;
            if (group != null && !group.isPlaying) group.ClearTargetObject();
        }
    }

    /// <summary>A group that is destroyed, disabled or endless must not keep the screen blocked.</summary>
    protected override void OnLateFrame()
    {
        if (requests.count == 0) return;
        var group = requests.Front().tweenGroup;
        if (group == null || !group.ActiveAndEnabled || !group.isPlaying) OnCompleteRequest();
    }

    private TweenGroup FindGroup(in CanvasItem canvasItem, bool isOpen)
    {
        string name = (isOpen ? UIOnScreen.openNames : UIOnScreen.closeNames)[(int)canvasItem.tweenType];
        if (canvasItem.tweenType != UIOnScreen.TweenType.AttachedTweenGroup) return tweens[name];
        var ui = canvasItem.GetUI();
        return ui == null ? null : TweenGroup.Find(ui.Owner, name);
    }

    private void PlayFrontRequest()
    {
        var request = requests.Front();
        // Switched on also when there is nothing to play: it must be seen in the end.
        if (request.switchFlag) Switch(request.switchObject, true);
        var group = request.tweenGroup;
        if (group != null) group.Enabled = true;
        if (group == null || !group.ActiveAndEnabled)
        {
            OnCompleteRequest();
            return;
        }
        if (group.isPlaying)
        {
            // The callback of that run has already been called.
            group.onComplete = null;
            group.FinishImmediate(true);
        }
        if (request.target != null) group.SetupTargetObject(request.target);
        group.PlayTweens(onCompleteRequest);
        if (!Enabled)
        {
            Enabled = true;
            UISystemManager.UpdateSystemBlocker();
        }
        // Behind the fader nobody would see the tween, so it is skipped.
        bool isCovered = UISystemManager.isValid && UISystemManager.instance.isFadeOut && !UISystemManager.instance.isFadeAnimPlaying;
        if (isCovered) group.FinishImmediate(true);
        else group.UpdateImmediate();
    }

    private void OnCompleteRequest()
    {
        if (requests.count == 0) return;
        var request = requests.PopFront();
        if (!request.switchFlag) Switch(request.switchObject, false);
        isCompleting = true;
        Complete(request);
        isCompleting = false;
        if (request.tweenGroup != null) request.tweenGroup.Enabled = false;
        if (requests.count > 0)
        {
            PlayFrontRequest();
            return;
        }
        Enabled = false;
        UISystemManager.UpdateSystemBlocker();
        UpdateNoRenderingCanvases();
    }

    private static void Complete(in Request request)
    {
        if (request.onComplete is null) return;
        var outer = currentRequest;
        currentRequest = request;
        try
        {
            request.onComplete();
        }
        catch (Exception exception)
        {
            Log.Exception(exception, request.switchObject);
        }
        currentRequest = outer;
    }

    private static void Switch(EngineObject target, bool on)
    {
        if (target is SceneObject sceneObject && sceneObject != null) sceneObject.ActiveSelf = on;
        else if (target is Component component && component != null) component.Enabled = on;
    }

    private static void UpdateNoRenderingCanvases()
    {
        UISystemManager.instance?.UpdateNoRenderingCanvases();
    }
}
