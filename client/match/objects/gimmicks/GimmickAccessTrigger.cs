namespace Game;

/// <summary>Tells a gimmick who stands on one of its access points.</summary>
public partial class GimmickAccessTrigger : Component
{
    [Saved] public GimmickObject gimmickObject;
    [Saved] public int accessIdx = -1;

    protected override void OnAreaEnter(Collider other) { }
    protected override void OnAreaExit(Collider other) { }
}
