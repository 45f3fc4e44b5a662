/*
 * Checks how rigid bodies move, collide and keep in line with the transforms of their objects,
 * both when the simulation moves them and when code does. Tests build static boxes with Box and a
 * capsule body held upright and at its height with Player, then run the engine through Steps, one
 * fixed step per frame, or through frames of other lengths. A step lasts 0.02 seconds, so 50 steps
 * make one second, from which the expected places follow. Runtime.Reset clears the global engine
 * state around a test.
 */
namespace EngineTests;

public sealed class RigidBodyTests : IDisposable
{
    public RigidBodyTests() => Runtime.Reset();

    public void Dispose() => Runtime.Reset();

    private static void Steps(int count)
    {
        for (int i = 0; i < count; i++) Runtime.Frame(Time.FixedDelta);
    }

    /// <summary>
    /// Without a rigid body the box is fixed scenery. Tests that need it to move add one to the
    /// returned collider.
    /// </summary>
    private static BoxCollider Box(Vector3 position, Vector3 size)
    {
        var box = new SceneObject("box").Add<BoxCollider>();
        box.Transform.Position = position;
        box.Size = size;
        return box;
    }

    private static RigidBody Player(Vector3 position)
    {
        var player = new SceneObject("player");
        player.Transform.Position = position;
        var capsule = player.Add<CapsuleCollider>();
        capsule.Radius = 0.3f;
        capsule.Height = 1;
        capsule.Center = new(0, 0.48f, 0);
        capsule.Material = new PhysicsMaterial();
        var body = player.Add<RigidBody>();
        body.UseGravity = false;
        // Only X and Z are left to move in, so contacts can push the player sideways but never
        // lift, sink or tip it.
        body.Freeze = Freeze.PositionY | Freeze.Rotation;
        return body;
    }

    private static void AssertNear(Vector3 expected, Vector3 actual, float tolerance = 1e-3f) =>
        Assert.True(Vector3.Distance(expected, actual) <= tolerance, $"expected {expected}, was {actual}");

    [Fact]
    public void VelocityCarriesExactlyAsFarAsItSays()
    {
        var player = Player(Vector3.Zero);
        // (3, 0, 4) for 100 steps of 0.02 gives (6, 0, 8), so nothing may slow the body down.
        player.Velocity = new Vector3(6, 0, 8) / 2;
        Steps(100);
        AssertNear(new(6, 0, 8), player.Position);
        AssertNear(new(6, 0, 8), player.Transform.Position);
        player.Velocity = new(0.01f, 0, 0); // creeping is not resting
        Steps(500);
        AssertNear(new(6.1f, 0, 8), player.Position);
        player.Velocity = new(3, 0, 0);
        // A frame of 0.4 has to run its 20 steps in full: 5 * 0.4 * 3 adds 6 to the 6.1 before.
        for (int i = 0; i < 5; i++) Runtime.Frame(0.4); // on a slow computer
        AssertNear(new(12.1f, 0, 8), player.Position);
    }

    [Fact]
    public void WhatComesBackStandsWhereItWas()
    {
        var sign = Box(new(0, 0, 5), Vector3.One);
        sign.Add<RigidBody>().IsKinematic = true;
        Steps(1);
        sign.Owner.ActiveSelf = false;
        Steps(1);
        // Shows that the body is really out of the world, so the later hit proves its return and
        // not that it stayed.
        Assert.False(Physics.RayCast(Vector3.Zero, Vector3.UnitZ, out _));
        sign.Owner.ActiveSelf = true;
        Steps(1);
        Assert.True(Physics.RayCast(Vector3.Zero, Vector3.UnitZ, out var hit));
        AssertNear(new(0, 0, 4.5f), hit.Point);
    }

    [Fact]
    public void PlayerSlidesAlongAWallAndStaysAtItsHeight()
    {
        Box(new(2, 0, 0), new(1, 3, 100));
        Box(new(0, 0, 3), new(0.4f, 0.3f, 0.4f)); // low enough to climb
        var player = Player(Vector3.Zero);
        for (int i = 0; i < 100; i++)
        {
            // Set anew in each step because the wall takes the part along X away; the check after
            // the loop sees what the last step left.
            player.Velocity = new(3, 0, 3);
            Steps(1);
        }
        // The wall's face is at 2 - 0.5 = 1.5, less the radius 0.3. Along Z nothing is lost: 3 * 2
        // = 6.
        AssertNear(new(1.2f, 0, 6), player.Position, 0.1f);
        AssertNear(new(0, 0, 3), player.Velocity, 0.05f);
        Assert.Equal(0, player.Position.Y);
    }

