namespace Game.Content;

/// <summary>What flies about in effects. All are white: their particles have the colours.</summary>
public sealed class EffectShapes : ContentPart
{
    public static readonly Mesh Splinter = Make("splinter", "plate .22 -.5,-.08 .1,-.17 .5,.06 -.2,.16 white");
    public static readonly Mesh Pebble = Make("pebble", "rock 1,1,1 white q0");
    public static readonly Mesh Bolt = Make("bolt", "cyl .3,.3,.9 white n6");
    public static readonly Mesh Leaf = Make("leaf", "plate .03 -.5,0 -.1,.22 .5,0 -.1,-.22 white ^");
    public static readonly Mesh Sole = Make("sole", "plate .02 -.13,-.5 .13,-.5 .15,-.15 .21,.2 .15,.45 -.08,.5 -.2,.25 -.15,-.15 white");
    public static readonly Mesh Puff = Make("puff", "ball 1,.88,1 white q2 s.85");
    public static readonly Mesh Ball = Make("ball", "ball 1,1,1 white");
    public static readonly Mesh Glow = WorldMeshes.From(WorldMeshes.Disc(Color.White), "glow");
    public static readonly Mesh Ring = WorldMeshes.From(WorldMeshes.Disc(Color.White, 0.72f), "ring");
    public static readonly Mesh Lightning = Make("lightning", "tube 0,0,0,.1 .3,1.3,.05,.08 -.15,2,-.1,.09 .35,3.4,0,.08 0,4.3,.1,.1 .5,6,0,.11 .1,7.4,-.1,.12 .6,12,0,.16 white n4 !",
        "tube -.15,2,-.1,.05 -.7,1.5,0,.035 -.95,.9,.1,.01 white n4 !", "tube 0,4.3,.1,.06 .7,3.7,.3,.04 .8,2.9,.4,.03 1.2,2.4,.4,.01 white n4 !");

    public override void Build(Pack pack)
    {
        foreach (var mesh in new[] { Splinter, Pebble, Bolt, Leaf, Sole, Puff, Ball, Glow, Ring, Lightning }) pack.Add("xor/all/effect_shape/" + mesh.Name, mesh);
    }

    private static Mesh Make(string name, params string[] parts)
    {
        var builder = new ModelBuilder(ModelBuilder.Seed(name));
        foreach (string part in parts) builder.Add(ModelPart.Parse(part));
        return WorldMeshes.From(builder.Result, name);
    }
}
