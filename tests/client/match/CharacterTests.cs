/*
 * Steps a single character through frames and checks where it stands, which motion it plays and
 * where it looks. The constructor copies a model template under a root with body and collider,
 * then adds a Walker that takes the place of a controller. The tests either set its Stick, as its
 * own client would, or call ActMoveVelocitySync, as for a character that others see, then call
 * Runtime.Frame() and read the result. Two tests work on the shared ActionObjectUpdater, which
 * drives the character and the small Acting objects alike.
 */
using Game.Content;
using EndMoveState = Game.CharacterObject.EndMoveState;

namespace ClientTests.Match;

/// <summary>Characters as their own client and the others see them walk. A frame lasts a thirtieth of a second.</summary>
public sealed class CharacterTests : TestWorld
{
    private readonly Walker walker;

    public CharacterTests()
    {
        MatchLayers.Apply();
        ProceduralEventFormat.InitializeID();
        new SceneObject("Main").Add<ActionObjectUpdater>();
        new SceneObject("Settings").Add<InGameSettingsManager>();
        // The flag is static, so it is on only while the model is made; left on, it would also
        // apply to the root built below.
        SceneObject.MakeTemplates = true;
        var template = Characters.Make("walker", "normal", "");
        SceneObject.MakeTemplates = false;
        var root = new SceneObject("walker") { Layer = MatchLayers.Player };
        EngineObject.Copy(template, root.Transform);
        // Without gravity and with its height locked, physics can't lift or drop the body. Y
        // changes only where code sets it, as OnWarp does.
        var body = root.Add<RigidBody>();
        (body.UseGravity, body.Freeze) = (false, Freeze.PositionY | Freeze.Rotation);
        root.Add<CapsuleCollider>().Radius = 0.3f;
        walker = root.Add<Walker>();
        walker.Initialize(null);
    }

    [Fact]
    public void TheStickWorksInTheNextFrame()
    {
        Runtime.Frame();
        walker.Stick = new Vector3(1, 0, 0);
        Runtime.Frame();
        Assert.True(walker.IsPlayingMotion(CharacterObject.MotionHashs.run, 0));
        Assert.True(walker._position.X > 0.05f);
        // With the frame above this makes 30 frames, one second, so a full stick means about 3
        // units per second.
        for (int i = 0; i < 29; i++) Runtime.Frame();
        Assert.InRange(walker._position.X, 2.9f, 3.1f);
        Assert.True(walker._forward.X > 0.99f);

        // A stick pushed less than half way gives the walking motion instead of the running one.
        walker.Stick = new Vector3(0.4f, 0, 0);
        Runtime.Frame();
        Assert.True(walker.IsPlayingMotion(CharacterObject.MotionHashs.walk, 0));
        walker.Stick = Vector3.Zero;
        Runtime.Frame();
        // One frame is allowed for stopping; from here on the place must hold to three decimals.
        float there = walker._position.X;
        Runtime.Frame();
        Assert.Equal(there, walker._position.X, 3);
    }

    /// <summary>
    /// Packets come every three, four or nine frames. The third case also holds back those due
    /// after second 2 for 0.3 seconds and then delivers them in one frame.
    /// </summary>
    [Theory]
    [InlineData(0.1f, 0)]
    [InlineData(0.1333f, 0)]
    [InlineData(0.1f, 0.3f)]
    [InlineData(0.3f, 0)] // his computer draws three pictures a second
    public void OthersGlideHoweverTheirPlacesCome(float interval, float delay)
    {
        const float speed = 3;
        // `sent` is the moment at which the next packet left, and its place is computed from that,
        // not from `now`. A held up packet therefore carries an old place, as a real one would.
        double now = 0, sent = 0, late = 2;
        Vector3 before = default;
        float slowest = speed, fastest = speed;
        for (int frame = 0; frame < 120; frame++)
        {
            now += 1 / 30.0;
            // A late packet holds up all behind it.
            for (; sent <= now && (now < late || now > late + delay); sent += interval)
                walker.ActMoveVelocitySync(new Vector3((float)sent * speed, 0, 0), 0.13f, 90, EndMoveState.Run);
            Runtime.Frame();
            // The way covered in one frame, times 30 frames, gives units per second.
            float pace = (walker._transform.Position - before).X * 30;
            before = walker._transform.Position;
            // The first second is for getting under way and isn't judged, but `before` is already
            // kept up to date.
            if (now < 1) continue;
            (slowest, fastest) = (float.Min(slowest, pace), float.Max(fastest, pace));
        }
        // Both values start at `speed`, so what counts are the outer bounds: never slower than
        // 1.8, never faster than 4.2.
        Assert.InRange(slowest, speed * 0.6f, speed);
        Assert.InRange(fastest, speed, speed * 1.4f);
        // The shown character may trail the true place by 0.35 seconds, about one unit, but never
        // run ahead of it. After 120 frames that means 10.95 to 12.
        Assert.InRange(walker._position.X, (now - 0.35) * speed, now * speed);
        Assert.True(walker.IsPlayingMotion(CharacterObject.MotionHashs.run, 0));

        // The closing packet has no further movement and angle 0, so within ten frames he must
        // stand exactly there, idle and facing Z.
        walker.ActMoveVelocitySync(new Vector3((float)now * speed, 0, 0), 0.13f, 0, EndMoveState.None);
        for (int i = 0; i < 10; i++) Runtime.Frame();
        Assert.Equal((float)now * speed, walker._position.X, 3);
        Assert.True(walker.IsPlayingMotion(ActionObject.MotionHashs.idle, 0));
        Assert.True(walker._forward.Z > 0.99f);
    }

