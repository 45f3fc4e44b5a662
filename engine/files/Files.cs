using System.Text;
using System.Threading;

namespace Engine;

/// <summary>
/// Files and folders. Failure is a return value with a line in the log, never an exception; a file that isn't there
/// is no failure.
/// </summary>
public static partial class Files
{
    private static string? privateFolder, shippedFolder, servedFolder, passingFolder;

    // The last file that another program has kept to itself
    private static string? held;

    /// <summary>
    /// The program's private folder: an absolute path that exists, readable by its user alone.
    /// A program without a name, such as a test, gets an empty one that goes with it.
    /// </summary>
    public static string PrivateFolder
    {
        get => privateFolder ??= MakePrivateFolder();
        set
        {
            privateFolder = Path.GetFullPath(value);
            Preferences.Forget(); // each folder has its own
        }
    }

    /// <summary>False while the private folder is full or locked, so that saved files may be lost. Writes a file to find out, which takes a moment.</summary>
    public static bool KeepsFiles => AppInfo.Name == "" || Try("keep files in", PrivateFolder, MakePrivate) && passingFolder is null;

    /// <summary>Another program keeps a file in the private folder to itself.</summary>
    public static bool AreHeld => held?.StartsWith(PrivateFolder) == true;

    /// <summary>Files that another program keeps to itself are awaited once more. To be called before the last save.</summary>
    public static void AwaitHeldAgain() => held = null;

    /// <summary>Where the files lie that were shipped with the program. An absolute path, part of no web address.</summary>
    public static string ShippedFolder
    {
        get => shippedFolder ??= Path.Combine(AppContext.BaseDirectory, "shipped");
        set => shippedFolder = Path.GetFullPath(value);
    }

    /// <summary>Where the files lie that the program's own server gives to others. They came with the program, too.</summary>
    public static string ServedFolder
    {
        get => servedFolder ??= Path.Combine(AppContext.BaseDirectory, "served");
        set => servedFolder = Path.GetFullPath(value);
    }

    public static bool Exists(string path) => File.Exists(path);

    /// <summary>The whole file, or null.</summary>
    public static byte[]? Read(string path) =>
        File.Exists(path) ? Try("read", path, static path => Await(path, () => File.ReadAllBytes(path))) : null;

    /// <summary>The whole file as UTF-8, or null.</summary>
    public static string? ReadText(string path) => Read(path) is { } bytes ? Encoding.UTF8.GetString(bytes) : null;

