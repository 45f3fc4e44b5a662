/*
 * Two scenes with walkers driven by physics, on a floor and with a camera that OpenWorld sets up.
 * In Contacts, Wanderers turn away from whatever stops them, crates can be dropped and blasted,
 * and TriggerAreas count who is inside. In Ways, Travellers follow a navigation surface that is
 * built again whenever the fence changes. AddSolid, AddArea and AddWalker join a visible box to
 * the colliders and bodies that the physics needs.
 */
using Engine;

namespace Desktop;

internal static class PhysicsScenes
{
    // Walkers keep their height by themselves: floors are nothing to them.
    private const int WalkerLayer = 10, FloorLayer = 12;

    /// <summary>Walkers among walls and crates; areas light up while someone is in them.</summary>
    public static void Contacts(GalleryArea area)
    {
        var world = OpenWorld(area);
        // Four walls close off a field of 10 by 6, and the last one stands inside it.
        foreach (var (x, z, width, depth) in new[] { (-5f, 0f, 0.2f, 6.2f), (5, 0, 0.2f, 6.2f), (0, -3, 10, 0.2f), (0, 3, 10, 0.2f), (0, 0.5f, 0.4f, 3) })
            AddSolid(world, "Wall", new Vector3(x, 0, z), new Vector3(width, 0.5f, depth), GalleryArt.Reef);

        // Areas stand at x -3.6, -1.2, 1.2 and 3.6, in turn at z -1.2 and 1.2.
        for (int i = 0; i < 4; i++) AddArea(world, new Vector3(i * 2.4f - 3.6f, 0.01f, i % 2 * 2.4f - 1.2f), area);
        for (int i = 0; i < 6; i++) AddWalker<Wanderer>(world, new Vector3(i * 1.5f - 3.75f, 0, -2.2f), i * 60);

        var crates = new List<RigidBody>();
        area.Button("Drop a crate", 0, 510, 200, onClick: () =>
        {
            var place = new Vector3(Random.Shared.NextSingle() * 8 - 4, 3, Random.Shared.NextSingle() * 4 - 2);
            crates.Add(AddSolid(world, "crate", place, new Vector3(0.5f), GalleryArt.Gold).Add<RigidBody>());
        });
        // The blast starts one unit below the floor, so that it throws the crates upwards as well
        // as apart.
        area.Button("Blast", 220, 510, onClick: () => crates.ForEach(crate => crate.AddExplosionForce(500, new Vector3(0, -1, 0), 8)));
    }

    /// <summary>Walkers find their way from side to side, also round a fence that comes and goes. Posts mark the way of the first.</summary>
    public static void Ways(GalleryArea area)
    {
        var world = OpenWorld(area);
        // The list is static and shared with other scenes, so it is emptied before this scene's
        // walker is entered.
        Navigation.AgentTypes.Clear();
        Navigation.AgentTypes.Add(new AgentType(0, "Walker", 0.25f));
        foreach (var (x, z, turn) in new[] { (-2.6f, 1.3f, 30f), (-2.4f, -1.5f, 70), (2.5f, 0.2f, 10), (2.9f, -2, 50) })
            AddSolid(world, "Rock", new Vector3(x, 0, z), new Vector3(1.1f, 0.5f, 0.8f), GalleryArt.Reef).Transform.Euler = new Vector3(0, turn, 0);
        var fence = AddSolid(world, "Fence", Vector3.Zero, new Vector3(0.2f, 0.5f, 4), GalleryArt.Gold);
        var surface = world.Add<NavigationSurface>("Surface", Vector3.Zero);
        surface.Size = new Vector3(11, 2, 6);
        // Built after rocks and fence are in place, and before any walker asks for a way.
        surface.Build();
        for (int i = 0; i < 5; i++)
        {
            // Even numbers start at x -4.5 and odd ones at 4.5, with z from -2 to 2.
            var walker = AddWalker<Traveller>(world, new Vector3(i % 2 * 9 - 4.5f, 0, i - 2), 0);
            walker.Add<NavigationAgent>().Speed = 1.5f;
            // The first part of the condition lets only walker 0 have posts. There are eight, so
            // further corners of its way go unmarked.
            for (int post = 0; i == 0 && post < 8; post++)
                walker.Posts.Add(world.AddBox("Post", Vector3.Zero, new Vector3(0.08f, 0.3f, 0.08f), GalleryArt.Gold).Owner);
        }
        area.Button("Fence on / off", 0, 510, 200, onClick: () =>
        {
            fence.Owner.ActiveSelf = !fence.Owner.ActiveSelf;
            // The ways come from the built surface, so it has to be built anew after the fence has
            // come or gone.
            surface.Build();
        });
    }

    private static WorldView OpenWorld(GalleryArea area)
    {
        Physics.LayerMatrix[WalkerLayer, FloorLayer] = false;
        var world = WorldView.Open(area, 0, 0, 1070, 480);
        world.Camera.Transform.Position = new Vector3(0, 7, -7.5f);
        world.Camera.Transform.LookAt(new Vector3(0, 0, -0.5f));
        var floor = world.Add<BoxCollider>("Floor", new Vector3(0, -1, 0));
        floor.Size = new Vector3(14, 1, 14);
        // The object is at -1 and the box of height 1 has its middle 0.5 above that, which puts
        // the top of the floor at 0.
        floor.Center = new Vector3(0, 0.5f, 0);
        floor.Owner.Layer = FloorLayer;
        return world;
    }

