using System.Diagnostics;
using System.IO.Compression;
using System.Text;
using Engine;
using Game.Content;

namespace Packaging;

/// <summary>The folder that players get, and its zip. At the top lies only what they need: the game to start and a text to read.</summary>
/// <param name="place">Holds the folders and zips of all systems.</param>
/// <param name="configuration">Of the build: Release or Debug.</param>
internal sealed class Package(Target target, string place, string configuration)
{
    private const string Game = "Brackwater", GameFolder = "game";

    // Both hold a folder "Brackwater", so that the zip unpacks into one.
    private readonly string folder = Path.Combine(place, target.Name);
    private readonly string zip = Path.Combine(place, $"{Game}-{target.Name}.zip");

    private string Top => Path.Combine(folder, Game);
    private string App => Path.Combine(Top, Game + ".app", "Contents");
    private string Program => target.IsMac ? Path.Combine(App, "MacOS") : Path.Combine(Top, GameFolder);

    /// <exception cref="InvalidOperationException">The game can't be built for this system.</exception>
    public void MakeFolder()
    {
        Files.DeleteFolder(folder);
        Publish();
        foreach (string symbols in Directory.GetFiles(Program, "*.pdb")) File.Delete(symbols);
        if (target.IsMac) DescribeApp();
        else PutStarterAbove();
        Notices.Write(Program, Path.Combine(Top, "licences"));
        Write(Path.Combine(Top, "README.txt"), Template("README.txt")
            .Replace("{start}", target.Start).Replace("{command}", target.Command).Replace("{data}", target.Data)
            .Replace("{way}", target.Way).Replace("{mail}", GameSettings.MailAddress).Replace("{screen}", target.ScreenKeys)
            .ReplaceLineEndings(target.IsWindows ? "\r\n" : "\n"));
    }

    public void MakeZip()
    {
        File.Delete(zip);
        ZipFile.CreateFromDirectory(folder, zip, CompressionLevel.Optimal, includeBaseDirectory: false);
    }

    /// <summary>Names the folder and the zip, with their sizes.</summary>
    public override string ToString()
    {
        long size = new DirectoryInfo(folder).EnumerateFiles("*", SearchOption.AllDirectories).Sum(static file => file.Length);
        string text = $"{Top}  {size >> 20} MB";
        return File.Exists(zip) ? $"{text}\n{zip}  {new FileInfo(zip).Length >> 20} MB" : text;
    }

    private void Publish()
    {
        // One process is enough, because the projects wait for each other. The tests check the style.
        string[] arguments =
            ["publish", "desktop", "-c", configuration, "-r", target.Runtime, "--self-contained", "-o", Program, "--nologo", "-v", "quiet", "-m:1", "-p:RunAnalyzers=false",
            "-p:ReleaseVersion=" + AppInfo.Version];
        using var build = Process.Start(new ProcessStartInfo("dotnet", arguments) { RedirectStandardOutput = true })!;
        string log = build.StandardOutput.ReadToEnd();
        build.WaitForExit();
        if (build.ExitCode != 0) throw new InvalidOperationException($"The game can't be built for {target.Name}:\n{log}");
    }

    // The small program that starts the game contains the path to it, with room for a longer one.
    private void PutStarterAbove()
    {
        string name = target.IsWindows ? Game + ".exe" : Game, starter = Path.Combine(Top, name);
        File.Move(Path.Combine(Program, name), starter);
        byte[] bytes = File.ReadAllBytes(starter);
        int path = bytes.AsSpan().IndexOf(Encoding.UTF8.GetBytes($"{Game}.dll\0"));
        Encoding.UTF8.GetBytes($"{GameFolder}/{Game}.dll\0").CopyTo(bytes, path);
        File.WriteAllBytes(starter, bytes);
    }

    private void DescribeApp()
    {
        Write(Path.Combine(App, "Info.plist"), Template("Info.plist").Replace("{version}", AppInfo.Version));
        IconFile.Save(Path.Combine(App, "Resources", Game + ".icns"));
    }

    private static string Template(string name)
    {
        using var reader = new StreamReader(typeof(Package).Assembly.GetManifestResourceStream(name)!);
        return reader.ReadToEnd();
    }

    private static void Write(string path, string text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }
}
