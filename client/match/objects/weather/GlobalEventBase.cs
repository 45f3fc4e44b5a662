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

    public float[] noiseValues { get; protected set; }
    public bool isStart { get; protected set; }
    public int getNoiseValuesSize => perlinNoiseOneSideLength * perlinNoiseOneSideLength;

    public virtual void Init(InGameTop page, InGameManager.GlobalEventInfo info, Action<InGameManager.GlobalEventInfo> endCallback) { }

    /// <summary>Something has happened within the event.</summary>
    public virtual void UpdateEvent() { }

    /// <summary>Not finished: another event takes its place.</summary>
    public virtual void EndEvent(bool finished) { }

    public void TimerCount(int seconds) { }
    public void FinishGlobalEventData() { }

    protected override void OnCreate() { }
    protected override void OnFrame() { }
    protected virtual void CreateNoiseData() { }
    protected virtual void OnPostEndEvent() { }
}
