/*
 * Shows four particle systems and a box with a trail in one small world. Particles sets up smoke,
 * sparks, debris and rain, each starting from the common pose that Add gives, and then wires
 * buttons and a pace slider to all four. Circling moves the box on its own, so the trail has
 * something to follow.
 */
using Engine;

namespace Desktop;

internal static class EffectScenes
{
    public static void Particles(GalleryArea area)
    {
        var world = WorldView.Open(area, 0, 0, 1070, 480);
        // White, so that the colours of each system show unchanged. Smoke, sparks, rain and the
        // trail share it.
        var disc = new Material(Shader.Find(BuiltInShaders.Blended)) { MainTexture = GalleryArt.Box(24, Color.White).Texture };

        var smoke = Add(world, "Smoke", -2.2f, disc);
        // With lives of 1.5 to 2.5 s, about 24 puffs are in the air at a time.
        smoke.Rate = 12;
        smoke.Lifetime = (1.5f, 2.5f);
        smoke.Speed = (0.5f, 0.9f);
        smoke.SourceAngle = 12;
        smoke.SourceRadius = 0.1f;
        smoke.Size = (0.2f, 0.35f);
        smoke.SizeOverLife = Curve.Ease(0, 0.5f, 1, 2);
        smoke.InWorld = true;
        smoke.ColorOverLife = new Gradient(new ColorKey(0, Color.Hex("#F3E6C8C0")), new ColorKey(1, Color.Hex("#8B8F8600")));

        var sparks = Add(world, "Sparks", -0.7f, disc);
        // No steady flow: all sparks come from the burst at time 0. The longest life, 1.1 s, is
        // shorter than the 1.5 s of a round, so a burst is gone before the round ends.
        sparks.Rate = 0;
        sparks.Bursts = [new(0, (30, 40))];
        sparks.Duration = 1.5f;
        sparks.Lifetime = (0.6f, 1.1f);
        sparks.Speed = (2, 4);
        sparks.Gravity = 1;
        sparks.SourceRadius = 0.05f;
        sparks.Facing = ParticleFacing.Velocity;
        sparks.Length = 4;
        sparks.Size = 0.04f;
        (sparks.ColorFrom, sparks.ColorTo) = (GalleryArt.Gold, GalleryArt.Ember);
        sparks.SizeOverLife = Curve.Line(0, 1, 1, 0);

        var debris = Add(world, "Debris", 0.8f, world.Solid);
        debris.Rate = 0;
        debris.Bursts = [new(0, 12)];
        debris.Duration = 2;
        debris.Lifetime = 1;
        debris.Speed = (2, 3.2f);
        debris.Gravity = 1;
        debris.SourceAngle = 35;
        debris.Size = (0.1f, 0.2f);
        // Faces the world and not the camera, so that the spin around three axes shows on the
        // boxes.
        debris.Facing = ParticleFacing.World;
        debris.SpinPerAxis = new Vector3(300, 200, 100);
        debris.ParticleMesh = WorldView.MakeBox(Vector3.One, Color.Hex("#B98552"));

        var rain = Add(world, "Rain", 2.4f, disc);
        // Replaces the pose from Add: the source hangs 2.4 above the ground and points down
        // instead of up.
        rain.Transform.Position = new Vector3(2.4f, 2.4f, 0);
        rain.Transform.Euler = new Vector3(90, 0, 0);
        rain.Source = ParticleShape.Box;
        rain.SourceSize = new Vector3(1.4f, 1, 0.1f);
        rain.Rate = 120;
        rain.Speed = 5;
        // 5 units per second for 0.48 s is 2.4, the height of the source, so drops end at the
        // ground. Change speed, height and life together.
        rain.Lifetime = 0.48f;
        rain.Facing = ParticleFacing.Velocity;
        rain.Length = 16;
        rain.Size = 0.012f;
        rain.ColorFrom = GalleryArt.Mist;
        rain.ColorTo = GalleryArt.Cream;

        var comet = world.AddBox("Comet", Vector3.Zero, new Vector3(0.12f), GalleryArt.Gold);
        var trail = comet.Add<TrailRenderer>();
        trail.SharedMaterial = disc;
        trail.Lifetime = 0.6f;
        trail.Width = 0.12f;
        trail.MinDistance = 0.05f;
        trail.WidthOverLength = Curve.Line(0, 1, 1, 0);
        trail.ColorOverLength = new Gradient(new ColorKey(0, GalleryArt.Gold), new ColorKey(1, GalleryArt.Ember.WithAlpha(0)));
        comet.Add<Circling>();

        // The comet is not in this list, so the buttons and the pace leave it alone.
        ParticleSystem[] all = [smoke, sparks, debris, rain];
        area.Button("Play", 0, 510, onClick: () => Array.ForEach(all, system => system.Play()));
        area.Button("Stop", 180, 510, onClick: () => Array.ForEach(all, system => system.Stop()));
        area.Button("Clear", 360, 510, onClick: () => Array.ForEach(all, system => system.Stop(clear: true)));
        area.Caption("Pace", 560, 510);
        var pace = area.Slider(560, 534, 300);
        // The slider runs from 0 to 1 and the speed from 0 to 2, so the middle, 0.5, is the normal
        // pace. The listener is added first so that setting the value can reach the systems.
        pace.ValueChanged.Add(value => Array.ForEach(all, system => system.SimulationSpeed = value * 2));
        pace.Value = 0.5f;
    }

    /// <summary>
    /// Places a system just above the ground and turns it by -90 degrees around X, so that it sends
    /// its particles upwards.
    /// </summary>
    private static ParticleSystem Add(WorldView world, string name, float x, Material material)
    {
        var system = world.Add<ParticleSystem>(name, new Vector3(x, 0.05f, 0));
        system.Transform.Euler = new Vector3(-90, 0, 0);
        system.SharedMaterial = material;
        return system;
    }

    private sealed class Circling : Component
    {
        protected override void OnFrame()
        {
            var (sin, cos) = MathF.SinCos(Time.Now * 2);
            // Worked out from the clock alone, so no error adds up. The box runs an oval of 2.8 by
            // 1.2 in about 3.1 s, between the heights 1.2 and 1.8.
            Transform.LocalPosition = new Vector3(cos * 2.8f, 1.5f + MathF.Sin(Time.Now * 3) * 0.3f, sin * 1.2f);
        }
    }
}
