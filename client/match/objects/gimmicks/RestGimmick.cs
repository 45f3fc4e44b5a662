namespace Game;

/// <summary>A place to sit down and recover.</summary>
public class RestGimmick(int id, GimmickObject gimmickObject, GimmickContainer.Access row) : Gimmick(id, gimmickObject, row)
{
    public override AccessParameter accessParameter => new(HudEvents.RestGimmick, this.id);

    public override void OnTriggerEnter(Collider other) { }
}
