using System.Text.Json;

namespace Engine;

/// <summary>Texts by key in a <see cref="StoredFile"/>.</summary>
public static class StoredTexts
{
    private static readonly JsonSerializerOptions readable = new()
    {
        WriteIndented = true, ReadCommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true,
    };

    /// <summary>Empty when there is no file; null when there is one and neither it nor its copy can be read.</summary>
    public static Dictionary<string, string>? Read(string path) =>
        StoredFile.Exists(path) ? StoredFile.Read(path, Parse) : [];

    /// <summary>False when the disk refuses; the old text then stays.</summary>
    public static bool Write(string path, Dictionary<string, string> texts) =>
        StoredFile.Write(path, JsonSerializer.SerializeToUtf8Bytes(texts, readable));

    public static bool Delete(string path) => StoredFile.Delete(path);

    // Some editors put a byte order mark in front. From a stream it is skipped.
    private static Dictionary<string, string>? Parse(byte[] bytes) => JsonSerializer.Deserialize<Dictionary<string, string>>(new MemoryStream(bytes), readable);
}
