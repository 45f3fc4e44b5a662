namespace Game;

/// <summary>A trap that catches the player who touches it.</summary>
public class TrapGimmick(int id, GimmickObject gimmickObject, GimmickContainer.Access row) : Gimmick(id, gimmickObject, row)
{
    public override AccessParameter accessParameter => emptyAccessParameter;

    // Only a report: the server sees for itself who steps on it.
    public override void OnTriggerEnter(Collider other)
    {
        var player = other.GetInChildren<PlayerObject>();
        if (player != null && player.IsDrivenHere())
            InGameManager.instance?.SendAccessGimmick(player.id, PlayerManager.instance.IsBot(player.id), this.id, GimmickAccessType.ActivateTrap, 0);
    }
}
