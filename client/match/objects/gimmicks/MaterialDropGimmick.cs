namespace Game;

/// <summary>Trees, rocks, wrecks and crates: broken, they leave things on the ground.</summary>
public class MaterialDropGimmick(int id, GimmickObject gimmickObject, GimmickContainer.Access row) : Gimmick(id, gimmickObject, row)
{
    public override AccessParameter accessParameter => default;
}
