namespace Game;

/// <summary>Tells a facility who walks up to it.</summary>
public partial class FacilityAccessTrigger : Component
{
    // Seconds until pieces are offered again: the server needs a moment to take them.
    private const float offerInterval = 1;

    [Saved] public FacilityObject facilityObject;

    private float nextOffer;

    // Boarding the raft hides a player without an exit event. When he gets off, he enters again but hasn't walked up.
    private readonly System.Collections.Generic.HashSet<PlayerObject> inside = [];

    protected override void OnAreaEnter(Collider other) => Enter(other.Get<PlayerObject>());

    /// <summary>A player who picks something up beside the raft can hand it over without walking up again.</summary>
    protected override void OnAreaStay(Collider other)
    {
        var player = other.Get<PlayerObject>();
        if (player == null) return;
        Enter(player);
        if (Time.Now >= nextOffer && facilityObject.facilityState != FacilityState.Complete && DeliveryMark.isAwaited) WalkUp(player);
    }

    protected override void OnAreaExit(Collider other) => inside.Remove(other.Get<PlayerObject>());

    /// <summary>The server lets nobody board who lies on the ground. He boards as soon as he stands.</summary>
    private void Enter(PlayerObject player)
    {
        if (player != null && !player.isWeakness && !player.isStuned && inside.Add(player) && !player.hasJustGotOff) WalkUp(player);
    }

    private void WalkUp(PlayerObject player)
    {
        if (PlayerManager.isValid && PlayerManager.instance.selfPlayer?.chara == player) nextOffer = Time.Now + offerInterval;
        facilityObject.OnAccessTriggerEnter(player);
    }
}
