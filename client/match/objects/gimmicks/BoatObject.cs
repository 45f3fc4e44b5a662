namespace Game;

/// <summary>The boat at the raft's place, with timber round it until it is complete.</summary>
public partial class BoatObject : Component
{
    [Saved] public Transform effectRoot;

    /// <summary>Where the crew stands until the raft leaves.</summary>
    [Saved] public Transform[] deckPlaces = [];

    public FacilityState state { get; private set; } = FacilityState.Break;

    public void ChangeState(FacilityState state)
    {
        this.state = state;
        if (effectRoot != null && state != FacilityState.Unfinished) effectRoot.Owner.ActiveSelf = state == FacilityState.Break;
    }
}
