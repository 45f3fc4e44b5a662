namespace Game;

/// <summary>Tells a gimmick which players are near it.</summary>
public class GimmickNotifyTrigger : Component
{
    public GimmickObject gimmickObject;

    public void Initialize(GimmickObject gimmickObject) => this.gimmickObject = gimmickObject;

    protected override void OnAreaEnter(Collider other) { }
    protected override void OnAreaExit(Collider other) { }
}
