/*
 * Takes its repop interval from the facility row's elapsedTime, once, when it is built.
 */
namespace Game;

/// <summary>A water still that somebody has built.</summary>
public class WaterDistillationGimmick : Gimmick, IFacilityGimmick
{
    public WaterDistillationGimmick(int id, GimmickObject gimmickObject, GimmickContainer.Access row, FacilityContainer.Access facility) : base(id, gimmickObject, row)
    {
        itemRepopInterval = facility.elapsedTime;
        // The interval is set before this call, because the timer receives this gimmick and would
        // otherwise find 0.
        gimmickObject.InitializeTimer(this);
    }

    public float itemRepopInterval { get; }

    public override AccessParameter accessParameter => new(HudEvents.WaterDistilationGimmick, id);
}
