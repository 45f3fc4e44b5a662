namespace Game;

/// <summary>Snaps at who touches it.</summary>
public class TrapGimmick(int id, GimmickObject gimmickObject, GimmickContainer.Access row) : Gimmick(id, gimmickObject, row)
{
    public override AccessParameter accessParameter => emptyAccessParameter;

    public override void OnTriggerEnter(Collider other) { }
}
