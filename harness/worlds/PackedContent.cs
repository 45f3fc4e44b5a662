using System.IO;
using Game.Content;

namespace Harness;

/// <summary>
/// The game's content on the disk, packed once for all worlds of a process. Test runners end their processes before these
/// could delete so much, so there it goes with the last test.
/// </summary>
public sealed class PackedContent : IDisposable
{
    private static readonly List<string> folders = [];

    static PackedContent() => AppDomain.CurrentDomain.ProcessExit += static (_, _) => Delete();

    /// <param name="isShipped">Which bundles come with the program; all others lie on the file server.</param>
    /// <returns>The folder.</returns>
    public static string Pack(Func<string, bool> isShipped)
    {
        string folder = Directory.CreateTempSubdirectory("brackwater-content-").FullName;
        folders.Add(folder);
        TestWorld.Reset();
        Packer.Run(AllContent.Parts(), folder, isShipped);
        return folder;
    }

    public void Dispose() => Delete();

    private static void Delete()
    {
        foreach (string folder in folders) Directory.Delete(folder, recursive: true);
        folders.Clear();
    }
}
