/*
 * Reads a stage's layout line by line and turns it into objects below Root. Build is the way in:
 * the constructor reads the coast and sand ahead, then Run hands each line to a method. Lines
 * depend on earlier ones through from, eye, rafts and the sun's Light, so their order in the
 * layout matters. Ground, patches and strewn plants wait until all lines are read, because they
 * need the finished paths, rafts and taken places. Scenery collects most models and is built last.
 */
namespace Game.Content;

/// <summary>
/// Builds a stage from its layout: light and air, ground and sea, things and people. Makes plain scene
/// objects, so the result can be a scene, a template or a screenshot.
/// </summary>
public sealed partial class StageBuilder
{
    private static readonly DataFile layouts = new("stages"), lights = new("lights");

    private static readonly int[] hills = [3, 6, 1]; // seeds of rocks that look like far islands

    private readonly DataFile.Block layout;
    private readonly Coast coast;
    private readonly Island island;
    private readonly Random random;
    private readonly Scenery scenery;
    private readonly Material water = new(WorldMaterials.Water) { Name = "water" };
    /// <summary>
    /// Circles that plants must keep out of. They are filled while the layout is read, and Grow and
    /// Strew ask for them afterwards through IsTaken.
    /// </summary>
    private readonly List<(Vector2 Place, float Radius)> taken = [];
    private readonly List<Raft> rafts = [];
    private readonly bool withPeople;
    /// <summary>
    /// Offset added to the places on many kinds of lines. It is zero until a "from" line sets it,
    /// and changes only what is placed later: after "from 10,5", a thing at 1,2 stands at 11,7.
    /// </summary>
    private Vector2 from;
    private int islets;

    public readonly SceneObject Root;

    private StageBuilder(string name, bool withPeople)
    {
        this.withPeople = withPeople;
        layout = layouts[name];
        // Seeded by name, so a stage grows the same plants each time it is built.
        random = new Random(ModelBuilder.Seed(name));
        Root = new SceneObject(name);
        float sandy = 0.62f;
        // Read ahead of Run, because the island needs its sand before any line is handled. If
        // several lines give it, the last one counts.
        foreach (string line in layout.Lines)
            if (line.StartsWith("sandy ", StringComparison.Ordinal)) sandy = DataFile.Number(line.AsSpan(6));
        coast = CoastOf(name);
        island = new Island(coast, sandy);
        scenery = new Scenery(Root);
    }

    /// <summary>The stage's own coast, if its layout draws one.</summary>
    public static Coast CoastOf(string name)
    {
        // Each "coast" or "pool" line becomes one closed curve through its corners. Without such a
        // line the stage gets the round coast.
        var lines = layouts[name].Lines.Select(static line => line.Split(' ')).Where(static words => words[0] is "coast" or "pool")
            .Select(static words => Coast.Curve(Array.ConvertAll(words[1..], Pair), closed: true, pieces: 4).ToArray()).ToArray();
        return lines.Length == 0 ? Coast.Round : new Coast(lines);
    }

    /// <param name="occupied">Where the game will put things, so that no grass grows through them.</param>
    /// <param name="withPeople">Off for a stage on which the game puts its own characters.</param>
    public static SceneObject Build(string name, IEnumerable<Vector2> occupied = null, bool withPeople = true)
    {
        var stage = new StageBuilder(name, withPeople);
        // Entered before Run, so plants respect these places too. With IsTaken's margin they stay
        // 0.8 away.
        if (occupied is not null) stage.taken.AddRange(occupied.Select(static place => (place, 0.7f)));
        stage.Run();
        return stage.Root;
    }

