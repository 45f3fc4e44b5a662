using System.Diagnostics;
using System.IO;
using System.Runtime.InteropServices;
using System.Text.Json;
using System.Threading.Tasks;

namespace Servers;

/// <summary>The stand-in servers as seen by the program that starts them; they end with it, or when this is disposed.</summary>
public sealed class ServerProcess : IDisposable
{
    private readonly string[] args;
    private Process process = null!;
    private Task<string?> told = null!;
    private JsonElement? found;

    public ServerProcess(params string[] args)
    {
        this.args = [Path.Combine(AppContext.BaseDirectory, "Servers.dll"), "--private=" + Files.PrivateFolder, .. args];
        Start();
    }

    public bool HasEnded => process.HasExited;

    /// <summary>The servers are up, so <see cref="Found"/> returns at once.</summary>
    public bool IsUp => told is { IsCompletedSuccessfully: true, Result: not null };

    /// <summary>How many people play or wait for a match, this program's player among them.</summary>
    public int PeopleInRooms { get; private set; }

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
        process?.Dispose();
        process = Process.Start(new ProcessStartInfo(DotnetHost, [.. args, ports]) { RedirectStandardInput = true, RedirectStandardOutput = true })!;
        var output = process.StandardOutput;
        told = Task.Run(output.ReadLine);
        told.ContinueWith(_ => CountPeople(output), TaskScheduler.Default);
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

    private void CountPeople(TextReader output)
    {
        while (output.ReadLine() is { } count) PeopleInRooms = int.Parse(count);
        PeopleInRooms = 0;
    }

    private static int PortOf(JsonElement address) => new Uri(address.GetString()!).Port;

    // The runtime lies in shared/NAME/VERSION beneath its host, whichever program runs on it.
    private static string DotnetHost => Path.GetFullPath(Path.Combine(
        RuntimeEnvironment.GetRuntimeDirectory(), "../../..", OperatingSystem.IsWindows() ? "dotnet.exe" : "dotnet"));
}
