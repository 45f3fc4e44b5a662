namespace Game;

/// <summary>Judges what the bullets of a shooter touch.</summary>
public interface IBulletProcessor
{
    BulletHitResult OnHitBulletCollider(BulletObject bullet, Collider destCollider);
    void OnDeleteBullet(BulletObject bullet);
}