    [Fact]
    public void PlayerHeldAtItsHeightIsPushedOutOfThingsSideways()
    {
        Box(new(0, -0.5f, 0), new(100, 1, 100)); // touches its feet, and must not throw it about
        foreach (float depth in new[] { 0.05f, 0.1707534f, 0.3f })
        {
            Box(new(33.56662f, 0.5f, -2.1323242f), new(2, 2, 3));
            // The block's face is at 33.56662 - 1 = 32.56662 and the radius is 0.3, so depth is
            // just how far the capsule starts inside it. Its lower end is also 0.01 deep in the
            // floor, which it can't leave upwards.
            var player = Player(new(32.26662f + depth, 0.01f, -2.165821f));
            for (int i = 0; i < 100; i++)
            {
                Steps(1);
                // Checked after each step, not only at the end, so that a jump which later settles
                // is caught too.
                Assert.InRange(player.Position.X, 32.2f, 32.6f);
            }
            AssertNear(new(32.27f, 0.01f, -2.165821f), player.Position, 0.02f);
            // At once, so the next round's player doesn't meet this one at the same place.
            EngineObject.DestroyNow(player.Owner);
        }
    }

    [Fact]
    public void CodePlacesAndTurnsAtOnce()
    {
        var player = Player(Vector3.Zero);
        player.Velocity = new(1, 0, 0);
        Steps(3);
        // Frozen axes bind the simulation only: code can still set a height of 2.
        player.Position = new(5, 2, 5);
        player.Rotation = Rotation3.Euler(0, 90, 0);
        AssertNear(new(5, 2, 5), player.Position);
        AssertNear(new(5, 2, 5), player.Transform.Position);
        AssertNear(Vector3.UnitX, player.Transform.Forward);
        // No step has run since the move, so the query itself has to find the collider at its new
        // place.
        Assert.True(Physics.RayCast(new(5, 10, 5), -Vector3.UnitY, out var hit));
        Assert.Equal("player", hit.Collider!.Name);

        player.Transform.Position = new(-5, 0, 0);
        AssertNear(new(-5, 0, 0), player.Position);
        var boat = new SceneObject("boat");
        player.Transform.Parent = boat.Transform;
        boat.Transform.Position = new(0, 0, 9);
        Steps(1);
        // Moving the boat carried the body along, and its velocity outlived the placing and
        // turning: -5 + 1 * 0.02 = -4.98.
        AssertNear(new(-4.98f, 0, 9), player.Position);
    }

    [Fact]
    public void BodiesMoveEvenlyThoughStepsDontFitFrames()
    {
        var player = Player(Vector3.Zero);
        player.Velocity = new(3, 0, 0);
        Runtime.Frame();
        for (int i = 0; i < 20; i++)
        {
            float before = player.Transform.Position.X;
            player.Transform.Rotation = Rotation3.Euler(0, i * 10, 0); // as game code does in every frame
            Runtime.Frame();
            // A frame here lasts 1/30 second, which holds one or two steps, so the raw body would
            // jump by 0.06 or 0.12. The transform must show the place for the time of the frame
            // instead, even though its rotation is written in between.
            Assert.Equal(0.1f, player.Transform.Position.X - before, 3);
        }
        Assert.Equal(2.1f, player.Transform.Position.X, 3);

        player.Transform.Position = new(9, 0, 0);
        Runtime.Frame(0.001); // too short for a step
        // Time left over from earlier frames may still carry it on, by less than one step: 3 *
        // 0.02 = 0.06.
        Assert.Equal(9, player.Transform.Position.X, 0.07f);
        player.IsKinematic = true;
        // Turning kinematic must keep the place last shown, without a jump to the one of the last
        // step.
        var stopped = player.Transform.Position;
        Steps(5);
        Assert.Equal(stopped, player.Transform.Position);
        AssertNear(stopped, player.Position);
    }

    [Fact]
    public void LooseBoxFallsRestsAndIsPushedAway()
    {
        Box(new(0, -0.5f, 0), new(50, 1, 50));
        var crate = Box(new(0, 3, 0), Vector3.One).Add<RigidBody>();
        Steps(200);
        AssertNear(new(0, 0.5f, 0), crate.Position, 0.02f);
        // The crate has come to rest by now, so setting the velocity has to set it going again.
        crate.Velocity = new(14, 7, 0);
        Steps(20);
        Assert.True(crate.Position.X > 0.5f);
        Assert.True(crate.Position.Y > 0.6f);
    }

