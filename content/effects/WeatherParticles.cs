/*
 * Builds particle effects in code, each as a small tree of scene objects whose root goes back to
 * the caller. Steady effects start from Loop, either directly or through Soft, which adds the look
 * of smoke. Bolt is a single event: its layers come from Burst, which is Loop with a rate of zero
 * and one volley, and they hang below the warning ring, each with its own start delay. The helpers
 * set defaults first, so a method changes them only after the helper has returned.
 */
namespace Game.Content;

/// <summary>Rain, storm, smoke and lightning, for the weather and a few things on the island.</summary>
internal static class WeatherParticles
{
    private static readonly Color drop = Color.Hex("#CFEAF2").WithAlpha(0.42f), flash = Color.Hex("#EAF6FF");

    /// <summary>
    /// Opens from a tenth of the size, fast at first and hardly moving at the end.
    /// </summary>
    private static readonly Curve open = new(new(0, 0.1f, 3, 3), new(1, 1, 0.2f, 0));
    /// <summary>
    /// Fades in over the first quarter and out after 0.7 of the life, so that streaks neither pop
    /// up nor break off.
    /// </summary>
    private static readonly Gradient veil = new() { Alphas = [new(0, 0), new(0.25f, 1), new(0.7f, 1), new(1, 0)] };
    private static readonly Gradient fade = new() { Alphas = [new(0, 1), new(0.4f, 0.7f), new(1, 0)] };

    /// <summary>Rain around the object it belongs to, with rings where the drops land.</summary>
    public static SceneObject Rain()
    {
        // A drop lives 0.4 to 0.5 seconds at a speed of 13 to 16, so it travels 5.2 to 8 units.
        // That has to fit the start height of 6.5: change one of the three and drops end in the
        // air or run far below the ground.
        var rain = Loop("rain", null, WorldMaterials.Disc, rate: 1500, seconds: 0.5f);
        // Particles fly forward. Turned like this, that is down and a little with the wind.
        (rain.Transform.LocalPosition, rain.Transform.LocalEuler) = (new Vector3(0.6f, 6.5f, 3), new Vector3(84, -90, 0));
        rain.Source = ParticleShape.Box;
        // The box turns with the object. Its thin side lies along the flight, which makes it a
        // nearly level sheet overhead.
        rain.SourceSize = new Vector3(15, 17, 0.5f);
        rain.Speed = (13, 16);
        rain.Facing = ParticleFacing.Velocity;
        rain.Length = 26;
        rain.Size = (0.011f, 0.018f);
        (rain.ColorFrom, rain.ColorTo) = (drop, drop);

        var rings = Loop("rings", EffectShapes.Ripple, WorldMaterials.Disc, rate: 70, seconds: 0.4f);
        // The parent is tilted, and the rings would tilt with it. So they are hung below it first,
        // and then get their place and rotation in world terms, which keeps them flat just above
        // the ground.
        rings.Transform.SetParent(rain.Transform, keepWorld: false);
        (rings.Transform.Position, rings.Transform.Rotation) = (new Vector3(0, 0.03f, 3), Quaternion.Identity);
        rings.Source = ParticleShape.Box;
        rings.SourceSize = new Vector3(20, 0.01f, 18);
        rings.Speed = 0;
        rings.Size = (0.1f, 0.2f);
        rings.SizeOverLife = open;
        rings.ColorOverLife = fade;
        (rings.ColorFrom, rings.ColorTo) = (drop, drop);
        rain.InWorld = rings.InWorld = true; // the player turns below it
        return rain.Owner;
    }

