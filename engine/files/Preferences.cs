namespace Engine;

/// <summary>
/// Texts kept by key over restarts. Changes reach the disk with <see cref="Save"/>, at the latest when the program is
/// paused or ends.
/// </summary>
public static partial class Preferences
{
    private static Dictionary<string, string>? values;
    private static bool changed;

    /// <summary>True when preferences have been saved before.</summary>
    public static bool AreStored => Files.Exists(FilePath);

    /// <summary>
    /// Neither the file nor its copy could be read, or others have to be put back first. While this is true, nothing is written over them. It
    /// becomes false when the player starts over.
    /// </summary>
    public static bool AreDamaged { get; set; }

    public static IEnumerable<string> Keys => Values.Keys;

    /// <summary>"" for a missing key.</summary>
    public static string Get(string key) => Values.GetValueOrDefault(key, "");

    public static void Set(string key, string? value)
    {
        value ??= "";
        if (Values.TryGetValue(key, out string? old) && old == value) return;
        Values[key] = value;
        changed = true;
    }

    public static void Delete(string key) => changed |= Values.Remove(key);

    /// <summary>Writes the changed values. False when the disk refuses; the values stay and the next save tries again.</summary>
    public static bool Save()
    {
        if (changed && !AreDamaged) changed = !StoredTexts.Write(FilePath, Values);
        return !changed;
    }

    /// <summary>Drops all values in memory. They are read from the file again when they are next needed.</summary>
    internal static void Forget() => (values, changed, AreDamaged) = (null, false, false);

    private static Dictionary<string, string> Values => values ??= Load();
    private static string FilePath => Path.Combine(Files.PrivateFolder, "preferences.json");

    private static Dictionary<string, string> Load()
    {
        if (StoredTexts.Read(FilePath) is { } stored) return stored;
        Log.Error("The preferences can't be read and start empty.");
        if (Files.Read(FilePath) is { } damaged) Files.Write(FilePath + ".damaged", damaged, isSecret: true);
        AreDamaged = true;
        return [];
    }
}
