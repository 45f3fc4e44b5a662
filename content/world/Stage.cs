/*
 * Reads the lines of one layout and hangs what they ask for under Root. Build is the way in: the
 * constructor prepares the island, the materials and the random numbers, then Run goes through the
 * lines from top to bottom. Objects are made at once, while paths, floating bodies and taken
 * places are collected on the way. Ground, sea and plants come after the loop, because they need
 * these collections complete. The order of lines matters: "from" shifts only lines after it, and
 * "shadow" looks for the light that an earlier line made.
 */
namespace Game.Content;

/// <summary>
/// Builds a stage from its layout: light and air, ground and sea, and what stands there. Makes plain scene objects,
/// so the result can be a scene, a template or a picture.
/// </summary>
public sealed class Stage
{
    private static readonly Recipe layouts = new("stages"), lights = new("lights");

    private static readonly int[] peaks = [29, 220, 94]; // seeds of rocks that end in a peak

    private readonly Recipe.Block layout;
    private readonly Island island;
    private readonly Random random;
    private readonly Material solid = new(WorldShaders.Solid()) { Name = "solid" }, far, figure, water, disc = new(WorldShaders.Disc()) { Name = "disc" };
    private readonly Mesh shadow = WorldMeshes.Disc("shadow", Color.Hex("#292B33").WithAlpha(0.34f));
    /// <summary>
    /// Circles where Strew lets nothing grow, filled by AddThing and AddFigure.
    /// </summary>
    private readonly List<(Vector2 Place, float Radius)> taken = [];
    /// <summary>
    /// Things set below zero height, with half their size and their turn in degrees; AddGround
    /// hands them to the water.
    /// </summary>
    private readonly List<(Vector2 Center, Vector2 Half, float Turn)> floating = [];
    /// <summary>
    /// Added to the places of things, figures, paths, glows, islets, clouds and pennants. Camera,
    /// shadow square and strewn area are given without it.
    /// </summary>
    private Vector2 from;
    private int islets;

    public readonly SceneObject Root;

    private Stage(string name)
    {
        layout = layouts[name];
        // Seeded by the name, so a stage gets the same plants at each build.
        random = new Random(ModelBuilder.Seed(name));
        Root = new SceneObject(name);
        // The island needs this value when it is made, so the line is looked up ahead of Run,
        // which skips it. If there are several, the last one counts.
        float sandy = 0.62f;
        foreach (string line in layout.Lines)
            if (line.StartsWith("sandy ", StringComparison.Ordinal)) sandy = Recipe.Number(line.AsSpan(6));
        island = new Island(sandy);
        far = new Material(solid) { Name = "far" };
        far.Set("_Haze", 0.55f);
        figure = new Material(solid) { Name = "figure" };
        figure.Set("_Rim", 1);
        water = new Material(WorldShaders.Water()) { Name = "water" };
    }

    public static IReadOnlyCollection<string> Names => layouts.Names;

    public static SceneObject Build(string name)
    {
        var stage = new Stage(name);
        stage.Run();
        return stage.Root;
    }

    private void Run()
    {
        string strew = null;
        // The middle of the ground when no "shadow" line names another.
        Vector2 center = new(0, 13);
        foreach (string line in layout.Lines)
        {
            string[] words = line.Split(' ');
            switch (words[0])
            {
                case "light": AddAir(words[1]); break;
                case "eye": AddCamera(Part.Vector(words[1]), Part.Vector(words[2]), Recipe.Number(words[3])); break;
                case "shadow":
                    var at = Part.Vector(words[1]);
                    PlaceShadow(at);
                    center = new Vector2(at.X, at.Y);
                    break;
                case "strew": strew = line; break;
                case "sandy": break;
                // Replaces the earlier offset and doesn't add to it.
                case "from": from = Pair(words[1]); break;
                case "path": island.Paths.Add(new Island.Path(from + Pair(words[1]), from + Pair(words[2]), Recipe.Number(words[3]))); break;
                case "glow": AddGlow(Part.Vector(words[1])); break;
                case "islet": AddIslet(Recipe.Numbers(words[1])); break;
                case "cloud": AddCloud(Recipe.Numbers(words[1])); break;
                case "pennants": AddPennants(Part.Vector(words[1]), Part.Vector(words[2])); break;
                default:
                    // A first word that is no command is a job of a figure or else the name of a
                    // model.
                    if (Array.IndexOf(Figures.Jobs, words[0]) >= 0) AddFigure(words);
                    else AddThing(words[0], Recipe.Numbers(words[1]), words);
                    break;
            }
        }
        // Only now are all paths and floating bodies known, wherever their lines stand.
        AddGround(center);
        // Kept for the end so that plants avoid things named after the "strew" line as well.
        if (strew is not null) Strew(strew.Split(' '));
    }