    [Fact]
    public void WhoIsCutOffStopsAndWhoFallsDeadStaysThere()
    {
        walker.ActMoveVelocitySync(new Vector3(0.3f, 0, 0), 0.13f, 90, EndMoveState.Run);
        // Two seconds without another packet: he may run on for at most 0.8 units past the last
        // known place and must then stand idle.
        for (int i = 0; i < 60; i++) Runtime.Frame();
        Assert.InRange(walker._position.X, 0.3f, 1.1f);
        Assert.True(walker.IsPlayingMotion(ActionObject.MotionHashs.idle, 0));

        walker.ActMoveVelocitySync(walker._position + Vector3.UnitX * 0.2f, 0.13f, 90, EndMoveState.Dead);
        for (int i = 0; i < 6; i++) Runtime.Frame();
        Assert.Equal(CharacterObject.ActionID.dead, walker.actionID);
        // A packet for a walking character moves it to the Synced layer; one that repeats the
        // death must leave the Dead layer alone.
        walker.Owner.Layer = MatchLayers.Dead;
        walker.ActMoveVelocitySync(walker._position, 0.13f, 90, EndMoveState.Dead);
        Assert.Equal(MatchLayers.Dead, walker.Owner.Layer);
    }

    [Fact]
    public void NobodyBumpsIntoACharacterOnItsWay()
    {
        // On the Synced layer while under way, back on the Player layer once the packet with None
        // has been walked out.
        walker.ActMoveVelocitySync(Vector3.UnitX, 0.13f, 90, EndMoveState.Walk);
        Assert.Equal(MatchLayers.Synced, walker.Owner.Layer);
        walker.ActMoveVelocitySync(Vector3.UnitX, 0.13f, 90, EndMoveState.None);
        for (int i = 0; i < 10; i++) Runtime.Frame();
        Assert.Equal(MatchLayers.Player, walker.Owner.Layer);
    }

    [Fact]
    public void AHitCharacterBlinksForTwoSeconds()
    {
        walker.ActDamage();
        Assert.False(walker.IsActable(CharacterObject.ActionID.move));
        walker.InvincibleStart();
        bool wasDark = false, wasBright = false;
        // 55 frames are 1.83 seconds, still within the blinking; the ten frames after that pass
        // the two seconds, and full opacity must be back.
        for (int i = 0; i < 55; i++)
        {
            Runtime.Frame();
            wasDark |= walker.rendererProperty.mainColor.A < 0.35f;
            wasBright |= walker.rendererProperty.mainColor.A > 0.75f;
        }
        Assert.True(wasDark);
        Assert.True(wasBright);
        for (int i = 0; i < 10; i++) Runtime.Frame();
        Assert.Equal(1, walker.rendererProperty.mainColor.A);

        // A character that leaves while blinking comes back whole.
        walker.InvincibleStart();
        Runtime.Frame();
        walker.Owner.ActiveSelf = false;
        walker.Owner.ActiveSelf = true;
        Assert.Equal(1, walker.rendererProperty.mainColor.A);
    }

    [Fact]
    public void WhoeverComesBackMovesAgain()
    {
        walker.Owner.ActiveSelf = false;
        Runtime.Frame();
        walker.Owner.ActiveSelf = true;
        walker.Stick = Vector3.UnitZ;
        for (int i = 0; i < 10; i++) Runtime.Frame();
        Assert.True(walker._position.Z > 0.5f);
        // Leaving and coming back must neither lose the character's entry in the updater nor add a
        // second one.
        Assert.Equal(1, ActionObjectUpdater.instance.actionObjects.count);
    }

