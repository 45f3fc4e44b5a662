namespace Game;

/// <summary>Fog in drifting patches over the screen.</summary>
public partial class GlobalEventFog : GlobalEventBase
{
    [Saved] public RawImageEx img_Filter, img_Filter2;
    [Saved] public TweenGroup finishTween;

    public override void Init(InGameTop page, InGameManager.GlobalEventInfo info, Action<InGameManager.GlobalEventInfo> endCallback) { }

    protected override void OnPostEndEvent() { }
}