    /// <summary>A squall over the ground round the player: streaks of wind, veils of sand, and leaves.</summary>
    public static SceneObject Storm()
    {
        // Soft makes lumps that face the camera; the facing and length set below draw them out
        // along their flight instead.
        var sand = Soft("storm", rate: 150, seconds: 2, size: (0.9f, 1.7f), alpha: 0.55f);
        // Only the root is turned. Wind and leaves are hung below it without a turn of their own,
        // so all three layers blow the same way.
        sand.Transform.LocalEuler = new Vector3(0, 90, 0);
        sand.Source = ParticleShape.Box;
        sand.SourceSize = new Vector3(40, 0.5f, 36);
        sand.Speed = (7, 11);
        (sand.Facing, sand.Length) = (ParticleFacing.Velocity, 4);
        (sand.ColorFrom, sand.ColorTo) = (Palette.Get("cream"), Palette.Get("sand"));

        var wind = Loop("wind", null, WorldMaterials.Smoke, rate: 170, seconds: 0.7f);
        wind.Transform.SetParent(sand.Transform, keepWorld: false);
        wind.Transform.LocalPosition = new Vector3(0, 1.2f, 0);
        wind.Source = ParticleShape.Box;
        wind.SourceSize = new Vector3(40, 3, 36);
        wind.Speed = (13, 18);
        wind.Facing = ParticleFacing.Velocity;
        wind.Length = 50;
        wind.Size = (0.06f, 0.1f);
        wind.ColorOverLife = veil;
        (wind.ColorFrom, wind.ColorTo) = (Color.White.WithAlpha(0.6f), Color.White);

        var leaves = Loop("leaves", EffectShapes.Leaf, WorldMaterials.Solid, rate: 170, seconds: 1.5f);
        leaves.Transform.SetParent(sand.Transform, keepWorld: false);
        leaves.Source = ParticleShape.Box;
        leaves.SourceSize = new Vector3(40, 4, 36);
        leaves.Speed = (8, 13);
        leaves.Force = new Vector3(0, 1.5f, 0);
        leaves.Size = (0.2f, 0.34f);
        leaves.SpinPerAxis = new Vector3(500, 300, 200);
        leaves.StartTurn = (0, 360);
        (leaves.ColorFrom, leaves.ColorTo) = (Palette.Get("leaf"), Palette.Get("mossl"));
        return sand.Owner;
    }

    /// <summary>A cloud that one can hide in. It thins out once it is stopped.</summary>
    public static SceneObject Cloud()
    {
        var smoke = Soft("cloud", rate: 20, seconds: 3, size: (2.1f, 2.9f), alpha: 0.5f); // who stands in it still sees himself
        // Turns forward to up, so the dome stands on the ground. Smoke, steam, sparks and thrown
        // earth use the same turn.
        smoke.Transform.LocalEuler = new Vector3(-90, 0, 0);
        smoke.Source = ParticleShape.Hemisphere;
        smoke.SourceRadius = 1.4f;
        // Slow and braked by drag, so the lumps stay near the spot during their 2.4 to 3 seconds.
        smoke.Speed = (0.35f, 0.9f);
        smoke.Drag = 0.6f;
        smoke.SharedMaterial = WorldMaterials.Cloud;
        (smoke.ColorFrom, smoke.ColorTo) = (Palette.Get("stonel"), Palette.Get("white"));
        return smoke.Owner;
    }

    /// <summary>
    /// A column over something that smoulders: thin and dark at its foot, wide and light where the wind takes it.
    /// </summary>
    public static SceneObject Smoke()
    {
        // The column gets its shape from the size curve below, which replaces the one from Soft: a
        // puff starts at a fifth of its size, 0.22 to 0.32, and ends at 1.1 to 1.6.
        var smoke = Soft("smoke", rate: 9, seconds: 4, size: (1.1f, 1.6f), alpha: 0.62f);
        smoke.Transform.LocalEuler = new Vector3(-90, 0, 0);
        smoke.Source = ParticleShape.Cone;
        smoke.SourceRadius = 0.06f;
        smoke.SourceAngle = 5;
        // With a life of 3.2 to 4 seconds this alone carries a puff about 2.6 to 4.2 units up.
        smoke.Speed = (0.8f, 1.05f);
        (smoke.SizeOverLife, smoke.Force) = (Curve.Line(0, 0.2f, 1, 1), new Vector3(0.16f, 0, 0.04f));
        (smoke.ColorFrom, smoke.ColorTo) = (Palette.Get("stone"), Palette.Get("stonel"));
        return smoke.Owner;
    }