    [Fact]
    public void ALeapEndsOnTheGroundBelow()
    {
        // The box is 1 high with its centre at 1.5, so its top lies at 2, which is the height the
        // leap must end at.
        var floor = new SceneObject("floor") { Layer = MatchLayers.Ground };
        floor.Add<BoxCollider>().Size = new Vector3(20, 1, 20);
        floor.Transform.Position = new Vector3(0, 1.5f, 0);
        // A movement still under way, which the leap has to cancel; otherwise he would glide on
        // towards x = 9.
        walker.ActMoveVelocitySync(new Vector3(9, 0, 0), 0.13f, 90, EndMoveState.Run);
        walker.OnWarp(new Vector3(4, 0, 4));
        Runtime.Frame();
        Assert.True(Vector3.Distance(new Vector3(4, 2, 4), walker._position) < 1e-3f);
        // The floor reaches only to x = 10. With no ground below, the given height stays.
        walker.OnWarp(new Vector3(40, 0.7f, 4));
        Assert.Equal(0.7f, walker._position.Y, 4);
    }

    [Fact]
    public void TurnsTakeTheirTimeAndEnd()
    {
        walker.SetRotationSmooth(Rotation3.Euler(0, 90, 0));
        Assert.True(walker._forward.X > 0.99f); // the direction to come counts at once
        Runtime.Frame();
        // `_rotationOrigin` is the turn as it looks now, `_forward` the one it will end in. The
        // first shows part of the way after one frame and all of it after seven.
        Assert.InRange(walker._rotationOrigin.Yaw(), 10, 60);
        for (int i = 0; i < 6; i++) Runtime.Frame();
        Assert.Equal(90, walker._rotationOrigin.Yaw(), 2);
        walker.SetRotationSmooth(Rotation3.Euler(0, 350, 0));
        // Setting the rotation directly ends the turn in progress, so nothing pulls him on towards
        // 350 degrees.
        walker._rotation = Quaternion.Identity;
        Runtime.Frame();
        Assert.Equal(0, walker._rotationOrigin.Yaw(), 2);
    }

    [Fact]
    public void AnObjectThatFailsStopsNobodyElse()
    {
        var driver = ActionObjectUpdater.instance;
        // Emptied so that the failing object comes first and the walker is driven after it.
        driver.Clear();
        driver.Register(new Acting(static () => throw new InvalidOperationException("broken")));
        driver.Register(walker);
        walker.Stick = Vector3.UnitZ;
        for (int i = 0; i < 10; i++) Runtime.Frame();
        Assert.True(walker._position.Z > 0.5f);
        Assert.All(LoggedErrors.Take(), static error => Assert.Contains("broken", error));
    }

    /// <summary>Gimmicks that have come to rest leave their driver while it drives them.</summary>
    [Fact]
    public void AnObjectThatLeavesMakesNobodyMissAFrame()
    {
        var driver = ActionObjectUpdater.instance;
        driver.Clear();
        int frames = 0;
        // Declared before it is assigned because the lambda needs the variable itself; by the time
        // it runs, it holds the object.
        Acting leaving = null;
        leaving = new(() => driver.Unregister(leaving));
        driver.Register(leaving);
        // Registered behind the one that leaves: a list walked by index would skip this entry when
        // the one before it is removed.
        driver.Register(new Acting(() => frames++));
        Runtime.Frame();
        Runtime.Frame();
        Assert.Equal(2, frames);
    }

    private sealed class Acting(Action onFrame) : IActionObjectUpdate
    {
        public void FrameUpdate() => onFrame();
        public void FrameLateUpdate() { }
        public void PhysicsUpdate() { }
    }

    /// <summary>A character with the stick that a controller would hold.</summary>
    private sealed class Walker : CharacterObject
    {
        public Vector3 Stick;

        /// <summary>
        /// Movement is asked for anew in each physics step. A stick at zero makes no call, and the
        /// character comes to a halt by itself.
        /// </summary>
        protected override void OnPhysicsStep()
        {
            if (Stick != Vector3.Zero) ActMoveVelocity(Stick);
        }
    }
}

internal static class RotationExtension
{
    /// <summary>
    /// In degrees about the vertical axis: 0 looks along Z, 90 along X.
    /// </summary>
    public static float Yaw(this Quaternion rotation) => Rotation3.ToEuler(rotation).Y;
}
