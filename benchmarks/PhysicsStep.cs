/*
 * Measures a physics frame and two kinds of cast on the same island. BuildIsland places the
 * ground, boxes, triggers and characters, then runs 200 steps, so that the casts too meet a world
 * in motion. Step changes the velocity of one character in each second frame and runs the engine
 * for one fixed step. The casts share one array of hits, so they need no new one for each call.
 */
using BenchmarkDotNet.Attributes;

namespace Benchmarks;

/// <summary>A frame of one physics step on an island of 100 by 100: 300 colliders, 40 characters that run about, 60 triggers.</summary>
public class PhysicsStep
{
    private readonly RigidBody[] characters = new RigidBody[40];
    private readonly CastHit[] hits = new CastHit[8];
    private readonly Random random = new(1);
    private int frame;

    [GlobalSetup]
    public void BuildIsland()
    {
        Runtime.Reset();
        Add<BoxCollider>(new(0, -0.5f, 0)).Size = new(100, 1, 100);
        for (int i = 1; i < 300; i++) Add<BoxCollider>(Somewhere(0.5f)).Size = new(1 + i % 3, 2, 1 + i % 4);
        for (int i = 0; i < 60; i++)
        {
            var trigger = Add<SphereCollider>(Somewhere(0.5f));
            (trigger.IsTrigger, trigger.Radius) = (true, 1 + i % 3);
        }
        for (int i = 0; i < characters.Length; i++)
        {
            var capsule = Add<CapsuleCollider>(Somewhere(0.01f));
            capsule.Radius = 0.3f;
            capsule.Height = 1;
            capsule.Center = new(0, 0.48f, 0);
            capsule.Material = new PhysicsMaterial();
            capsule.Owner.Layer = 10;
            characters[i] = capsule.Add<RigidBody>();
            (characters[i].UseGravity, characters[i].Freeze) = (false, Freeze.PositionY | Freeze.Rotation);
            // Parented without keeping its world position, the trigger sits at the origin of its
            // character and travels with it.
            var notify = Add<SphereCollider>(default);
            notify.Transform.SetParent(capsule.Transform, keepWorld: false);
            notify.IsTrigger = true;
        }
        Physics.LayerMatrix[10, 12] = false;
        for (int i = 0; i < 200; i++) Step();
    }

    [Benchmark]
    public void Step()
    {
        // Each runs on for a second or so, then elsewhere.
        if (frame++ % 2 == 0)
        {
            float way = random.NextSingle() * MathF.Tau;
            // The frame count is odd here, so frame / 2 runs 0, 1, 2 and on, and a character's
            // turn comes again after 80 frames. The last term pulls it back to the middle: at x =
            // 40 it adds -2 to the speed in x.
            characters[frame / 2 % characters.Length].Velocity = new Vector3(MathF.Sin(way), 0, MathF.Cos(way)) * 4 - characters[frame / 2 % characters.Length].Position * 0.05f;
        }
        Runtime.Frame(Time.FixedDelta);
    }

    [Benchmark]
    public int RayDown() => Physics.RayCast(new(frame % 90 - 45, 5, 3), -Vector3.UnitY, hits, 10);

    /// <summary>
    /// The lower end reaches down to 0.4 - 0.3 = 0.1, which keeps the capsule clear of the ground's
    /// top at 0.
    /// </summary>
    [Benchmark]
    public int CapsuleAhead() => Physics.CapsuleCast(new(frame % 90 - 45, 0.4f, 3), new(frame % 90 - 45, 1, 3), 0.3f, Vector3.UnitZ, hits, 5);

    private Vector3 Somewhere(float height) => new(random.NextSingle() * 90 - 45, height, random.NextSingle() * 90 - 45);

    private static T Add<T>(Vector3 position) where T : Collider, new()
    {
        var made = new SceneObject();
        made.Transform.Position = position;
        return made.Add<T>();
    }
}
