/*
 * Builds a figure that wanders across the island and keeps its animation in step with its
 * movement. Make assembles the object, and the engine's hooks drive it from then on. Each physics
 * step hands the agent's velocity to the body; each frame then picks a motion from that velocity,
 * Runs and IsDead.
 */
using Engine;

namespace Desktop;

/// <summary>A character that goes from one side of the island to the other and back, and finds its way itself.</summary>
internal sealed class Walker : Component
{
    public const int Layer = 10;

    public bool Runs, IsDead;

    private string motion = "";
    private NavigationAgent agent = null!;
    private RigidBody body = null!;

    public Animator Body { get; private set; } = null!;

    public static Walker Make(IslandView island, string character, string puffs, Vector3 place)
    {
        var walker = new SceneObject("walker") { Layer = Layer }.Add<Walker>();
        walker.Transform.SetParent(island.Root!.Transform, keepWorld: false);
        walker.Transform.LocalPosition = place;
        var capsule = walker.Add<CapsuleCollider>();
        capsule.Radius = 0.3f;
        capsule.Height = 1;
        capsule.Center = new Vector3(0, 0.48f, 0);
        capsule.Material = new PhysicsMaterial();
        walker.body = walker.Add<RigidBody>();
        (walker.body.UseGravity, walker.body.Freeze) = (false, Freeze.PositionY | Freeze.Rotation);
        walker.agent = walker.Add<NavigationAgent>();
        walker.Body = island.Add(character, Vector3.Zero, 0, walker.Transform).Get<Animator>()!;
        island.Add(puffs, new Vector3(0, 0.08f, -0.2f), 0, walker.Transform);
        return walker;
    }

    protected override void OnPhysicsStep()
    {
        agent.Speed = IsDead ? 0 : Runs ? 3 : 1.1f;
        // From x = 2 the next goal is x = -5, from x = 0 or less it is x = 5; z falls between 7
        // and 12.
        if (!agent.HasPath) agent.SetDestination(new Vector3(Transform.Position.X > 0 ? -5 : 5, 0, 7 + Random.Shared.NextSingle() * 5));
        // Agents step before this hook and bodies after it, so the velocity counts in the same
        // step.
        body.Velocity = IsDead ? Vector3.Zero : agent.Velocity;
        // A body that hardly moves gives no usable direction and keeps its facing.
        if (body.Velocity.LengthSquared() > 0.01f)
        {
            var ahead = Rotation3.Look(body.Velocity);
            Transform.Rotation = Rotation3.Slerp(Transform.Rotation, ahead, 0.25f);
        }
    }

    protected override void OnFrame()
    {
        string now = IsDead ? "dead" : body.Velocity.LengthSquared() < 0.05f ? "idle" : Runs ? "run" : "walk";
        if (now == motion) return;
        motion = now;
        Body.CrossFade(now, 0.2f);
    }
}
