/*
 * Runs the packaging program as a process of its own and checks what it leaves for each platform.
 * Each test calls Make first, which writes into the test's temporary folder; Names then compares
 * the top level, and HoldsAll looks for the files that the Windows and Mac games need. The Linux
 * test goes further: it unpacks the zip, starts the game on a virtual screen, waits until its log
 * says Ready and asks its server for an answer. The Mac test recomputes the hashes in the
 * signatures of both programs.
 */
using System.Buffers.Binary;
using System.Diagnostics;
using System.IO.Compression;
using System.Net.Http;
using System.Reflection.PortableExecutable;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text.Json;
using System.Text.RegularExpressions;
using System.Threading.Tasks;

namespace PackagingTests;

/// <summary>Makes the packages that players get, and starts the one for Linux as somebody would who has only its zip.</summary>
public sealed class PackageTests : IDisposable
{
    /// <summary>
    /// Make derives the packaging program's folder from this one, so both projects must be built to
    /// the same place below their own folders.
    /// </summary>
    private static readonly string output = Path.GetDirectoryName(typeof(PackageTests).Assembly.Location)!;

    /// <summary>
    /// xUnit creates the class anew for each test, so no test sees the packages of another, and
    /// Dispose removes them even after a failure.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory("brackwater").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public async Task TheZipForLinuxIsAllThatAPlayerNeeds()
    {
        if (!OperatingSystem.IsLinux()) return;
        Make("linux");
        // The spaces and the umlaut make the game start from a path that careless quoting or
        // encoding would break.
        string games = Path.Combine(folder, "Spiele für zwei"), home = Path.Combine(folder, "home");
        ZipFile.ExtractToDirectory(Path.Combine(folder, "Brackwater-linux.zip"), games);
        Assert.Equal(["Brackwater", "README.txt", "game", "licences"], Names(Path.Combine(games, "Brackwater")));

        // With -displayfd 1, Xvfb picks a free display and writes its number to standard output
        // once it accepts connections, so reading that line also waits for the screen.
        using var screen = Start("Xvfb", "-displayfd", "1", "-screen", "0", "1334x750x24");
        string display = ":" + await screen.StandardOutput.ReadLineAsync();
        // An empty folder is mounted over the installed .NET, and the game's own folder is made read-only.
        string dotnet = Path.GetFullPath(Path.Combine(RuntimeEnvironment.GetRuntimeDirectory(), "../../.."));
        // unshare gives the mounts a namespace of their own, so they need no real root and vanish
        // with the game. The bind mount comes first because only a mount point can be remounted
        // read-only. env -i drops variables such as DOTNET_ROOT, and exec keeps the process id, so
        // the signal below reaches the game itself.
        using var game = Start("unshare", "--map-root-user", "--mount", "sh", "-c",
            $"mount -t tmpfs none '{dotnet}' && mount --bind '{games}' '{games}' && mount -o remount,bind,ro '{games}' "
            + $"&& exec env -i PATH=/usr/bin:/bin HOME='{home}' DISPLAY={display} '{games}/Brackwater/Brackwater'");
        try
        {
            string log = "";
            while (!log.Contains("Ready"))
            {
                // The ten minutes hold for each line, not for the whole start. A null line means
                // that the error output has closed, and the test then fails with the log so far.
                string? line = await game.StandardError.ReadLineAsync().WaitAsync(TimeSpan.FromMinutes(10));
                Assert.True(line is not null, log);
                log += line + "\n";
            }
            Assert.DoesNotContain("Could not", log);
            string servers = File.ReadAllText(Path.Combine(home, ".local/share/Brackwater/servers.json"));
            using var client = new HttpClient();
            using var answer = await client.GetAsync(JsonDocument.Parse(servers).RootElement.GetProperty("login-address").GetString());
            // A 404 passes too: it is enough that a server answers without an error of its own.
            Assert.True((int)answer.StatusCode < 500, $"{answer.StatusCode}");
        }
        finally
        {
            // Process.Kill would send SIGKILL, which leaves no chance to shut down. The screen
            // goes last, because the game needs it until it has ended.
            Process.Start("kill", ["-TERM", game.Id.ToString()]).WaitForExit();
            game.WaitForExit();
            screen.Kill();
        }
        // A game that the signal had simply cut off would give 143, which is 128 + 15.
        Assert.Equal(0, game.ExitCode);
    }

    [Fact]
    public void WindowsGetsAProgramWithAnIconAndNoConsole()
    {
        Make("windows", "--no-zip");
        string top = Path.Combine(folder, "windows", "Brackwater");
        Assert.Equal(["Brackwater.exe", "README.txt", "game", "licences"], Names(top));
        HoldsAll(Path.Combine(top, "game"), ".exe", "SDL3.dll", "libSkiaSharp.dll", "coreclr.dll");
        byte[] program = File.ReadAllBytes(Path.Combine(top, "Brackwater.exe"));
        using var headers = new PEReader(new MemoryStream(program));
        Assert.Equal(Subsystem.WindowsGui, headers.PEHeaders.PEHeader!.Subsystem);
        Assert.True(program.AsSpan().IndexOf("PNG"u8) > 0, "The program has no icon.");
        Assert.True(program.AsSpan().IndexOf("PerMonitorV2"u8) > 0, "Windows would stretch its picture.");
        string readMe = File.ReadAllText(Path.Combine(top, "README.txt"));
        // Finds a brace left from an unfilled placeholder, or a line feed without a carriage
        // return before it.
        Assert.DoesNotMatch("[{}]|[^\r]\n", readMe);
    }