    /// <summary>
    /// Writes or replaces a file and makes its folder. The file changes in one step: until then readers see the
    /// old one, and so does the next start after a crash.
    /// </summary>
    /// <param name="isSecret">Only its user can read it, and it outlives a power cut.</param>
    public static bool Write(string path, ReadOnlySpan<byte> bytes, bool isSecret = false)
    {
        string unfinished = path + ".part";
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (isSecret && !OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        try
        {
            if (Path.GetDirectoryName(path) is { Length: > 0 } folder) Directory.CreateDirectory(folder);
            if (isSecret) File.Delete(unfinished); // it might have other rights
            using (var file = new FileStream(unfinished, options))
            {
                file.Write(bytes);
                if (isSecret) file.Flush(flushToDisk: true);
            }
            return Await(path, () =>
            {
                File.Move(unfinished, path, overwrite: true);
                return true;
            });
        }
        catch (Exception exception) when (IsFailure(exception))
        {
            Report("write", path, exception);
            Delete(unfinished);
            return false;
        }
    }

    public static bool Write(string path, string text) => Write(path, Encoding.UTF8.GetBytes(text));

    /// <summary>True when no such file is left.</summary>
    public static bool Delete(string path) => !File.Exists(path) || Try("delete", path, static path =>
    {
        File.Delete(path);
        return true;
    });

    public static bool MakeFolder(string path) => Try("make folder", path, static path =>
    {
        Directory.CreateDirectory(path);
        return true;
    });

    /// <summary>Deletes a folder with all that is in it. True when it is gone.</summary>
    public static bool DeleteFolder(string path) => !Directory.Exists(path) || Try("delete folder", path, static path =>
    {
        Directory.Delete(path, recursive: true);
        return true;
    });

    /// <summary>Full paths of the files whose names begin so, in the order of their names; none for a missing folder.</summary>
    public static string[] List(string folder, string prefix = "", bool subfolders = false)
    {
        if (!Directory.Exists(folder)) return [];
        return Try("list", folder, folder =>
        {
            var found = Directory.GetFiles(folder, "*", subfolders ? SearchOption.AllDirectories : SearchOption.TopDirectoryOnly);
            if (prefix != "") found = Array.FindAll(found, path => Path.GetFileName(path).StartsWith(prefix, StringComparison.Ordinal));
            Array.Sort(found, StringComparer.Ordinal);
            return found;
        }) ?? [];
    }

    /// <summary>Bytes of a file, 0 without one.</summary>
    public static long Size(string path) => File.Exists(path) ? Try("measure", path, static path => new FileInfo(path).Length) : 0;

    /// <summary>Free bytes of the file system that holds a path. As many as there can be when the system doesn't tell.</summary>
    public static long FreeSpace(string path) =>
        Try<long?>("measure free space at", path, static path => new DriveInfo(Path.GetFullPath(path)).AvailableFreeSpace) ?? long.MaxValue;

    /// <summary>Deletes the temporary folder that stands in for a private one, if there is one.</summary>
    internal static void DeletePassingFolder()
    {
        if (passingFolder is not null) DeleteFolder(passingFolder);
    }

    private static string MakePrivateFolder()
    {
        if (AppInfo.Name != "")
        {
            string home = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify);
            string folder = Path.Combine(home, AppInfo.Name);
            if (home != "" && Try("keep files in", folder, MakePrivate)) return folder;
            if (List(folder).Length > 0) return folder; // its files can still be read
            Log.Warning("There is no place to keep files in: what is saved now is lost when the program ends.");
        }
        passingFolder = Try("make a folder in", Path.GetTempPath(), static _ => Directory.CreateTempSubdirectory("program-").FullName);
        AppDomain.CurrentDomain.ProcessExit += static (_, _) => DeletePassingFolder();
        // Without a temporary folder either, every write fails and logs it.
        return passingFolder ?? Path.Combine(Path.GetTempPath(), "missing");
    }

    private static bool MakePrivate(string folder)
    {
        if (OperatingSystem.IsWindows()) Directory.CreateDirectory(folder);
        else Directory.CreateDirectory(folder, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
        // An existing folder may be full, or belong to another user. Only a write can tell. The file is deleted as it is closed:
        // later a virus scanner might hold it.
        using var trial = new FileStream(Path.Combine(folder, "trial"), FileMode.Create, FileAccess.Write, FileShare.None, 1, FileOptions.DeleteOnClose);
        trial.Write(new byte[1 << 20]);
        return true;
    }

    // On Windows, a virus scanner or a cloud's client may hold a file for a moment, which can last two seconds. If it lasts longer, only the
    // first one who needs the file waits: otherwise the game would stop each time.
    private static T Await<T>(string path, Func<T> action)
    {
        for (int left = OperatingSystem.IsWindows() && path != held ? 100 : 0; ; left--)
        {
            try
            {
                var result = action();
                if (path == held) held = null;
                return result;
            }
            catch (Exception exception) when (IsFailure(exception))
            {
                if (left == 0)
                {
                    held = path;
                    throw;
                }
                Thread.Sleep(20);
            }
        }
    }

    private static T? Try<T>(string what, string path, Func<string, T> action)
    {
        try
        {
            return action(path);
        }
        catch (Exception exception) when (IsFailure(exception))
        {
            Report(what, path, exception);
            return default;
        }
    }

    private static bool IsFailure(Exception exception) => exception is IOException or UnauthorizedAccessException
        or ArgumentException or NotSupportedException or System.Security.SecurityException;

    private static void Report(string what, string path, Exception exception) =>
        Log.Warning($"Could not {what} {path}: {exception.Message}");
}
