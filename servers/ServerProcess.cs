using System.ComponentModel;
using System.Diagnostics;
using System.IO;
using System.Net.Sockets;
using System.Runtime.InteropServices;
using System.Text;
using System.Text.Json;
using System.Threading.Tasks;

namespace Servers;

/// <summary>The stand-in servers as seen by the program that starts them; they end with it, or when this is disposed.</summary>
public sealed class ServerProcess : IDisposable
{
    private static readonly string program = Path.Combine(AppContext.BaseDirectory, OperatingSystem.IsWindows() ? "Servers.exe" : "Servers");

    // They run on the same .NET as this program, which lies in shared/NAME/VERSION there. A released game brings its own.
    private static readonly string dotnetFolder = Path.GetFullPath(Path.Combine(RuntimeEnvironment.GetRuntimeDirectory(), "../../.."));

    private readonly string[] args;
    private Process process = null!;
    private Task<string?> told = null!;
    private JsonElement? found;

    public ServerProcess(params string[] args)
    {
        this.args = ["--private=" + Files.PrivateFolder, .. args];
        Start();
    }

    /// <summary>False when a game is hosted on this machine already, or somebody else has the ports.</summary>
    public static bool MayHost()
    {
        try
        {
            // Taking the ports is enough. If this program listened there, firewalls would ask the player about it as well as about the servers.
            using TcpListener web = TcpListener.Create(Settings.FirstPort), files = TcpListener.Create(Settings.FirstPort + 1);
            web.Server.Bind(web.LocalEndpoint);
            files.Server.Bind(files.LocalEndpoint);
            return true;
        }
        catch (SocketException)
        {
            return false;
        }
    }

    public bool HasEnded => process.HasExited;

    public bool IsStarting => !told.IsCompleted;

    /// <summary>The servers are up, so <see cref="Found"/> returns at once.</summary>
    public bool IsUp => told is { IsCompletedSuccessfully: true, Result: not null };

    /// <summary>How many people play or wait for a match, this program's player among them.</summary>
    public int PeopleInRooms { get; private set; }

    /// <summary>The disk has refused to save a player. The game sets it back; each further refusal sets it again.</summary>
    public bool IsUnsaved { get; set; }

    /// <summary>False if they have ended before they were up.</summary>
    public bool WaitUntilUp() => told.GetAwaiter().GetResult() is not null;

    /// <summary>What the servers tell of themselves, once they are up.</summary>
    public JsonElement Found => found ??= JsonDocument.Parse(
        told.GetAwaiter().GetResult() ?? throw new IOException("The stand-in servers did not start.")).RootElement;

    /// <summary>Starts them, also again after they have ended.</summary>
    public void Start()
    {
        // The same ports as before, so that a running download or a guest can go on.
        string ports = found is { } before ? $"--ports={PortOf(before.GetProperty("login"))},{PortOf(before.GetProperty("files").GetProperty("address"))}" : "--ports=0,0";
        var start = new ProcessStartInfo(program, [.. args, ports])
        {
            RedirectStandardInput = true, StandardInputEncoding = Encoding.ASCII, // others may begin with a byte order mark
            RedirectStandardOutput = true, RedirectStandardError = true, StandardErrorEncoding = Encoding.UTF8, CreateNoWindow = true,
        };
        start.Environment["DOTNET_ROOT"] = dotnetFolder;
        Process? ended = process;
        try
        {
            AllowToRun();
            process = Process.Start(start)!;
        }
        catch (Exception failure) when (failure is Win32Exception or IOException or UnauthorizedAccessException)
        {
            Log.Warning(failure.Message);
            throw new IOException($"A part of the game can't be started:\n{program}\n\n"
                + "Please unpack the game again. If that doesn't help, a virus scanner may hold the file back.");
        }
        ended?.Dispose();
        process.ErrorDataReceived += static (_, line) =>
        {
            if (line.Data is { } text) Log.Info(text); // it tells itself how serious it is
        };
        process.BeginErrorReadLine();
        var output = process.StandardOutput;
        told = Task.Run(output.ReadLine);
        told.ContinueWith(_ => Listen(output), TaskScheduler.Default);
        found = null;
    }

    /// <summary>Ends the servers where they stand, as a crash would.</summary>
    public void Kill()
    {
        process.Kill();
        process.WaitForExit();
    }

    public void Dispose()
    {
        process.StandardInput.Close();
        process.WaitForExit();
        process.Dispose();
    }

    // On a USB stick programs lose the right to be run. The player has given it back only to the one that he started.
    private static void AllowToRun()
    {
        if (OperatingSystem.IsWindows()) return;
        var rights = File.GetUnixFileMode(program);
        if (!rights.HasFlag(UnixFileMode.UserExecute)) File.SetUnixFileMode(program, rights | UnixFileMode.UserExecute);
    }

    private void Listen(TextReader output)
    {
        while (output.ReadLine() is { } line)
        {
            if (line == Program.Unsaved) IsUnsaved = true;
            else PeopleInRooms = int.Parse(line);
        }
        PeopleInRooms = 0;
    }

    private static int PortOf(JsonElement address) => new Uri(address.GetString()!).Port;
}