    /// <summary>
    /// The pattern always matches; it only gives the vector a name, so that the text is read once.
    /// </summary>
    private static Vector2 Pair(string text) => Part.Vector(text) is var v ? new Vector2(v.X, v.Y) : default;

    private SceneObject Add(string name, Mesh mesh, Material material, bool shadows = true)
    {
        var thing = new SceneObject(name);
        thing.Transform.SetParent(Root.Transform, keepWorld: false);
        var renderer = thing.Add<MeshRenderer>();
        renderer.Mesh = mesh;
        renderer.SharedMaterial = material;
        renderer.CastsShadow = shadows;
        return thing;
    }

    private void AddAir(string time)
    {
        var values = new Dictionary<string, string>();
        // Splits at the first space only, as values may hold spaces themselves. A key that is
        // asked for below but missing in the recipe throws.
        foreach (string line in lights[time].Lines) values[line[..line.IndexOf(' ')]] = line[(line.IndexOf(' ') + 1)..];
        Color Strength(string key) => Part.Vector(values[key]) is var v ? new Color(v.X, v.Y, v.Z) : default;
        Vector4 Four(string key) => Recipe.Numbers(values[key]) is var n ? new Vector4(n[0], n[1], n[2], n[3]) : default;

        var air = new SceneObject("Air");
        air.Transform.SetParent(Root.Transform, keepWorld: false);
        var settings = air.Add<RenderSettings>();
        settings.SkyLight = Strength("sky");
        settings.GroundLight = Strength("ground");
        settings.Horizon = Color.Hex(values["horizon"]);
        settings.Zenith = Color.Hex(values["zenith"]);
        settings.Halo = Strength("halo");
        settings.Haze = Four("haze");
        settings.Sky = new Material(WorldShaders.Sky()) { Name = "sky" };

        var sun = new SceneObject("Sun");
        sun.Transform.SetParent(Root.Transform, keepWorld: false);
        // First the turn, then the height, both in degrees: "30,50" becomes the angles (50, 210,
        // 0).
        var toward = Recipe.Numbers(values["sun"]);
        // The light runs the other way than one looks to see the sun.
        sun.Transform.LocalEuler = new Vector3(toward[1], toward[0] + 180, 0);
        sun.Add<Light>().Color = Strength("light");

        // The sea takes its colours from the light recipe, so that they change with the time of
        // day.
        water.Set("_Shallow", Color.Hex(values["shallow"]));
        water.Set("_Mid", Color.Hex(values["mid"]));
        water.Set("_Deep", Color.Hex(values["deep"]));
        water.Set("_Wave", Four("wave"));
    }

    private void AddCamera(Vector3 place, Vector3 target, float view)
    {
        var camera = new SceneObject("Camera") { Tag = "MainCamera" };
        camera.Transform.SetParent(Root.Transform, keepWorld: false);
        camera.Transform.LocalPosition = place;
        // After the position is set, because the direction to the target depends on it.
        camera.Transform.LookAt(target);
        var lens = camera.Add<Camera>();
        lens.FieldOfView = view;
        lens.Near = 0.2f;
        lens.Far = 1200;
    }

    /// <summary>
    /// X and Y are the place on the ground, Y being the world's z, and Z is the size of the square.
    /// The light must already hang under Root.
    /// </summary>
    private void PlaceShadow(Vector3 square)
    {
        var sun = Root.GetInChildren<Light>(inactiveToo: true);
        sun.Transform.LocalPosition = new Vector3(square.X, 0, square.Y);
        sun.ShadowSize = square.Z;
    }

    private void AddGround(Vector2 center)
    {
        Add("Ground", WorldMeshes.From(island.Ground(center, 26), "ground"), solid, shadows: false);
        Add("Sea", WorldMeshes.Sea(), water, shadows: false);
        var turns = Vector4.Zero;
        // The water has places for four bodies, _Body0 to _Body3; further ones still float but
        // aren't passed on. Each holds x, z and the two half sizes, and the turns go together in
        // radians.
        for (int i = 0; i < Math.Min(floating.Count, 4); i++)
        {
            var (place, half, turn) = floating[i];
            water.Set("_Body" + i, new Vector4(place, half.X, half.Y));
            turns[i] = turn * MathF.PI / 180;
        }
        water.Set("_Turn", turns);
    }

