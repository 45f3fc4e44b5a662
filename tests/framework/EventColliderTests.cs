/*
 * Checks that a strike event opens a capsule that hits what stands ahead of the fighter, and hits
 * it once. The constructor turns the fighter by 90 degrees, so that its forward direction points
 * along x to the post. A Driver component hands physics steps and late frames on to the processor,
 * which reports back through OnHitEventCollider into the hits list that the tests read.
 */
namespace FrameworkTests;

/// <summary>Capsules that a motion opens to strike. A frame lasts a thirtieth of a second and has one physics step or two.</summary>
public sealed class EventColliderTests : TestWorld, IEventColliderProcessor
{
    private readonly EventColliderProcessor capsules = new();
    private readonly System.Collections.Generic.List<(int Id, string Object)> hits = [];
    private readonly SceneObject fighter, post;

    public EventColliderTests()
    {
        fighter = new SceneObject("fighter");
        // Without gravity and frozen, the fighter can't drift, so the post stays one unit away.
        var body = fighter.Add<RigidBody>();
        (body.UseGravity, body.Freeze) = (false, Freeze.Position | Freeze.Rotation);
        fighter.Add<CapsuleCollider>().Radius = 0.3f;
        fighter.Transform.Euler = new Vector3(0, 90, 0);
        capsules.Initialize(this, fighter.Transform, body);
        var driver = fighter.Add<Driver>();
        driver.Capsules = capsules;
        post = new SceneObject("post");
        post.Transform.Position = new Vector3(1, 0, 0);
        post.Add<SphereCollider>().Radius = 0.2f;
    }

    [Fact]
    public void AStrikeHitsOnceWhatStandsAhead()
    {
        Assert.NotNull(capsules.OnAnimEvent(Strike(3, z: 1)));
        // Opens behind the fighter, where nothing stands, so id 4 must not turn up in the hits.
        Assert.NotNull(capsules.OnAnimEvent(Strike(4, z: -1)));
        Runtime.Frame();
        Runtime.Frame();
        Assert.Equal([(3, "post")], hits);
        for (int i = 0; i < 10; i++) Runtime.Frame();
        Assert.Single(hits);
        // One child for each of the two strikes. The count is still 2 after the third strike, so a
        // finished capsule is used again.
        Assert.Equal(2, fighter.Transform.ChildCount);

        // The same capsules strike again, with other ids.
        var again = capsules.OnAnimEvent(Strike(5, z: 1));
        Assert.Same(fighter.Transform, again.Transform.Parent);
        Runtime.Frame();
        Runtime.Frame();
        Assert.Equal([(3, "post"), (5, "post")], hits);
        Assert.Equal(2, fighter.Transform.ChildCount);
    }

    [Fact]
    public void AStrikeWaitsForTheNextPhysicsStep()
    {
        Runtime.Frame();
        capsules.OnAnimEvent(Strike(1, z: 1));
        // Two frames of a millisecond bring no physics step, so the open capsule can't report yet.
        Runtime.Frame(0.001);
        Runtime.Frame(0.001);
        Assert.Empty(hits);
        Runtime.Frame();
        Assert.Single(hits);
    }

    [Fact]
    public void AnEventWithoutAWholeCapsuleOpensNone()
    {
        var strike = Strike(1, 1);
        // Seven of the eight numbers remain, one too few for a capsule.
        strike.floatParams = strike.floatParams[..7];
        Assert.Null(capsules.OnAnimEvent(strike));
    }

    void IEventColliderProcessor.OnHitEventCollider(int id, Collider destCollider, CapsuleCollider sourceCollider, Transform sourceNode)
    {
        if (destCollider.Owner != fighter) hits.Add((id, destCollider.Owner.Name));
    }

    private static ProceduralEventData.EventInfo Strike(int id, float z) => new() { intParams = [id], floatParams = [0, 0, z, 0.2f, 0.6f, 90, 0, 0] };

    private sealed class Driver : Component
    {
        public EventColliderProcessor Capsules;

        protected override void OnPhysicsStep() => Capsules.OnFixedUpdate();
        protected override void OnLateFrame() => Capsules.OnLateUpdate();
    }
}
