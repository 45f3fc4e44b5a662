using System.IO;
using System.Text.Json;
using System.Threading.Tasks;

namespace Servers.Players;

/// <summary>
/// The players, each in a file of his own. Code that changes players ends with <see cref="Commit"/> or
/// <see cref="Rollback"/>. Files are written aside, so that nobody's match waits for the disk; code that must know that they
/// are there awaits <see cref="Written"/>. A kill at any moment leaves each file as it was before or after the change. Only the
/// end of a friendship changes two players at once: a kill may then leave one of them old and the other one new.
/// </summary>
public sealed class PlayerStore
{
    // Below them are the residents. Above them two invite codes could be alike.
    private const int FirstId = 1000, LastId = 270_000;

    private static readonly JsonSerializerOptions options = new() { IncludeFields = true, IgnoreReadOnlyProperties = true, RespectNullableAnnotations = true };

    private readonly string folder;
    private readonly Random random;
    private readonly Dictionary<int, Entry> players = [];
    private readonly HashSet<int> touched = [];

    // Shared with the thread that writes. If the disk is full they stay here, and each later commit tries again.
    private readonly Dictionary<int, byte[]> unwritten = [];

    private sealed class Entry(Player player, byte[] committed)
    {
        public Player Player = player;
        public byte[] Committed = committed; // empty until the first commit
    }

    /// <param name="seed">Of the numbers of new players.</param>
    public PlayerStore(string folder, int? seed = null)
    {
        this.folder = folder;
        random = seed is { } number ? new Random(number) : new Random();
        var ids = new HashSet<int>();
        foreach (string file in Files.List(folder))
        {
            // Each player has two files, of which one may be missing.
            if (!int.TryParse(Path.GetFileName(file).Split('.')[0], out int id) || !StoredFile.Exists(PathOf(id)) || !ids.Add(id)) continue;
            byte[] bytes = [];
            var player = StoredFile.Read(PathOf(id), read => Read(id, bytes = read));
            if (player != null) players[id] = new Entry(player, bytes);
            else Log.Error($"{PathOf(id)} can't be read and is left alone.");
        }
    }

    /// <summary>Ends when all that is committed by now is on the disk, or the disk has refused it.</summary>
    public Task Written { get; private set; } = Task.CompletedTask;

    /// <summary>Called by the thread that writes, each time when the disk refuses a player.</summary>
    public Action Refused = static () => { };

    /// <summary>All players, to be read but not changed, as with <see cref="Look"/>.</summary>
    public IEnumerable<Player> All
    {
        get
        {
            foreach (var entry in players.Values) yield return entry.Player;
        }
    }

    public Player Look(int id) => players[id].Player;

    /// <summary>A player who may be changed.</summary>
    public Player this[int id]
    {
        get
        {
            touched.Add(id);
            return players[id].Player;
        }
    }

    public bool Has(int id) => players.ContainsKey(id);

    /// <summary>A new player with any free number. The next one in a row could belong to a player whose file a cloud is still bringing.</summary>
    public Player Add()
    {
        int id;
        // A file that can't be read keeps its number as well.
        do id = random.Next(FirstId, LastId);
        while (players.ContainsKey(id) || StoredFile.Exists(PathOf(id)));
        players[id] = new Entry(new Player { User = { userid = id } }, []);
        return this[id];
    }

    public void Commit()
    {
        lock (unwritten)
        {
            foreach (int id in touched)
            {
                var entry = players[id];
                byte[] now = JsonSerializer.SerializeToUtf8Bytes(entry.Player, options);
                if (now.AsSpan().SequenceEqual(entry.Committed)) continue;
                entry.Committed = unwritten[id] = now;
            }
            if (unwritten.Count > 0) Written = Written.ContinueWith(_ => Write(), TaskScheduler.Default);
        }
        touched.Clear();
    }

    /// <summary>Undoes all changes since the last commit.</summary>
    public void Rollback()
    {
        foreach (int id in touched)
        {
            var entry = players[id];
            if (entry.Committed.Length == 0) players.Remove(id);
            else entry.Player = Read(id, entry.Committed);
        }
        touched.Clear();
    }

    private void Write()
    {
        KeyValuePair<int, byte[]>[] files;
        lock (unwritten) files = [.. unwritten];
        foreach (var (id, bytes) in files)
        {
            if (!StoredFile.Write(PathOf(id), bytes)) Refused();
            else
                lock (unwritten)
                    if (unwritten[id] == bytes) unwritten.Remove(id);
        }
    }

    private static Player Read(int id, byte[] bytes) =>
        JsonSerializer.Deserialize<Player>(bytes, options) is { } player && player.Id == id ? player : throw new JsonException($"This isn't player {id}.");

    private string PathOf(int id) => Path.Combine(folder, id + ".json");
}
