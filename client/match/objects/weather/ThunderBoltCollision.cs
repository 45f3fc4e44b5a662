namespace Game;

/// <summary>The place that a bolt strikes.</summary>
public class ThunderBoltCollision : Component
{
    public void Initialize(float addForcePower, SphereCollider sphereCollider) { }

    protected override void OnAreaEnter(Collider other) { }
}
