/*
 * Builds a small harbour to play in, out of plain boxes, trigger areas and components for the
 * water, ladder, boat and door. Open makes the world and its water first, because the player is
 * handed the InWater component, and the camera's Follower then needs the player. AddSolid and
 * AddArea both take the middle of the bottom face as the place, so things stand on the height they
 * are given. In play, Legs turns held keys into velocity at each physics step; late in the frame,
 * Follower moves the camera and Pane chooses which part of its picture is shown.
 */
using Engine;
using Game;

namespace Desktop;

/// <summary>
/// A quay in plain boxes with a boat to drive, water to fall into, a ladder out of it and a door. W A S D walk or steer, F
/// boards and opens, Space swims up and climbs.
/// </summary>
internal static class BoatScene
{
    // The boat lies in the water without being somebody who swims there.
    private const int PlayerLayer = 10, BoatLayer = 11, WaterLayer = 12;
    /// <summary>
    /// Heights of the quay's top and of the water's surface. They serve as box sizes and as places
    /// alike, because the quay and the water area both start at height 0.
    /// </summary>
    private const float Quay = 1.6f, Sea = 1.28f;

    /// <summary>
    /// At .68 alpha the bottom shows through. Without depth writes, the surface doesn't hide
    /// transparent things that are drawn after it, such as steam.
    /// </summary>
    private static readonly Shader water = new()
    {
        Name = "Gallery/Water",
        Blend = Blend.Alpha,
        DepthWrite = false,
        RenderQueue = RenderQueue.Transparent,
        Fragment = "out vec4 result; void main() { result = vec4(.08, .44, .52, .68); }",
    };

    public static void Open(GalleryArea area)
    {
        // Works only together with the layers set below: the deck is on BoatLayer, the water's
        // trigger on WaterLayer. The matrix belongs to Physics, so the entry outlasts this scene.
        Physics.LayerMatrix[BoatLayer, WaterLayer] = false;
        var world = WorldView.Open(area, 0, 0, 1070, 480);
        world.Camera.Near = 0.5f;
        world.Camera.Far = 400;
        world.Camera.Background = Color.Hex("#CFE9E4");
        var pane = world.Add<Pane>();
        var veil = area.Add<Image>(0, 0, 1070, 480);
        veil.Color = Color.Hex("#0B4A5A").WithAlpha(0.6f);
        veil.RaycastTarget = false;
        veil.Owner.Tag = "WaterCam";

        AddSolid(world, "Quay", new Vector3(0, 0, -7), new Vector3(16, Quay, 10), GalleryArt.Sand);
        AddSolid(world, "Bottom", new Vector3(0, -1, 58), new Vector3(200, 0.9f, 160), Color.Hex("#DCB889"));
        // Only a thin picture of the surface, whose top is at Sea. The trigger below is what
        // notices bodies; both begin at z = -2, where the quay ends (-7 + 10 / 2).
        var sea = world.AddBox("Sea", new Vector3(0, Sea - 0.02f, 58), new Vector3(200, 0.02f, 120), Color.White);
        sea.SharedMaterial = new Material(water);
        var inWater = AddArea<InWater>(world, "Water", new Vector3(0, 0, 38), new Vector3(200, Sea, 80));
        inWater.Owner.Layer = WaterLayer;

        // Reaches from z = -2.15 to -1.45, so it overlaps the quay's edge, and ends 0.3 above its
        // top: a climber is still inside when his feet are level with the quay.
        var ladder = AddArea<Climb>(world, "Ladder", new Vector3(-3.4f, 0, -1.8f), new Vector3(0.9f, Quay + 0.3f, 0.7f));
        for (int i = 0; i < 6; i++) world.AddBox("Rung", new Vector3(0, 0.2f + i * 0.28f, -0.15f), new Vector3(0.8f, 0.07f, 0.07f), GalleryArt.Ember, ladder.Transform);

        var player = AddPlayer(world, inWater);
        AddBoat(world);
        AddHut(world);
        pane.Add<Follower>().Player = player.Transform;
        area.Write("W A S D: walk, steer the boat   ·   F: get on it and off, open the door under the pointer   ·   Space: swim up, climb", 0, 500, 1070);
    }

    private static Legs AddPlayer(WorldView world, InWater water)
    {
        var player = world.Add<Legs>("Player", new Vector3(0, Quay, -4));
        player.Owner.Tag = "Player";
        player.Owner.Layer = PlayerLayer;
        player.Water = water;
        var capsule = player.Add<CapsuleCollider>();
        capsule.Radius = 0.25f;
        capsule.Height = 1;
        capsule.Center = new Vector3(0, 0.5f, 0);
        capsule.Material = new PhysicsMaterial();
        // Legs turns the player itself; collisions must not tip the capsule over.
        player.Add<RigidBody>().Freeze = Freeze.Rotation;
        world.AddBox("Body", Vector3.Zero, new Vector3(0.35f, 0.8f, 0.25f), GalleryArt.Cream, player.Transform);
        world.AddBox("Head", new Vector3(0, 0.82f, 0.04f), new Vector3(0.3f), Color.Hex("#E0A880"), player.Transform);
        return player;
    }

