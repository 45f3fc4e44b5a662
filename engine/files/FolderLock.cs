namespace Engine;

/// <summary>Reserves a folder for one program until it ends or crashes. Two programs would overwrite each other's files.</summary>
public sealed class FolderLock : IDisposable
{
    // Windows lets virus scanners and cloud clients read the file, which then don't pass for another program. Elsewhere this would lock nobody out.
    private static readonly FileShare share = OperatingSystem.IsWindows() ? FileShare.Read : FileShare.None;

    private readonly FileStream? file;

    private FolderLock(FileStream? file) => this.file = file;

    /// <summary>Null if another program has reserved the folder. A folder in which nothing can be made needs no lock.</summary>
    public static FolderLock? TryTake(string folder)
    {
        string path = Path.Combine(folder, "in-use");
        try
        {
            Directory.CreateDirectory(folder);
            return new FolderLock(new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, share));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            return File.Exists(path) ? TryTakeUnwritable(path) : new FolderLock(null);
        }
    }

    public void Dispose() => file?.Dispose();

    // Either another program has the file, or the disk can't be written to any more. In the second case the file can still be read.
    private static FolderLock? TryTakeUnwritable(string path)
    {
        try
        {
            return new FolderLock(new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.None));
        }
        catch (IOException)
        {
            return null;
        }
        catch (UnauthorizedAccessException)
        {
            return new FolderLock(null);
        }
    }
}
