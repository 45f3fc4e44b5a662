/*
 * Makes the meshes that effects give to their particle systems, once, when the static fields are
 * initialised. Make turns lines of part notation into a mesh through ModelBuilder, the mote and
 * the sole are put together corner by corner, and the discs come from WorldMeshes. EffectBuilder
 * and ScreenEffects use the fields directly, while Build packs the same meshes by name.
 */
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
    public static readonly Mesh Mote = MakeMote();
    public static readonly Mesh Glow = WorldMeshes.From(WorldMeshes.Disc(Color.White), "glow");
    public static readonly Mesh Ring = WorldMeshes.From(WorldMeshes.Disc(Color.White, 0.72f), "ring");

    /// <summary>Where a raindrop has landed.</summary>
    public static readonly Mesh Ripple = WorldMeshes.From(WorldMeshes.Disc(Color.White, 0.72f, sides: 10), "ripple");
    /// <summary>
    /// Both side tubes start on points of the main one, (-0.15, 2, -0.1) and (0, 4.3, 0.1). Move
    /// them together, or the branches come loose.
    /// </summary>
    public static readonly Mesh Lightning = Make("lightning",
        "tube 0,0,0,.1 .3,1.3,.05,.08 -.15,2,-.1,.09 .35,3.4,0,.08 0,4.3,.1,.1 .5,6,0,.11 .1,7.4,-.1,.12 .6,12,0,.16 white n4 !",
        "tube -.15,2,-.1,.05 -.7,1.5,0,.035 -.95,.9,.1,.01 white n4 !", "tube 0,4.3,.1,.06 .7,3.7,.3,.04 .8,2.9,.4,.03 1.2,2.4,.4,.01 white n4 !");

    public override void Build(Pack pack)
    {
        // The key ends in the mesh's name, so names have to differ. A new shape is packed only
        // once it is listed here.
        foreach (var mesh in new[] { Splinter, Pebble, Bolt, Leaf, Sole, Puff, Ball, Mote, Glow, Ring, Ripple, Lightning }) pack.Add("xor/all/effect_shape/" + mesh.Name, mesh);
    }

    /// <summary>A point of light: a ball so small that the twenty triangles of an icosahedron make it round.</summary>
    private static Mesh MakeMote()
    {
        // The twelve corners are the cyclic orders of (0, ±1, ±1.618). Neighbours such as (0, -1,
        // 1.618) and (0, 1, 1.618) are then exactly 2 apart, which IsSide relies on.
        float golden = (1 + MathF.Sqrt(5)) / 2;
        var points = new List<Vector3>();
        foreach (float a in (float[])[-1, 1])
            foreach (float b in (float[])[-golden, golden]) points.AddRange([new(0, a, b), new(a, b, 0), new(b, 0, a)]);
        var mote = new Model();
        foreach (var a in points)
            foreach (var b in points)
                foreach (var c in points)
                {
                    // Neighbours are 2 apart. Of each triangle's six orders this takes the one that starts with the first corner and faces outwards.
                    bool isTriangle = IsSide(a, b) && IsSide(b, c) && IsSide(c, a) && points.IndexOf(a) < int.Min(points.IndexOf(b), points.IndexOf(c));
                    // The cross product is the triangle's normal. If it points towards the middle,
                    // this order is dropped, and the one with b and c swapped is kept.
                    if (!isTriangle || Vector3.Dot(Vector3.Cross(b - a, c - a), a) < 0) continue;
                    foreach (var corner in (Vector3[])[a, b, c])
                        mote.Corners.Add(new Model.Corner(Vector3.Normalize(corner) / 2, Vector3.Normalize(corner), Color.White, Thin: false, Bone: 0));
                }
        return WorldMeshes.From(mote, "mote");

        // The tolerance only absorbs rounding: the next larger distance is about 3.24, and a
        // corner is 0 from itself, so repeated corners fail too.
        static bool IsSide(Vector3 a, Vector3 b) => MathF.Abs(Vector3.Distance(a, b) - 2) < 0.01f;
    }

    /// <summary>Flat and with few corners, for there are many of them.</summary>
    private static Mesh MakeSole()
    {
        Vector2[] outline = [new(-0.13f, -0.5f), new(0.13f, -0.5f), new(0.15f, -0.15f), new(0.21f, 0.2f), new(0.12f, 0.5f), new(-0.14f, 0.45f), new(-0.17f, 0)];
        var sole = new Model();
        // A fan round the first corner: seven corners give five triangles. Seen from there, the
        // others must follow each other in one turning direction, which the slight dent at (0.15,
        // -0.15) still does.
        for (int i = 2; i < outline.Length; i++)
            foreach (var corner in new[] { outline[0], outline[i - 1], outline[i] })
                sole.Corners.Add(new Model.Corner(new Vector3(corner, 0), -Vector3.UnitZ, Color.White, Thin: false, Bone: 0));
        return WorldMeshes.From(sole, "sole");
    }

    private static Mesh Make(string name, params string[] parts)
    {
        // The seed is taken from the name, so renaming a shape can change its look as well as its
        // key. All parts go into one builder and become a single mesh.
        var builder = new ModelBuilder(ModelBuilder.Seed(name));
        foreach (string part in parts) builder.Add(ModelPart.Parse(part));
        return WorldMeshes.From(builder.Result, name);
    }
}
