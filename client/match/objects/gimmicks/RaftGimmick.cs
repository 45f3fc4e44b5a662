namespace Game;

/// <summary>The finished raft, for the players to board. What they see is the boat at the raft's place.</summary>
public class RaftGimmick(int id, GimmickObject gimmickObject, GimmickContainer.Access row) : Gimmick(id, gimmickObject, row)
{
    public override AccessParameter accessParameter => new("RaftGimmick", this.id);

    public override void OnTriggerEnter(Collider other) { }

    public void HideRaft() { }
}