    private void Run()
    {
        // Held back to the end, so that a thing named further down the layout still keeps plants
        // off its place.
        List<string[]> strews = [], patches = [];
        // The ground's middle and radius unless the layout says otherwise: "shadow" moves the
        // middle, and "wide" or "walkable" lifts the limit on the radius.
        Vector2 center = new(0, 13);
        float radius = 26;
        foreach (string line in layout.Lines)
        {
            string[] words = line.Split(' ');
            switch (words[0])
            {
                case "light": AddAir(words[1]); break;
                case "eye": AddCamera(ModelPart.Vector(words[1]), ModelPart.Vector(words[2]), DataFile.Number(words[3])); break;
                case "shadow":
                    // Three numbers that are not a point in space: 0,13,40 means the middle (0,
                    // 13) and a square of side 40.
                    var at = ModelPart.Vector(words[1]);
                    center = new Vector2(at.X, at.Y);
                    PlaceShadow(center, side: at.Z);
                    break;
                case "strew": strews.Add(words); break;
                case "sandy" or "coast" or "pool": break;
                case "cliff": AddCliff(words); break;
                case "body": AddBody(words); break;
                case "drift": Drift(Pair(words[1])); break;
                // A walkable stage is a wide one with floor colliders. Both need the sun, so
                // "light" must come first.
                case "walkable":
                    AddFloor();
                    goto case "wide";
                case "wide":
                    radius = float.MaxValue;
                    Root.GetInChildren<Light>(inactiveToo: true).Add<StageSun>();
                    break;
                case "from": from = Pair(words[1]); break;
                case "path": island.Paths.Add(new Island.Path(from + Pair(words[1]), from + Pair(words[2]), DataFile.Number(words[3]))); break;
                case "trail": island.AddTrail(DataFile.Number(words[1]), Array.ConvertAll(words[2..], place => from + Pair(place))); break;
                case "meadow": island.Meadows.Add(new Island.Path(from + Pair(words[1]), from + Pair(words[2]), DataFile.Number(words[3]))); break;
                case "glow": AddGlow(ModelPart.Vector(words[1])); break;
                case "islet": AddIslet(DataFile.Numbers(words[1])); break;
                case "cloud": AddCloud(DataFile.Numbers(words[1])); break;
                case "landmark":
                    AddThing(words[1], DataFile.Numbers(words[2]), [], isTall: true);
                    AddBody(from + Pair(words[2]), DataFile.Number(words[3]));
                    break;
                case "refuge":
                    var refuge = AddEmpty("Refuge");
                    refuge.LocalPosition = OnGround(from + Pair(words[1]));
                    WorldSigns.AddShelterRing(refuge.Owner, DataFile.Number(words[2]));
                    break;
                case "tall": AddThing(words[1], DataFile.Numbers(words[2]), [], isTall: true); break;
                case "patch": patches.Add(words); break;
                case "pennants": AddPennants(ModelPart.Vector(words[1]), ModelPart.Vector(words[2])); break;
                default:
                    // Figures are looked up first, and any other word is taken as a model's name.
                    // With people off, a figure's line is dropped here and does not fall through
                    // to AddThing.
                    if (Figures.Find(words[0]) is var (job, changes))
                    {
                        if (withPeople) AddFigure(words, job, changes);
                    }
                    else AddThing(words[0], DataFile.Numbers(words[1]), words);
                    break;
            }
        }
        AddGround(center, radius);
        // Patches and strews draw from one random sequence in this order, so adding a patch or
        // changing its count moves all the plants that follow.
        foreach (string[] patch in patches) Grow(patch);
        foreach (string[] strew in strews) Strew(strew);
        scenery.Build();
    }

    /// <summary>
    /// A place on the map: the second number ends up as the world's Z, not its height.
    /// </summary>
    private static Vector2 Pair(string text) => ModelPart.Vector(text) is var v ? new Vector2(v.X, v.Y) : default;

    /// <summary>
    /// Scale, then turn, then move. In another order the size or the turn would also change the
    /// place.
    /// </summary>
    private static Matrix4x4 Place(Vector3 place, Vector3 turn = default, float size = 1) => Matrix4x4.CreateScale(size)
        * Matrix4x4.CreateFromQuaternion(Rotation3.Euler(turn)) * Matrix4x4.CreateTranslation(place);

    /// <summary>
    /// Height comes from the distance to the coast alone, so things, spots and plants agree on it.
    /// </summary>
    private Vector3 OnGround(Vector2 place) => new(place.X, Coast.Height(coast.Inland(place)), place.Y);

    private Transform AddEmpty(string name)
    {
        var made = new SceneObject(name).Transform;
        made.SetParent(Root.Transform, keepWorld: false);
        return made;
    }

    /// <summary>Adds a mesh that throws no shadow.</summary>
    private MeshRenderer Add(string name, Mesh mesh, Material material)
    {
        var renderer = AddEmpty(name).Add<MeshRenderer>();
        renderer.Mesh = mesh;
        renderer.SharedMaterial = material;
        renderer.CastsShadow = false;
        return renderer;
    }

    private void AddGround(Vector2 center, float radius)
    {
        scenery.AddWide(Scenery.Kind.Ground, island.Ground(center, radius));
        Add("Sea", WorldMeshes.Sea(coast), water);
        // The game widens the object with this tag when the raft leaves. It is empty, because our sea reaches the horizon anyway.
        AddEmpty("Water").Owner.Tag = "Water";
        var turns = Vector4.Zero;
        // The turns go to the water in one Vector4, which has room for four rafts. Further rafts
        // still float but the water is not told of them.
        for (int i = 0; i < Math.Min(rafts.Count, 4); i++)
        {
            // Centre in the first two numbers, half size in the last two. The turn follows in
            // radians, though Raft keeps degrees.
            water.Set("_Body" + i, new Vector4(rafts[i].Center, rafts[i].Half.X, rafts[i].Half.Y));
            turns[i] = rafts[i].Turn * MathF.PI / 180;
        }
        water.Set("_Turn", turns);
    }

