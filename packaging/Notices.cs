using System.Text.Json;
using System.Text.RegularExpressions;
using Game.Content;

namespace Packaging;

/// <summary>Collects the licences of all that a program is built with.</summary>
internal static partial class Notices
{
    /// <summary>Writes what the game shows on its page of licences, and beside it the texts that the packages bring.</summary>
    public static void Write(string program, string folder)
    {
        Directory.CreateDirectory(folder);
        File.WriteAllText(Path.Combine(folder, "Licences.txt"), Tags().Replace(string.Join("\n\n", Licences.Texts), ""));
        foreach (string package in PackagesOf(program))
            foreach (string text in Directory.GetFiles(Path.Combine(Cache, package)))
                if (Legal().IsMatch(Path.GetFileName(text)))
                    File.Copy(text, Path.Combine(folder, $"{package.Split('/')[0]} {Path.GetFileNameWithoutExtension(text)}.txt"));
    }

    private static string Cache => Environment.GetEnvironmentVariable("NUGET_PACKAGES")
        ?? Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile), ".nuget", "packages");

    // As "name/version", the folder of a package in the cache
    private static IEnumerable<string> PackagesOf(string program)
    {
        using var file = JsonDocument.Parse(File.ReadAllBytes(Path.Combine(program, "Brackwater.deps.json")));
        foreach (var library in file.RootElement.GetProperty("libraries").EnumerateObject())
            if (library.Value.GetProperty("type").GetString() != "project")
                yield return library.Name.Replace("runtimepack.", "").ToLowerInvariant();
    }

    [GeneratedRegex("</?b>")]
    private static partial Regex Tags();

    [GeneratedRegex("licen[cs]e|notice", RegexOptions.IgnoreCase)]
    private static partial Regex Legal();
}
