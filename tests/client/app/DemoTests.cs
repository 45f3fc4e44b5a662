/*
 * Plays each prototype with simulated keys, pointer and frames, and reads the outcome from the
 * public fields and transforms of its components. The constructor makes the player anew for each
 * test, since xUnit creates an instance of the class per test. Make, Fill and MakeFighter build
 * the scenes, and Tap presses a key for one frame. Many waits are chosen to fall just before or
 * just after a limit, so changing a speed or a time means changing them as well.
 */
namespace ClientTests.App;

/// <summary>The prototypes that developers play with: a boat, water, a door, and a fighter.</summary>
public sealed class DemoTests : TestWorld
{
    private readonly Legs player;

    public DemoTests()
    {
        player = Make<Legs>("Player", Vector3.Zero);
        player.Owner.Tag = "Player";
    }

    [Fact]
    public void TheBoatBelongsToWhoSitsAtItsHelm()
    {
        var boat = Make<BoatController>("Boat", Vector3.Zero);
        var wheel = Make<Wheel>("Wheel", Vector3.Zero);
        var helm = Make<Hand>("Helm", Vector3.Zero);
        var place = Make<ControllSwitcher>("Place", new Vector3(0, 1, 3));
        // As a child of the boat the seat moves with it, which the later distance checks rely on.
        place.Transform.SetParent(boat.Transform, keepWorld: true);
        place.Ship = boat.Owner;
        place.Wheel = wheel.Owner;
        place.Hande = helm.Owner;
        place.Seat = place.Owner;
        place.steam = new SceneObject("Steam") { ActiveSelf = false };
        // All three start disabled, so whatever is enabled after the key was switched on by the
        // place.
        boat.Enabled = wheel.Enabled = helm.Enabled = false;

        Tap(Key.F); // too far away
        Assert.True(player.Enabled);
        Assert.False(place.seat);
        // From the origin the place is about 3.2 units away, from here about 1.8; only the second
        // is within reach.
        player.Transform.Position = new Vector3(0, 0, 1.5f);
        Tap(Key.F);
        Assert.Equal((false, true, true, true), (player.Enabled, boat.Enabled, wheel.Enabled, place.steam.Active));
        Wait(2);
        Assert.InRange(Vector3.Distance(player.Transform.Position, place.Transform.Position), 0, 1);
        Assert.Equal(1, player.Transform.Position.Y);

        Input.Press(Key.W);
        Input.Press(Key.A);
        Wait(3);
        Assert.InRange(boat.ME, 3.5f, 4);
        Assert.True(boat.Transform.Position.Length() > 5);
        Assert.True(boat.Transform.Forward.X < -0.05f);
        // The boat has gone more than 5 units, so a player who had not been carried along would be
        // farther off than this.
        Assert.InRange(Vector3.Distance(player.Transform.Position, place.Transform.Position), 0, 3);

        // If the player gets up with the keys still down, the boat comes to rest, even when somebody sits down again.
        Tap(Key.F);
        Assert.Equal((true, false, false), (player.Enabled, boat.Enabled, place.steam.Active));
        Input.Release(Key.W);
        Input.Release(Key.A);
        // The keys are up by now, so any speed left in the boat or turning left in the wheel would
        // come from before.
        Tap(Key.F);
        Wait(5);
        Assert.Equal((0, false), (MathF.Round(boat.ME, 1), wheel.go));
    }

    [Fact]
    public void TheHelmTurnsTheSameWayHoweverOftenItIsLeft()
    {
        var helm = Make<Hand>("Helm", Vector3.Zero);
        float start = helm.speed;
        Input.Press(Key.D);
        Frames(15);
        // D turns the sign of speed round. Leaving the helm must restore it, or the next turn
        // would start from the wrong sign.
        Assert.Equal((-start, true), (helm.speed, helm.rot));
        // Angles read from 0 to 360, so a turn of -25 degrees appears as 335.
        Assert.InRange(Rotation3.ToEuler(helm.Transform.Rotation).Z, 330, 345);
        helm.Enabled = false;
        Assert.Equal(start, helm.speed);
        helm.Enabled = true;
        Input.Release(Key.D);
        Frames(2);
        Assert.Equal((start, false, 0), (helm.speed, helm.rot, helm.d));
        Wait(6);
        Assert.True(Rotation3.Angle(helm.Transform.Rotation, Quaternion.Identity) < 1);

        Input.Press(Key.A);
        Wait(6);
        Assert.InRange(Rotation3.ToEuler(helm.Transform.Rotation).Z, 190, 210); // it reaches its stop after 4 seconds
    }