    [Fact]
    public void MacsGetAnApp()
    {
        if (OperatingSystem.IsWindows()) return; // its files have no permission to execute, which the program for Macs needs
        Make("macos", "--no-zip");
        string top = Path.Combine(folder, "macos", "Brackwater"), app = Path.Combine(top, "Brackwater.app", "Contents");
        Assert.Equal(["Brackwater.app", "README.txt", "licences"], Names(top));
        Assert.Equal(["Info.plist", "MacOS", "Resources"], Names(app));
        HoldsAll(Path.Combine(app, "MacOS"), "", "libSDL3.dylib", "libSkiaSharp.dylib", "libcoreclr.dylib");
        string about = File.ReadAllText(Path.Combine(app, "Info.plist"));
        // Needs the string right behind its key, with nothing between; a missing key gives an
        // empty text.
        string ValueOf(string key) => Regex.Match(about, $"<key>{key}</key><string>(.+)</string>").Groups[1].Value;
        Assert.True(File.GetUnixFileMode(Path.Combine(app, "MacOS", ValueOf("CFBundleExecutable"))).HasFlag(UnixFileMode.OtherExecute));
        foreach (string program in new[] { ValueOf("CFBundleExecutable"), "Servers" }) IsSigned(Path.Combine(app, "MacOS", program));
        Assert.StartsWith("icns", File.ReadAllText(Path.Combine(app, "Resources", ValueOf("CFBundleIconFile") + ".icns")));
    }

    /// <summary>Macs end a program at once if its signature is missing, or doesn't fit its bytes any more.</summary>
    private static void IsSigned(string program)
    {
        const int signatureCommand = 0x1d;
        byte[] file = File.ReadAllBytes(program);
        int commands = BitConverter.ToInt32(file, 16), command = 32;
        // A command starts with its kind, then its size, which leads to the next one. The count
        // reaches 0 only if none matches.
        for (; commands > 0 && BitConverter.ToInt32(file, command) != signatureCommand; commands--) command += BitConverter.ToInt32(file, command + 4);
        Assert.True(commands > 0, program + " has no signature.");
        // Its first part lists the hashes of all pages.
        int signature = BitConverter.ToInt32(file, command + 8), list = signature + Number(signature + 16), hashes = list + Number(list + 16);
        // Numbers within the signature are big-endian, unlike those of the header. The page size
        // is kept as a power of two: 12 means 4096 bytes.
        int pages = Number(list + 28), end = Number(list + 32), page = 1 << file[list + 39];
        // Rounds up: 10000 bytes in pages of 4096 need 3 hashes, and the last one covers just 1808
        // bytes.
        Assert.Equal((end + page - 1) / page, pages);
        for (int i = 0; i < pages; i++)
            Assert.Equal(file[(hashes + i * 32)..(hashes + i * 32 + 32)], SHA256.HashData(file.AsSpan(i * page, Math.Min(page, end - i * page))));

        int Number(int place) => BinaryPrimitives.ReadInt32BigEndian(file.AsSpan(place));
    }

    private static void HoldsAll(string game, string ending, params string[] libraries)
    {
        string[] needed = [.. libraries, "Servers" + ending, "Brackwater.dll", "shipped/builtin", "served/and", "served/version"];
        // Collects the missing names rather than stopping at the first, so that a failure lists
        // them.
        Assert.Equal([], Array.FindAll(needed, name => !Path.Exists(Path.Combine(game, name))));
        Assert.Equal([], Directory.GetFiles(game, "*.pdb"));
    }

    private static string[] Names(string folder)
    {
        string[] names = Array.ConvertAll(Directory.GetFileSystemEntries(folder), static path => Path.GetFileName(path));
        // The file system promises no order. Ordinal sorting puts capitals first, so README.txt
        // comes before game.
        Array.Sort(names, StringComparer.Ordinal);
        return names;
    }

    private void Make(params string[] arguments)
    {
        string program = output.Replace(Path.Combine("tests", "packaging"), "packaging");
        var start = new ProcessStartInfo("dotnet", [Path.Combine(program, "Packaging.dll"), .. arguments, "--to=" + folder, "--debug"])
        {
            RedirectStandardError = true,
            WorkingDirectory = Path.GetFullPath(Path.Combine(program, "../../../..")),
        };
        using var making = Process.Start(start)!;
        // Read to the end before waiting: a full pipe would block the program, and the wait would
        // never end.
        string errors = making.StandardError.ReadToEnd();
        making.WaitForExit();
        Assert.True(making.ExitCode == 0, errors);
    }

    private static Process Start(string file, params string[] arguments) =>
        Process.Start(new ProcessStartInfo(file, arguments) { RedirectStandardOutput = true, RedirectStandardError = true })!;
}
