namespace Game;

// The weather, the raft and the compass.
public partial class InGameTop
{
    /// <summary>Weather hides the gauge; it shows again when all of it is over.</summary>
    public void SetVisibleRepairGauge(bool isVisible) { }

    /// <summary>In percent.</summary>
    public float GetRepairProgress() => default;

    public void PreNoticeGlobalEvent(GlobalEventType type) { }
    public void ExecNoticeGlobalEvent(InGameManager.GlobalEventInfo info) { }
    public void ForceEndGlobalEvent() { }
    public void NoticeGlobalSubEvent() { }
    public void EndNoticeGlobalEvent(InGameManager.GlobalEventInfo info) { }
    public void UpdateCompass() { }
}
