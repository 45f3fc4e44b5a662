using System.Diagnostics;
using System.IO;
using Xunit;

namespace DesktopTests;

public sealed class StartTests
{
    [Fact]
    public void TheProgramStarts()
    {
        string program = Path.Combine(Path.GetDirectoryName(typeof(StartTests).Assembly.Location)!.Replace(
            Path.Combine("tests", "desktop"), "desktop"), "Brackwater.dll");
        using var process = Process.Start(new ProcessStartInfo("dotnet", [program, "--version"]))!;
        Assert.True(process.WaitForExit(30_000));
        Assert.Equal(0, process.ExitCode);
    }
}