    /// <summary>Steam over something that boils.</summary>
    public static SceneObject Steam()
    {
        var steam = Soft("steam", rate: 4, seconds: 2, size: (0.35f, 0.6f), alpha: 0.45f);
        steam.Transform.LocalEuler = new Vector3(-90, 0, 0);
        steam.Source = ParticleShape.Cone;
        steam.SourceRadius = 0.1f;
        steam.SourceAngle = 6;
        steam.Speed = (0.4f, 0.6f);
        steam.Force = new Vector3(0.16f, 0, 0.04f);
        (steam.ColorFrom, steam.ColorTo) = (Palette.Get("cream"), Palette.Get("white"));
        return steam.Owner;
    }

    /// <summary>The burning end of a fuse.</summary>
    public static SceneObject Fuse()
    {
        var sparks = Loop("fuse", null, WorldMaterials.Disc, rate: 45, seconds: 0.3f);
        sparks.Transform.LocalEuler = new Vector3(-90, 0, 0);
        sparks.Source = ParticleShape.Cone;
        sparks.SourceAngle = 60;
        sparks.SourceRadius = 0.01f;
        sparks.Speed = (1, 2.2f);
        sparks.Gravity = 0.6f;
        sparks.Facing = ParticleFacing.Velocity;
        sparks.Length = 4;
        sparks.Size = 0.025f;
        (sparks.ColorFrom, sparks.ColorTo) = (Palette.Get("fire"), Palette.Get("white"));
        return sparks.Owner;
    }

    /// <summary>
    /// The place glows first; then the bolt strikes, twice in a blink, throws up earth and leaves a burnt spot.
    /// The first system plays all others along.
    /// </summary>
    /// <param name="delay">Seconds from the first glow to the blow.</param>
    public static ParticleSystem Bolt(float delay, float radius)
    {
        // The ring lives exactly as long as the delay, so it is gone when the bolt strikes.
        // Meanwhile it closes in: with a radius of 2 its size falls from 4.4 to 1.98. It must be
        // made first, because the local Add hangs every other layer below it.
        var warning = Burst("bolt", EffectShapes.Ring, 1, 0, delay, radius * 2.2f);
        warning.SizeOverLife = Curve.Line(0, 1, 1, 0.45f);
        warning.ColorFrom = flash;
        warning.ColorTo = flash;
        // Outlasts the ring by a tenth of a second, so the glow is still there when the bolt
        // appears.
        Add(Burst("glow", EffectShapes.Glow, 1, 0, delay + 0.1f, radius), flash.WithAlpha(0.5f)).SizeOverLife = Curve.Line(0, 0.2f, 1, 1);

        // With a delay of 1 the first bolt shows from 1 to 1.1 seconds and the second from 1.17 to
        // 1.31. The gap of 0.07 makes the flicker, and the half turn from 20 to 200 degrees keeps
        // the second from looking like the first.
        foreach (var (name, late, seconds, turn) in new[] { ("strike", 0f, 0.1f, 20), ("again", 0.17f, 0.14f, 200) })
        {
            var bolt = Add(Burst(name, EffectShapes.Lightning, 1, delay + late, seconds, 1), flash);
            (bolt.StartRotation, bolt.SharedMaterial) = (new Vector3(0, turn, 0), WorldMaterials.Solid);
        }
        Add(Burst("flare", EffectShapes.Glow, 1, delay, 0.35f, radius * 3.4f), flash.WithAlpha(0.85f)).ColorOverLife = fade;
        // Stays dark for 60% of its 4 seconds, 2.4, and then fades. It lies at 0.015 instead of
        // the 0.04 from Burst, below the other flat layers.
        var spot = Add(Burst("burnt", EffectShapes.Glow, 1, delay + 0.05f, 4, radius * 0.9f), Palette.Get("ink").WithAlpha(0.8f));
        (spot.ColorOverLife, spot.Transform.LocalPosition) = (new Gradient { Alphas = [new(0, 1), new(0.6f, 1), new(1, 0)] }, new Vector3(0, 0.015f, 0));

        // Being more than one, the lumps vary: 0.08 to 0.16 in size and 0.72 to 0.9 seconds in
        // life.
        var earth = Add(Burst("earth", EffectShapes.Pebble, 22, delay, 0.9f, 0.16f), Palette.Get("wet"));
        earth.Source = ParticleShape.Cone;
        earth.SourceAngle = 50;
        earth.Speed = (2.5f, 6);
        earth.Gravity = 1;
        earth.SharedMaterial = WorldMaterials.Solid;
        earth.SpinPerAxis = new Vector3(300, 200, 90);
        earth.SizeOverLife = Curve.Line(0, 1, 1, 0.3f);
        earth.Transform.LocalEuler = new Vector3(-90, 0, 0);
        var steam = Add(Burst("steam", null, 9, delay + 0.05f, 1.6f, 1.3f), Palette.Get("white").WithAlpha(0.7f));
        steam.Source = ParticleShape.Hemisphere;
        steam.SourceRadius = 0.3f;
        steam.Speed = (0.5f, 1.6f);
        steam.Drag = 1.6f;
        steam.Force = new Vector3(0, 0.9f, 0);
        steam.SharedMaterial = WorldMaterials.Smoke;
        // Burst leaves the facing at World, which suits flat shapes on the ground but not steam.
        steam.Facing = ParticleFacing.Camera;
        steam.SizeOverLife = Curve.Line(0, 0.4f, 1, 1);
        steam.ColorOverLife = fade;
        steam.Transform.LocalEuler = new Vector3(-90, 0, 0);
        return warning;

        // Uses the warning ring from the method around it. It keeps the part's local place and
        // returns the part, so that a caller can go on setting it.
        ParticleSystem Add(ParticleSystem part, Color color)
        {
            part.Transform.SetParent(warning.Transform, keepWorld: false);
            (part.ColorFrom, part.ColorTo) = (color, color);
            return part;
        }
    }

