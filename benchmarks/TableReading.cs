/*
 * Compares looking up item rows in the loaded table with looking them up in a dictionary of row
 * objects. Load packs the master data, loads it as tables, fills the dictionary from the same rows
 * and draws a list of random keys that both benchmarks step through. It also prints once how much
 * memory tables and dictionaries take.
 */
using System.IO;
using System.Reflection;
using BenchmarkDotNet.Attributes;
using Game.Content;

namespace Benchmarks;

/// <summary>A row of the item table found by its id and read in three columns, beside the same row as an object.</summary>
public class TableReading
{
    private readonly Dictionary<int, ItemContainer.Row> objects = [];
    /// <summary>
    /// The length is a power of two, so that &amp; 4095 can wrap the index: 4096 becomes 0 again.
    /// </summary>
    private readonly int[] keys = new int[4096];
    /// <summary>
    /// May overflow in a long run. The mask still gives a valid index then, as -1 &amp; 4095 is
    /// 4095.
    /// </summary>
    private int next;

    [GlobalSetup]
    public void Load()
    {
        string folder = Directory.CreateTempSubdirectory("tables-").FullName;
        Packer.Run([new MasterData()], folder, _ => false);
        Servers.ServerTables.Load(folder + "/served");
        var rows = (ItemContainer.Row[])RowsOf("Items");
        foreach (var row in rows) objects[row.container_key] = row;
        var random = new Random(1);
        // Keys are taken from existing rows, so no lookup misses. Some rows may come up more than
        // once.
        for (int i = 0; i < keys.Length; i++) keys[i] = rows[random.Next(rows.Length)].container_key;
        CompareMemory();
        Directory.Delete(folder, recursive: true);
    }

    [Benchmark(Baseline = true)]
    public float FromObject()
    {
        var row = objects[keys[next++ & 4095]];
        // Adding up the columns and returning the sum keeps the reads from being optimized away.
        return (int)row.type + row.iconID + row.useTime;
    }

    [Benchmark]
    public float FromTable()
    {
        var row = ItemContainer.instance.Get(keys[next++ & 4095]);
        return (int)row.type + row.iconID + row.useTime;
    }

    private static object RowsOf(string table) => typeof(MasterData).Assembly.GetType("Game.Content." + table).GetField("Rows").GetValue(null);

    // All tables beside dictionaries of all their rows, each with texts of its own, as a reader of files would make them.
    private static void CompareMemory()
    {
        var tables = new[] { typeof(ItemContainer), typeof(StringContainer) }.SelectMany(one => one.Assembly.GetTypes()).Where(type => type.IsDefined(typeof(TableAttribute)))
            .Select(type => type.GetProperty("instance").GetValue(null)).OfType<KeyColumnContainerBase>().ToList();
        // Types without a Rows field give null, which OfType drops.
        var rows = typeof(MasterData).Assembly.GetTypes().Select(type => type.GetField("Rows")?.GetValue(null)).OfType<Array>().ToList();

        long asTables = Kept(() => tables.ConvertAll(table => EngineObject.Copy(table)));
        // The key is the row's position, which works for any type of row without knowing its id
        // column.
        long asObjects = Kept(() => rows.ConvertAll(table => table.Cast<object>().Select((row, i) => (row, i)).ToDictionary(row => row.i, row => Copy(row.row))));
        Console.WriteLine($"// Memory: {asTables:N0} bytes as {tables.Count} tables, {asObjects:N0} as {rows.Count} dictionaries of objects.");
    }

    // Of many, as the memory in use is known by and large only.
    private static long Kept(Func<object> make)
    {
        var kept = new object[50];
        // One result is made and dropped first, so that what is allocated only once, such as
        // caches, isn't counted.
        make();
        long before = GC.GetTotalMemory(true);
        for (int i = 0; i < kept.Length; i++) kept[i] = make();
        long after = GC.GetTotalMemory(true);
        // Without this the collector could free the results before the second reading. A growth of
        // 50 MB would mean 1 MB for each result.
        GC.KeepAlive(kept);
        return (after - before) / kept.Length;
    }

    /// <summary>
    /// Calls the constructor with the most parameters and takes each argument from the property of
    /// exactly the same name. Texts and arrays are duplicated, since they would otherwise be shared
    /// with the source row and missing from the count.
    /// </summary>
    private static object Copy(object row)
    {
        var constructor = row.GetType().GetConstructors().MaxBy(c => c.GetParameters().Length);
        return constructor.Invoke([.. constructor.GetParameters().Select(parameter =>
            row.GetType().GetProperty(parameter.Name).GetValue(row) switch
            {
                string text => new string(text.AsSpan()),
                Array array => array.Clone(),
                var value => value,
            })]);
    }
}
