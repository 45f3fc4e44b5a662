/*
 * Checks components that override part of a transform: billboard, shift towards a camera,
 * constraint, rotation taken from further up, stepped poses and particles that face their
 * velocity. The constructor sets up a tagged main camera and a thing below a parent. Each test
 * adds one component to the thing, changes what is around it, runs a frame and compares world or
 * local values. Checks without a frame in between show what takes effect at once.
 */
namespace FrameworkTests;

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
    public void ABillboardFacesTheScreenOrTheCamera()
    {
        // The parent's turn must not show in the result, as the board sets its direction in the
        // world.
        parent.Euler = new Vector3(0, 70, 0);
        camera.Euler = new Vector3(30, 0, 0);
        var board = thing.Add<TransformBillboard>();
        Runtime.Frame();
        Near(-camera.Forward, thing.Forward);
        board.lookAtTarget = TransformBillboard.LookAtTarget.Camera;
        board.type = TransformBillboard.Type.AxisY;
        Runtime.Frame();
        // The way to the camera is (0, 3, -4). Turning about Y alone drops the height, which
        // leaves (0, 0, -1).
        Near(new Vector3(0, 0, -1), thing.Forward);

        // Seen from straight above there is no side to turn to.
        board.lookAtTarget = TransformBillboard.LookAtTarget.Screen;
        camera.Euler = new Vector3(90, 0, 0);
        Runtime.Frame();
        // Looking down, the camera's backward direction is (0, 1, 0), with no level part, so the
        // board keeps the direction it had.
        Near(new Vector3(0, 0, -1), thing.Forward);
        board.Enabled = false;
        Near(parent.Forward, thing.Forward);
    }

    [Fact]
    public void AShiftedThingComesNearerToItsCameraAndGoesBack()
    {
        thing.LocalPosition = new Vector3(0, 3, 0);
        var shift = thing.Add<TransformZShift>();
        Runtime.Frame();
        // With no target set the main camera counts. It stands 4 m away along -Z, and the thing
        // comes 0.25 m nearer.
        Near(new Vector3(0, 3, -0.25f), thing.Position);
        var other = new SceneObject("other").Add<Camera>();
        other.Transform.Position = new Vector3(5, 3, 0);
        shift.targetCamera = other;
        // A change of camera takes the old shift back at once; the new one comes with the next
        // frame, along +X.
        Near(new Vector3(0, 3, 0), thing.Position);
        Assert.Same(other, shift.targetCamera);
        Runtime.Frame();
        Near(new Vector3(0.25f, 3, 0), thing.Position);
        shift.Enabled = false;
        Near(new Vector3(0, 3, 0), thing.Position);
    }

    [Fact]
    public void AConstraintHoldsSingleAxes()
    {
        var held = thing.Add<TransformConstraint>();
        held.position = new() { enableY = true, y = 2 };
        held.scale = new() { enableX = true, x = 1, enableY = true, y = 1 };
        held.rotation = new() { enableY = true };
        parent.Position = new Vector3(4, 9, 1);
        parent.Euler = new Vector3(0, 50, 0);
        parent.LocalScale = new Vector3(2, 1, 1);
        Runtime.Frame();
        // Only Y is held at 2, while X and Z follow the parent.
        Near(new Vector3(4, 2, 1), thing.Position);
        Near(Vector3.UnitZ, thing.Forward);
        // The scale is held in the world: under a parent scaled by 2 on X, the local scale must be
        // 1 / 2 = 0.5.
        Near(new Vector3(0.5f, 1, 1), thing.LocalScale);
        held.traceTransform = new SceneObject("traced").Transform;
        held.traceTransform.Position = new Vector3(0, 3, 0);
        Runtime.Frame();
        // A traced transform moves the origin of the held value: 3 + 2 = 5.
        Assert.Equal(5, thing.Position.Y, 3);
        parent.LocalScale = new Vector3(4, 0, 1);
        Runtime.Frame();
        // X becomes 1 / 4. No local scale can make up for the parent's 0 on Y, so Y keeps its last
        // value of 1.
        Near(new Vector3(0.25f, 1, 1), thing.LocalScale);
        thing.SetParent(null, keepWorld: false);
        // Without a parent the local position is the world position. It is still zero, although
        // the constraint held Y at 5 just before.
        Near(Vector3.Zero, thing.Position);
    }

    [Fact]
    public void AThingMovesWithItsParentAndTurnsWithOneFurtherUp()
    {
        var top = new SceneObject("top").Transform;
        parent.SetParent(top, keepWorld: false);
        thing.LocalPosition = new Vector3(0, 0, 1);
        thing.Add<TransformGrandParentRotation>();
        parent.Position = new Vector3(5, 0, 0);
        parent.Euler = new Vector3(0, 45, 0);
        // Turning the top also turns the parent, from 45 to 135 degrees in the world. The thing
        // must show the 90 degrees of the top, in its direction as well as in its offset from the
        // parent.
        top.Euler = new Vector3(0, 90, 0);
        Runtime.Frame();
        Near(Vector3.UnitX, thing.Forward);
        Near(parent.Position + Vector3.UnitX, thing.Position);
    }

    [Fact]
    public void ListsOfPosesGoRoundEachForItself()
    {
        var steps = thing.Add<TransformFrameAnim>();
        steps.positionAnimDatas = [Vector3.Zero, Vector3.UnitX, Vector3.UnitY];
        steps.scaleAnimDatas = [Vector3.One, new Vector3(2)];
        Runtime.Frame();
        Assert.Equal((Vector3.UnitX, new Vector3(2)), (thing.LocalPosition, thing.LocalScale));
        Runtime.Frame();
        Runtime.Frame();
        // After three frames the list of three positions is back at entry 0, while the list of two
        // scales stands at 3 mod 2 = 1.
        Assert.Equal((Vector3.Zero, new Vector3(2)), (thing.LocalPosition, thing.LocalScale));
    }

    [Fact]
    public void ParticlesPointAlongTheirWay()
    {
        var system = thing.Add<ParticleSystem>();
        system.Source = ParticleShape.Point;
        system.Speed = 2;
        system.Rate = 0;
        system.Bursts = [new ParticleBurst(0, 3)];
        thing.Add<ParticleLookAtVelocity>();
        thing.Euler = new Vector3(0, 90, 0);
        Runtime.Frame();
        Runtime.Frame();
        // Without this count the loop below would also pass with no particles.
        Assert.Equal(3, system.Particles.Length);
        foreach (var particle in system.Particles) Near(Vectors.Normalize(particle.Velocity), Vector3.Transform(Vector3.UnitZ, Rotation3.Euler(particle.Rotation)));
    }

    private static void Near(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 1e-3f, $"Expected {expected}, but it is {actual}.");
}
