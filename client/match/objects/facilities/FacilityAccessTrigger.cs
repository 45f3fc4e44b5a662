namespace Game;

/// <summary>Tells a facility who walks up to it.</summary>
public partial class FacilityAccessTrigger : Component
{
    [Saved] public FacilityObject facilityObject;

    // Boarding the raft hides a player without an exit event. When he gets off, he enters again but hasn't walked up.
    private readonly System.Collections.Generic.HashSet<PlayerObject> inside = [];

    protected override void OnAreaEnter(Collider other)
    {
        var player = other.Get<PlayerObject>();
        if (player != null && inside.Add(player)) facilityObject.OnAccessTriggerEnter(player);
    }

    protected override void OnAreaExit(Collider other) => inside.Remove(other.Get<PlayerObject>());
}
