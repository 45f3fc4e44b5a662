namespace Game;

/// <summary>Tells a facility who walks up to it.</summary>
public partial class FacilityAccessTrigger : Component
{
    [Saved] public FacilityObject facilityObject;

    protected override void OnAreaEnter(Collider other)
    {
        var player = other.Get<PlayerObject>();
        if (player != null) facilityObject.OnAccessTriggerEnter(player);
    }
}
