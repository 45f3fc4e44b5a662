namespace Game.Content;

/// <summary>The characters: one body, dressed by its job; faces are models of their own, to be exchanged.</summary>
public static class Figures
{
    public static readonly string[] Jobs = ["normal", "medic", "adventure", "fighter", "sniper", "animal"];
    public static readonly string[] Faces = ["calm", "hurt", "dead", "hunter", "glad", "sad", "asleep"];

    /// <summary>The characters of the game by their names: a job, and the changes to its clothes.</summary>
    public static IEnumerable<(string Name, string Job, string Changes)> Cast =>
        data["cast"].Lines.Select(static line => line.Split(' ', 3)).Select(static words => (words[0], words[1], words[2]));

    /// <summary>The job and clothes of a character, or of nobody special in a job; null for another word.</summary>
    public static (string Job, string Changes)? Find(string name)
    {
        if (Array.IndexOf(Jobs, name) >= 0) return (name, "");
        foreach (var (own, job, changes) in Cast)
            if (own == name) return (job, changes);
        return null;
    }

    private static readonly DataFile data = new("characters");

    /// <summary>The body at rest, without a face. <paramref name="changes"/> such as "shirt=teal" go over the job's own.</summary>
    public static Model Body(string job, string changes = "")
    {
        var colors = Colors(job, changes);
        var builder = Builder(job);
        foreach (string line in data["body"].Lines) Add(builder, line, colors);
        foreach (string line in data["job " + job].Lines) Add(builder, line, colors);
        BakedShade.Apply(builder.Result, reach: 0.16f);
        return builder.Result;
    }

    /// <summary>A face for a job's skin and hair, on the head bone.</summary>
    public static Model Face(string face, string job, string changes = "")
    {
        var colors = Colors(job, changes);
        var builder = Builder(face);
        foreach (string line in data["face " + face].Lines) Add(builder, line, colors);
        return builder.Result;
    }

    private static ModelBuilder Builder(string seed) => new(ModelBuilder.Seed(seed), brightness: 0.02f, smooth: 0.35f);

    private static void Add(ModelBuilder builder, string line, Dictionary<string, Color> colors)
    {
        int blank = line.IndexOf(' ');
        string bone = line[..blank];
        var part = ModelPart.Parse(line[(blank + 1)..], colors);
        AddTo(bone, mirrored: false);
        if (bone.EndsWith('R')) AddTo(bone[..^1] + 'L', mirrored: true);

        void AddTo(string name, bool mirrored)
        {
            int index = Skeleton.Index(name), first = builder.Result.Corners.Count;
            builder.Add(part, index);
            var corners = builder.Result.Corners;
            for (int i = first; i < corners.Count; i++)
            {
                var (position, normal) = (corners[i].Position, corners[i].Normal);
                if (mirrored) (position.X, normal.X) = (-position.X, -normal.X);
                corners[i] = corners[i] with { Position = position + Skeleton.RestPlaces[index], Normal = normal };
            }
            for (int i = first; mirrored && i < corners.Count; i += 3) (corners[i + 1], corners[i + 2]) = (corners[i + 2], corners[i + 1]);
        }
    }

    private static Dictionary<string, Color> Colors(string job, string changes)
    {
        var colors = new Dictionary<string, Color> { ["accent"] = Color.White };
        string own = data["job " + job].Rest;
        foreach (string word in (own[(own.IndexOf(' ') + 1)..] + " " + changes).Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            string[] sides = word.Split('=');
            colors[sides[0]] = Palette.Get(sides[1]);
        }
        colors["blush"] = Color.Lerp(colors["skin"], Color.Hex("#E0685A"), 0.42f);
        return colors;
    }
}
