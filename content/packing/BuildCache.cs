using System.Security.Cryptography;
using System.Text;
using System.Threading.Tasks;

namespace Game.Content;

/// <summary>Keeps the results of costly work, such as drawing and synthesis, on disk from one build to the next.</summary>
public static class BuildCache
{
    private static readonly string folder = Path.Combine(AllContent.DefaultFolder, "cache");
    private static readonly HashSet<string> used = [];

    /// <summary>
    /// Returns the cached result for a key, or calls <paramref name="make"/>. The key must contain everything that affects the result; raise a
    /// number in it when the code that makes it changes.
    /// </summary>
    public static byte[] Get(string key, Func<byte[]> make) => Get(key, () => Task.FromResult(make())).GetAwaiter().GetResult();

    /// <summary>The same for several results that are made side by side.</summary>
    public static async Task<byte[]> Get(string key, Func<Task<byte[]>> make)
    {
        string path = Path.Combine(folder, Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(key))));
        lock (used) used.Add(path);
        byte[] result = Files.Read(path);
        if (result is not null) return result;
        result = await make();
        Files.Write(path, result);
        return result;
    }

    /// <summary>Deletes the entries that the present build has not used.</summary>
    internal static void DeleteUnused()
    {
        foreach (string path in Files.List(folder))
            if (!used.Contains(path)) Files.Delete(path);
    }
}
