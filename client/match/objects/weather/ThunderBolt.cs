namespace Game;

/// <summary>
/// A bolt of lightning: first its place glows, then it strikes. Players who stand there are thrown back and hurt; a lightning rod
/// catches it.
/// </summary>
public partial class ThunderBolt : Component
{
    // The camera shakes less the further away it strikes, and no more from here on.
    private const float shakeDistance = 14;

    [Saved] public ParticleSystem eff;

    /// <summary>Seconds from the first glow to the blow, and how long the blow lasts.</summary>
    [Saved] public float collisionEventDelayTime = 0.5f, collisionEventDuration = 0.5f;

    [Saved] public float addForcePower = 5;
    [Saved] public SphereCollider collision;
    [Saved] public ThunderBoltCollision hitCollision;

    private bool isStart, isStartCollisionEvent;
    private float timer;

    public float initialPositionY { get; private set; }

    public void StartEffect()
    {
        var above = Transform.Position with { Y = 50 };
        if (Physics.RayCast(above, -Vector3.UnitY, out var rod, 100, 1 << MatchLayers.LightningRod))
        {
            DebugLog.LogWarning(null, "hit LightningRod", "{0}", rod.Point.Y);
            return;
        }
        hitCollision.Initialize(addForcePower, collision);
        isStart = true;
        eff.Stop(clear: true);
        eff.Play();
    }

    protected override void OnCreate()
    {
        collision.Enabled = false;
        initialPositionY = Transform.Position.Y;
    }

    protected override void OnFrame()
    {
        if (!isStart) return;
        timer += Time.Delta;
        if (timer < (isStartCollisionEvent ? collisionEventDuration : collisionEventDelayTime)) return;
        timer = 0;
        if (isStartCollisionEvent) isStart = isStartCollisionEvent = false;
        else
        {
            isStartCollisionEvent = true;
            Strike();
        }
        collision.Enabled = isStartCollisionEvent;
    }

    private void Strike()
    {
        TZKSoundManager.instance?.PlaySE3D(Transform.Position, SOUND_ID.SE_GlobalEventThunder);
        var player = PlayerManager.instance?.selfPlayer?.chara;
        if (player == null || !RenderManager.isValid) return;
        float near = 1 - Vector3.Distance(player._position, Transform.Position) / shakeDistance;
        if (near > 0) RenderManager.instance.ShakeCamera(0.5f, 0.35f * near, 4); // with more swings each picture would show the other end of one
    }
}