    /// <summary>Soft lumps that swell and thin out.</summary>
    private static ParticleSystem Soft(string name, float rate, float seconds, FloatRange size, float alpha)
    {
        var smoke = Loop(name, null, WorldMaterials.Smoke, rate, seconds);
        smoke.Facing = ParticleFacing.Camera;
        smoke.Size = size;
        smoke.SizeOverLife = Curve.Line(0, 0.55f, 1, 1);
        smoke.StartTurn = (0, 360);
        smoke.Spin = (-14, 14);
        // With an alpha of 0.5 a lump goes from 0 to 0.5 at 14% of its life, to 0.4 at 55%, and
        // back to 0.
        smoke.ColorOverLife = new Gradient { Alphas = [new(0, 0), new(0.14f, alpha), new(0.55f, alpha * 0.8f), new(1, 0)] };
        return smoke;
    }

    private static ParticleSystem Loop(string name, Mesh shape, Material material, float rate, float seconds)
    {
        var system = new SceneObject(name).Add<ParticleSystem>();
        system.SharedMaterial = material;
        system.CastsShadow = false;
        system.ParticleMesh = shape;
        (system.Facing, system.InWorld) = (ParticleFacing.World, true);
        system.Rate = rate;
        system.Lifetime = (seconds * 0.8f, seconds);
        // No more than rate times seconds can be alive at once; four are added as a margin. The
        // product is cut to a whole number: the fuse has 45 * 0.3 = 13.5, so 13 + 4 = 17.
        system.MaxCount = (int)(rate * seconds) + 4;
        return system;
    }

    private static ParticleSystem Burst(string name, Mesh shape, int count, float delay, float seconds, float size)
    {
        // The rate of zero leaves the volley as the only source. It also makes Loop set a limit of
        // 4, which has to be replaced by the count below, or larger volleys would be cut short.
        var system = Loop(name, shape, WorldMaterials.Disc, 0, seconds);
        system.Loops = false;
        // Nothing starts by itself: whoever takes the bolt has to play its first system.
        system.PlaysWhenEnabled = false;
        system.Duration = 0.1f;
        system.StartDelay = delay;
        system.Bursts = [new ParticleBurst(0, count)];
        system.MaxCount = count;
        system.Source = ParticleShape.Point;
        system.Speed = 0;
        // A single particle gets exactly the size and life asked for, since the bolt's timing
        // depends on it. Several are spread from half to full size and keep the spread of life
        // from Loop.
        system.Size = count == 1 ? size : (size * 0.5f, size);
        if (count == 1) system.Lifetime = seconds;
        system.Transform.LocalPosition = new Vector3(0, 0.04f, 0);
        return system;
    }
}
