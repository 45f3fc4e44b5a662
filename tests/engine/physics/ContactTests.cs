/*
 * Checks when the area callbacks of components are called as colliders meet, stay together, part,
 * change layer or are switched off. Listener components write short entries such as "a+b" into the
 * static events list; Step empties it, runs one physics step and returns the sorted entries as one
 * string to compare. Make gives its objects a Listener, Ball adds a sphere to that and Player a
 * capsule with a rigid body. Contacts carry over from step to step, so the order of the Step calls
 * within a test matters.
 */
namespace EngineTests;

/// <summary>Who is told of which contact in which physics step.</summary>
public sealed class ContactTests : IDisposable
{
    /// <summary>
    /// Static, so that the nested components can write to it without knowing the test. The
    /// constructor empties it, as it outlives a single test.
    /// </summary>
    private static readonly List<string> events = [];

    public ContactTests()
    {
        Runtime.Reset();
        events.Clear();
    }

    public void Dispose() => Runtime.Reset();

    private class Listener : Component
    {
        protected override void OnAreaEnter(Collider other) => events.Add($"{Name}+{other.Name}");
        protected override void OnAreaExit(Collider other) => events.Add($"{Name}-{other.Name}");
    }

    private sealed class StayListener : Component
    {
        protected override void OnAreaStay(Collider other) => events.Add($"{Name}={other.Name}");
    }

    /// <summary>Runs one physics step. Returns the reported contacts in order of names.</summary>
    private static string Step()
    {
        events.Clear();
        // A frame exactly as long as the fixed delta holds one step. A shorter one may hold none,
        // a longer one several.
        Runtime.Frame(Time.FixedDelta);
        // Hides the order in which callbacks ran. A test that is about that order must read events
        // itself.
        events.Sort(StringComparer.Ordinal);
        return string.Join(" ", events);
    }

    private static SceneObject Make(string name, Vector3 position, SceneObject? parent = null)
    {
        var made = new SceneObject(name);
        // The parent comes first, as the position set next is local to it.
        if (parent != null) made.Transform.SetParent(parent.Transform, keepWorld: false);
        made.Transform.LocalPosition = position;
        made.Add<Listener>();
        return made;
    }

    private static SceneObject Ball(string name, Vector3 position, bool isTrigger, SceneObject? parent = null)
    {
        var made = Make(name, position, parent);
        made.Add<SphereCollider>().IsTrigger = isTrigger;
        return made;
    }

    private static SceneObject Player(string name, Vector3 position)
    {
        var player = Make(name, position);
        var body = player.Add<RigidBody>();
        body.UseGravity = false;
        body.Freeze = Freeze.PositionY | Freeze.Rotation;
        var capsule = player.Add<CapsuleCollider>();
        capsule.Radius = 0.3f;
        capsule.Height = 1;
        // Puts the capsule from 0.48 - 0.5 = -0.02 to 0.98 in height, so its round lower end
        // starts at 0.28, above the centre of a ball at height 0.
        capsule.Center = new(0, 0.48f, 0);
        return player;
    }

    [Fact]
    public void BothSidesHearOfComingAndGoing()
    {
        Ball("area", Vector3.Zero, isTrigger: true);
        var player = Player("player", new(3, 0, 0));
        Assert.Equal("", Step());

        var body = player.Get<RigidBody>()!;
        body.Velocity = new(-10, 0, 0);
        string told = "";
        for (int i = 0; i < 30 && told == ""; i++) told = Step();
        Assert.Equal("area+player player+area", told);
        // The body covers 10 * 0.02 = 0.2 in a step. Radii 0.5 and 0.3 with 0.28 between them in
        // height touch at sqrt(0.64 - 0.0784) = 0.75, so the first overlap is found at 0.6.
        Assert.InRange(player.Transform.Position.X, 0.55f, 0.81f);
        Assert.Equal("", Step());
        for (told = ""; told == "";) told = Step();
        Assert.Equal("area-player player-area", told);
    }

