/*
 * Runs one of three jobs by its arguments: saves a picture, saves the icon, or packs all content
 * into a folder. The exit code is 0 after packing or saving the icon, 1 when packing fails with an
 * InvalidOperationException, and 2 for an unknown picture.
 */
using System.Diagnostics;
using Game.Content;

string[] pictures = ["effects", "signs", "hud", .. new DataFile("stages").Names];
var line = new CommandLine("content [FOLDER], packs everything into the folder, by default where builds of the game look for it",
    ("--picture NAME FILE [SECONDS]", "saves a picture of " + string.Join(", ", pictures)),
    ("--icon FILE", "saves the game's icon, as .png, .ico or .icns"));
// Complete picture and icon commands skip the general answer. An incomplete one, such as
// "--picture hud" without a file, still goes to it. Null means go on.
if (args is not (["--picture", _, _, ..] or ["--icon", _]) && line.Answer(args, takesWords: true) is { } answer) return answer;

if (args is ["--picture", var stage, var path, .. var moment])
{
    // Checked first, because the switch below takes any other name for a stage.
    if (Array.IndexOf(pictures, stage) < 0)
    {
        Console.Error.WriteLine($"There is no picture \"{stage}\". There are: {string.Join(", ", pictures)}.");
        return 2;
    }
    // Must come before the parsing: the third argument of "hud" is a word, not a number.
    if (stage == "hud") return HudScreenshot.Take(path, moment is [var what, ..] ? what : "play");
    float seconds = moment is [var text, ..] ? float.Parse(text) : 0.15f;
    return stage switch
    {
        "effects" => EffectScreenshot.Take(seconds, path),
        "signs" => SignScreenshot.Take(path),
        _ => StageScreenshot.Take(stage, path, seconds, moment.Length > 1 ? moment[1..] : []),
    };
}

if (args is ["--icon", var icon])
{
    IconFile.Save(icon);
    return 0;
}

// Packs all content, by default into the folder from which builds of the game take it.
var watch = Stopwatch.StartNew();
try
{
    var packer = Packer.Run(AllContent.Parts(), args.Length > 0 ? args[0] : AllContent.DefaultFolder, AllContent.IsShipped);
    // Reached only when packing succeeded; an exception skips it.
    BuildCache.DeleteUnused();
    Console.WriteLine($"Content {packer.Version}: {packer.BundleCount} bundles, {packer.ChangedCount} written, in {watch.ElapsedMilliseconds} ms.");
    return 0;
}
catch (InvalidOperationException exception)
{
    // The build shows lines of this form as errors.
    Console.Error.WriteLine($"content: error: {exception.Message}");
    return 1;
}