    private static void AddBoat(WorldView world)
    {
        // Turned by 90 degrees, the boat lies along the quay: its deck is 1.5 wide, so it spans z
        // = -1.85 to -0.35 and leaves a gap of 0.15. The deck's top, at 1.83, is 0.23 above the
        // quay.
        var boat = world.Add<BoatController>("Boat", new Vector3(1, Sea - 0.2f, -1.1f));
        boat.Transform.Euler = new Vector3(0, 90, 0);
        AddSolid(world, "Deck", Vector3.Zero, new Vector3(1.5f, 0.75f, 3.2f), Color.Hex("#B9713D"), boat.Transform).Owner.Layer = BoatLayer;
        // The camera draws only layers in its mask, and the deck has left the default one.
        world.Camera.CullingMask |= 1 << BoatLayer;
        (boat.TurnSpeed, boat.Enabled) = (1, false);
        world.AddBox("Funnel", new Vector3(0, 0.75f, -0.7f), new Vector3(0.3f, 0.9f, 0.3f), GalleryArt.Ember, boat.Transform);
        var steam = world.Add<ParticleSystem>("Steam", new Vector3(0, 1.7f, -0.7f), boat.Transform);
        steam.Transform.Euler = new Vector3(-90, 0, 0);
        steam.SharedMaterial = new Material(Shader.Find(BuiltInShaders.Blended)) { MainTexture = GalleryArt.Box(24, Color.White).Texture };
        steam.Rate = 10;
        steam.Lifetime = 1.6f;
        steam.Speed = 0.8f;
        steam.SourceAngle = 10;
        steam.SourceRadius = 0.08f;
        steam.Size = (0.2f, 0.4f);
        steam.InWorld = true;
        steam.ColorOverLife = new Gradient(new ColorKey(0, GalleryArt.Cream), new ColorKey(1, GalleryArt.Cream.WithAlpha(0)));
        steam.Owner.ActiveSelf = false;

        // The hub is at height 1.38 in the world and the paddles are 0.5 long, so the lowest
        // reaches 0.88, well below the surface at 1.28.
        var wheel = world.Add<Wheel>("Wheel", new Vector3(0, 0.3f, -1.75f), boat.Transform);
        var helm = world.Add<Hand>("Helm", new Vector3(0, 1.25f, 1.1f), boat.Transform);
        for (int i = 0; i < 4; i++)
        {
            world.AddBox("Paddle", Vector3.Zero, new Vector3(1.1f, 0.5f, 0.06f), GalleryArt.Gold, AddSpoke(wheel.Transform, new Vector3(i * 90, 0, 0)));
            world.AddBox("Spoke", Vector3.Zero, new Vector3(0.07f, 0.36f, 0.07f), i == 0 ? GalleryArt.Ember : GalleryArt.Gold, AddSpoke(helm.Transform, new Vector3(0, 0, i * 90)));
        }
        // Nobody is aboard yet, so the boat, its moving parts and the steam all start switched
        // off. The ControllSwitcher below gets references to them.
        wheel.Enabled = helm.Enabled = false;

        var place = world.Add<ControllSwitcher>("Place", new Vector3(0, 0.75f, 0.3f), boat.Transform);
        place.Ship = boat.Owner;
        place.Wheel = wheel.Owner;
        place.Hande = helm.Owner;
        place.Seat = place.Owner;
        place.steam = steam.Owner;
    }

    private static Transform AddSpoke(Transform hub, Vector3 turn)
    {
        // A box stands on its origin, so turning this empty parent swings it outward around the
        // hub. Without keepWorld: false the spoke would stay at the world's origin instead of
        // moving to the hub.
        var spoke = new SceneObject("Spoke").Transform;
        spoke.SetParent(hub, keepWorld: false);
        spoke.LocalEuler = turn;
        return spoke;
    }

