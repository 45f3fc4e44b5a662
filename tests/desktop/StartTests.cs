/*
 * Runs the built program as a process of its own and judges it from outside, by its error output,
 * its exit code and the files it leaves. Start and StartCopy launch it with a given folder as its
 * home, and most tests make a fresh one, so that a run meets no files but its own. Tests that need
 * a running program read its error output up to the line with "Ready" before they interfere. Exit
 * code 2 stands for a wrong argument, 1 for a refused or failed start and 0 for an orderly end.
 */
using System.Diagnostics;

namespace DesktopTests;

public sealed class StartTests
{
    /// <summary>
    /// The program is expected in the folder that mirrors that of the tests:
    /// /src/tests/desktop/bin/Debug leads to /src/desktop/bin/Debug/Brackwater.dll. So both must be
    /// built with the same configuration.
    /// </summary>
    private static readonly string program = Path.Combine(Path.GetDirectoryName(typeof(StartTests).Assembly.Location)!.Replace(
        Path.Combine("tests", "desktop"), "desktop"), "Brackwater.dll");

    private static Process Start(string folder, params string[] arguments) => StartCopy(program, folder, arguments);

    /// <summary>
    /// The parameter hides the field of the same name, which lets a test start a changed copy.
    /// Disposing of the returned process doesn't end it.
    /// </summary>
    private static Process StartCopy(string program, string folder, params string[] arguments)
    {
        var start = new ProcessStartInfo("dotnet", [program, .. arguments]) { RedirectStandardError = true };
        // Its private files go there, not among the player's.
        start.Environment["XDG_DATA_HOME"] = start.Environment["HOME"] = folder;
        return Process.Start(start)!;
    }

    [Theory]
    [InlineData("--nonsense", "--guest"), InlineData("--scene=Nowhere", "Players")]
    public void WhatItDoesntKnowIsAnsweredWithAList(string argument, string known)
    {
        using var process = Start(Path.GetTempPath(), argument);
        // Read to the end before waiting: a program that fills the pipe while nobody reads would
        // never exit.
        string answer = process.StandardError.ReadToEnd();
        process.WaitForExit();
        Assert.Contains(known, answer);
        Assert.Equal(2, process.ExitCode);
    }

    [Fact]
    public void WhoseGraphicsDriverFailsReadsThat()
    {
        if (!OperatingSystem.IsLinux()) return;
        // With -displayfd the server picks a free display and writes its number to output 1 once
        // it is ready. Reading that line therefore also waits for the server.
        using var screen = Process.Start(new ProcessStartInfo("Xvfb", ["-displayfd", "1"]) { RedirectStandardOutput = true })!;
        // The library hands all drawing to this server, which refuses, as it also does when the installed driver doesn't fit the card.
        string[] surroundings = ["DISPLAY=:" + screen.StandardOutput.ReadLine(), "SDL_VIDEO_DRIVER=x11", "LIBGL_ALWAYS_INDIRECT=1"];
        using var game = Process.Start(new ProcessStartInfo("env", [.. surroundings, "dotnet", program, "--gallery"]) { RedirectStandardError = true })!;
        try
        {
            // The program stays open after its message, so reading to the end would hang. The loop
            // stops at the message, or at the end of the output if the program quits without it.
            string log = "";
            while (!log.Contains("newer driver") && game.StandardError.ReadLine() is { } line) log += line + "\n";
            Assert.Contains("newer driver", log);
            Assert.False(game.WaitForExit(1000), "The message doesn't wait for the player.");
        }
        finally
        {
            game.Kill();
            screen.Kill();
        }
    }

