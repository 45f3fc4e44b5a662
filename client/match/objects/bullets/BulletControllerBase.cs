namespace Game;

/// <summary>Moves a bullet straight on, at the speed that its kind has at this time of its life.</summary>
public class BulletControllerBase
{
    protected BulletObject bullet;
    protected BulletData data;
    protected float lifeRate = 1; // 1 / life
    protected float speed;
    protected float speedExternal; // set by the shooter; 0: as the data say

    public virtual void Initialize(BulletObject bullet, BulletData data)
    {
        this.bullet = bullet;
        this.data = data;
        lifeRate = data.life > 0 ? 1 / data.life : 1;
        speedExternal = 0;
        Update();
    }

    public virtual void Update()
    {
        UpdateSpeed();
        UpdateVelocity();
    }

    public virtual void UpdateSpeed() =>
        speed = (speedExternal != 0 ? speedExternal : data.speed) * data.speedAnim.At(lifeRate * bullet.elapsedTime);

    public virtual void UpdateVelocity() => bullet._rigidbody.Velocity = bullet.Transform.Forward * speed;

    /// <summary>Counts from the next frame on.</summary>
    public void SetSpeed(float speed) => speedExternal = speed;
}
