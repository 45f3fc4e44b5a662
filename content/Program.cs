using System.Diagnostics;
using Game.Content;

// A picture of all effects or of one stage, to be looked at while working on them.
if (args is ["--picture", "effects", var file, .. var moment]) return EffectPicture.Take(moment is [var seconds] ? float.Parse(seconds) : 0.15f, file);
if (args is ["--picture", var stage, var path]) return StagePicture.Take(stage, path);

// Packs all content, by default into the folder from which builds of the game take it.
var watch = Stopwatch.StartNew();
try
{
    var packer = Packer.Run(Everything.Parts(), args.Length > 0 ? args[0] : Everything.DefaultFolder, Everything.IsShipped);
    Once.DeleteUnused();
    Console.WriteLine($"Content {packer.Version}: {packer.BundleCount} bundles, {packer.ChangedCount} written, in {watch.ElapsedMilliseconds} ms.");
    return 0;
}
catch (InvalidOperationException exception)
{
    // In the form in which builds report errors.
    Console.Error.WriteLine($"content: error: {exception.Message}");
    return 1;
}