    [Theory]
    [InlineData(true, true, true)]
    [InlineData(true, false, true)]
    [InlineData(false, false, false)] // two solid ones bump, but that is no contact to tell of
    public void OneMustBeATriggerAndOneOfARigidBody(bool firstIsTrigger, bool secondIsTrigger, bool isTold)
    {
        var first = Ball("a", Vector3.Zero, firstIsTrigger);
        Ball("b", new(0.3f, 0, 0), secondIsTrigger);
        Assert.Equal("", Step());
        // The balls have overlapped since they were made. Getting a body is enough to begin the
        // contact, and a kinematic one will do.
        first.Add<RigidBody>().IsKinematic = true;
        Assert.Equal(isTold ? "a+b b+a" : "", Step());
        Assert.Equal("", Step());
    }

    [Fact]
    public void EachHearsOfItsOwnColliderOnlyAndBodiesDontFeelThemselves()
    {
        var player = Player("player", Vector3.Zero);
        Ball("notify", new(0, 0, 1), isTrigger: true, player);
        // This ball overlaps "notify", 0.2 away, but both belong to the player's body, so neither
        // is told.
        Ball("hand", new(0, 0, 1.2f), isTrigger: true, player);
        Assert.Equal("", Step());

        Ball("item", new(0, 0, 1.8f), isTrigger: false);
        // The player's own Listener stays silent although its body carries both balls: a callback
        // goes to the object of the collider, not to that of the body.
        Assert.Equal("hand+item item+hand item+notify notify+item", Step());
    }

    [Fact]
    public void SwitchedOffIsForgottenSilentlyAndMetAgainWhenItComesBack()
    {
        var player = Player("player", Vector3.Zero);
        var area = Ball("area", Vector3.Zero, isTrigger: true);
        const string met = "area+player player+area";
        Assert.Equal(met, Step());

        // Both sides are switched, by component and by object. A round ends with the two in
        // contact again, which the next one relies on.
        foreach (var (off, on) in new (Action, Action)[]
        {
            (() => area.Get<Collider>()!.Enabled = false, () => area.Get<Collider>()!.Enabled = true),
            (() => area.ActiveSelf = false, () => area.ActiveSelf = true),
            (() => player.Get<Collider>()!.Enabled = false, () => player.Get<Collider>()!.Enabled = true),
            (() => player.ActiveSelf = false, () => player.ActiveSelf = true),
        })
        {
            off();
            // Switching off tells no exit, unlike moving apart or changing the layer.
            Assert.Equal("", Step());
            on();
            Assert.Equal(met, Step());
            off();
            on(); // off and on within a frame: the contact begins again
            Assert.Equal(met, Step());
        }
        EngineObject.Destroy(area);
        Assert.Equal("", Step());
        Assert.Equal("", Step());
    }

    [Fact]
    public void StandingPlayerFeelsWhatComesToIt()
    {
        Player("player", Vector3.Zero);
        var area = Ball("area", new(5, 0, 0), isTrigger: true);
        // Touches the player from the start, 0.7 away with a reach of 0.75, but solid pairs are
        // not reported.
        var wall = Ball("wall", new(0, 0, 0.7f), isTrigger: false);
        for (int i = 0; i < 100; i++) Assert.Equal("", Step()); // long enough to fall asleep

        area.Transform.Position = Vector3.Zero;
        Assert.Equal("area+player player+area", Step());
        area.Transform.Position = new(5, 0, 0);
        Assert.Equal("area-player player-area", Step());
        // Radius 0.5 * 12 = 6 reaches the player from 5 away, so a change of scale alone must be
        // noticed by a resting body.
        area.Transform.LocalScale = new(12);
        Assert.Equal("area+player player+area", Step());

        wall.Transform.Position = Vector3.Zero;
        wall.Get<Collider>()!.IsTrigger = true;
        // The area still covers the player but was told before. Area and wall now overlap too, yet
        // neither has a body.
        Assert.Equal("player+wall wall+player", Step());
    }

