using System.Security.Cryptography;
using System.Text;

namespace Game.Content;

/// <summary>Keeps the results of costly work, such as drawing and synthesis, on disk from one build to the next.</summary>
public static class BuildCache
{
    private static readonly string folder = Path.Combine(AllContent.DefaultFolder, "cache");
    private static readonly HashSet<string> used = [];

    /// <summary>
    /// What <paramref name="make"/> gave when the key was first seen. The key must hold all that decides the result; raise a
    /// number in it when the code that makes it changes.
    /// </summary>
    public static byte[] Get(string key, Func<byte[]> make)
    {
        string path = Path.Combine(folder, Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(key))));
        lock (used) used.Add(path);
        byte[] result = Files.Read(path);
        if (result is not null) return result;
        result = make();
        Files.Write(path, result);
        return result;
    }

    /// <summary>After all content has been made, forgets what none of it asked for.</summary>
    internal static void DeleteUnused()
    {
        foreach (string path in Files.List(folder))
            if (!used.Contains(path)) Files.Delete(path);
    }
}
