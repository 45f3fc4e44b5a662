using System.IO;
using System.Text.Json;

namespace Servers.Players;

/// <summary>
/// The players, each in a file of his own. Code that changes players ends with <see cref="Commit"/> or
/// <see cref="Rollback"/>. A file is replaced in one step, so that a kill at any moment leaves it as it was before or
/// after the work; players that were changed together must make sense one by one. When the disk is full, the game goes on.
/// Each later commit tries again to write the files that are missing.
/// </summary>
public sealed class PlayerStore
{
    private const int FirstId = 1000;
    private static readonly JsonSerializerOptions options = new() { IncludeFields = true, IgnoreReadOnlyProperties = true };

    private readonly string folder;
    private readonly Dictionary<int, Entry> players = [];
    private readonly HashSet<int> touched = [], unsaved = [];

    private sealed class Entry(Player player, byte[] committed)
    {
        public Player Player = player;
        public byte[] Committed = committed; // empty before the first time
    }

    public PlayerStore(string folder)
    {
        this.folder = folder;
        foreach (string path in Files.List(folder))
        {
            if (!path.EndsWith(".json") || Files.Read(path) is not { } bytes) continue;
            try
            {
                var player = Read(bytes);
                players[player.Id] = new Entry(player, bytes);
            }
            catch (JsonException failure)
            {
                Log.Error($"{path} can't be read and is left alone: {failure.Message}");
            }
        }
    }

    /// <summary>For looking only, as <see cref="Look"/>.</summary>
    public IEnumerable<Player> All
    {
        get
        {
            foreach (var entry in players.Values) yield return entry.Player;
        }
    }

    public Player Look(int id) => players[id].Player;

    /// <summary>To be changed.</summary>
    public Player this[int id]
    {
        get
        {
            touched.Add(id);
            return players[id].Player;
        }
    }

    public bool Has(int id) => players.ContainsKey(id);

    public Player Add()
    {
        int id = FirstId;
        // The numbers of files that can't be read are taken, too.
        while (players.ContainsKey(id) || Files.Exists(PathOf(id))) id++;
        players[id] = new Entry(new Player { User = { userid = id } }, []);
        return this[id];
    }

    public void Commit()
    {
        foreach (int id in touched)
        {
            var entry = players[id];
            byte[] now = JsonSerializer.SerializeToUtf8Bytes(entry.Player, options);
            if (now.AsSpan().SequenceEqual(entry.Committed)) continue;
            entry.Committed = now;
            unsaved.Add(id);
        }
        touched.Clear();
        unsaved.RemoveWhere(id => Files.Write(PathOf(id), players[id].Committed));
    }

    /// <summary>Undoes all changes since the last commit.</summary>
    public void Rollback()
    {
        foreach (int id in touched)
        {
            var entry = players[id];
            if (entry.Committed.Length == 0) players.Remove(id);
            else entry.Player = Read(entry.Committed);
        }
        touched.Clear();
    }

    private static Player Read(byte[] bytes) => JsonSerializer.Deserialize<Player>(bytes, options) ?? throw new JsonException("No player.");

    private string PathOf(int id) => Path.Combine(folder, id + ".json");
}