    [Fact]
    public void TheProgramDrawsAndEndsCleanly()
    {
        string folder = Directory.CreateTempSubdirectory("brackwater").FullName;
        string file = Path.Combine(folder, "start.png");
        using (var process = Start(folder, "--offscreen", "--picture=" + file))
        {
            string log = process.StandardError.ReadToEnd();
            process.WaitForExit();
            Assert.True(process.ExitCode == 0, log);
            Assert.DoesNotContain("error", log);
        }
        var picture = Texture2D.FromFile(File.ReadAllBytes(file))!;
        Assert.Equal((1334, 750), (picture.Width, picture.Height));
        var colors = new System.Collections.Generic.HashSet<Color32>();
        // A grid of 46 x 30 points, 1380 in all. An empty or plain page would give far fewer than
        // 300 different colors.
        for (int x = 0; x < 1334; x += 29)
            for (int y = 0; y < 750; y += 25) colors.Add(picture.GetPixel(x, y));
        Assert.True(colors.Count > 300, "The first page isn't in the picture.");

        if (!OperatingSystem.IsWindows())
        {
            using var process = Start(folder, "--offscreen");
            // The first process must have taken the folder before the second starts, and it runs
            // on until the signal below.
            while (process.StandardError.ReadLine() is { } line && !line.Contains("Ready")) { }
            // The player's files are taken.
            using (var second = Start(folder, "--offscreen"))
            {
                Assert.Contains("--guest", second.StandardError.ReadToEnd());
                second.WaitForExit();
                Assert.Equal(1, second.ExitCode);
            }
            // The player has unpacked a newer game meanwhile.
            string told = Path.Combine(folder, "Brackwater", "servers.json");
            // The running game's entry no longer has the field "date" under its name, so the guest
            // can't take that game for its own version.
            File.WriteAllText(told, File.ReadAllText(told).Replace("\"date\"", "\"other\""));
            using (var guest = Start(folder, "--offscreen", "--guest"))
            {
                Assert.Contains("another version", guest.StandardError.ReadToEnd());
                guest.WaitForExit();
                Assert.Equal(1, guest.ExitCode);
            }
            Process.Start("kill", ["-TERM", process.Id.ToString()])!.WaitForExit();
            process.WaitForExit();
            Assert.Equal(0, process.ExitCode);
            // Both starts are in the file that players send.
            string log = File.ReadAllText(Path.Combine(folder, "Brackwater", "log.txt"));
            // Two matches split the text into three pieces. They come from the run that made the
            // picture and the one ended by the signal; the two refused starts add nothing.
            Assert.Equal(2, log.Split("Brackwater 1.0.0").Length - 1);
        }
        Directory.Delete(folder, recursive: true);
    }

    [Theory]
    [InlineData(true, "has been moved"), InlineData(false, "Another version")]
    public void WhoMovesOrReplacesTheRunningGameIsTold(bool isMoved, string told)
    {
        if (!OperatingSystem.IsLinux()) return;
        string folder = Directory.CreateTempSubdirectory("brackwater").FullName, game = Path.Combine(folder, "game");
        // As the target doesn't exist yet, cp makes it the copy itself instead of putting the copy
        // inside it.
        Process.Start("cp", ["-r", Path.GetDirectoryName(program)!, game]).WaitForExit();
        // A folder from a USB stick: the player may run only what he starts himself.
        File.SetUnixFileMode(Path.Combine(game, "Servers"), UnixFileMode.UserRead | UnixFileMode.UserWrite);
        using (var process = StartCopy(Path.Combine(game, "Brackwater.dll"), folder, "--offscreen"))
        {
            while (process.StandardError.ReadLine() is { } line && !line.Contains("Ready")) { }
            if (isMoved) Directory.Move(game, game + " 2");
            else File.WriteAllText(Path.Combine(game, "served", "version"), "1");
            // A program that misses the change is killed after a minute. That ends its output, so
            // the next line can't hang, and the asserts fail.
            if (!process.WaitForExit(TimeSpan.FromMinutes(1))) process.Kill();
            Assert.Contains(told, process.StandardError.ReadToEnd());
            Assert.Equal(0, process.ExitCode);
        }
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>The part is needed only when the window is open. Then an error doesn't end the program.</summary>
    [Fact]
    public void AGameWithADamagedPartAsksToBeUnpackedAgain()
    {
        string folder = Directory.CreateTempSubdirectory("brackwater").FullName, game = Path.Combine(folder, "game");
        Process.Start("cp", ["-r", Path.GetDirectoryName(program)!, game]).WaitForExit();
        // An empty file is no assembly, so loading it fails at first use, while the program's
        // other parts stay whole.
        File.WriteAllText(Path.Combine(game, "BouncyCastle.Cryptography.dll"), "");
        using (var process = StartCopy(Path.Combine(game, "Brackwater.dll"), folder, "--offscreen"))
        {
            if (!process.WaitForExit(TimeSpan.FromMinutes(1))) process.Kill();
            Assert.Contains("unpack it again", process.StandardError.ReadToEnd());
            Assert.Equal(1, process.ExitCode);
        }
        Directory.Delete(folder, recursive: true);
    }
}
