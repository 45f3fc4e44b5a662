using SkiaSharp;

namespace Engine;

/// <summary>The faces in use: Inter in its weights, and for characters that it lacks whatever is installed.</summary>
internal static partial class FontFaces
{
    private const float FakeBoldness = 0.04f;

    private static readonly (int Weight, string Name)[] weights =
        [(100, "Thin"), (300, "Light"), (400, "Regular"), (500, "Medium"), (600, "SemiBold"), (700, "Bold")];

    private static readonly FontFace?[] inter = new FontFace?[weights.Length];
    private static readonly List<(FontFace Plain, FontFace Bold)> installed = [];
    private static readonly Dictionary<int, int> chosen = [];
    [SurvivesReset] private static bool isInstalledKnown;

    /// <summary>Inter in the weight nearest to the one asked for.</summary>
    public static FontFace Inter(int weight)
    {
        int best = 0;
        for (int i = 1; i < weights.Length; i++)
            if (Math.Abs(weights[i].Weight - weight) <= Math.Abs(weights[best].Weight - weight)) best = i;
        return inter[best] ??= Open(best);
    }

    /// <summary>The face that shows a character in a weight. When none has it, Inter, which then shows a box.</summary>
    public static FontFace For(int character, int weight)
    {
        var face = Inter(weight);
        if (face.Has(character)) return face;
        if (!chosen.TryGetValue(character, out int index)) chosen[character] = index = Choose(character);
        return index < 0 ? face : weight >= 600 ? installed[index].Bold : installed[index].Plain;
    }

    private static FontFace Open(int index)
    {
        var file = InterFiles.Read(weights[index].Name) ?? throw new InvalidOperationException($"Inter {weights[index].Name} is missing.");
        return new FontFace(SKTypeface.FromData(SKData.CreateCopy(file)), index);
    }

    private static int Choose(int character)
    {
        if (!isInstalledKnown)
        {
            isInstalledKnown = true;
            FindInstalled();
        }
        int index = installed.FindIndex(face => face.Plain.Has(character));
        // On systems with a font lookup, such as Windows and macOS.
        if (index < 0 && SKFontManager.Default.MatchCharacter(character) is { } match)
        {
            Add(match);
            index = installed.Count - 1;
        }
        return index;
    }

    private static void FindInstalled()
    {
        string folder = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.CommonApplicationData), "fonts");
        if (!Directory.Exists(folder)) return;
        var all = new EnumerationOptions { RecurseSubdirectories = true, IgnoreInaccessible = true, MatchCasing = MatchCasing.CaseInsensitive };
        var files = Directory.GetFiles(folder, "*.?t?", all);
        Array.Sort(files, StringComparer.Ordinal);
        foreach (string file in files)
        {
            if (Path.GetExtension(file).ToLowerInvariant() is not (".ttf" or ".otf" or ".ttc")) continue;
            if (SKTypeface.FromFile(file, 0) is not { } typeface) continue;
            if (typeface.FontWeight is < 400 or > 500 || typeface.FontSlant != SKFontStyleSlant.Upright) typeface.Dispose();
            else Add(typeface);
        }
        // Kanji look different in Chinese fonts: those that have kana come first.
        installed.Sort(static (a, b) => (b.Plain.Has('あ'), a.Plain.Number).CompareTo((a.Plain.Has('あ'), b.Plain.Number)));
    }

    private static void Add(SKTypeface typeface)
    {
        int number = weights.Length + installed.Count * 2;
        installed.Add((new FontFace(typeface, number), new FontFace(typeface, number + 1, FakeBoldness)));
    }
}
