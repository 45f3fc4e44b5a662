/*
 * Builds models from lines of text, one part a line. Each part becomes a solid in its own space,
 * is narrowed and cut there, and is then placed in the builder's model once for each copy and fan
 * blade. A part may name another model instead, which is built first and moved in whole. Parts
 * without a seed of their own draw from one generator, seeded by the model's name, so the order of
 * parts and of draws decides how a model looks.
 */
namespace Game.Content;

/// <summary>Turns the parts of a model into its triangles.</summary>
public sealed class ModelBuilder
{
    private static readonly DataFile data = new("models");
    private static readonly Dictionary<string, Model> finished = [];

    private readonly Model model = new();
    private readonly float brightness, smooth;
    private readonly Random random;

    /// <param name="seed">Equal seeds give equal models.</param>
    /// <param name="brightness">How far the brightness of faces varies.</param>
    /// <param name="smooth">How far normals lean from flat to smooth on parts that don't say it.</param>
    public ModelBuilder(int seed, float brightness = 0.045f, float smooth = 0)
    {
        this.brightness = brightness;
        this.smooth = smooth;
        random = new Random(seed);
    }

    /// <summary>The parts of a model, one a line.</summary>
    public static IReadOnlyList<string> LinesOf(string name) => data[name].Lines;

    /// <summary>A model by name, shaded, made once.</summary>
    public static Model Get(string name)
    {
        // The lock covers the lookup and the store, not the building. Two threads may build the
        // same model at once, but the seed comes from the name and the later result replaces the
        // earlier. Callers share the stored instance, so changing its corners changes it for
        // everybody.
        lock (finished)
            if (finished.TryGetValue(name, out var known)) return known;
        var model = Build(name);
        // Shade is baked only here, on the whole; models used inside others come straight from
        // Build, without it.
        BakedShade.Apply(model, reach: 0.5f);
        lock (finished) finished[name] = model;
        return model;
    }

    public Model Result => model;

    private static Model Build(string name)
    {
        var builder = new ModelBuilder(Seed(name));
        foreach (string line in data[name].Lines) builder.Add(ModelPart.Parse(line));
        return builder.model;
    }

    /// <summary>
    /// An FNV-1a hash over the characters. string.GetHashCode differs from run to run, which would
    /// change the models each time. The mask clears the sign bit, so the seed is never negative.
    /// </summary>
    public static int Seed(string text)
    {
        uint hash = 2166136261;
        foreach (char sign in text) hash = (hash ^ sign) * 16777619;
        return (int)(hash & 0x7fffffff);
    }

    public void Add(ModelPart part, int bone = 0)
    {
        // Built once for all copies, with the seed of its own name, so it has the same form
        // wherever it is used.
        var other = part.Model is null ? null : Build(part.Model);
        for (int copy = 0; copy < part.Copies; copy++)
        {
            for (int fan = 0; fan < part.Fan; fan++)
            {
                // Both numbers are drawn even if Vary is 0, so setting Vary doesn't shift the
                // draws of later parts.
                float vary = 1 + part.Vary * (random.NextSingle() * 2 - 1);
                float wobble = part.Vary * (random.NextSingle() * 2 - 1) * 40;
                // The order matters: scale and own turn, then the fan round the part's own upright
                // axis, then the move, and last the copies round the model's axis. Four copies
                // stand at 0, 90, 180 and 270 degrees; a Vary of 0.1 shifts them by up to 2
                // degrees, and fan blades by up to 4.
                var place = Matrix4x4.CreateScale(part.Size * vary)
                    * Matrix4x4.CreateFromQuaternion(Rotation3.Euler(part.Turn))
                    * Turned(360f * fan / part.Fan + (part.Fan > 1 ? wobble : 0))
                    * Matrix4x4.CreateTranslation(part.Place)
                    * Turned(360f * copy / part.Copies + (part.Copies > 1 ? wobble / 2 : 0));
                if (other is not null)
                {
                    // Takes over finished corners, so marks that work on a solid, such as cut, top
                    // or mirror, don't act on a used model.
                    model.Add(other, place, bone);
                    continue;
                }
                // With its own seed a part restarts the generator for each copy, so the copies are
                // alike.
                var shapeRandom = part.Seed > 0 ? new Random(part.Seed) : random;
                var solid = Shapes.Make(part, shapeRandom);
                Finish(solid, part);
                Place(solid, part, place, bone);
            }
        }
    }

    private static Matrix4x4 Turned(float degrees) => Matrix4x4.CreateFromQuaternion(Rotation3.Euler(0, degrees, 0));

