using System.Text.Json;

namespace Engine;

/// <summary>
/// A JSON file that must not be lost. It is kept twice: when one of the two is damaged, the other is used. Only its user can
/// read it, and it outlives a power cut.
/// </summary>
public static class StoredFile
{
    public static bool Exists(string path) => Files.Exists(path) || Files.Exists(CopyOf(path));

    /// <summary>What the reader makes of the file; null when neither it nor its copy can be read.</summary>
    public static T? Read<T>(string path, Func<byte[], T?> reader) where T : class
    {
        byte[]? other = Files.Read(CopyOf(path)), one = Files.Read(path); // if another program is writing them, the first one is newer
        if (TryRead(path, one, reader) is { } content)
        {
            if (other is null || !one.AsSpan().SequenceEqual(other)) Files.Write(CopyOf(path), one, isSecret: true);
            return content;
        }
        content = TryRead(CopyOf(path), other, reader);
        if (content is null) return null;
        // Somebody may have edited the file and made a mistake, so it is kept.
        if (one is not null) Files.Write(path + ".damaged", one, isSecret: true);
        Files.Write(path, other, isSecret: true);
        return content;
    }

    /// <summary>False when the disk refuses; the old content then stays.</summary>
    public static bool Write(string path, ReadOnlySpan<byte> bytes) =>
        Files.Write(path, bytes, isSecret: true) && Files.Write(CopyOf(path), bytes, isSecret: true);

    public static bool Delete(string path) => Files.Delete(path) & Files.Delete(CopyOf(path));

    private static string CopyOf(string path) => path + ".copy";

    private static T? TryRead<T>(string path, byte[]? bytes, Func<byte[], T?> reader) where T : class
    {
        try
        {
            return bytes is null ? null : reader(bytes);
        }
        catch (JsonException failure)
        {
            Log.Warning($"{path} can't be read: {failure.Message}");
            return null;
        }
    }
}