    [Fact]
    public void LayersDecideAnewInEveryStep()
    {
        Physics.LayerMatrix[13, 0] = false;
        var player = Player("player", Vector3.Zero);
        Ball("area", Vector3.Zero, isTrigger: true);
        Assert.Equal("area+player player+area", Step());
        player.Layer = 20;
        // Layer 20 still meets layer 0, so the contact goes on and nothing is told.
        Assert.Equal("", Step());
        player.Layer = 13;
        Assert.Equal("area-player player-area", Step());
        player.Layer = 10;
        Assert.Equal("area+player player+area", Step());
    }

    private sealed class Swing : Component
    {
        public SceneObject Capsule = null!;

        protected override void OnFrame() => Capsule.ActiveSelf = true;

        /// <summary>
        /// Runs after the step of the same frame, so a hit told in that step switches the capsule
        /// off at once. With no hit it stays on.
        /// </summary>
        protected override void OnLateFrame()
        {
            if (events.Count > 0) Capsule.ActiveSelf = false;
        }
    }

    [Fact]
    public void HitCapsuleMadeInAFrameHitsInTheNextStepOnceEach()
    {
        var player = Player("player", Vector3.Zero);
        var swing = player.Add<Swing>();
        swing.Capsule = Ball("hit", new(0, 0.5f, 1), isTrigger: true, player);
        swing.Capsule.ActiveSelf = false;
        for (int i = 0; i < 2; i++) Ball("enemy" + i, new(0.4f * i, 0.5f, 1.2f), isTrigger: i == 0);

        // The step comes before OnFrame in a frame, so the capsule switched on here is first met
        // in the next step.
        Assert.Equal("", Step());
        Runtime.Frame(0.001); // without a step it stays
        const string hit = "enemy0+hit enemy1+hit hit+enemy0 hit+enemy1";
        Assert.Equal(hit, Step());
        Assert.Equal("", Step()); // switched off at the end of the last frame, on again in this one: a new swing
        Assert.Equal(hit, Step());
    }

    [Fact]
    public void WhatIsNearestToTheMiddleIsToldFirst()
    {
        // Moved back to the origin in world space, away from the player's middle, so that only
        // distances to the hit sphere itself can give the expected order.
        Ball("hit", Vector3.Zero, isTrigger: true, Player("player", new(0, 0, -2))).Transform.Position = Vector3.Zero;
        foreach (float aside in (float[])[0.9f, -0.6f, 0.7f]) Ball($"{aside}", new(aside, 0, 0), isTrigger: false);
        // Not Step, whose sorting would destroy the order under test.
        Runtime.Frame(Time.FixedDelta);
        Assert.Equal(["hit+-0.6", "hit+0.7", "hit+0.9"], events.Where(static told => told.StartsWith("hit", StringComparison.Ordinal)));
    }

    [Fact]
    public void StayIsToldInEveryFurtherStep()
    {
        var player = Player("player", Vector3.Zero);
        player.Add<StayListener>();
        Ball("area", Vector3.Zero, isTrigger: true);
        Assert.Equal("area+player player+area", Step());
        // The step that tells of the entering tells no stay. Only the player has a StayListener,
        // so the area adds no entry.
        Assert.Equal("player=area", Step());
        Assert.Equal("player=area", Step());
    }

    private sealed class Picker : Component
    {
        protected override void OnAreaEnter(Collider other)
        {
            events.Add("picked " + other.Name);
            // Happens inside the callback, while the other player's contact from the same step is
            // still to be told; that one must then be dropped.
            other.Enabled = false;
        }
    }

    [Fact]
    public void WhatIsTakenIsGoneForTheOthers()
    {
        // The players stand 0.7 apart and don't touch each other (0.3 + 0.3), but both reach the
        // item halfway between them.
        for (int i = 0; i < 2; i++) Player("player", new(0, 0, 0.7f * i)).Add<Picker>();
        var item = Ball("item", new(0, 0, 0.35f), isTrigger: true);
        EngineObject.DestroyNow(item.Get<Listener>());
        Assert.Single(Step().Split(' '), word => word == "picked");
    }
}
