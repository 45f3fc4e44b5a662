namespace Quoll;

/// <summary>Reads a table whose header names the columns: the caller gets those it asked for, in its own order.</summary>
public class NamedColumnCsvReader : QuollClass
{
    private CsvReader csv;

    /// <summary>The cell of each wanted column; null for one that the header doesn't have.</summary>
    private StringBuilder[] builders;

    private StringBuilder builder;

    /// <summary>For each column of the text its place among the wanted ones, or -1.</summary>
    private int[] toIndexes;

    private int readIndex;

    /// <summary>Can be used after <see cref="Initialize"/>.</summary>
    public NamedColumnCsvReader() { }

    public NamedColumnCsvReader(string csv_text, string value_name_table, int value_name_line_num, int value_read_line_num) =>
        Initialize(csv_text, value_name_table, value_name_line_num, value_read_line_num);

    /// <param name="value_name_table">The wanted columns, with commas between them.</param>
    /// <param name="value_name_line_num">The line of the header; the first one is 1.</param>
    /// <param name="value_read_line_num">The first line of data.</param>
    public void Initialize(string csv_text, string value_name_table, int value_name_line_num, int value_read_line_num)
    {
        string[] wanted = value_name_table.Split(',');
        builders = new StringBuilder[wanted.Length];
        builder = new StringBuilder();
        csv = new CsvReader(csv_text);
        while (csv.lineNumber < value_name_line_num && csv.NextLine()) { }

        var columns = new List<int>();
        while (csv.Read(builder)) columns.Add(Claim(wanted, builder.ToString()));
        toIndexes = columns.datas[..columns.count];
        while (csv.lineNumber < value_read_line_num - 1 && csv.NextLine()) { }
    }

    /// <summary>Goes to the next line. A blank one ends the table. A column that the line doesn't reach keeps its last cell.</summary>
    public bool ReadLine()
    {
        readIndex = 0;
        if (!csv.NextLine() || !csv.Read(builder)) return false;
        for (int i = 0; i < toIndexes.Length; i++)
        {
            if (toIndexes[i] >= 0) builders[toIndexes[i]].Copy(builder);
            if (!csv.Read(builder)) break;
        }
        return toIndexes.Length > 0;
    }

    // Each call takes the next wanted column. An empty or unknown one gives the default and false.

    public bool Pop(out string v, string def = "")
    {
        var cell = Pop();
        v = cell?.ToString() ?? def ?? "";
        return cell is not null;
    }

    public bool Pop(out int v, int def = 0)
    {
        var cell = Pop();
        v = cell?.ParseInt() ?? def;
        return cell is not null;
    }

    public bool Pop(out float v, float def = 0)
    {
        var cell = Pop();
        v = cell is null ? def : CsvReader.ParseFloat(cell);
        return cell is not null;
    }

    /// <summary>Takes the exact name of a member, and no number.</summary>
    public bool Pop<T>(out T v, T def = default) where T : struct, Enum
    {
        string name = Pop()?.ToString();
        bool isFound = name is not null && Enum.IsDefined(typeof(T), name);
        v = isFound ? Enum.Parse<T>(name) : def;
        return isFound;
    }

    private StringBuilder Pop() =>
        readIndex < builders.Length && builders[readIndex++] is { Length: > 0 } cell ? cell : null;

    private int Claim(string[] wanted, string name)
    {
        if (name == "") return -1;
        for (int i = 0; i < wanted.Length; i++)
        {
            if (builders[i] is not null || wanted[i] != name) continue;
            builders[i] = new StringBuilder(32);
            return i;
        }
        return -1;
    }
}
