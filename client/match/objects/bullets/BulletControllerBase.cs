namespace Game;

/// <summary>Moves a bullet straight on, at the speed that its kind has at this time of its life.</summary>
public class BulletControllerBase
{
    protected BulletObject bullet;
    protected BulletData data;
    protected float lifeRate = 1; // 1 / life
    protected float speed;
    protected float speedExternal; // set by the shooter; 0: as the data say

    public virtual void Initialize(BulletObject bullet, BulletData data) { }
    public virtual void Update(float delta) { }
    public virtual void UpdateSpeed() { }
    public virtual void UpdateVelocity() { }

    public void SetSpeed(float speed) => speedExternal = speed;
}