    /// <summary>
    /// The numbers are x, z, turn, size and height, of which the last three may be left out. A
    /// third word replaces the turn by angles round all three axes.
    /// </summary>
    private void AddThing(string name, float[] at, string[] words)
    {
        float At(int index, float otherwise) => at.Length > index ? at[index] : otherwise;
        var place = from + new Vector2(at[0], at[1]);
        float size = At(3, 1), height = At(4, 0);
        var thing = Add(name, WorldMeshes.Get(name), solid);
        // A height of 0 means standing on the ground. Any other is measured from y = 0 and ignores
        // the ground: 0.5 puts the thing at y = 0.5 even on a rise.
        thing.Transform.LocalPosition = new Vector3(place.X, height + Island.Height(Island.Inland(place)) * (height == 0 ? 1 : 0), place.Y);
        thing.Transform.LocalEuler = words.Length > 2 ? Part.Vector(words[2]) : new Vector3(0, At(2, 0), 0);
        thing.Transform.LocalScale = new Vector3(size);
        var bounds = ModelBuilder.Get(name).Bounds;
        // What lies below zero floats in the sea: it gets no shade and keeps no plants away.
        if (height < 0)
        {
            floating.Add((place, new Vector2(bounds.Extents.X, bounds.Extents.Z) * size, At(2, 0)));
            return;
        }
        // The larger half side after scaling: extents of 0.4 and 0.3 at size 2 give 0.8, and a
        // shade of 0.92.
        float radius = MathF.Max(bounds.Extents.X, bounds.Extents.Z) * size;
        // Things raised by 0.3 or more get no shade. Palms and trees are measured by fixed
        // numbers, since their crowns would make the circle far too wide: plants may grow close to
        // the trunk.
        if (height < 0.3f) AddShadow(place, name is "palm" or "tree" ? 0.6f * size : radius * 1.15f);
        taken.Add((place, name is "palm" or "tree" ? 0.5f : radius));
    }

    private void AddShadow(Vector2 place, float radius, Mesh mesh = null)
    {
        var dark = Add("Shade", mesh != null ? mesh : shadow, disc, shadows: false);
        // Slightly above the ground, because two surfaces at the same height would flicker through
        // each other.
        dark.Transform.LocalPosition = new Vector3(place.X, Island.Height(Island.Inland(place)) + 0.012f, place.Y);
        dark.Transform.LocalScale = new Vector3(radius, 1, radius);
    }

    /// <summary>
    /// X and Y are the place and Z the radius. A glow is laid down like a shade, only with a bright
    /// disc.
    /// </summary>
    private void AddGlow(Vector3 at) =>
        AddShadow(from + new Vector2(at.X, at.Y), at.Z, WorldMeshes.Disc("glow", Color.Hex("#FF9E47").WithAlpha(0.34f)));

