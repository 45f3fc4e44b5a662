namespace Game;

public partial class PlayerObject
{
    public override void OnHitEventCollider(int id, Collider destCollider, CapsuleCollider sourceCollider, Transform sourceNode) { }
    public override BulletHitResult OnHitBulletCollider(BulletObject bullet, Collider destCollider) => default;

    /// <summary>What an arrow of this player can hit there; null for nothing.</summary>
    public ActionObject GetHitBulletObject(Collider collider) => default;

    public void OnCreateBullet(int uniqid, int ownerUserID, Vector3 position, float dir, int itemID) { }

    protected override void OnAreaEnter(Collider other) { }

    /// <summary>False for an item that the player has just put down.</summary>
    public bool IsContact(int itemID) => default;
    public void SetInValidItemContact(int itemID) { }
}
