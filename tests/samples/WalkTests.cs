using System.Diagnostics;
using System.Text;
using System.Threading.Tasks;

namespace SampleTests;

/// <summary>Walks the sample pages as a player does: with a mouse and the Escape key, in a window on a screen of its own.</summary>
public sealed class WalkTests : IDisposable
{
    private readonly Process screen, program;
    private readonly string display;
    private readonly StringBuilder errors = new();

    public WalkTests()
    {
        // It finds a free number and tells it.
        screen = Start("Xvfb", "-displayfd", "1", "-screen", "0", "1334x750x24");
        display = ":" + Next(screen);
        program = Start("dotnet", typeof(WalkTests).Assembly.Location, "--plain");
        // The engine's lines; libraries have their own.
        program.ErrorDataReceived += (_, line) => errors.Append(line.Data?.StartsWith("error: ") == true ? line.Data + "\n" : "");
        program.BeginErrorReadLine();
    }

    public void Dispose()
    {
        program.Kill();
        program.WaitForExit();
        screen.Kill();
        Assert.Equal("", errors.ToString());
    }

    [Fact]
    public void PagesAreWalkedWithMouseAndBackKey()
    {
        Assert.Equal("open: SampleTitle", Next(program));

        // A window over the page: closed by its button and by the back key.
        foreach (string close in new[] { "530 445", "Escape" })
        {
            Do("534 600", "SampleTitle SampleQuestion");
            Do(close, "SampleTitle");
        }

        // The start page asks before it is left.
        Do("Escape", "SampleTitle SystemYesNo");
        Do("530 445", "SampleTitle");

        // Another scene brings a menu in a context of its own, whose buttons open pages of the first one.
        Do("240 600", "SampleRoom GlobalMenu");
        Do("1254 64", "SampleRoom SampleHelp GlobalMenu");
        Do("80 64", "SampleRoom GlobalMenu");
        Do("Escape", "SampleTitle");
    }

    [Fact]
    public void ButtonsInAListThatWasDraggedStillWork()
    {
        Assert.Equal("open: SampleTitle", Next(program));
        Do("830 600", "SampleLists");
        Hand("mousemove 300 600 mousedown 1 mousemove 300 560 sleep 0.1 mousemove 300 300");
        Assert.Equal("dragged", Next(program));
        Hand("mouseup 1");
        string row = Next(program);
        Do(row, "SampleLists SampleNote");
        Do("80 300", "SampleLists"); // a tap beside the window closes it
        Do("80 64", "SampleTitle");
    }

    /// <summary>Places are counted from the lower edge, which has just moved.</summary>
    [Fact]
    public void AClickRightAfterTheWindowHasChangedItsSizeMeetsWhatItShould()
    {
        Assert.Equal("open: SampleTitle", Next(program));
        Hand("search --onlyvisible --name . windowsize 667 375 mousemove 267 300 click 1");
        Assert.Equal("open: SampleTitle SampleQuestion", Next(program));
    }

    /// <summary>Clicks on a place, or presses a key, and waits for the pages that are open afterwards.</summary>
    private void Do(string what, string pages)
    {
        Hand(char.IsDigit(what[0]) ? $"mousemove {what} click 1" : "key " + what);
        Assert.Equal((what, "open: " + pages), (what, Next(program)));
    }

    private void Hand(string actions)
    {
        using var hand = Start("xdotool", actions.Split(' '));
        hand.WaitForExit();
    }

    private Process Start(string file, params string[] arguments)
    {
        var start = new ProcessStartInfo(file, arguments) { RedirectStandardOutput = true, RedirectStandardError = true };
        if (display is not null) start.Environment["DISPLAY"] = display;
        start.Environment["XDG_RUNTIME_DIR"] = Path.GetTempPath(); // without it a library complains in the engine's manner
        return Process.Start(start);
    }

    private static string Next(Process process)
    {
        var line = Task.Run(process.StandardOutput.ReadLine);
        return line.Wait(TimeSpan.FromMinutes(10)) ? line.Result ?? "its end" : "nothing in 10 minutes";
    }
}
