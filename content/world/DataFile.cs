using System.Globalization;
using System.IO;
using System.Reflection;
using System.Security.Cryptography;

namespace Game.Content;

/// <summary>
/// A data file of the world: blocks that begin with a line at the margin and hold the indented lines below it.
/// Lines that start with # and a blank are remarks.
/// </summary>
public sealed class DataFile
{
    public readonly record struct Block(string Name, string Rest, IReadOnlyList<string> Lines);

    private readonly Dictionary<string, Block> blocks = [];

    public IReadOnlyCollection<string> Names => blocks.Keys;
    public Block this[string name] => blocks.TryGetValue(name, out var block) ? block
        : throw new KeyNotFoundException($"There is no \"{name}\" in {File}.");

    public string File { get; }

    /// <summary>Reads a file that is built into this program, by its name without folder and ending.</summary>
    public DataFile(string file)
    {
        File = file + ".txt";
        using var stream = Assembly.GetExecutingAssembly().GetManifestResourceStream("data." + File)
            ?? throw new FileNotFoundException(File);
        using var reader = new StreamReader(stream);
        List<string> lines = null;
        while (reader.ReadLine() is { } line)
        {
            if (line.Length == 0 || line == "#" || line.StartsWith("# ", StringComparison.Ordinal)) continue;
            if (line[0] == ' ')
            {
                lines.Add(line.Trim());
                continue;
            }
            int blank = line.IndexOf(' ');
            string name = blank < 0 ? line : line[..blank];
            lines = [];
            blocks.Add(Key(name, line), new Block(name, blank < 0 ? "" : line[(blank + 1)..], lines));
        }
    }

    /// <summary>Changes whenever any of the files has changed. Part of the cache keys of pictures that show the world.</summary>
    public static string Version()
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        var assembly = Assembly.GetExecutingAssembly();
        foreach (string name in assembly.GetManifestResourceNames())
        {
            using var stream = new MemoryStream();
            using (var file = assembly.GetManifestResourceStream(name)) file.CopyTo(stream);
            hash.AppendData(stream.ToArray());
        }
        return Convert.ToHexString(hash.GetHashAndReset());
    }

    public static float Number(ReadOnlySpan<char> text) => float.Parse(text, NumberStyles.Float, CultureInfo.InvariantCulture);

    public static float[] Numbers(string text) => Array.ConvertAll(text.Split(','), static part => Number(part));

    // "job medic" and "face calm" are blocks of their own.
    private static string Key(string name, string line) =>
        name is "job" or "face" ? string.Join(' ', line.Split(' ')[..2]) : name;
}
