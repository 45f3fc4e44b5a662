namespace Game;

/// <summary>A water still that somebody has built.</summary>
public class WaterDistillationGimmick(int id, GimmickObject gimmickObject, GimmickContainer.Access row, FacilityContainer.Access facility) : Gimmick(id, gimmickObject, row), IFacilityGimmick
{
    public float itemRepopInterval { get; } = facility.elapsedTime;

    public override AccessParameter accessParameter => new("WaterDistilationGimmick", this.id);

    public override void OnTriggerEnter(Collider other) { }
}
