namespace Game.Content;

/// <summary>The shapes of particles. All are white, because each particle has its own colour.</summary>
public sealed class EffectShapes : ContentPart
{
    public static readonly Mesh Splinter = Make("splinter", "plate .22 -.5,-.08 .1,-.17 .5,.06 -.2,.16 white");
    public static readonly Mesh Pebble = Make("pebble", "rock 1,1,1 white q0");
    public static readonly Mesh Bolt = Make("bolt", "cyl .3,.3,.9 white n6");
    public static readonly Mesh Leaf = Make("leaf", "plate .03 -.5,0 -.1,.22 .5,0 -.1,-.22 white ^");
    public static readonly Mesh Sole = MakeSole();
    public static readonly Mesh Puff = Make("puff", "ball 1,.88,1 white q2 s.85");
    public static readonly Mesh Ball = Make("ball", "ball 1,1,1 white");
    public static readonly Mesh Glow = WorldMeshes.From(WorldMeshes.Disc(Color.White), "glow");
    public static readonly Mesh Ring = WorldMeshes.From(WorldMeshes.Disc(Color.White, 0.72f), "ring");
    public static readonly Mesh Crescent = MakeCrescent();
    public static readonly Mesh Lightning = Make("lightning", "tube 0,0,0,.1 .3,1.3,.05,.08 -.15,2,-.1,.09 .35,3.4,0,.08 0,4.3,.1,.1 .5,6,0,.11 .1,7.4,-.1,.12 .6,12,0,.16 white n4 !",
        "tube -.15,2,-.1,.05 -.7,1.5,0,.035 -.95,.9,.1,.01 white n4 !", "tube 0,4.3,.1,.06 .7,3.7,.3,.04 .8,2.9,.4,.03 1.2,2.4,.4,.01 white n4 !");

    public override void Build(Pack pack)
    {
        foreach (var mesh in new[] { Splinter, Pebble, Bolt, Leaf, Sole, Puff, Ball, Glow, Ring, Crescent, Lightning }) pack.Add("xor/all/effect_shape/" + mesh.Name, mesh);
    }

    /// <summary>Flat and with few corners, for there are many of them.</summary>
    private static Mesh MakeSole()
    {
        Vector2[] outline = [new(-0.13f, -0.5f), new(0.13f, -0.5f), new(0.15f, -0.15f), new(0.21f, 0.2f), new(0.12f, 0.5f), new(-0.14f, 0.45f), new(-0.17f, 0)];
        var sole = new Model();
        for (int i = 2; i < outline.Length; i++)
            foreach (var corner in new[] { outline[0], outline[i - 1], outline[i] })
                sole.Corners.Add(new Model.Corner(new Vector3(corner, 0), -Vector3.UnitZ, Color.White, Thin: false, Bone: 0));
        return WorldMeshes.From(sole, "sole");
    }

    /// <summary>Lies flat, open towards the back, and fades out at its inner side.</summary>
    private static Mesh MakeCrescent()
    {
        const int parts = 12;
        const float width = 0.6f;
        var crescent = new Model();
        for (int i = 0; i < parts; i++)
            foreach (var (part, isInner) in new[] { (i, false), (i + 1, true), (i + 1, false), (i, false), (i, true), (i + 1, true) })
            {
                float share = 2f * part / parts - 1;
                var (sin, cos) = MathF.SinCos(share * 1.2f);
                float radius = isInner ? 1 - width * (1 - share * share) : 1;
                crescent.Corners.Add(new Model.Corner(new Vector3(sin * radius, 0, cos * radius), Vector3.UnitY, Color.White.WithAlpha(isInner ? 0 : 1), Thin: false, Bone: 0));
            }
        return WorldMeshes.From(crescent, "crescent");
    }

    private static Mesh Make(string name, params string[] parts)
    {
        var builder = new ModelBuilder(ModelBuilder.Seed(name));
        foreach (string part in parts) builder.Add(ModelPart.Parse(part));
        return WorldMeshes.From(builder.Result, name);
    }
}
