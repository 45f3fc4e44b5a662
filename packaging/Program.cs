using Engine;
using Packaging;

var line = new CommandLine("./release [SYSTEM ...], makes a folder and a zip to give away, by default for " + string.Join(", ", Target.All.Select(static target => target.Name)),
    ("--folder", "leaves the zip out"),
    ("--debug", "takes the debug build, which a developer has anyway"));
if (line.Answer(args) is { } answer) return answer;

string[] names = Array.FindAll(args, static arg => !arg.StartsWith('-'));
if (Array.Find(names, static name => !Array.Exists(Target.All, target => target.Name == name)) is { } unknown)
{
    Console.Error.WriteLine($"There is no system \"{unknown}\".");
    return 2;
}
try
{
    foreach (var target in Target.All)
    {
        if (names.Length > 0 && !names.Contains(target.Name)) continue;
        var package = new Package(target, args.Contains("--debug") ? "Debug" : "Release");
        package.MakeFolder();
        if (!args.Contains("--folder")) package.MakeZip();
        Console.WriteLine(package);
    }
    return 0;
}
catch (InvalidOperationException failure)
{
    Console.Error.WriteLine(failure.Message);
    return 1;
}
