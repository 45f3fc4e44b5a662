using System.Text.Json;

namespace Engine;

/// <summary>Texts by key in a JSON file that is kept twice: when one of the two is damaged, the other is used.</summary>
public static class StoredTexts
{
    private static readonly JsonSerializerOptions readable = new()
    {
        WriteIndented = true, ReadCommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true,
    };

    /// <summary>Empty when there is no file; null when there is one and neither it nor its copy can be read.</summary>
    public static Dictionary<string, string>? Read(string path)
    {
        if (!Files.Exists(path) && !Files.Exists(CopyOf(path))) return [];
        byte[]? one = Files.Read(path), other = Files.Read(CopyOf(path));
        if (Parse(path, one) is { } texts)
        {
            if (other is null || !one.AsSpan().SequenceEqual(other)) Files.Write(CopyOf(path), one, isSecret: true);
            return texts;
        }
        texts = Parse(CopyOf(path), other);
        if (texts is null) return null;
        // Somebody may have written in it, and made a mistake.
        if (one is not null) Files.Write(path + ".damaged", one, isSecret: true);
        Files.Write(path, other, isSecret: true);
        return texts;
    }

    /// <summary>Only its user can read the file. False when the disk refuses; the old text then stays.</summary>
    public static bool Write(string path, Dictionary<string, string> texts)
    {
        byte[] bytes = JsonSerializer.SerializeToUtf8Bytes(texts, readable);
        return Files.Write(path, bytes, isSecret: true) && Files.Write(CopyOf(path), bytes, isSecret: true);
    }

    public static bool Delete(string path) => Files.Delete(path) & Files.Delete(CopyOf(path));

    private static string CopyOf(string path) => path + ".copy";

    private static Dictionary<string, string>? Parse(string path, byte[]? bytes)
    {
        try
        {
            return bytes is null ? null : JsonSerializer.Deserialize<Dictionary<string, string>>(bytes, readable);
        }
        catch (JsonException failure)
        {
            Log.Warning($"{path} can't be read, line {failure.LineNumber + 1}.");
            return null;
        }
    }
}