    private static void AddHut(WorldView world)
    {
        AddSolid(world, "Hut", new Vector3(-6.5f, Quay, -5.4f), new Vector3(2.6f, 2, 1.6f), GalleryArt.ReefLight);
        world.AddBox("Roof", new Vector3(-6.5f, Quay + 2, -5.4f), new Vector3(3, 0.2f, 2), GalleryArt.Ember);
        world.AddBox("Inside", new Vector3(-6.5f, Quay, -6.19f), new Vector3(0.9f, 1.5f, 0.05f), GalleryArt.Abyss);
        // The hinge is at the door's left edge, half a width (0.45) from its middle, so turning
        // the hinge swings the door instead of spinning it.
        var hinge = world.Add<DoorOpen>("Hinge", new Vector3(-6.95f, Quay, -6.26f));
        (hinge.cam, hinge.RayDistance) = (world.Camera, 30);
        var door = AddSolid(world, "Door", new Vector3(0.45f, 0, 0), new Vector3(0.9f, 1.5f, 0.08f), GalleryArt.Gold, hinge.Transform);
        door.Owner.Tag = "Door";
    }

    private static BoxCollider AddSolid(WorldView world, string name, Vector3 place, Vector3 size, Color color, Transform? parent = null)
    {
        // The collider's centre is raised by half the height to match the box: the quay, 1.6 high,
        // has it at 0.8.
        var box = world.AddBox(name, place, size, color, parent).Add<BoxCollider>();
        (box.Size, box.Center) = (size, new Vector3(0, size.Y / 2, 0));
        return box;
    }

    private static T AddArea<T>(WorldView world, string name, Vector3 place, Vector3 size) where T : Component, new()
    {
        var area = world.Add<T>(name, place);
        var box = area.Add<BoxCollider>();
        box.Size = size;
        box.Center = new Vector3(0, size.Y / 2, 0);
        box.IsTrigger = true;
        return area;
    }

    /// <summary>Walks where the keys say.</summary>
    private sealed class Legs : ControllerBase
    {
        public InWater Water = null!;

        protected override void OnPhysicsStep()
        {
            // Normalizing keeps diagonals from being faster: W and D together give about 1.84
            // along each axis, 2.6 in all. Opposite keys cancel out. The axes are the world's,
            // which suits a camera that never turns sideways.
            var way = 2.6f * Vectors.Normalize(new Vector3(Held(Key.D) - Held(Key.A), 0, Held(Key.W) - Held(Key.S)));
            var body = Get<RigidBody>()!;
            // Keeps the vertical speed, so that gravity can add up from step to step, except while
            // Water.PIN holds the player at his height.
            body.Velocity = way with { Y = Water.PIN ? 0 : body.Velocity.Y };
            // Each step covers a fifth of the angle that is left: of 90 degrees, 72 remain, then
            // 57.6. Without a direction the player keeps facing the way he last went.
            if (way != Vector3.Zero) Transform.Rotation = Rotation3.Slerp(Transform.Rotation, Rotation3.Look(way), 0.2f);
        }

        protected override void OnEnabled() => Weigh(true);
        protected override void OnDisabled() => Weigh(false);

        // A player who sits neither falls nor slides.
        private void Weigh(bool on)
        {
            // AddPlayer adds Legs before the RigidBody, so there may be no body yet when this is
            // first enabled.
            if (Get<RigidBody>() is not { } body) return;
            (body.UseGravity, body.Velocity) = (on, Vector3.Zero);
        }

        private static int Held(Key key) => Input.KeyHeld(key) ? 1 : 0;
    }

    /// <summary>The camera behind the player.</summary>
    private sealed class Follower : Component
    {
        public Transform Player = null!;

        protected override void OnLateFrame()
        {
            var camera = Get<WorldView>()!.Camera.Transform;
            camera.Position = Player.Position + new Vector3(-1.1f, 3.2f, -8.5f);
            camera.LookAt(Player.Position + new Vector3(-1.1f, 0.4f, 4));
        }
    }

    /// <summary>
    /// Shows the part of a picture as large as the screen that lies behind it, so that the pointer is at the same place in both.
    /// </summary>
    private sealed class Pane : Component
    {
        private RenderTexture whole = null!;

        protected override void OnStart() => Get<WorldView>()!.Camera.Target = whole = new RenderTexture(Screen.Width, Screen.Height, samples: 4);

        protected override void OnLateFrame()
        {
            var (image, rect) = (Get<RawImage>()!, (UITransform)Transform);
            var camera = GetInParents<Canvas>()!.EventCamera!;
            // Corners become fractions of the screen: on one of 1334 x 750, pixel (667, 375) gives
            // (0.5, 0.5). Done anew in each frame, this follows a pane that moves.
            Vector2 min = At(rect.Rect.Min), max = At(rect.Rect.Max);
            (image.Texture, image.UVRect) = (whole, new Rect(min.X, min.Y, max.X - min.X, max.Y - min.Y));

            Vector2 At(Vector2 corner)
            {
                var seen = camera.WorldToScreen(rect.ToWorld(new Vector3(corner, 0)));
                return new Vector2(seen.X, seen.Y) / Screen.Size;
            }
        }

        protected override void OnRemove() => Destroy(whole);
    }
}
