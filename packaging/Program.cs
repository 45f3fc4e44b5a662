/*
 * Builds the game for the systems named on the command line, or for all of them, and leaves a
 * folder and usually a zip for each. Arguments are checked before anything is built: the exit code
 * is 2 for bad ones, 1 for a failed build.
 */
using Engine;
using Game.Content;
using Packaging;

var line = new CommandLine("./release [SYSTEM ...], makes a folder and a zip to give away, by default for " + string.Join(", ", Target.All.Select(static target => target.Name)),
    ("--to=FOLDER", "where they go, else to releases/"),
    ("--no-zip", "makes the folders alone"),
    ("--debug", "takes the debug build, which is there sooner after a test"));
if (line.Answer(args, takesWords: true) is { } answer) return answer;

string[] names = Array.FindAll(args, static arg => !arg.StartsWith('-'));
if (Array.Find(names, static name => !Array.Exists(Target.All, target => target.Name == name)) is { } unknown)
{
    Console.Error.WriteLine($"There is no system \"{unknown}\".");
    return 2;
}
// No names would mean all systems, so an empty list is refused here too.
if (OperatingSystem.IsWindows() && names is not ["windows"])
{
    Console.Error.WriteLine("Zips made on Windows don't tell other systems which files are programs. Here say: dotnet run --project packaging windows");
    return 2;
}
// The year, the day and the minute: players see which of two zips is newer.
var now = DateTime.UtcNow;
// On 7 March 2025 at 09:05 UTC this gives 2025.307.905. It must be set before MakeFolder, which
// passes it to the build.
AppInfo.Version = $"{now.Year}.{now.Month * 100 + now.Day}.{now.Hour * 100 + now.Minute}";
string place = Path.GetFullPath(Array.Find(args, static arg => arg.StartsWith("--to="))?["--to=".Length..] ?? "releases");
try
{
    foreach (var target in Target.All)
    {
        // The order is that of Target.All, and a name given twice is built once.
        if (names.Length > 0 && !names.Contains(target.Name)) continue;
        var package = new Package(target, place, args.Contains("--debug") ? "Debug" : "Release");
        package.MakeFolder();
        if (!args.Contains("--no-zip")) package.MakeZip();
        Console.WriteLine(package);
    }
    // Nobody can own an address that ends in .example.
    if (GameSettings.MailAddress.EndsWith(".example"))
    {
        Console.WriteLine($"Players can't reach you yet: they would write to {GameSettings.MailAddress}. Put your address into content/app/GameSettings.cs.");
    }
    return 0;
}
catch (InvalidOperationException failure)
{
    // The first failure ends the loop; packages finished before it stay.
    Console.Error.WriteLine(failure.Message);
    return 1;
}