    [Fact]
    public void KinematicBodyCarriesOthersAlong()
    {
        var player = Player(new(1, 0, 0));
        var pusher = Box(Vector3.Zero, new(1, 1, 1)).Add<RigidBody>();
        pusher.IsKinematic = true;
        for (int i = 0; i < 50; i++)
        {
            // Moved through the transform, as game code would, in 50 * 0.04 = 2 units. The player
            // is met at 0.5 + 0.3 = 0.8 from the middle and ends at 2.8.
            pusher.Transform.Position += new Vector3(0.04f, 0, 0);
            Steps(1);
        }
        Assert.Equal(2, pusher.Position.X, 3);
        Assert.Equal(2.8f, player.Position.X, 0.06f);
        player.Velocity = default;
        Steps(50);
        Assert.Equal(2, pusher.Position.X, 3);
        Assert.Equal(2.8f, player.Position.X, 0.06f);
    }

    [Fact]
    public void LayersThatNoLongerMeetLetATouchingPairThrough()
    {
        Physics.LayerMatrix[13, 0] = false;
        Box(new(1, 0, 0), Vector3.One);
        var player = Player(Vector3.Zero);
        for (int i = 0; i < 100; i++)
        {
            if (i == 50)
            {
                Assert.Equal(0.2f, player.Position.X, 0.05f);
                // Changed while the two touch, at 0.5 - 0.3 = 0.2. The 50 steps left at 0.04 then
                // lead to about 2.2, through the box.
                player.Owner.Layer = 13;
            }
            player.Velocity = new(2, 0, 0);
            Steps(1);
        }
        Assert.True(player.Position.X > 2);
    }

    [Fact]
    public void CollidersBelowABodyMoveWithItAndLeaveItWithTheirObject()
    {
        var body = new SceneObject("body").Add<RigidBody>();
        body.UseGravity = false;
        var arm = Box(new(0, 0, 2), new(0.5f, 0.5f, 2));
        arm.Transform.Parent = body.Transform;
        Assert.Same(body, arm.Rigid);
        body.Rotation = Rotation3.Euler(0, 90, 0);
        body.Velocity = new(0, 0, 5);
        Steps(50);
        // The turn lays the arm along X from 1 to 3, and a second at speed 5 brings it to Z 5.
        // Unturned, it would be found at Z 7 instead.
        Assert.True(Physics.RayCast(new(2.9f, 5, 5), -Vector3.UnitY, out _));
        Assert.False(Physics.RayCast(new(0, 5, 7), -Vector3.UnitY, out _));

        arm.Transform.Parent = null;
        Assert.Null(arm.Rigid);
        Steps(50);
        // The body has flown on for another second, but the arm, now without one, stays where it
        // was let go.
        Assert.True(Physics.RayCast(new(2.9f, 5, 5), -Vector3.UnitY, out _));
        arm.Transform.Parent = body.Transform;
        EngineObject.DestroyNow(body);
        Assert.Null(arm.Rigid);
        Steps(1);
        Assert.True(Physics.RayCast(new(2.9f, 5, 5), -Vector3.UnitY, out _));
    }

    [Theory]
    [InlineData(float.NaN), InlineData(float.PositiveInfinity), InlineData(1e8f), InlineData(-1e30f)]
    public void AScaleWithoutSenseEndsNothing(float scale)
    {
        var box = Box(new(3, 0, 0), Vector3.One);
        box.Transform.LocalScale = new Vector3(scale, 1, 1);
        // Three shapes on one object, since each of them makes its own size from the scale.
        box.Add<SphereCollider>();
        box.Add<CapsuleCollider>();
        // Gives the simulation a moving body to work on while the senseless shapes are about.
        Box(new(0, 3, 0), Vector3.One).Add<RigidBody>();
        Steps(5);
        box.Transform.LocalScale = Vector3.One;
        // With a usable scale again the collider must be back in the world, not lost for good.
        Assert.True(Physics.RayCast(new(3, 5, 0), -Vector3.UnitY, out _));
    }

    [Fact]
    public void AnObjectWithoutAPlaceGoesBackToItsBody()
    {
        var player = Player(new(1, 2, 3));
        Steps(1);
        for (int i = 0; i < 3; i++)
        {
            player.Transform.Position = new(float.NaN, 0, 0);
            Steps(1);
            // The body still holds the last valid place and writes it back over the NaN, again in
            // each round.
            AssertNear(new(1, 2, 3), player.Transform.Position);
        }
        Assert.Contains("goes back", LoggedErrors.TakeOne());
    }
}
