using Native = System.IO.Path;

namespace Quoll;

/// <summary>Paths with "/" between their parts on every system.</summary>
public static class Path
{
    public const char DirectorySeparatorChar = '/', AltDirectorySeparatorChar = '/';

    public static string GetDirectoryName(string path) => Native.GetDirectoryName(path)?.Replace(Native.DirectorySeparatorChar, '/');
    public static string GetFullPath(string path) => Native.GetFullPath(path).Replace(Native.DirectorySeparatorChar, '/');
    public static string GetFileName(string path) => Native.GetFileName(path);
    public static string GetFileNameWithoutExtension(string path) => Native.GetFileNameWithoutExtension(path);
    public static string GetExtension(string path) => Native.GetExtension(path);

    /// <summary>Both with a "/" between them, or the one that is not empty.</summary>
    public static string Combine(string path1, string path2) =>
        string.IsNullOrEmpty(path1) ? path2 : string.IsNullOrEmpty(path2) ? path1 : $"{path1}/{path2}";
}
