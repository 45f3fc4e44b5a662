namespace Engine;

/// <summary>Makes a folder one program's own until it ends, in whatever way: two would overwrite each other's files.</summary>
public sealed class FolderLock : IDisposable
{
    private readonly FileStream? file;

    private FolderLock(FileStream? file) => this.file = file;

    /// <summary>Null when another program has the folder. One that can't be written to needs no owner.</summary>
    public static FolderLock? TryTake(string folder)
    {
        string path = Path.Combine(folder, "in-use");
        try
        {
            Directory.CreateDirectory(folder);
            return new FolderLock(new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None));
        }
        catch (IOException) when (File.Exists(path))
        {
            return null;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            return new FolderLock(null);
        }
    }

    public void Dispose() => file?.Dispose();
}
