namespace Game;

/// <summary>A bolt of lightning. Who stands where it strikes is thrown back and hurt; a lightning rod catches it.</summary>
public partial class ThunderBolt : Component
{
    [Saved] public ParticleSystem eff;

    /// <summary>Seconds from the flash to the blow, and how long the blow lasts.</summary>
    [Saved] public float collisionEventDelayTime = 0.5f, collisionEventDuration = 0.5f;

    [Saved] public float addForcePower = 5;
    [Saved] public SphereCollider collision;
    [Saved] public ThunderBoltCollision hitCollision;

    public float initialPositionY { get; private set; }

    public void StartEffect() { }

    protected override void OnCreate() { }
    protected override void OnFrame() { }
}
