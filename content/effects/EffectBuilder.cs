namespace Game.Content;

/// <summary>
/// Builds the template of an effect from a few kinds of particles. Colours are names of the palette; "a/b" stands for all
/// between; nothing fades but light: solid things shrink away.
/// </summary>
internal sealed class EffectBuilder(string name)
{
    private static readonly Curve shrink = new(new(0, 1), new(0.6f, 1, 0, 0), new(1, 0, -3, 0));
    private static readonly Curve swell = new(new(0, 0.3f, 8, 8), new(0.25f, 1, 0.6f, 0.6f), new(1, 0, -1.6f, 0));
    private static readonly Curve open = new(new(0, 0.15f, 3.4f, 3.4f), new(1, 1, 0.1f, 0));
    private static readonly Gradient fade = new() { Alphas = [new(0, 1), new(0.4f, 0.85f), new(1, 0)] };
    private static readonly Gradient thinOut = new() { Alphas = [new(0, 0.75f), new(0.3f, 0.6f), new(1, 0)] };

    /// <summary>Larger lumps of dust are drawn soft. Solid ones would look like stones.</summary>
    private const float LargestSolid = 0.35f;

    private readonly SceneObject root = new(name);
    private readonly List<EffectCtrl.SoundInfo> sounds = [];
    private float seconds = 0.1f;

    /// <summary>Bits that burst out, turn over and fall.</summary>
    public EffectBuilder Chips(Mesh shape, string colors, int count, float size = 0.16f, float speed = 2.8f, float seconds = 0.7f)
    {
        var bits = Burst(shape, WorldMaterials.Solid, colors, count, seconds, size);
        bits.Source = ParticleShape.Cone;
        bits.SourceAngle = 55;
        bits.SourceRadius = 0.15f;
        bits.Speed = (speed * 0.5f, speed);
        bits.Gravity = 0.8f;
        bits.SizeOverLife = shrink;
        bits.StartRotation = new Vector3(20, 70, 0);
        bits.SpinPerAxis = new Vector3(310, 190, 90);
        bits.StartTurn = (0, 360);
        return this;
    }

    /// <summary>Dust or smoke that swells and drifts off: lumps that shrink, or clouds that thin out.</summary>
    /// <param name="spread">How far the dust spreads to the left and right, instead of rising from one point.</param>
    public EffectBuilder Puffs(string colors, int count, float size = 0.3f, float speed = 0.9f, float seconds = 0.7f, float rise = 0.5f, float spread = 0)
    {
        ParticleSystem dust;
        if (size > LargestSolid)
        {
            dust = Burst(null, WorldMaterials.Smoke, colors, (count + 1) / 2, seconds * 1.6f, size * 2.1f);
            dust.Facing = ParticleFacing.Camera;
            dust.SizeOverLife = Curve.Line(0, 0.4f, 1, 1);
            dust.ColorOverLife = thinOut;
        }
        else
        {
            dust = Burst(EffectShapes.Puff, WorldMaterials.Solid, colors, count, seconds, size);
            dust.SizeOverLife = swell;
        }
        (dust.Source, dust.SourceRadius) = (ParticleShape.Hemisphere, size * 0.5f);
        if (spread > 0) (dust.Source, dust.SourceSize) = (ParticleShape.Box, new Vector3(spread * 2, 0.6f, 0.1f));
        dust.Speed = (speed * 0.4f, speed);
        dust.Drag = 2.2f;
        dust.Force = new Vector3(0, rise, 0);
        dust.StartTurn = (0, 360);
        dust.Spin = (-40, 40);
        dust.CastsShadow = false;
        return this;
    }

    /// <summary>Glowing balls of fire.</summary>
    public EffectBuilder Flames(string colors, int count, float size, float speed, float seconds)
    {
        var balls = Burst(EffectShapes.Puff, WorldMaterials.Disc, colors, count, seconds, size);
        balls.Source = ParticleShape.Hemisphere;
        balls.SourceRadius = size * 0.5f;
        balls.StartTurn = (0, 360);
        balls.Speed = (speed * 0.4f, speed);
        balls.Drag = 2.2f;
        balls.Force = new Vector3(0, 1.2f, 0);
        balls.SizeOverLife = swell;
        return this;
    }

    /// <summary>Glowing streaks that fly off.</summary>
    public EffectBuilder Sparks(string colors, int count, float speed = 3.4f, float seconds = 0.4f, float size = 0.035f, float angle = 70)
    {
        var sparks = Burst(null, WorldMaterials.Disc, colors, count, seconds, size);
        sparks.Source = ParticleShape.Cone;
        sparks.SourceAngle = angle;
        sparks.SourceRadius = 0.05f;
        sparks.Speed = (speed * 0.5f, speed);
        sparks.Gravity = 0.5f;
        sparks.Drag = 1.5f;
        sparks.Facing = ParticleFacing.Velocity;
        sparks.Length = 5;
        sparks.SizeOverLife = shrink;
        return this;
    }

    /// <summary>Points of light that rise round a character.</summary>
    public EffectBuilder Motes(string colors, int count, float height = 1.3f, float seconds = 0.9f, float size = 0.1f, float radius = 0.45f)
    {
        var motes = Burst(EffectShapes.Mote, WorldMaterials.Disc, colors, count, seconds, size);
        motes.Bursts = [];
        motes.Rate = count / (seconds * 0.5f);
        motes.Duration = seconds * 0.5f;
        (motes.Source, motes.SourceSize) = (ParticleShape.Box, new Vector3(radius * 2, radius * 2, 0.2f));
        (motes.Speed, motes.SizeOverLife) = ((height * 0.7f / seconds, height * 1.3f / seconds), swell);
        return this;
    }

