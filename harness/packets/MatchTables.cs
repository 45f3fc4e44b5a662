using System.IO;
using Game.Content;
using Servers;

namespace Harness;

/// <summary>The game's tables as the servers read them, packed once for all matches.</summary>
public static class MatchTables
{
    private static readonly Lazy<ServerTables> tables = new(Pack);

    /// <summary>Also makes them the instances of their classes again, in case a test has replaced them.</summary>
    public static ServerTables Load()
    {
        foreach (var table in tables.Value.All.OfType<ISingletonAsset>()) table._SetInstance();
        return tables.Value;
    }

    private static ServerTables Pack()
    {
        var folder = Directory.CreateTempSubdirectory("brackwater-match-");
        Runtime.Reset();
        Packer.Run([new MasterData()], folder.FullName, _ => false);
        var read = ServerTables.Load(Path.Combine(folder.FullName, FileServer.FolderName));
        folder.Delete(recursive: true);
        return read;
    }
}
