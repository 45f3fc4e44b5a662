namespace Game;

/// <summary>Stands in the way and stays.</summary>
public class UnbreakableGimmick(int id, GimmickObject gimmickObject, GimmickContainer.Access row) : Gimmick(id, gimmickObject, row)
{
    public override AccessParameter accessParameter => emptyAccessParameter;
}
