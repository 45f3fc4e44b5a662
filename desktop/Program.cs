using Desktop;
using Engine;

AppInfo.Name = "Brackwater";
AppInfo.PackageId = "org.brackwater.game";

if (Array.IndexOf(args, "--version") >= 0)
{
    Console.WriteLine($"{AppInfo.Name} {AppInfo.Version}");
    return 0;
}

if (!Window.Open(AppInfo.Name, 1334, 750, offscreen: Array.IndexOf(args, "--offscreen") >= 0)) return 1;

Physics.WarmUp();

string? picture = Array.Find(args, a => a.StartsWith("--picture="))?["--picture=".Length..];
if (Gallery.IsWanted(args)) Gallery.Open(args);
else Beach.Load();
if (picture is not null) Pictures.TakeOne(picture);
else if (Window.IsOffscreen) Pictures.TakeOften(Path.Combine(Files.PrivateFolder, "screen.png"));

Window.Run();
return 0;