    /// <summary>A character as a still: its pose is built into the mesh.</summary>
    private void AddFigure(string[] words)
    {
        float[] at = Recipe.Numbers(words[1]);
        string face = "calm", changes = "", tool = null, load = null;
        var accent = Palette.Get("p1");
        bool own = false;
        string[] moment = words[2].Split('@');
        // The tests run from special to general: a word that fits none of them is taken as the
        // name of a face, so a misspelt tool ends up there.
        foreach (string word in words.AsSpan(3))
        {
            if (word is "knife" or "axe" or "bow" or "hammer") tool = word;
            else if (word is ['p', >= '1' and <= '5']) accent = Palette.Get(word);
            else if (word == "own") own = true;
            else if (word[0] == '+') load = word[1..];
            else if (word.Contains('=')) changes += word + " ";
            else face = word;
        }
        var pose = BodyMotion.Get(moment[0]).At(Recipe.Number(moment[1]));
        // The "or" belongs to the pattern, so a tool is needed in all three cases. Other motions
        // keep their own arms.
        if (tool is not null && moment[0] is "idle" or "walk" or "run") pose = BodyMotion.HoldingTool(pose);
        var places = BodyMotion.Places(pose);
        var posed = new Model();
        void Join(Model part)
        {
            foreach (var corner in part.Corners)
            {
                // Matrices apply from left to right: first the corner is measured from its bone at
                // rest, then it follows the bone. A corner at height 1.25 on a bone resting at 1
                // is 0.25 from it, wherever the pose puts the bone.
                var toBone = Matrix4x4.CreateTranslation(-Skeleton.RestPlaces[corner.Bone]) * places[corner.Bone];
                posed.Corners.Add(corner with
                {
                    Position = Vector3.Transform(corner.Position, toBone),
                    Normal = Vectors.Normalize(Vector3.TransformNormal(corner.Normal, toBone)),
                });
            }
        }
        Join(Figures.Body(words[0], changes));
        Join(Figures.Face(face, words[0], changes));
        // The tool's model starts at the origin, so no rest place is taken off. It is turned,
        // shifted a little within the hand, and then carried along by the bone.
        if (tool is not null)
            posed.Add(ModelBuilder.Get(tool), Matrix4x4.CreateFromQuaternion(Rotation3.Euler(90, 0, 0))
                * Matrix4x4.CreateTranslation(0, -0.025f, 0) * places[Skeleton.Index("handR")]);
        if (load is not null)
        {
            // Model, size and an optional turn: "+name*0.5*90" is half as large and turned by 90
            // degrees. It is held 0.31 in front of the spine and moves with it.
            string[] parts = load.Split('*');
            float turn = parts.Length > 2 ? Recipe.Number(parts[2]) : 0;
            posed.Add(ModelBuilder.Get(parts[0]), Matrix4x4.CreateScale(Recipe.Number(parts[1]))
                * Matrix4x4.CreateFromQuaternion(Rotation3.Euler(0, turn, 0))
                * Matrix4x4.CreateTranslation(0, 0, 0.31f) * places[Skeleton.Index("spine")]);
        }

        var place = from + new Vector2(at[0], at[1]);
        var figureObject = Add(words[0], WorldMeshes.From(posed, "figure_" + words[0]), figure);
        // The fifth number is a height from y = 0. Unlike in AddThing, a 0 given here counts as a
        // height and doesn't mean the ground.
        figureObject.Transform.LocalPosition = new Vector3(place.X, at.Length > 4 ? at[4] : Island.Height(Island.Inland(place)), place.Y);
        figureObject.Transform.LocalEuler = new Vector3(0, at.Length > 2 ? at[2] : 0, 0);
        // The colour is set on this renderer alone, as all figures share one material.
        var block = new PropertyBlock();
        block.Set("_Tint", accent);
        figureObject.Get<MeshRenderer>().Block = block;
        AddShadow(place, 0.34f);
        if (own) AddShadow(place, 0.42f, WorldMeshes.Disc("own", Palette.Get("cream"), hole: 0.78f));
        taken.Add((place, 0.35f));
    }

    private void AddIslet(float[] at)
    {
        // The seeds take turns, so the fourth islet has the form of the first again, at its own
        // size.
        var part = new Part { Shape = "rock", Colors = [Palette.Get("stoned")], Seed = peaks[islets++ % peaks.Length] };
        part.Sizes.Add([at[2], at[3], at[2] * 0.7f]);
        var builder = new ModelBuilder(3);
        builder.Add(part);
        var model = builder.Result;
        for (int i = 0; i < model.Corners.Count; i += 3)
        {
            float height = (model.Corners[i].Position.Y + model.Corners[i + 1].Position.Y + model.Corners[i + 2].Position.Y) / 3;
            // The mean of three corners decides, so a triangle has one colour. The islet sinks by
            // 0.4 of its height, so moss begins 0.22 of it above the sea: 2.2 for a height of 10.
            if (height < at[3] * 0.62f) continue;
            for (int k = i; k < i + 3; k++) model.Corners[k] = model.Corners[k] with { Color = Palette.Get("mossd") };
        }
        var islet = Add("Islet", WorldMeshes.From(model, "islet"), solid, shadows: false);
        islet.Transform.LocalPosition = new Vector3(from.X + at[0], Island.SeaLevel - at[3] * 0.4f, from.Y + at[1]);
    }

