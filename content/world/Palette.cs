namespace Game.Content;

/// <summary>The named colours of the world.</summary>
public static class Palette
{
    private static readonly Dictionary<string, Color> colors = Read();

    public static Color Get(string name) =>
        colors.TryGetValue(name, out var color) ? color : throw new KeyNotFoundException($"The palette has no \"{name}\".");

    /// <summary>A colour as recipes write it: a name of the palette or of <paramref name="own"/>, *1.1 for brighter.</summary>
    public static Color Parse(string text, IReadOnlyDictionary<string, Color> own = null)
    {
        int star = text.IndexOf('*');
        string name = star < 0 ? text : text[..star];
        var color = own is not null && own.TryGetValue(name, out var found) ? found : Get(name);
        return star < 0 ? color : (color * DataFile.Number(text.AsSpan(star + 1))).WithAlpha(1);
    }

    private static Dictionary<string, Color> Read()
    {
        var data = new DataFile("palette");
        var all = new Dictionary<string, Color>();
        foreach (string name in data.Names) all[name] = Color.Hex(data[name].Rest);
        return all;
    }
}
