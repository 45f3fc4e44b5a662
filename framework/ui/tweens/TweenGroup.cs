namespace Quoll;

/// <summary>A named set of tween actions and timed events that are played together, on this object or on others.</summary>
public partial class TweenGroup : QuollComponent, TweenEvent.IHandler
{
    /// <summary>The group whose completion callback is running.</summary>
    public static TweenGroup current;

    [Saved] public bool playOnCreate;

    /// <summary>Resets everything whenever the component is disabled.</summary>
    [Saved] public bool resetOnDisabled = true;

    /// <summary>Applies the start values while a delay still runs.</summary>
    [Saved] public bool applyDelayed = true;

    [Saved] public string groupName;
    [Saved] public TweenAction[] tweenArray = [];
    [Saved] public TweenEvents tweenEvents;
    private LoopSoundWork loopSoundWork;

    /// <summary>Called when the last action that runs once has ended, also after a replay.</summary>
    public Action onComplete;

    [NotSaved] private readonly Action OnCompleteFunc;

    public TweenGroup() => OnCompleteFunc = OnComplete;

    /// <summary>True while an event or an action that runs once is playing. Looping actions don't count.</summary>
    public bool isPlaying
    {
        get
        {
            foreach (var tween in tweenArray)
                if (tween.animType == Tween.AnimType.Once && tween.isPlaying) return true;
            return tweenEvents.isPlaying;
        }
    }

    /// <summary>The first group of that name on an object, or null.</summary>
    public static TweenGroup Find(SceneObject go, string groupName)
    {
        if (go == null) return null;
        var groups = Temporary.tweenGroupList;
        go.GetAll(groups);
        var found = Find(groups, groupName);
        groups.Clear();
        return found;
    }

    public static TweenGroup Find(System.Collections.Generic.List<TweenGroup> groups, string groupName)
    {
        if (groups is null) return null;
        foreach (var group in groups)
            if (group != null && group.groupName == groupName) return group;
        return null;
    }

    public void PlayTweens(Action onComplete)
    {
        this.onComplete = onComplete;
        PlayTweens();
    }

    public virtual void PlayTweens()
    {
        foreach (var tween in tweenArray)
            tween.onComplete = onComplete is not null && tween.animType == Tween.AnimType.Once ? OnCompleteFunc : null;
        foreach (var tween in tweenArray)
        {
            if (tween.targetObject == null) tween.SetupTargetObject(this);
            if (applyDelayed) tween.Reset(true);
            tween.Play();
        }
        tweenEvents.SetData(this);
        tweenEvents.SetHandler(this, false);
        tweenEvents.Reset();
        tweenEvents.Play();
        loopSoundWork.Clear();
    }

    public void StopTweens()
    {
        foreach (var tween in tweenArray) tween.Stop();
        tweenEvents.Stop();
        loopSoundWork.Clear();
    }

    public void ResetTweens()
    {
        foreach (var tween in tweenArray) tween.Reset(applyDelayed);
        tweenEvents.Reset();
        loopSoundWork.Clear();
    }

    /// <summary>Jumps to the end of all actions that run once, and calls back. Events that are still due fire now, or never.</summary>
    public void FinishImmediate(bool isEventsReset)
    {
        if (isEventsReset) tweenEvents.Reset();
        else tweenEvents.FinishImmediate();
        foreach (var tween in tweenArray)
            if (tween.animType == Tween.AnimType.Once && tween.isPlaying) tween.Update(tween.delay + tween.duration);
    }

    /// <summary>Shows the current values now instead of in the next frame.</summary>
    public void UpdateImmediate()
    {
        foreach (var tween in tweenArray)
        {
            if (applyDelayed && tween.isDelayTime) tween.ShowStart(true);
            else tween.Update(0);
        }
    }

    public void SetSpeed(float speed)
    {
        foreach (var tween in tweenArray) tween.speed = speed;
        tweenEvents.SetSpeed(speed);
    }

    public void SetupTargetObject(Component baseComponent)
    {
        foreach (var tween in tweenArray) tween.SetupTargetObject(baseComponent);
    }

    public void ClearTargetObject()
    {
        foreach (var tween in tweenArray) tween.targetObject = null;
    }

    public void ClearReference()
    {
        ClearTargetObject();
        onComplete = null;
        foreach (var tween in tweenArray) tween.ClearReference();
    }

    /// <summary>False if a target has been destroyed; actions without a target stop.</summary>
    public bool CheckTargetObjects()
    {
        bool all = true;
        foreach (var tween in tweenArray) all &= tween.CheckTargetObject();
        return all;
    }

    /// <summary>Copies another group's settings and targets, but not its running state.</summary>
    public void CopyParams(TweenGroup src)
    {
        groupName = src.groupName;
        playOnCreate = src.playOnCreate;
        resetOnDisabled = src.resetOnDisabled;
        applyDelayed = src.applyDelayed;
        tweenArray = Array.ConvertAll(src.tweenArray, static tween => new TweenAction(tween));
        tweenEvents.events = [.. src.tweenEvents.events ?? []];
    }

    public void ClearTweens()
    {
        tweenArray = [];
        tweenEvents.events = [];
    }

    public virtual void OnTweenEvent(in TweenEvent ev)
    {
        if (!loopSoundWork.OnTweenEvent(in ev) && EngineObject.Exists(TweenEvent.handler)) TweenEvent.handler.OnTweenEvent(in ev);
    }

    protected virtual void OnComplete()
    {
        if (onComplete is null || isPlaying) return;
        var outer = current;
        current = this;
        try
        {
            onComplete();
        }
        finally
        {
            current = outer;
        }
    }

    protected override void OnCreate()
    {
        tweenEvents.SetSpeed(1);
        if (playOnCreate) PlayTweens();
    }

    protected override void OnRemove() => ClearReference();

    protected override void OnDisabled()
    {
        if (resetOnDisabled)
        {
            ResetTweens();
            PlayTweens();
        }
        loopSoundWork.Clear();
    }

    protected override void OnFrame()
    {
        tweenEvents.Update();
        foreach (var tween in tweenArray) tween.Update();
    }
}
