/*
 * Turns typed rows into a container whose cells lie column by column in flat arrays. Write is the
 * way in: it creates the container, derives the columns from the row's constructor, then hands the
 * rows to WriteRows, or to WriteGroups when they have a second key. Both fix the keys first, let
 * WriteColumns and Store append the cells to the writer's lists, and record in constantArray where
 * each column lies. Finish must come last, because texts are gathered while cells are stored. A
 * writer holds the state of one table, so Write makes a new one for each call.
 */
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text;
using static Quoll.ContainerEncryption;

namespace Game.Content;

/// <summary>Packs the rows of a master-data table into the form in which it is stored and read.</summary>
public sealed class TableWriter
{
    private readonly KeyColumnContainerBase table;
    /// <summary>
    /// Offsets and truncations follow this order, so a column is known in the stored table by its
    /// place alone.
    /// </summary>
    private readonly List<Column> columns = [];

    // The cells of all columns by type, and where each column lies
    private readonly List<int> ints = [], offsets = [], truncations = [];
    private readonly List<float> floats = [];
    private readonly List<short> shorts = [];
    private readonly List<long> longs = [];

    // The first text is empty. Missing cells refer to it.
    private readonly List<string> texts = [""];
    private readonly Dictionary<string, int> textIds = new() { [""] = 0 };

    private TableWriter(KeyColumnContainerBase table) => this.table = table;

    /// <summary>
    /// The table that the rows belong to. They must stand in the order of their keys, those of a group together.
    /// <paramref name="encryptionKey"/> masks the stored values; 0 leaves them readable.
    /// </summary>
    public static KeyColumnContainerBase Write<TRow>(IReadOnlyList<TRow> rows, byte encryptionKey = 0)
    {
        // A row type is nested in its container, so the declaring type tells which table to
        // create. The key is set before any cell is stored, since the cells are masked with it.
        var table = (KeyColumnContainerBase)Activator.CreateInstance(typeof(TRow).DeclaringType);
        table.encryptionKey = encryptionKey;
        var writer = new TableWriter(table);
        // The longest public constructor gives the columns. Its first parameter is the key; a
        // second one called "key" numbers the rows within a group. Keys are stored on their own
        // and skipped here.
        var parameters = typeof(TRow).GetConstructors().MaxBy(c => c.GetParameters().Length).GetParameters();
        bool isGrouped = parameters.Length > 1 && parameters[1].Name == "key";
        foreach (var parameter in parameters.Skip(isGrouped ? 2 : 1)) writer.AddColumns(parameter);

        var cells = rows.Select(row => (object)row).ToList();
        var key = Getter<TRow>("container_key");
        if (isGrouped) writer.WriteGroups(cells, key, Getter<TRow>("key"));
        else writer.WriteRows(cells, key);
        writer.Finish();
        return table;
    }

    private static Func<object, object> Getter<TRow>(string name) => typeof(TRow).GetProperty(name).GetValue;

    private void WriteRows(List<object> rows, Func<object, object> key)
    {
        // Keys come first, because text keys reorder the rows and the cells must lie in the same
        // order.
        rows = SetKeys(rows, key);
        WriteColumns(rows);
        // With 3 columns this reads: 3, three offsets, 6, three heads, three tails.
        table.constantArray = [columns.Count, .. offsets, truncations.Count, .. Heads(), .. Tails()];
    }

    private void WriteGroups(List<object> rows, Func<object, object> key, Func<object, object> itemKey)
    {
        var groups = new List<(object Key, List<object> Rows)>();
        foreach (object row in rows)
        {
            // Only the last group is compared, so a key that returns after another one opens a
            // second group, and SetKeys then throws.
            if (groups.Count == 0 || !groups[^1].Key.Equals(key(row))) groups.Add((key(row), []));
            groups[^1].Rows.Add(row);
        }
        groups = SetKeys(groups, group => group.Key);

        List<int> sizes = [], firstKeys = [], itemKeys = [], all = [];
        foreach (var (groupKey, items) in groups)
        {
            sizes.Add(items.Count);
            // Where the group's item keys begin: groups of 1, 2 and 1 rows give 0, 1 and 3.
            firstKeys.Add(itemKeys.Count);
            itemKeys.AddRange(Ascending(items.Select(item => Convert.ToInt32(itemKey(item))), $"the group {groupKey}"));
            // Heads and tails are collected anew for each group, while offsets run on: 4 groups of
            // 3 columns leave 12 offsets.
            truncations.Clear();
            WriteColumns(items);
            all.AddRange([.. Heads(), .. Tails()]);
        }
        table.itemKeys = [.. itemKeys];
        table.constantArray =
            [offsets.Count, .. offsets, sizes.Count, .. sizes, firstKeys.Count, .. firstKeys, all.Count, .. all];
    }

