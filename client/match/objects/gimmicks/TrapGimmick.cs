namespace Game;

/// <summary>Snaps at who touches it.</summary>
public class TrapGimmick(int id, GimmickObject gimmickObject, GimmickContainer.Access row) : Gimmick(id, gimmickObject, row)
{
    public override AccessParameter accessParameter => emptyAccessParameter;

    // The server takes whoever reports the step for the one who has made it.
    public override void OnTriggerEnter(Collider other)
    {
        var player = other.GetInChildren<PlayerObject>();
        if (player != null && player.IsDrivenHere() && InGameManager.isValid)
            InGameManager.instance.SendAccessGimmick(player.id, PlayerManager.instance.IsBot(player.id), this.id, GimmickAccessType.ActivateTrap, 0);
    }
}
