/*
 * Takes its interval from the facility row's elapsedTime, stored before InitializeTimer receives
 * this gimmick, and passes its own id along with the page event.
 */
namespace Game;

/// <summary>A fire that somebody has built.</summary>
public class FireCampGimmick : Gimmick, IFacilityGimmick
{
    public FireCampGimmick(int id, GimmickObject gimmickObject, GimmickContainer.Access row, FacilityContainer.Access facility) : base(id, gimmickObject, row)
    {
        itemRepopInterval = facility.elapsedTime;
        gimmickObject.InitializeTimer(this);
    }

    public float itemRepopInterval { get; }

    public override AccessParameter accessParameter => new(HudEvents.FireCampGimmick, id);
}
