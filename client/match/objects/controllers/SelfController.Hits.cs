namespace Game;

public partial class SelfController
{
    public virtual void OnHitEventCollider(int id, Collider destCollider, CapsuleCollider sourceCollider, Transform sourceNode) { }
    public virtual BulletHitResult OnHitBulletCollider(BulletObject bullet, Collider destCollider) => default;
    public virtual void OnDeleteBullet(BulletObject bullet) { }

    /// <summary>An arrow that the psychopath of this client shot into a facility.</summary>
    public bool IsPsychopathAttackShipBullet(int uniqID) => default;
}
