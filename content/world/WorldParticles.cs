namespace Game.Content;

/// <summary>Small effects that belong to the world itself.</summary>
public static class WorldParticles
{
    /// <summary>Glowing bits that rise from a fire and die in the air.</summary>
    public static SceneObject Sparks()
    {
        var sparks = new SceneObject("sparks").Add<ParticleSystem>();
        sparks.Transform.LocalEuler = new Vector3(-90, 0, 0); // they fly along the forward axis
        sparks.Rate = 5;
        sparks.MaxCount = 20;
        sparks.SourceRadius = 0.16f;
        sparks.SourceAngle = 14;
        (sparks.Lifetime, sparks.Speed) = (new FloatRange(1.2f, 2.6f), new FloatRange(0.45f, 0.9f));
        sparks.Size = new FloatRange(0.7f, 1.3f);
        sparks.SizeOverLife = Curve.Line(0, 1, 1, 0.2f);
        sparks.Force = new Vector3(0.12f, 0, 0.05f);
        sparks.SpinPerAxis = new Vector3(90, 130, 0);
        sparks.Facing = ParticleFacing.World;
        sparks.ParticleMesh = WorldMeshes.From(ModelBuilder.Get("spark"), "spark");
        (sparks.SharedMaterial, sparks.CastsShadow) = (WorldMaterials.Solid, false);
        return sparks.Owner;
    }

    /// <summary>Sand thrown up behind a running player.</summary>
    public static SceneObject RunPuffs()
    {
        var puffs = new SceneObject("run_puffs").Add<ParticleSystem>();
        puffs.InWorld = true;
        puffs.Rate = 0;
        puffs.RateByWay = 2.6f;
        puffs.MaxCount = 6;
        puffs.Source = ParticleShape.Point;
        puffs.Speed = 0;
        puffs.Lifetime = 0.5f;
        puffs.Size = new FloatRange(0.17f, 0.22f);
        puffs.SizeOverLife = Curve.Line(0, 1, 1, 0.35f);
        puffs.StartTurn = new FloatRange(0, 360);
        puffs.Facing = ParticleFacing.World;
        puffs.ParticleMesh = WorldMeshes.From(ModelBuilder.Get("puff"), "puff");
        (puffs.SharedMaterial, puffs.CastsShadow) = (WorldMaterials.Solid, false);
        return puffs.Owner;
    }

    /// <summary>
    /// Prints that stay on the ground for a while. Players with the skill for tracks see them in the players' colours.
    /// </summary>
    public static SceneObject FootPrints()
    {
        var prints = new SceneObject("foot_prints").Add<ParticleSystem>();
        prints.InWorld = true;
        prints.Rate = 0;
        prints.RateByWay = 3.2f;
        prints.MaxCount = 24;
        prints.Source = ParticleShape.Box;
        prints.SourceSize = new Vector3(0.16f, 0, 0);
        prints.Speed = 0;
        prints.Lifetime = 5;
        (prints.Size, prints.ColorOverLife) = (0.13f, new Gradient { Alphas = [new(0, 1), new(0.7f, 1), new(1, 0)] });
        (prints.Facing, prints.ParticleMesh) = (ParticleFacing.World, EffectShapes.Sole);
        // The material has the colour: adventurers see that of the player in its place.
        (prints.SharedMaterial, prints.CastsShadow) = (new Material(WorldMaterials.Disc) { Name = "print", Color = Palette.Get("woodd").WithAlpha(0.3f) }, false);
        return prints.Owner;
    }
}
