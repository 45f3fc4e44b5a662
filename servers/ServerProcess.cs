using System.Diagnostics;
using System.IO;
using System.Runtime.InteropServices;
using System.Text.Json;

namespace Servers;

/// <summary>The stand-in servers as seen by the program that starts them; they end with it, or when this is disposed.</summary>
public sealed class ServerProcess : IDisposable
{
    private readonly Process process;
    private JsonElement? found;

    public ServerProcess(params string[] args)
    {
        string program = Path.Combine(AppContext.BaseDirectory, "Servers.dll");
        var start = new ProcessStartInfo(DotnetHost, [program, "--private=" + Files.PrivateFolder, .. args])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
        };
        process = Process.Start(start)!;
    }

    /// <summary>What the servers tell of themselves, once they are up.</summary>
    public JsonElement Found => found ??= JsonDocument.Parse(
        process.StandardOutput.ReadLine() ?? throw new IOException("The stand-in servers did not start.")).RootElement;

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

    // The runtime lies in shared/NAME/VERSION beneath its host, whichever program runs on it.
    private static string DotnetHost => Path.GetFullPath(Path.Combine(
        RuntimeEnvironment.GetRuntimeDirectory(), "../../..", OperatingSystem.IsWindows() ? "dotnet.exe" : "dotnet"));
}
