namespace Game;

/// <summary>A weather or hazard that hangs over the whole stage for some seconds.</summary>
public partial class GlobalEventBase : Component
{
    [Saved] public TweenGroup tw_NoticeTween;

    /// <summary>Size and scale of the noise that the kinds draw or flash with.</summary>
    [Saved] public int perlinNoiseOneSideLength = 16;
    [Saved] public float adjust = 1;

    protected InGameTop owner;
    protected InGameManager.GlobalEventInfo eventInfo;
    private float endTime;
    private Action<InGameManager.GlobalEventInfo> endCallback;

    private bool hidesRepairGauge;

    /// <summary>In seconds.</summary>
    public float remainTime => endTime - Time.Now;

    public float[] noiseValues { get; private set; }
    public bool isStart { get; private set; }
    public int getNoiseValuesSize => perlinNoiseOneSideLength * perlinNoiseOneSideLength;

    /// <summary>The player whom the camera follows. The weather's effects surround him. Null before there is one.</summary>
    protected Transform followed => owner != null && owner.cameraController != null && owner.cameraController.target != null ? owner.cameraController.target.Transform : null;

    public virtual void Init(InGameTop page, InGameManager.GlobalEventInfo info, Action<InGameManager.GlobalEventInfo> endCallback)
    {
        owner = page;
        eventInfo = info;
        this.endCallback = endCallback;
        isStart = true;
        TimerCount(info.restTime);
        if (Owner.Active) ShowRepairGauge(false);
    }

    /// <summary>Something has happened within the event.</summary>
    public virtual void UpdateEvent() { }

    /// <summary>Not finished: another event takes its place.</summary>
    public virtual void EndEvent(bool finished)
    {
        if (this == null) return;
        if (finished) FinishGlobalEventData();
        ShowRepairGauge(true);
        isStart = false;
        endCallback?.Invoke(eventInfo);
        OnPostEndEvent();
    }

    public void TimerCount(int seconds) => endTime = Time.Now + seconds;

    /// <summary>
    /// Ends the event when its time is over. The page calls this too, because fog is switched off while the player is aboard.
    /// </summary>
    public void EndInTime()
    {
        if (isStart && Time.Now >= endTime) EndEvent(finished: true);
    }

    public void FinishGlobalEventData()
    {
        if (eventInfo is not null) eventInfo.isEnd = true;
    }

    protected override void OnCreate()
    {
        if (tw_NoticeTween != null) tw_NoticeTween.ResetTweens();
    }

    protected override void OnEnabled()
    {
        if (isStart) ShowRepairGauge(false);
    }

    /// <summary>Ghosts and those aboard see no fog: it hides with the controls of those on the island.</summary>
    protected override void OnDisabled() => ShowRepairGauge(true);

    protected override void OnFrame() => EndInTime();

    protected void PlayNotice()
    {
        if (owner != null && owner.isPageStart && tw_NoticeTween != null) tw_NoticeTween.PlayTweens();
    }

    protected virtual void CreateNoiseData()
    {
        int side = perlinNoiseOneSideLength;
        if (noiseValues is null || noiseValues.Length != getNoiseValuesSize) noiseValues = new float[getNoiseValuesSize];
        for (int i = 0; i < noiseValues.Length; i++)
            noiseValues[i] = RandomNumbers.Noise(adjust * (i % side) / side, adjust * (i / side) / side);
    }

    protected virtual void OnPostEndEvent() => DestroyNow(Owner);

    /// <summary>Called once for each parameter that hides the gauge. The page counts the calls.</summary>
    private void ShowRepairGauge(bool isVisible)
    {
        if (eventInfo is null || owner == null || hidesRepairGauge != isVisible) return;
        hidesRepairGauge = !isVisible;
        foreach (var effect in eventInfo.parameterType)
            if (effect == GlobalEventParameterType.OffCompass) owner.SetVisibleRepairGauge(isVisible);
    }
}
