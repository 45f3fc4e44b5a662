namespace Engine;

/// <summary>How rough and how bouncy a collider is. Of two that touch, the larger value counts.</summary>
public sealed partial class PhysicsMaterial : DataAsset
{
    [Saved] public float Friction;
    [Saved] public float Bounciness;
}