    /// <summary>
    /// The numbers are x, z, turn, size and height, and the last three may be left out. Callers
    /// with a tall thing pass no words, because their words[2] holds the place and would be read as
    /// a turn.
    /// </summary>
    private void AddThing(string name, float[] at, string[] words, bool isTall = false)
    {
        float At(int index, float otherwise) => at.Length > index ? at[index] : otherwise;
        var place = from + new Vector2(at[0], at[1]);
        float size = At(3, 1), height = At(4, 0);
        var model = ModelBuilder.Get(name);
        var reach = model.Bounds.Extents * size;
        // A negative height means afloat, and the thing becomes a raft. Zero means on the ground,
        // and a positive height is used as it is, for things that stand on others.
        if (height < 0)
        {
            var hull = ModelBuilder.Get("rafthulled").Bounds.Extents * size; // the oar hangs over
            AddRaft(name, new Vector3(place.X, height, place.Y), At(2, 0), size, new Vector2(hull.X, hull.Z));
            return;
        }
        var foot = height == 0 ? OnGround(place) : new Vector3(place.X, height, place.Y);
        // A third word gives a turn about all three axes and replaces the single turn among the
        // numbers.
        var stands = Place(foot, words.Length > 2 ? ModelPart.Vector(words[2]) : new Vector3(0, At(2, 0), 0), size);
        if (isTall) scenery.AddTall(name, model, stands);
        else scenery.Add(Scenery.Kind.Thing, model, stands);
        float radius = MathF.Max(reach.X, reach.Z);
        // Shade is laid on the ground, so things that stand 0.3 or higher get none.
        if (height < 0.3f) AddSpot(place, PropTemplate.ShadeOf(name) * size, WorldMeshes.Shade);
        // Palms and trees block only 0.5 whatever their size, so plants can grow close to them.
        taken.Add((place, name is "palm" or "tree" ? 0.5f : radius));
    }

    /// <summary>
    /// The radius stretches the flat model before Place moves it. The lift of 0.012 keeps it out of
    /// the ground's own plane, where the two would flicker.
    /// </summary>
    private void AddSpot(Vector2 place, float radius, Model spot) =>
        scenery.Add(Scenery.Kind.Spot, spot, Matrix4x4.CreateScale(radius, 1, radius) * Place(OnGround(place) + new Vector3(0, 0.012f, 0)));

    /// <summary>The light of a fire on the ground, and its sparks.</summary>
    private void AddGlow(Vector3 at)
    {
        var place = from + new Vector2(at.X, at.Y);
        // The third number is the radius of the glow, not a height.
        AddSpot(place, at.Z, WorldMeshes.Disc(Color.Hex("#FF9E47").WithAlpha(0.34f)));
        var sparks = WorldParticles.Sparks().Transform;
        sparks.SetParent(Root.Transform, keepWorld: false);
        sparks.LocalPosition = OnGround(place) + new Vector3(0, 0.5f, 0);
    }

    private void AddIslet(float[] at)
    {
        // Islets take the three seeds in turn, so the fourth has the first one's seed again.
        var part = new ModelPart { Shape = "rock", Colors = [Palette.Get("stoned")], Seed = hills[islets++ % hills.Length] };
        part.Sizes.Add([at[2], at[3], at[2] * 0.7f]);
        var builder = new ModelBuilder(3);
        builder.Add(part);
        var model = builder.Result;
        // Every three corners form a triangle. It is coloured as a whole by its mean height, so
        // moss never fades across a face. For an islet of height 10, moss starts at 6.2 in the
        // model, which is 2.2 above the sea once the rock is sunk by 4.
        for (int i = 0; i < model.Corners.Count; i += 3)
        {
            float height = (model.Corners[i].Position.Y + model.Corners[i + 1].Position.Y + model.Corners[i + 2].Position.Y) / 3;
            if (height < at[3] * 0.62f) continue;
            for (int k = i; k < i + 3; k++) model.Corners[k] = model.Corners[k] with { Color = Palette.Get("mossd") };
        }
        scenery.Add(Scenery.Kind.Ground, model, Place(new Vector3(from.X + at[0], Coast.SeaLevel - at[3] * 0.4f, from.Y + at[1])));
    }

