/*
 * Builds a small 3D world to show motion that follows from other motion. Wandering moves a bar and
 * a blade; the ropes that AddRope hangs from the bar swing after it and meet a ball, and the blade
 * draws a trail. A boat carries a head and the blinking eyes from AddEyes, and the light turns.
 * Two sliders write to the ropes and the wind while everything runs. The order of setting up
 * matters for the ropes and the trail, which need their surroundings ready before they start.
 */
using System.Linq;
using Engine;
using Game;
using Quoll;

namespace Desktop;

/// <summary>What swings, trails behind and lives by itself: ropes round a ball, a ribbon, a boat, blinking eyes, and the sun that turns.</summary>
internal static class SwingingScene
{
    public static void Open(GalleryArea area)
    {
        var world = WorldView.Open(area, 0, 0, 1070, 480);
        world.Root.GetInChildren<Light>()!.Add<SunSet>().speed = 0.3f;
        var wind = world.Add<SwingerWind>("Wind", Vector3.Zero);
        wind.Transform.LocalEuler = new Vector3(0, 90, 0);

        var bar = world.AddBox("Bar", new Vector3(-2, 1.9f, 0), new Vector3(1.3f, 0.06f, 0.06f), GalleryArt.Sand);
        bar.Add<Wandering>().Reach = new Vector3(0.5f, 0, 0);
        var ball = world.AddBox("Ball", new Vector3(-2, 0.8f, 0), new Vector3(0.4f), GalleryArt.Mist).Add<SwingerSphereCollider>();
        ball.datas = [new() { transform = ball.Transform, radius = 0.32f, offsets = [new Vector3(0, 0.2f, 0)] }];
        // The ropes hang at -0.54, -0.18, 0.18 and 0.54, evenly about the middle and within the
        // bar's half width of 0.65. They are gathered in an array because the stiffness slider
        // needs them all later.
        SwingerRoot[] ropes = [.. Enumerable.Range(0, 4).Select(i => AddRope(world, bar.Transform, new Vector3(i * 0.36f - 0.54f, 0, 0), ball))];

        var blade = world.Add<MeshRenderer>("Blade", new Vector3(0.4f, 1.2f, 0));
        blade.Add<Wandering>().Reach = new Vector3(0.7f, 0.5f, 0.6f);
        // The blade is switched off while the Trail is added and given its material, axis, width
        // and colours, and on again after the last of them, so the Trail does not start half set
        // up.
        blade.Owner.ActiveSelf = false;
        var trail = blade.Add<Trail>();
        trail.material = new Material(Shader.Find(BuiltInShaders.Blended)) { MainTexture = GalleryArt.Box(4, Color.White).Texture };
        trail.axis = Vector3.UnitY;
        trail.width = 0.3f;
        trail.complementDivisionMax = 5;
        // The trail runs from solid gold at key 0 to a fully transparent ember at key 1, so its
        // end fades out without an edge.
        trail.color = new Gradient(new ColorKey(0, GalleryArt.Gold), new ColorKey(1, GalleryArt.Ember.WithAlpha(0)));
        blade.Owner.ActiveSelf = true;

        var boat = world.AddBox("Boat", new Vector3(2.2f, 1, 0), new Vector3(0.9f, 0.16f, 0.5f), GalleryArt.Sand).Add<BoatStayNew>();
        boat.BoatHigh = 0.15f;
        boat.angleX = 0.06f;
        boat.angleZ = 0.1f;
        world.AddBox("Head", new Vector3(0, 0.16f, 0), new Vector3(0.45f), GalleryArt.Cream, boat.Transform);
        AddEyes(world, boat.Transform);

        area.Caption("Stiffness", 0, 510);
        var stiffness = area.Slider(0, 534, 300);
        // Doubles the slider value for every rope, so the first setting of 0.1 gives a stiffness
        // of 0.2. The wind below is scaled the same way and begins at 0.6.
        stiffness.ValueChanged.Add(value => Array.ForEach(ropes, rope => rope.stiffness = value * 2));
        stiffness.Value = 0.1f;
        area.Caption("Wind", 360, 510);
        var strength = area.Slider(360, 534, 300);
        strength.ValueChanged.Add(value => wind.strength = value * 2);
        strength.Value = 0.3f;
        // The switch is static on SwingerRoot, so it is not tied to the four ropes of this page.
        // Each click reads the current state and sets its opposite.
        area.Button("Hold still", 720, 520, onClick: () => SwingerRoot.SetAllDisable(!SwingerRoot.isAllDisable, 0));
    }

    /// <summary>
    /// Hangs seven pieces under the bar, each the child of the one before, so turning one carries
    /// all below it. The last is 7 * 0.16 = 1.12 under the bar at 1.9, which is about 0.78 and
    /// beside the ball at 0.8.
    /// </summary>
    private static SwingerRoot AddRope(WorldView world, Transform bar, Vector3 place, SwingerSphereCollider ball)
    {
        const float length = 0.16f;
        // The chain is read when the component is added, so that comes last.
        var rope = new SceneObject("Rope") { Layer = WorldView.Layer };
        // Without keeping the world position, the place set next counts from the bar, and the rope
        // travels with it.
        rope.Transform.SetParent(bar, keepWorld: false);
        rope.Transform.LocalPosition = place;
        var end = rope.Transform;
        for (int i = 0; i < 7; i++)
        {
            var piece = world.AddBox("Piece", new Vector3(0, -length, 0), new Vector3(0.05f, length, 0.05f), i % 2 == 0 ? GalleryArt.Ember : GalleryArt.Cream, end);
            end = piece.Transform;
        }
        var swinger = rope.Add<SwingerRoot>();
        (swinger.radius, swinger.colliders) = (0.03f, [ball]);
        return swinger;
    }

    private static void AddEyes(WorldView world, Transform boat)
    {
        var eyes = world.Add<SkinnedMeshRenderer>("Eyes", new Vector3(0, 0.42f, -0.24f), boat);
        var mesh = WorldView.MakeBox(new Vector3(0.26f, 0.1f, 0.02f), GalleryArt.Deep);
        (eyes.Mesh, eyes.SharedMaterial) = (mesh, world.Solid);
        // Closes the eyes by lifting the lower corners. A corner at Y 0.05 moves by 0 and one at
        // -0.05 by 0.1 * 0.8 = 0.08, so a height of 0.1 shrinks to 0.02. Corners lists every
        // vertex index, and Moves must keep the same order and length.
        eyes.Shapes = [new BlendShape { Corners = [.. Enumerable.Range(0, mesh.Vertices.Length)], Moves = [.. mesh.Vertices.ToArray().Select(corner => new Vector3(0, (0.05f - corner.Position.Y) * 0.8f, 0))] }];
        eyes.Add<BlinkScript>().blinkPause = 2;
    }

    private sealed class Wandering : Component
    {
        public Vector3 Reach;
        private Vector3 middle;

        /// <summary>
        /// The path is centred on the position held at the start, so the object must be placed
        /// before then. Reach is read anew in each frame.
        /// </summary>
        protected override void OnStart() => middle = Transform.LocalPosition;

        protected override void OnFrame()
        {
            float time = Time.Now * 3;
            // Reach scales each axis by itself, and a zero holds that axis still: the bar with
            // (0.5, 0, 0) only slides between -2.5 and -1.5. The position is local, so a parent's
            // motion would be added to it.
            Transform.LocalPosition = middle + new Vector3(MathF.Sin(time), MathF.Sin(time * 2), MathF.Cos(time)) * Reach;
        }
    }
}
