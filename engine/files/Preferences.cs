using System.IO;
using System.Text.Json;

namespace Engine;

/// <summary>
/// Texts kept by key over restarts. Changes reach the disk with <see cref="Save"/>, at the latest when the program is
/// paused or ends.
/// </summary>
public static class Preferences
{
    private static readonly JsonSerializerOptions readable = new() { WriteIndented = true };
    private static Dictionary<string, string>? values;
    private static bool changed;

    /// <summary>"" for a missing key.</summary>
    public static string Get(string key) => Values.GetValueOrDefault(key, "");

    public static bool Has(string key) => Values.ContainsKey(key);

    public static void Set(string key, string? value)
    {
        value ??= "";
        if (Values.TryGetValue(key, out string? old) && old == value) return;
        Values[key] = value;
        changed = true;
    }

    public static void Delete(string key) => changed |= Values.Remove(key);

    /// <summary>Writes what has changed. False when the disk refuses; the values stay and the next save tries again.</summary>
    public static bool Save()
    {
        if (!changed) return true;
        changed = !Files.Write(FilePath, JsonSerializer.SerializeToUtf8Bytes(values, readable));
        return !changed;
    }

    /// <summary>Forgets what was read, so that the next look reads the file again.</summary>
    internal static void Reset()
    {
        values = null;
        changed = false;
    }

    private static Dictionary<string, string> Values => values ??= Load();
    private static string FilePath => Path.Combine(Files.PrivateFolder, "preferences.json");

    private static Dictionary<string, string> Load()
    {
        if (Files.Read(FilePath) is not { } bytes) return [];
        try
        {
            return JsonSerializer.Deserialize<Dictionary<string, string>>(bytes) ?? [];
        }
        catch (JsonException exception)
        {
            Log.Error($"The preferences can't be read and start empty: {exception.Message}");
            Files.Write(FilePath + ".damaged", bytes);
            return [];
        }
    }
}