    /// <summary>
    /// Unlike on other lines, the second number is the height: x, height, z and size. The shape's
    /// seed comes from x alone.
    /// </summary>
    private void AddCloud(float[] at)
    {
        const float flat = -0.1f;
        var builder = new ModelBuilder(ModelBuilder.Seed(at[0].ToString()));
        // Five tufts in a row, widest in the middle: 1.1, 1.7, 2.2, 1.7, 1.1. The bit test is 1
        // for both -1 and 1, which moves those two 0.2 along Z.
        for (int i = -2; i <= 2; i++)
        {
            float width = i == 0 ? 2.2f : i is -1 or 1 ? 1.7f : 1.1f;
            var part = new ModelPart { Shape = "tuft", Colors = [Palette.Get("white")], Place = new Vector3(i * 0.8f, 0, 0.2f * (i & 1)), Smooth = 0.6f };
            part.Sizes.Add([width, width * 0.45f, width * 0.8f]);
            builder.Add(part);
        }
        var model = builder.Result;
        for (int i = 0; i < model.Corners.Count; i++)
        {
            var corner = model.Corners[i];
            // The tufts' undersides lie in one plane: they would flicker if they differed.
            model.Corners[i] = corner.Position.Y > flat ? corner
                : corner with { Position = corner.Position with { Y = flat }, Normal = -Vector3.UnitY, Color = Palette.Get("white") };
        }
        var cloud = Add("Cloud", WorldMeshes.From(model, "cloud"), WorldMaterials.Far);
        cloud.Transform.LocalPosition = new Vector3(from.X + at[0], at[1], from.Y + at[2]);
        cloud.Transform.LocalScale = new Vector3(at[3]);
    }

    /// <summary>Puts many models of one kind around a place, most of them in the middle.</summary>
    private void Grow(string[] words)
    {
        // Runs after the last line, so from is the last one that the layout set.
        var middle = from + Pair(words[2]);
        float radius = DataFile.Number(words[3]);
        // Counts tries, not plants: a try that lands on poor grass or a taken place is not
        // repeated.
        for (int i = int.Parse(words[4]); i > 0; i--)
        {
            var (sin, cos) = MathF.SinCos(random.NextSingle() * MathF.Tau);
            // An even draw of the distance crowds the middle: half the tries land within half the
            // radius, which is only a quarter of the area.
            var place = middle + new Vector2(sin, cos) * (radius * random.NextSingle());
            float turn = random.NextSingle() * 360, size = 0.8f + 0.5f * random.NextSingle();
            // Skips only after all draws of this try, so a newly blocked place does not shift the
            // plants after it. Strew keeps the same rule.
            if (island.Grass(place) < 0.1f || IsTaken(place)) continue;
            scenery.Add(Scenery.Kind.Ground, ModelBuilder.Get(words[1]), Place(OnGround(place), new Vector3(0, turn, 0), size));
        }
    }

    private bool IsTaken(Vector2 place) => taken.Exists(thing => Vector2.Distance(thing.Place, place) < thing.Radius + 0.1f);

    /// <summary>Strews grass, flowers, pebbles and shells.</summary>
    private void Strew(string[] words)
    {
        int tries = int.Parse(words[1]);
        // Lowest and highest x, then lowest and highest z. These are not moved by from.
        Vector2 x = Pair(words[2]), z = Pair(words[3]);
        for (int i = 0; i < tries; i++)
        {
            var place = new Vector2(x.X + (x.Y - x.X) * random.NextSingle(), z.X + (z.Y - z.X) * random.NextSingle());
            float size = 0.75f + 0.5f * random.NextSingle(), turn = random.NextSingle() * 360, luck = random.NextSingle();
            float inland = coast.Inland(place);
            // Keeps a strip of 0.3 along the water bare.
            if (inland < 0.3f || IsTaken(place)) continue;
            float grass = island.Grass(place);
            string name;
            if (grass > 0)
            {
                // Thick growth gives grass to 75 of 100 tries, elsewhere 16. Either way about 2
                // become ferns and 7 flowers, and the rest stay empty. Where there is no grass, 5
                // become grass, 15 pebbles and 5 shells.
                bool thick = grass < 1.1f || Island.Noise(place + new Vector2(3, 9), 2.4f) > 0.55f;
                name = luck < (thick ? 0.75f : 0.16f) ? "grass" : luck > 0.93f ? "flower" : luck > 0.91f ? "fern" : null;
            }
            else name = luck < 0.05f ? "grass" : luck < 0.2f ? "pebbles" : luck < 0.25f ? "shell" : null;
            if (name is null) continue;
            scenery.Add(Scenery.Kind.Ground, ModelBuilder.Get(name), Place(OnGround(place), new Vector3(0, turn, 0), size));
        }
    }
}