    [Fact]
    public void TheDoorUnderThePointerOpensWhenItIsNear()
    {
        var camera = Make<Camera>("Camera", new Vector3(0, 0, -1.5f));
        var door = Make<DoorOpen>("Door", Vector3.Zero);
        (door.cam, door.Owner.Tag) = (camera, "Door");
        door.Add<BoxCollider>().Size = new Vector3(0.4f, 2, 0.1f);
        var far = Make<DoorOpen>("Other door", new Vector3(5, 0, 0));
        far.cam = camera;
        Frames(1);

        // This point lies off the door and the middle of the screen on it, so only the second tap
        // may open it. The other door has the same camera but stands 5 units aside.
        Input.Move(0, new Vector2(20, 20));
        Tap(Key.F);
        Assert.False(door.open);
        Input.Move(0, Screen.Size / 2);
        Tap(Key.F);
        Assert.Equal((true, false), (door.open, far.open));
        Wait(4);
        Assert.Equal(door.angle, door.Transform.Euler.Y, 0.5f);
        Tap(Key.F); // the door has turned away, but its edge is still within reach
        Wait(4);
        Assert.Equal(0, door.Transform.Euler.Y, 0.5f);
    }

    [Fact]
    public void WaterLiftsThePlayerToItsSurfaceAndALadderOutOfIt()
    {
        var veil = new SceneObject("Veil") { Tag = "WaterCam" };
        var water = Make<InWater>("Water", Vector3.Zero);
        Fill(water, new Vector3(10, 2.6f, 10)); // the water rises to 1.3
        player.Add<SphereCollider>().Radius = 0.2f;
        var body = player.Add<RigidBody>();
        // Without gravity, the rise to the surface can't be mistaken for anything but the work of
        // the water.
        body.UseGravity = false;
        player.Transform.Position = new Vector3(0, 0.3f, 0);
        Frames(3);
        Assert.True(veil.Active);
        Assert.True(water.PIN);
        Wait(6);
        Assert.Equal(water.SeaLevel, player.Transform.Position.Y, 0.1f);
        Assert.False(veil.Active);
        // Space stays down until the end of the test, also on the ladder.
        Input.Press(Key.Space);
        Wait(1);
        Assert.True(player.Transform.Position.Y > 1.45f);
        Assert.False(water.PIN);

        // The ladder reaches from -4 to 4 in height, so a player who starts at -3 is still on it
        // after rising 3 units.
        Fill(Make<Climb>("Ladder", new Vector3(20, 0, 0)), new Vector3(1, 8, 1));
        player.Transform.Position = new Vector3(20, -3, 0);
        Frames(2);
        float low = player.Transform.Position.Y;
        // Nine frames of a thirtieth of a second at 10 units a second make 3 units. The two frames
        // before let the climb begin before it is measured.
        Frames(9);
        Assert.Equal(3, player.Transform.Position.Y - low, 0.3f); // rises by 10 units a second
    }

    [Fact]
    public void AComboGoesOnAsLongAsTheBlowsComeInTime()
    {
        var fighter = MakeFighter();
        fighter.Walk();
        Assert.Equal((true, Color.Red), (fighter.walking, fighter.butWalking.Colors.Normal));
        fighter.Blocking();
        Assert.Equal((false, true, fighter.ButOrgiginalColor), (fighter.walking, fighter.blocking, fighter.butWalking.Colors.Normal));

        for (int blow = 1; blow <= 6; blow++)
        {
            fighter.AttackButton();
            Assert.Equal((blow, true), (fighter.attackNumber, fighter.attacking));
            // MakeFighter sets the limit to 0.5 seconds: a wait of 0.4 keeps the combo alive, the
            // 0.6 further down ends it.
            Wait(0.4f);
        }
        fighter.AttackButton(); // there is no seventh blow
        Frames(1);
        Assert.Equal((0, false), (fighter.attackNumber, fighter.attacking));
        fighter.AttackButton();
        Wait(0.6f);
        Assert.Equal((0, false), (fighter.attackNumber, fighter.startAttackTimer));

        // A single blow ends after its time. It must not end a blow that began later.
        fighter.Attack05();
        Wait(0.3f);
        // The fifth blow would end at 0.5 seconds. The check comes at 0.6, when the second blow,
        // begun at 0.3, has 0.2 left.
        fighter.Attack02();
        Wait(0.3f);
        Assert.Equal(2, fighter.attackNumber);
        fighter.Walk();
        // Long enough for the end of the second blow to fall due, which must not stop the walking.
        Wait(1);
        Assert.True(fighter.walking);
        // While hit is set, the button starts no blow.
        fighter.hit = true;
        fighter.AttackButton();
        Assert.Equal(0, fighter.attackNumber);
    }

