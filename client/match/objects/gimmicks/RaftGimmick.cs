namespace Game;

/// <summary>The finished raft, for the players to board. They see the boat at the raft's place instead, so this object stays off.</summary>
public class RaftGimmick : Gimmick
{
    public RaftGimmick(int id, GimmickObject gimmickObject, GimmickContainer.Access row) : base(id, gimmickObject, row)
    {
        HudEvents.Send(HudEvents.CreateRaftGimmick, 0);
        gimmickObject.Owner.ActiveSelf = false;
    }

    public override AccessParameter accessParameter => new(HudEvents.RaftGimmick, id);

    public void HideRaft()
    {
        if (gimmickObject == null) return;
        var ship = gimmickObject.Transform.FindChild("models/ShipRoot");
        if (ship != null) ship.Owner.ActiveSelf = false;
    }
}
