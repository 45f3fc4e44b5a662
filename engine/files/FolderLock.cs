namespace Engine;

/// <summary>Reserves a folder for one program until it ends or crashes. Two programs would overwrite each other's files.</summary>
public sealed class FolderLock : IDisposable
{
    private readonly FileStream? file;

    private FolderLock(FileStream? file) => this.file = file;

    /// <summary>Null if another program has reserved the folder. A folder that can't be written to needs no lock.</summary>
    public static FolderLock? TryTake(string folder)
    {
        string path = Path.Combine(folder, "in-use");
        try
        {
            Directory.CreateDirectory(folder);
            return new FolderLock(new FileStream(path, FileMode.OpenOrCreate, FileAccess.Read, FileShare.None));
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