    [Fact]
    public void ASpecialSendsAFireballToTheBag()
    {
        var fighter = MakeFighter();
        fighter.Special01();
        Assert.Equal("Energy", Assert.Single(Children(fighter.spawnPointEnBall)));
        // The charge takes 0.4 seconds; by now the energy ball is gone from the hands and the
        // fireball is on its way.
        Wait(0.5f);
        Assert.Empty(Children(fighter.spawnPointEnBall));
        Assert.True(fighter.canLaunchFIreBall);
        var ball = SceneObject.Find("Fire");
        // The variable isn't assigned again: the wait ends when the destroyed object compares
        // equal to null.
        Until(() => ball == null, "the blow");
        Assert.Equal((false, 0), (fighter.canLaunchFIreBall, fighter.speed));
        Frames(2);
        Assert.True(fighter.Get<PunchingBag>().bag.LocalEuler.Z > 10);

        static IEnumerable<string> Children(SceneObject parent) =>
            Enumerable.Range(0, parent.Transform.ChildCount).Select(i => parent.Transform.Child(i).Owner.Name);
    }

    private static TobrinAnimControllDemoScript MakeFighter()
    {
        var hanging = new SceneObject("PunchingBag_Heavy");
        hanging.Transform.Position = new Vector3(3, 0, 0);
        // Without keepWorld the hit location takes its place from the bag, so it lies at x = 3 and
        // not at the origin.
        new SceneObject("HitLocation").Transform.SetParent(hanging.Transform, keepWorld: false);
        var fighter = Make<TobrinAnimControllDemoScript>("Script", Vector3.Zero);
        fighter.Add<PunchingBag>().bag = hanging.Transform;
        fighter.character = new SceneObject("Fighter").Add<Animator>().Owner;
        fighter.spawnPointEnBall = new SceneObject("Hands");
        fighter.butWalking = Make<Button>("Walk", Vector3.Zero);
        fighter.butAttacking = Make<Button>("Attack", Vector3.Zero);
        fighter.butBlock = Make<Button>("Block", Vector3.Zero);
        // The switch is static and applies to whatever is created while it is on, so it must go
        // off again right after the two templates.
        SceneObject.MakeTemplates = true;
        (fighter.energyBallObj, fighter.fireballObj) = (new SceneObject("Energy"), new SceneObject("Fire"));
        SceneObject.MakeTemplates = false;
        fighter.attackTimeLimit = 0.5f;
        fighter.specialChargeTime = 0.4f;
        fighter.fireballSpeed = 1;
        Frames(1);
        return fighter;
    }

    private static void Fill(Component area, Vector3 size)
    {
        // A trigger reports who is inside without pushing him out, so the player can be put into
        // the middle of it.
        var box = area.Add<BoxCollider>();
        (box.Size, box.IsTrigger) = (size, true);
    }

    private static T Make<T>(string name, Vector3 place) where T : Component, new()
    {
        var made = new SceneObject(name).Add<T>();
        made.Transform.Position = place;
        return made;
    }

    /// <summary>
    /// The frame after the release lets the key be seen as up, so that a second Tap counts as a new
    /// press.
    /// </summary>
    private static void Tap(Key key)
    {
        Input.Press(key);
        Frames(1);
        Input.Release(key);
        Frames(1);
    }

    /// <summary>
    /// Adds nothing to ControllerBase: the tests look at whether it is enabled and where it stands.
    /// </summary>
    private sealed class Legs : ControllerBase;
}