    private void AddCloud(float[] at)
    {
        // Seeded by the x of the cloud, so clouds at different places can differ while each stays
        // the same at every build.
        var builder = new ModelBuilder(ModelBuilder.Seed(at[0].ToString()));
        for (int i = -2; i <= 2; i++)
        {
            float width = i == 0 ? 2.2f : i is -1 or 1 ? 1.7f : 1.1f;
            // Five tufts 0.8 apart, the middle one widest. The last bit of i is 1 for -1 and 1,
            // which sets these two back by 0.2.
            var part = new Part { Shape = "tuft", Colors = [Palette.Get("white")], Place = new Vector3(i * 0.8f, 0, 0.2f * (i & 1)) };
            part.Sizes.Add([width, width * 0.6f, width * 0.8f]);
            builder.Add(part);
        }
        var model = builder.Result;
        for (int i = 0; i < model.Corners.Count; i++)
        {
            var position = model.Corners[i].Position;
            // Lifts all that hangs lower than -0.1, which gives the cloud a flat underside.
            model.Corners[i] = model.Corners[i] with { Position = position with { Y = MathF.Max(position.Y, -0.1f) } };
        }
        var cloud = Add("Cloud", WorldMeshes.From(model, "cloud"), far, shadows: false);
        cloud.Transform.LocalPosition = new Vector3(from.X + at[0], at[1], from.Y + at[2]);
        cloud.Transform.LocalScale = new Vector3(at[3]);
    }

    private void AddPennants(Vector3 start, Vector3 end)
    {
        const int marks = 16;
        const float sag = 0.62f;
        // A parabola below the straight line: nothing at the ends, the full 0.62 in the middle,
        // 0.465 at a quarter.
        Vector3 On(float t) => Vector3.Lerp(start, end, t) - new Vector3(0, 4 * sag * t * (1 - t), 0);
        var builder = new ModelBuilder(5);
        var rope = new Part { Shape = "tube", Colors = [Palette.Get("drift")], Sides = 4 };
        for (int i = 0; i <= marks; i++)
        {
            var p = On((float)i / marks);
            rope.Sizes.Add([p.X, p.Y, p.Z, 0.014f]);
        }
        builder.Add(rope);
        string[] cloth = ["cream", "teal", "mustard", "red"];
        for (int i = 0; i < marks; i++)
        {
            var p = On((i + 0.5f) / marks);
            // Marks hang midway between the points of the rope; numbers 3, 7, 11 and 15 are lamps,
            // the others cloth.
            var mark = i % 4 == 3 ? Part.Parse("use lamp") : Part.Parse($"plate .012 -.11,0 .11,0 0,-.24 {cloth[i % 4]} ^");
            mark.Place = p;
            builder.Add(mark);
        }
        var pennants = Add("Pennants", WorldMeshes.From(builder.Result, "pennants"), solid);
        pennants.Transform.LocalPosition = new Vector3(from.X, 0, from.Y);
    }

    /// <summary>Grass, flowers, pebbles and shells, all in one mesh.</summary>
    private void Strew(string[] words)
    {
        int tries = int.Parse(words[1]);
        Vector2 x = Pair(words[2]), z = Pair(words[3]);
        var all = new Model();
        for (int i = 0; i < tries; i++)
        {
            // All five random numbers of a try are drawn before it can be skipped. A new thing in
            // the layout thus removes only the plants it covers and leaves the others where they
            // were.
            var place = new Vector2(x.X + (x.Y - x.X) * random.NextSingle(), z.X + (z.Y - z.X) * random.NextSingle());
            float size = 0.75f + 0.5f * random.NextSingle(), turn = random.NextSingle() * 360, luck = random.NextSingle();
            float inland = Island.Inland(place);
            // Leaves out the shore and the sea, and keeps 0.1 free round each taken circle.
            if (inland < 0.3f || taken.Exists(thing => Vector2.Distance(thing.Place, place) < thing.Radius + 0.1f)) continue;
            float grass = island.Grass(place);
            string name;
            if (grass > 0)
            {
                // Grass is thick along the rim of a meadow, and in patches further in where the
                // noise is high.
                bool thick = grass < 1.1f || Island.Noise(place + new Vector2(3, 9), 2.4f) > 0.55f;
                // Thick places get grass in 75 of 100 tries, others in 16; flowers come in 7
                // either way. On sand it is 5 grass, 15 pebbles and 5 shells, and the rest stays
                // bare.
                name = luck < (thick ? 0.75f : 0.16f) ? "grass" : luck > 0.93f ? "flower" : null;
            }
            else name = luck < 0.05f ? "grass" : luck < 0.2f ? "pebbles" : luck < 0.25f ? "shell" : null;
            if (name is null) continue;
            all.Add(ModelBuilder.Get(name), Matrix4x4.CreateScale(size) * Matrix4x4.CreateFromQuaternion(Rotation3.Euler(0, turn, 0))
                * Matrix4x4.CreateTranslation(place.X, Island.Height(inland), place.Y));
        }
        Add("Plants", WorldMeshes.From(all, "plants"), solid, shadows: false);
    }
}
