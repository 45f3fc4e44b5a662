/*
 * Checks on three unit boxes along z that casts pick the nearest hit.
 */
namespace FrameworkTests;

public sealed class PhysicsUtilityTests : TestWorld
{
    [Fact]
    public void NearestHitIsPickedWithOrWithoutWhatTheCastStartsIn()
    {
        // Made out of order, so neither the first nor the last box is the nearest.
        foreach (float z in new[] { 6f, 0, 3 }) new SceneObject($"{z}").Add<BoxCollider>().Transform.Position = new(0, 0, z);

        // The box around the start is left out by default; the next one's face is at 3 - 0.5 =
        // 2.5.
        Assert.True(PhysicsUtility.RayCast(out var hit, Vector3.Zero, Vector3.UnitZ, ~0));
        Assert.Equal(("3", 2.5f), (hit.Collider.Name, hit.Distance));
        Assert.True(PhysicsUtility.SphereCast(out hit, Vector3.Zero, 0.1f, Vector3.UnitZ, ~0, ignoreOverlap: false));
        Assert.Equal(("0", 0), (hit.Collider.Name, hit.Distance));
        Assert.False(PhysicsUtility.CapsuleCast(out hit, Vector3.Zero, Vector3.UnitY, 0.1f, Vector3.UnitZ, ~0, maxDistance: 2));
        Assert.Equal(default, hit);
    }
}
