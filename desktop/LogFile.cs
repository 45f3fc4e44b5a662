using Engine;

namespace Desktop;

/// <summary>
/// Keeps the log among the player's files. Players who start the game by a click see no terminal, but they can send this file.
/// </summary>
internal static class LogFile
{
    // In bytes. An error that comes again in each frame must not fill the disk.
    private const int Longest = 1 << 20;

    /// <summary>The path of the file. Null while there is none.</summary>
    public static string? Place { get; private set; }

    /// <summary>Adds to the log of earlier starts: players ask for help only after another one.</summary>
    public static void Begin()
    {
        string path = Path.Combine(Files.PrivateFolder, "log.txt");
        try
        {
            var file = new FileStream(path, Files.Size(path) < Longest / 2 ? FileMode.Append : FileMode.Create, FileAccess.Write, FileShare.Read);
            var lines = TextWriter.Synchronized(new StreamWriter(file) { AutoFlush = true });
            Log.Written += (level, text) =>
            {
                if (file.Length < Longest) lines.WriteLine($"{DateTime.Now:HH:mm:ss} {(level == LogLevel.Info ? "" : level + ": ")}{text}");
            };
            AppDomain.CurrentDomain.UnhandledException += (_, failure) => lines.WriteLine(failure.ExceptionObject);
            lines.WriteLine($"\n{AppInfo.Name} {AppInfo.Version}, {DateTime.Now:yyyy-MM-dd}, {DeviceInfo.OperatingSystem}, {DeviceInfo.MemoryMegabytes} MB");
            Place = path;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The log is not kept: {failure.Message}");
        }
    }
}