    private static BoxCollider AddSolid(WorldView world, string name, Vector3 place, Vector3 size, Color color)
    {
        // A box stands on its place, so the middle of its collider is half its height up: 0.25 for
        // a crate of 0.5.
        var box = world.AddBox(name, place, size, color).Add<BoxCollider>();
        (box.Size, box.Center) = (size, new Vector3(0, size.Y / 2, 0));
        return box;
    }

    private static void AddArea(WorldView world, Vector3 place, GalleryArea area)
    {
        var size = new Vector3(1.6f, 0.02f, 1.6f);
        var trigger = world.AddBox("Area", place, size, GalleryArt.ReefLight).Add<TriggerArea>();
        trigger.Area = area;
        trigger.Dark = WorldView.MakeBox(size, GalleryArt.ReefLight);
        trigger.Lit = WorldView.MakeBox(size, GalleryArt.Gold);
        var box = trigger.Add<BoxCollider>();
        // The plate is only 0.02 thick, but its trigger is 1 high, so that it reaches well up the
        // walkers.
        box.Size = new Vector3(1.6f, 1, 1.6f);
        box.Center = new Vector3(0, 0.5f, 0);
        box.IsTrigger = true;
    }

    private static T AddWalker<T>(WorldView world, Vector3 place, float heading) where T : Component, new()
    {
        var walker = world.Add<T>("walker", place);
        walker.Owner.Layer = WalkerLayer;
        walker.Transform.Euler = new Vector3(0, heading, 0);
        var capsule = walker.Add<CapsuleCollider>();
        capsule.Radius = 0.25f;
        capsule.Height = 1;
        capsule.Center = new Vector3(0, 0.5f, 0);
        capsule.Material = new PhysicsMaterial();
        // Without gravity and with its height and rotation frozen, the body slides on the level.
        // Its heading is set only through the Transform.
        var body = walker.Add<RigidBody>();
        (body.UseGravity, body.Freeze) = (false, Freeze.PositionY | Freeze.Rotation);
        world.AddBox("Body", Vector3.Zero, new Vector3(0.35f, 0.8f, 0.25f), GalleryArt.Cream, walker.Transform);
        world.AddBox("Head", new Vector3(0, 0.82f, 0.04f), new Vector3(0.26f), GalleryArt.Sand, walker.Transform);
        return walker;
    }

    private sealed class TriggerArea : Component
    {
        public GalleryArea Area = null!;
        public Mesh Dark = null!, Lit = null!;

        private int visitors;

        protected override void OnAreaEnter(Collider other) => Count(1, other, "came");
        protected override void OnAreaExit(Collider other) => Count(-1, other, "left");

        private void Count(int change, Collider other, string what)
        {
            // Counting keeps the area lit when one of two visitors leaves. Crates count just as
            // walkers do.
            visitors += change;
            Get<MeshRenderer>()!.Mesh = visitors > 0 ? Lit : Dark;
            Area.Tell($"A {other.Name} {what}.");
        }
    }

    /// <summary>Goes ahead, and elsewhere when something is in the way.</summary>
    private sealed class Wanderer : Component
    {
        private const float Speed = 1.2f;

        private RigidBody body = null!;

        protected override void OnStart() => body = Get<RigidBody>()!;

        protected override void OnPhysicsStep()
        {
            // Less than 0.6 of speed along its heading means that something held the body back
            // since the last step. A body at rest counts too, so a walker also turns when it
            // starts. Turns of 110 degrees go through 36 headings before they repeat, which helps
            // it out of corners.
            if (Vector3.Dot(body.Velocity, Transform.Forward) < Speed / 2) Transform.Rotate(Vector3.UnitY, 110);
            body.Velocity = Transform.Forward * Speed;
        }
    }

    /// <summary>Goes from one side to the other and back.</summary>
    private sealed class Traveller : Component
    {
        public readonly List<SceneObject> Posts = [];

        protected override void OnPhysicsStep()
        {
            var agent = Get<NavigationAgent>()!;
            // A new goal is set only when no way is left: from a positive x to -4.5, otherwise to
            // 4.5, at a random z between -2 and 2.
            if (!agent.HasPath) agent.SetDestination(new Vector3(Transform.Position.X > 0 ? -4.5f : 4.5f, 0, Random.Shared.NextSingle() * 4 - 2));
            // The agent only plans; the body does the moving, so that collisions still count.
            Get<RigidBody>()!.Velocity = agent.Velocity;
            // At rest the point to look at would be the walker's own place, which gives no
            // direction.
            if (agent.Velocity != Vector3.Zero) Transform.LookAt(Transform.Position + agent.Velocity);
            for (int i = 0; i < Posts.Count; i++)
            {
                // Posts beyond the last corner are hidden. For walkers without posts the loop does
                // nothing.
                Posts[i].ActiveSelf = i < agent.Corners.Count;
                if (Posts[i].ActiveSelf) Posts[i].Transform.Position = agent.Corners[i];
            }
        }
    }
}
