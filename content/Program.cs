using System.Diagnostics;
using Game.Content;

// A picture of all effects, of the HUD, or of one stage after so many seconds, to be looked at while working on them.
if (args is ["--picture", var stage, var path, .. var moment])
{
    if (stage == "hud") return HudScreenshot.Take(path, moment is [var what, ..] ? what : "play");
    float seconds = moment is [var text, ..] ? float.Parse(text) : 0.15f;
    return stage switch
    {
        "effects" => EffectScreenshot.Take(seconds, path),
        "signs" => SignScreenshot.Take(path),
        _ => StageScreenshot.Take(stage, path, seconds, moment.Length > 1 ? moment[1..] : []),
    };
}

// Packs all content, by default into the folder from which builds of the game take it.
var watch = Stopwatch.StartNew();
try
{
    var packer = Packer.Run(AllContent.Parts(), args.Length > 0 ? args[0] : AllContent.DefaultFolder, AllContent.IsShipped);
    BuildCache.DeleteUnused();
    Console.WriteLine($"Content {packer.Version}: {packer.BundleCount} bundles, {packer.ChangedCount} written, in {watch.ElapsedMilliseconds} ms.");
    return 0;
}
catch (InvalidOperationException exception)
{
    // In the form in which builds report errors.
    Console.Error.WriteLine($"content: error: {exception.Message}");
    return 1;
}