    // Gives the entries in the order in which they are stored: text keys are sorted by their hashes.
    private List<T> SetKeys<T>(List<T> entries, Func<T, object> key)
    {
        if (table is IntKeyColumnContainerBase numbered)
        {
            // Number keys are checked, not sorted: rows in the wrong order stop the build.
            numbered.keys = [.. Ascending(entries.Select(entry => Convert.ToInt32(key(entry))), "the table")];
            return entries;
        }
        var named = (NotValueKeyColumnContainerBase)table;
        entries = [.. entries.OrderBy(entry => ContainerFinder.GetHash((string)key(entry)))];
        named.keys = [.. entries.Select(entry => (string)key(entry))];
        named.hashs = [.. named.keys.Select(ContainerFinder.GetHash)];
        if (named.keys.GroupBy(name => name).FirstOrDefault(same => same.Count() > 1) is { } twice)
            throw Error($"the key \"{twice.Key}\" stands in two places");
        return entries;
    }

    private IEnumerable<int> Ascending(IEnumerable<int> keys, string where)
    {
        int? last = null;
        foreach (int key in keys)
        {
            // The first key passes, because a comparison with null is false. Equal keys throw,
            // too.
            if (key <= last) throw Error($"in {where} the key {key} stands after {last}; keys must ascend");
            last = key;
            yield return key;
        }
    }

    private void WriteColumns(List<object> rows)
    {
        foreach (var column in columns)
        {
            var cells = rows.ConvertAll(row => column.Cell(row));
            // Texts are stored as ids among the ints. Types without a branch of their own, such as
            // enums and bools, become ints as well.
            if (column.Type == typeof(float)) Store(floats, cells, cell => xorEncryptionToSingle((float)cell, table.encryptionKey));
            else if (column.Type == typeof(short)) Store(shorts, cells, cell => xorEncryptionToInt16((short)cell, table.encryptionKey));
            else if (column.Type == typeof(long)) Store(longs, cells, cell => xorEncryptionToInt64((long)cell, table.encryptionKey));
            else if (column.Type == typeof(string)) Store(ints, cells, cell => xorEncryptionToInt32(IdOf((string)cell, column), table.encryptionKey));
            else Store(ints, cells, cell => xorEncryptionToInt32(Convert.ToInt32(cell), table.encryptionKey));
        }
    }

    // Stores repeated values at the beginning and the end of a column only once.
    private void Store<T>(List<T> into, List<object> cells, Func<object, T> convert)
    {
        var values = cells.ConvertAll(cell => convert(cell));
        // Head and tail count the values left out. For 5 5 5 7 8 8 the head is 2 and the tail 1,
        // and 5 7 8 is stored. If all values are equal, the head takes all but one and the tail
        // stays 0, as the two runs may not overlap. An empty column stores nothing.
        int head = 0, tail = 0, last = values.Count - 1;
        while (head < last && Same(values[head + 1], values[0])) head++;
        while (last - tail > head + 1 && Same(values[last - tail - 1], values[last])) tail++;
        offsets.Add(into.Count);
        truncations.Add(head);
        truncations.Add(tail);
        into.AddRange(values.GetRange(head, values.Count - head - tail));
    }

    /// <summary>
    /// Store adds a head and a tail for each column in turn, so heads have the even places and
    /// tails the odd ones.
    /// </summary>
    private IEnumerable<int> Heads() => truncations.Where((_, i) => i % 2 == 0);
    private IEnumerable<int> Tails() => truncations.Where((_, i) => i % 2 == 1);