    /// <summary>A ring that opens on the ground.</summary>
    public EffectBuilder Ring(string color, float radius = 0.9f, float seconds = 0.45f)
    {
        var ring = Burst(EffectShapes.Ring, WorldMaterials.Disc, color, 1, seconds, radius);
        ring.Source = ParticleShape.Point;
        ring.Speed = 0;
        ring.SizeOverLife = open;
        ring.ColorOverLife = fade;
        ring.Transform.LocalPosition = new Vector3(0, 0.04f, 0);
        return this;
    }

    /// <summary>A burst of light that is gone at once.</summary>
    public EffectBuilder Flash(string colors, float size = 0.5f, float seconds = 0.16f)
    {
        var flash = Burst(EffectShapes.Ball, WorldMaterials.Disc, colors, 1, seconds, size);
        flash.Source = ParticleShape.Point;
        flash.Speed = 0;
        flash.SizeOverLife = open;
        flash.ColorOverLife = fade;
        return this;
    }

    /// <summary>The model itself, which breaks into its parts.</summary>
    public EffectBuilder Breaks(string model, float speed = 2.2f) => Add(Breakage.Make(model, speed));

    /// <summary>A tree that falls over and raises dust and leaves where its crown lands.</summary>
    /// <param name="lean">Where it leans</param>
    public EffectBuilder Falls(string tree, Vector3 lean, float stump, float height)
    {
        Puffs("sandl/mossl", 9, 0.42f, 1.7f, 0.9f).Chips(EffectShapes.Leaf, "leaf/mossl", 22, 0.24f, 3, 1.3f).Later(0.92f, Vector3.UnitZ * height);
        var felled = Breakage.Fell(tree, stump);
        var turns = root.Add<FelledTree>();
        (turns.model, turns.lean) = (felled.Transform.FindChild("tree/model"), lean);
        return Add(felled);
    }

    /// <summary>Gives the last two kinds of particles another time and place.</summary>
    public EffectBuilder Later(float delay, Vector3 place)
    {
        for (int i = root.Transform.ChildCount - 2; i < root.Transform.ChildCount; i++)
        {
            root.Transform.Child(i).LocalPosition += place;
            root.Transform.Child(i).Get<ParticleSystem>().StartDelay = delay;
        }
        return this;
    }

    private EffectBuilder Add(SceneObject played)
    {
        played.Transform.SetParent(root.Transform, keepWorld: false);
        seconds = 2.2f;
        return this;
    }

    /// <summary>Lifts the parts added so far off the ground.</summary>
    public EffectBuilder At(float height)
    {
        for (int i = 0; i < root.Transform.ChildCount; i++) root.Transform.Child(i).LocalPosition += new Vector3(0, height, 0);
        return this;
    }

    /// <summary>The thing that was struck rocks.</summary>
    public EffectBuilder Rocks()
    {
        root.Add<Rocking>();
        return this;
    }

    /// <summary>Gives a length to those who wait for its end.</summary>
    public EffectBuilder Lasts(float seconds)
    {
        this.seconds = seconds;
        return this;
    }

    /// <summary>Adds a sound to the one that all breaking things share.</summary>
    public EffectBuilder Sounds(SoundEffect effect)
    {
        var sound = effect.Finish();
        var samples = new short[sound.Length];
        for (int i = 0; i < samples.Length; i++) samples[i] = (short)MathF.Round((sound.Left[i] + sound.Right[i]) / 2 * short.MaxValue);
        sounds.Add(new EffectCtrl.SoundInfo { clip = new AudioClip(samples, 1, SoundBuffer.Rate) { Name = root.Name }, endTime = 0.1f });
        return this;
    }

    public SceneObject Finish()
    {
        var control = root.Add<EffectCtrl>();
        control.Reset();
        (control.time, control.soundInfos) = (seconds, [.. sounds]);
        return root;
    }

    /// <summary>Makes the effect repeat until it is stopped, and follow its character.</summary>
    public SceneObject FinishLoop(float seconds = 1)
    {
        for (int i = 0; i < root.Transform.ChildCount; i++)
        {
            var system = root.Transform.Child(i).Get<ParticleSystem>();
            system.Loops = true;
            system.Duration = seconds;
            system.InWorld = false;
            if (system.Bursts.Length > 0) (system.Rate, system.Bursts) = (system.Bursts[0].Count.To / seconds, []);
        }
        var effect = root.Add<EffectCtrl>();
        effect.flags |= EffectCtrl.Flag.IsLoop;
        effect.Reset();
        return root;
    }

    private ParticleSystem Burst(Mesh shape, Material material, string colors, int count, float seconds, float size)
    {
        var owner = new SceneObject(shape == null ? "spark" : shape.Name);
        owner.Transform.SetParent(root.Transform, keepWorld: false);
        // Particles fly forward, which is up from here.
        owner.Transform.LocalEuler = new Vector3(-90, 0, 0);
        var system = owner.Add<ParticleSystem>();
        system.SharedMaterial = material;
        system.ParticleMesh = shape;
        system.Facing = ParticleFacing.World;
        system.InWorld = true;
        system.Loops = false;
        system.Duration = 0.1f;
        system.Rate = 0;
        system.Bursts = [new ParticleBurst(0, count)];
        (system.Lifetime, system.Size) = (count == 1 ? seconds : (seconds * 0.6f, seconds), count == 1 ? size : (size * 0.6f, size));
        string[] names = colors.Split('/');
        (system.ColorFrom, system.ColorTo) = (Palette.Get(names[0]), Palette.Get(names[^1]));
        return system;
    }
}
