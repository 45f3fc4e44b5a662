namespace Game;

/// <summary>A fire that somebody has built.</summary>
public class FireCampGimmick(int id, GimmickObject gimmickObject, GimmickContainer.Access row, FacilityContainer.Access facility) : Gimmick(id, gimmickObject, row), IFacilityGimmick
{
    public float itemRepopInterval { get; } = facility.elapsedTime;

    public override AccessParameter accessParameter => new("FireCampGimmick", this.id);

    public override void OnTriggerEnter(Collider other) { }
}
