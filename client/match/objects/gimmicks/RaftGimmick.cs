namespace Game;

/// <summary>The finished raft, for the players to board. What they see is the boat at the raft's place, so this object stays off.</summary>
public class RaftGimmick : Gimmick
{
    /// <summary>Seconds until the raft sails once the first of the crew is aboard.</summary>
    public const float departure = 15;

    public RaftGimmick(int id, GimmickObject gimmickObject, GimmickContainer.Access row) : base(id, gimmickObject, row)
    {
        HudEvents.Send("CreateRaftGimmick", 0);
        gimmickObject.Owner.ActiveSelf = false;
    }

    public override AccessParameter accessParameter => new("RaftGimmick", id);

    public override void OnTriggerEnter(Collider other) { }

    public void HideRaft()
    {
        if (gimmickObject == null) return;
        var ship = gimmickObject.Transform.FindChild("models/ShipRoot");
        if (ship != null) ship.Owner.ActiveSelf = false;
    }
}
