/*
 * Pins down the maths and the tree rules of transforms: angles, axes, parents, sibling order and
 * the change to a UI transform. The tests set values on small trees and compare the results
 * through Near, which allows for rounding. Runtime is reset around them, because roots have an
 * order among themselves and leftovers would shift it.
 */
namespace EngineTests;

public sealed class TransformTests : IDisposable
{
    public TransformTests() => Runtime.Reset();
    public void Dispose() => Runtime.Reset();

    private static void Near(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 1e-3f, $"expected {expected}, got {actual}");

    /// <summary>
    /// A Y of 200 must not come back as -160. At an X of 90 the Y and Z turns share one axis, so
    /// only their combination is fixed, and the reading has to put it all into Y.
    /// </summary>
    [Theory]
    [InlineData(0, 90, 0)]
    [InlineData(0, 200, 0)]
    [InlineData(30, 45, 60)]
    [InlineData(342.3f, 171.7f, 318.7f)]
    [InlineData(90, 30, 0)]
    public void AnglesReadBackAsWritten(float x, float y, float z)
    {
        var transform = new SceneObject().Transform;
        transform.LocalEuler = new Vector3(x, y, z);
        Near(new Vector3(x, y, z), transform.LocalEuler);
    }

    [Fact]
    public void AxesFollowTheWorldsConventions()
    {
        var transform = new SceneObject().Transform;
        // Unturned, forward is +Z and up is +Y. A quarter turn about Y brings forward to +X, which
        // fixes the direction of positive angles.
        transform.LocalEuler = new Vector3(0, 90, 0);
        Near(Vector3.UnitX, transform.Forward);
        transform.LocalEuler = new Vector3(90, 0, 0);
        Near(Vector3.UnitZ, transform.Up);
        transform.LocalEuler = new Vector3(0, 0, 90);
        Near(-Vector3.UnitX, transform.Up);
        // Looking straight down leaves the usual up direction parallel to the view, so another one
        // has to be chosen; +Z is expected.
        transform.LookAt(new Vector3(0, -5, 0));
        Near(-Vector3.UnitY, transform.Forward);
        Near(Vector3.UnitZ, transform.Up);
        transform.LookAt(new Vector3(3, 0, 3));
        Near(new Vector3(0, 45, 0), transform.LocalEuler);
        // A default quaternion is all zeros and no valid rotation; it has to act as no turn.
        transform.LocalRotation = default;
        Near(Vector3.UnitZ, transform.Forward);
    }

    [Fact]
    public void ParentsCarryTheirChildren()
    {
        var parent = new SceneObject("p").Transform;
        var child = new SceneObject("c").Transform;
        parent.Position = new Vector3(1, 2, 3);
        parent.Euler = new Vector3(0, 90, 0);
        parent.LocalScale = new Vector3(2);
        child.SetParent(parent, keepWorld: false);
        child.LocalPosition = new Vector3(0, 0, 1);
        // The local (0, 0, 1) is doubled by the scale, turned to (2, 0, 0) and moved by (1, 2, 3),
        // giving (3, 2, 3).
        Near(new Vector3(3, 2, 3), child.Position);
        parent.Position = Vector3.Zero;
        Near(new Vector3(2, 0, 0), child.Position);
        // Assigning Parent keeps the place in the world, so the parent's scale and turn move into
        // the child's local values.
        child.Parent = null;
        Near(new Vector3(2, 0, 0), child.Position);
        Near(new Vector3(2), child.LocalScale);
        Near(new Vector3(0, 90, 0), child.LocalEuler);
        parent.SetParent(child, keepWorld: true);
        // The parent now hangs under the child, so this would close a ring. It is refused with a
        // logged error, which the test takes out, and the tree stays as it was.
        child.SetParent(parent, keepWorld: true);
        Assert.Contains("can't be put under itself", LoggedErrors.TakeOne());
        Assert.Null(child.Parent);
    }

    [Fact]
    public void WhatBecomesPartOfTheUITakesItsChildrenAndCollidersAlong()
    {
        var parent = new SceneObject("parent");
        var child = new SceneObject("child").Transform;
        child.SetParent(parent.Transform, keepWorld: false);
        var box = parent.Add<BoxCollider>();
        // Reading the position and running a frame first lets old values settle, so a child or
        // collider that doesn't follow the changed transform would show them below.
        Near(Vector3.Zero, child.Position);
        Runtime.Frame();
        parent.Add<Image>();
        parent.Transform.Position = new Vector3(0, 7, 0);
        Near(new Vector3(0, 7, 0), child.Position);
        Near(new Vector3(0, 7, 0), box.Bounds.Center);
    }

    [Fact]
    public void RootsHaveAnOrderToo()
    {
        var objects = new[] { "a", "b", "c" }.Select(static name => new SceneObject(name).Transform).ToArray();
        // Moving c to the front gives c, a, b; moving a to index 2 gives c, b, a. Hence the
        // indices 2, 1, 0 for a, b and c.
        objects[2].SetAsFirst();
        objects[0].SiblingIndex = 2;
        Assert.Equal([2, 1, 0], objects.Select(static o => o.SiblingIndex));
    }
}
