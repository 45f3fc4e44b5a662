/*
 * Checks components that change a transform: billboards, shifts towards the camera, held axes,
 * rotation from a grandparent, lists of poses and particles along their way. All tests share a
 * tagged main camera at (0, 3, -4) and a thing below a parent; they add one component to the
 * thing, run a frame and compare its pose. Several also check that the change is taken back when
 * the component is switched off or its target changes.
 */
namespace ClientTests;

/// <summary>Objects that keep to the camera or to each other.</summary>
public sealed class TransformModifierTests : TestWorld
{
    private readonly Transform camera, parent, thing;

    public TransformModifierTests()
    {
        camera = new SceneObject("Lens") { Tag = "MainCamera" }.Transform;
        camera.Add<Camera>();
        camera.Position = new Vector3(0, 3, -4);
        parent = new SceneObject("parent").Transform;
        thing = new SceneObject("thing").Transform;
        thing.SetParent(parent, keepWorld: false);
    }

    [Fact]
    public void A_billboard_faces_the_screen_or_the_camera()
    {
        parent.Euler = new Vector3(0, 70, 0);
        camera.Euler = new Vector3(30, 0, 0);
        var board = thing.Add<TransformBillboard>();
        Runtime.Frame();
        Near(-camera.Forward, thing.Forward);
        board.lookAtTarget = TransformBillboard.LookAtTarget.Camera;
        board.type = TransformBillboard.Type.AxisY;
        Runtime.Frame();
        // The camera lies at (0, 3, -4) from the thing. Turning around Y alone drops the height,
        // which leaves (0, 0, -1).
        Near(new Vector3(0, 0, -1), thing.Forward);

        // Seen from straight above there is no side to turn to.
        board.lookAtTarget = TransformBillboard.LookAtTarget.Screen;
        // The direction against the view is now straight up, and without its height nothing is
        // left of it. The thing keeps its last direction.
        camera.Euler = new Vector3(90, 0, 0);
        Runtime.Frame();
        Near(new Vector3(0, 0, -1), thing.Forward);
        board.Enabled = false;
        Near(parent.Forward, thing.Forward);
    }

    [Fact]
    public void A_shifted_thing_comes_nearer_to_its_camera_and_goes_back()
    {
        thing.LocalPosition = new Vector3(0, 3, 0);
        var shift = thing.Add<TransformZShift>();
        Runtime.Frame();
        // The shift is 0.25 towards the camera, which stands level with the thing along -Z.
        Near(new Vector3(0, 3, -0.25f), thing.Position);
        var other = new SceneObject("other").Add<Camera>();
        other.Transform.Position = new Vector3(5, 3, 0);
        // A new camera takes the old shift back at once, before the next frame applies its own;
        // otherwise the shifts would add up.
        shift.targetCamera = other;
        Near(new Vector3(0, 3, 0), thing.Position);
        Assert.Same(other, shift.targetCamera);
        Runtime.Frame();
        Near(new Vector3(0.25f, 3, 0), thing.Position);
        shift.Enabled = false;
        Near(new Vector3(0, 3, 0), thing.Position);
    }

    [Fact]
    public void A_constraint_holds_single_axes()
    {
        var held = thing.Add<TransformConstraint>();
        held.position = new() { enableY = true, y = 2 };
        held.scale = new() { enableX = true, x = 1, enableY = true, y = 1 };
        // The angle isn't given, so Y is held at 0 and the parent's 50 degrees don't reach the
        // thing.
        held.rotation = new() { enableY = true };
        (parent.Position, parent.Euler, parent.LocalScale) = (new Vector3(4, 9, 1), new Vector3(0, 50, 0), new Vector3(2, 1, 1));
        Runtime.Frame();
        Near(new Vector3(4, 2, 1), thing.Position);
        Near(Vector3.UnitZ, thing.Forward);
        // A world scale of 1 below a parent of 2 needs a local scale of 0.5.
        Near(new Vector3(0.5f, 1, 1), thing.LocalScale);
        held.traceTransform = new SceneObject("traced").Transform;
        held.traceTransform.Position = new Vector3(0, 3, 0);
        Runtime.Frame();
        // Held values count from the traced transform: its height 3 plus the held 2.
        Assert.Equal(5, thing.Position.Y, 3);
        // X becomes 1 / 4. No local scale can make up for the parent's 0 in Y, so that axis stays
        // at 1.
        parent.LocalScale = new Vector3(4, 0, 1);
        Runtime.Frame();
        Near(new Vector3(0.25f, 1, 1), thing.LocalScale);
        // The local position now is the world position, and zero shows that the constraint leaves
        // no offset behind.
        thing.SetParent(null, keepWorld: false);
        Near(Vector3.Zero, thing.Position);
    }

    [Fact]
    public void A_thing_moves_with_its_parent_and_turns_with_one_further_up()
    {
        var top = new SceneObject("top").Transform;
        parent.SetParent(top, keepWorld: false);
        thing.LocalPosition = new Vector3(0, 0, 1);
        thing.Add<TransformGrandParentRotation>();
        parent.Position = new Vector3(5, 0, 0);
        parent.Euler = new Vector3(0, 45, 0);
        top.Euler = new Vector3(0, 90, 0);
        Runtime.Frame();
        // The plain hierarchy would give 90 + 45 = 135 degrees. Only the 90 of the top count, for
        // the direction and for the offset from the parent.
        Near(Vector3.UnitX, thing.Forward);
        Near(parent.Position + Vector3.UnitX, thing.Position);
    }

    [Fact]
    public void Lists_of_poses_go_round_each_for_itself()
    {
        var steps = thing.Add<TransformFrameAnim>();
        steps.positionAnimDatas = [Vector3.Zero, Vector3.UnitX, Vector3.UnitY];
        steps.scaleAnimDatas = [Vector3.One, new Vector3(2)];
        Runtime.Frame();
        Assert.Equal((Vector3.UnitX, new Vector3(2)), (thing.LocalPosition, thing.LocalScale));
        Runtime.Frame();
        Runtime.Frame();
        // Each list wraps at its own length: after three frames the positions are at 3 % 3 = 0 and
        // the scales at 3 % 2 = 1.
        Assert.Equal((Vector3.Zero, new Vector3(2)), (thing.LocalPosition, thing.LocalScale));
    }

    [Fact]
    public void Particles_point_along_their_way()
    {
        var system = thing.Add<ParticleSystem>();
        (system.Source, system.Speed, system.Rate, system.Bursts) = (ParticleShape.Point, 2, 0, [new ParticleBurst(0, 3)]);
        thing.Add<ParticleLookAtVelocity>();
        thing.Euler = new Vector3(0, 90, 0);
        Runtime.Frame();
        Runtime.Frame();
        Assert.Equal(3, system.Particles.Length);
        foreach (var particle in system.Particles) Near(Vectors.Normalize(particle.Velocity), Vector3.Transform(Vector3.UnitZ, Rotation3.Euler(particle.Rotation)));
    }

    private static void Near(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 1e-3f, $"Expected {expected}, but it is {actual}.");
}