    /// <summary>Grows with the length of what bends, and from its foot to its tip.</summary>
    private static float Sway(ModelPart part, Vector3 point)
    {
        // Measured in the part's own space, before it is placed; the caller multiplies by Size.
        switch (part.Shape)
        {
            case "frond": return Bent(point.Length() / part[0], part[0]);
            case "sail": // held at its upper and lower edge
                float height = point.Y / part[1];
                return 0.8f * MathF.Max(height * (1 - height), 0);
            default: return part.Bends ? Bent(point.Y / part.Height, part.Height) : 0;
        }
        // For a length of 2 this gives 0 at the foot, about 0.35 halfway and 1 at the tip.
        static float Bent(float share, float length) => 0.5f * length * MathF.Pow(Math.Clamp(share, 0, 1), 1.5f);
    }

    private static void Finish(Solid solid, ModelPart part)
    {
        if (part.Top != 1)
        {
            float height = part[1];
            // With a Top of 0.5 and a height of 2, a point at y = 1 is drawn in to 0.75 of its
            // width.
            solid.Move(p => p * new Vector3(Narrow(p.Y), 1, Narrow(p.Y)));
            float Narrow(float y) => 1 + (part.Top - 1) * Math.Clamp(y / height, 0, 1);
        }
        if (part.Cut is { } cut) Cut(solid, cut[0], cut[1], cut[2]);
    }

    /// <summary>Keeps one side of a plane along x, and turns the rim inward: the edge has thickness, and a hood leaves no gap round the face.</summary>
    private static void Cut(Solid solid, float a, float b, float c)
    {
        // Triangles go or stay whole, judged by their middle, so the rim follows their edges. With
        // 0, 1, 0 those whose middle has z <= 0 go.
        solid.Triangles.RemoveAll(t =>
        {
            var middle = (solid.Points[t.A] + solid.Points[t.B] + solid.Points[t.C]) / 3;
            return a * middle.Y + b * middle.Z <= c;
        });
        var edges = new HashSet<(int, int)>();
        foreach (var t in solid.Triangles)
        {
            edges.Add((t.A, t.B));
            edges.Add((t.B, t.C));
            edges.Add((t.C, t.A));
        }
        var inner = new Dictionary<int, int>();
        int Inner(int corner)
        {
            if (!inner.TryGetValue(corner, out int found)) inner[corner] = found = solid.Add(solid.Points[corner] * 0.76f);
            return found;
        }
        // Neighbours run along a shared edge in opposite directions, so an edge without its
        // reverse lies on the rim. The new face runs against it, to keep the winding consistent.
        foreach (var (from, to) in edges)
            if (!edges.Contains((to, from))) solid.Face(0, to, from, Inner(from), Inner(to));
    }

    private void Place(Solid solid, ModelPart part, in Matrix4x4 place, int bone)
    {
        float lean = part.Smooth > 0 ? part.Smooth : smooth;
        var soft = new Vector3[solid.Points.Count];
        if (lean > 0)
            foreach (var t in solid.Triangles)
            {
                // Longer sides weigh more, so that small bevels don't bend large faces.
                var weighed = Vector3.Cross(solid.Points[t.B] - solid.Points[t.A], solid.Points[t.C] - solid.Points[t.A]);
                soft[t.A] += weighed;
                soft[t.B] += weighed;
                soft[t.C] += weighed;
            }

        int facet = -1;
        float bright = 1;
        foreach (var t in solid.Triangles)
        {
            // Triangles of a facet must follow each other to get the same brightness, since a new
            // one is drawn at each change.
            if (t.Facet != facet)
            {
                facet = t.Facet;
                bright = 1 + brightness * (random.NextSingle() * 2 - 1);
            }
            var color = (part.Colors[Math.Min(t.Paint, part.Colors.Length - 1)] * (part.Glows ? 1 : bright)).WithAlpha(1);
            var flat = solid.Normal(t);
            Corner(t.A, t.B, t.C, mirrored: false, place);
            // Mirroring across the model's x = 0 reverses the winding, so two corners change
            // places to make up for it.
            if (part.Mirrored) Corner(t.A, t.C, t.B, mirrored: true, place);

            void Corner(int a, int b, int c, bool mirrored, in Matrix4x4 place)
            {
                foreach (int i in (ReadOnlySpan<int>)[a, b, c])
                {
                    var normal = part.Glows ? Vector3.Zero : Vectors.Normalize(Vector3.Lerp(flat, Vectors.Normalize(soft[i]), lean));
                    var position = Vector3.Transform(solid.Points[i], place);
                    normal = Vectors.Normalize(Vector3.TransformNormal(normal, place));
                    if (mirrored) (position.X, normal.X) = (-position.X, -normal.X);
                    model.Corners.Add(new Model.Corner(position, normal, color, part.Thin, bone, part.Tinted, Sway(part, solid.Points[i]) * part.Size));
                }
            }
        }
    }
}
