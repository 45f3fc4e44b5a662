namespace Game;

/// <summary>A whirling storm around the player.</summary>
public partial class GlobalEventTrunade : GlobalEventBase
{
    [Saved] public SceneObject effectStormPrefab;

    public override void Init(InGameTop page, InGameManager.GlobalEventInfo info, Action<InGameManager.GlobalEventInfo> endCallback) { }

    protected override void OnRemove() { }
}