    // Floats are compared by their bits, because masked ones may be NaN.
    private static bool Same<T>(T a, T b) => a is float x && b is float y
        ? BitConverter.SingleToInt32Bits(x) == BitConverter.SingleToInt32Bits(y) : a.Equals(b);

    private int IdOf(string text, Column column)
    {
        text ??= "";
        // This comes before the lookup, so a text that another column has already stored is
        // checked, too.
        if (column.IsAscii && !FitsBytes(text)) throw Error($"{column.Name} \"{text}\" must be ASCII of at most 64 characters");
        if (textIds.TryGetValue(text, out int id)) return id;
        texts.Add(text);
        return textIds[text] = texts.Count - 1;
    }

    /// <summary>
    /// Finish writes the length of such a text into a single byte, so LongestAscii must not exceed
    /// 255.
    /// </summary>
    private static bool FitsBytes(string text) => text.Length <= KeyColumnContainerBase.LongestAscii && Ascii.IsValid(text);

    private void Finish()
    {
        byte key = table.encryptionKey;
        var bytes = new List<byte>();
        var units = new List<ushort>();
        // Short ASCII texts go into bytes, others into 16-bit units, each after its length. All
        // bytes are laid out before the offsets are, because an offset from bytes.Count on means a
        // place in the units. The texts "", "Axe" and "é" fill 5 bytes and get the offsets 0, 1
        // and 5.
        foreach (string text in texts.Where(FitsBytes)) bytes.AddRange([(byte)text.Length, .. text.Select(c => (byte)c)]);
        int at = 0;
        table.stringOffsets = new int[texts.Count];
        for (int id = 0; id < texts.Count; id++)
        {
            string text = texts[id];
            table.stringOffsets[id] = FitsBytes(text) ? at : bytes.Count + units.Count;
            if (FitsBytes(text)) at += text.Length + 1;
            else units.AddRange([(ushort)text.Length, .. text.Select(c => (ushort)c)]);
        }
        // Lengths are masked along with the characters; keys and offsets are not.
        table.stringToByte = [.. bytes.Select(b => xorEncryptionToByte(b, key))];
        table.stringToUInt16 = [.. units.Select(unit => xorEncryptionToUInt16(unit, key))];
        table.intArray = [.. ints];
        table.floatArray = [.. floats];
        table.shortArray = [.. shorts];
        table.longArray = [.. longs];
    }

    private void AddColumns(ParameterInfo parameter)
    {
        var property = parameter.Member.DeclaringType.GetProperty(parameter.Name);
        if (parameter.GetCustomAttribute<RepeatAttribute>() is not { } repeat)
        {
            bool isAscii = parameter.IsDefined(typeof(AsciiAttribute));
            columns.Add(new Column(parameter.Name, parameter.ParameterType, isAscii, property.GetValue));
            return;
        }
        var element = parameter.ParameterType.GetElementType();
        // Each part of a tuple gets its own column: 2 repeats of a pair make 4 columns, with the
        // parts of the first element before those of the second.
        Type[] parts = element.IsAssignableTo(typeof(ITuple)) ? element.GetGenericArguments() : [element];
        for (int i = 0; i < repeat.Count; i++)
            for (int part = 0; part < parts.Length; part++)
            {
                // The loop variables are shared by all the lambdas, which run only after the loops
                // have ended, so each needs copies of its own.
                int index = i, at = part;
                columns.Add(new Column(parameter.Name, parts[part], false, row =>
                {
                    var array = (Array)property.GetValue(row);
                    if (array?.Length > repeat.Count) throw Error($"{parameter.Name} has more than {repeat.Count} elements");
                    // Arrays may be shorter than the repeat count or null; for numbers the cells
                    // left over are 0.
                    if (array is null || index >= array.Length) return RuntimeHelpers.GetUninitializedObject(parts[at]);
                    object value = array.GetValue(index);
                    return value is ITuple tuple ? tuple[at] : value;
                }));
            }
    }

    private InvalidOperationException Error(string what) => new($"{table.GetType().Name}: {what}.");

    private sealed record Column(string Name, Type Type, bool IsAscii, Func<object, object> Cell);
}
